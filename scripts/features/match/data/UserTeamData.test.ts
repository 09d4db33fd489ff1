/*
 * Feeds the team data with join and leave notices, and watches two things: the state of the team,
 * and whether a join makes the windows close and the match window open. The player is user 7, so a
 * team led by 7 is his own and one led by 8 belongs to somebody else.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { joinTeam } from '#core/invitations'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { node } from '#engine'
import { cmsg } from '#schema/messages'
import { logIn, newDevice } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

beforeEach(async () => {
  await newDevice()
  logIn()
  // Windows open only where a scene stands.
  GameCore.popupLayer = node('popup')
})

const { teamData } = UserDataMgr
/**
 * User 8 is ready and user 7 is not. Under leader 7 the other member is 8 and the team is
 * satisfied; under leader 8 it is 7, and it is not.
 */
const join = (leader_user_id: number) =>
  teamData.initTeam(
    new cmsg.CNotifyTeamJoin({
      team_id: 3,
      mode_id: 6,
      leader_user_id,
      user_info: [{ user: { user_id: 7 } }, { user: { user_id: 8 }, is_prepare: true }],
    }),
  )

test('joining the team of somebody else leads to its match window', () => {
  const clear = vi.spyOn(WinMgr, 'clear').mockReturnValue()
  const showWin = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  join(7)
  expect(clear).not.toHaveBeenCalled()
  expect([teamData.teamIsfull, teamData.teamIsSatisfy, teamData.isInTeam(6)]).toEqual([true, true, true])
  join(8)
  expect(clear).toHaveBeenCalledOnce()
  expect(showWin).toHaveBeenCalledWith(WinMgr.LADDERWIN, WinMgr.None, 6)
  expect([teamData.member?.user?.user_id, teamData.teamIsSatisfy]).toEqual([7, false])
})

test('a lost line takes no member of a team away from his windows; who joins it anew is led there', () => {
  vi.spyOn(GameCore, 'currentSceneIsLobby', 'get').mockReturnValue(true)
  const clear = vi.spyOn(WinMgr, 'clear').mockReturnValue()
  vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  // Within a round the second join returns to the team that clear() remembered, so it closes no
  // windows. joinTeam at the start of the next round has to make the same team news again, or the
  // count would stay at 1.
  for (const joins of [1, 2]) {
    joinTeam(3, 6)
    join(8)
    teamData.clear()
    join(8)
    teamData.clear()
    expect(clear).toHaveBeenCalledTimes(joins)
  }
})

test('who leaves is gone; the player leaves the whole team', () => {
  join(7)
  teamData.teamLeave(new cmsg.CNotifyTeamLeave({ user_id: 8 }))
  expect([teamData.userInfos.length, teamData.isInAnyTeam]).toEqual([1, true])
  teamData.teamLeave(new cmsg.CNotifyTeamLeave({ user_id: 7 }))
  expect([teamData.userInfos.length, teamData.isInAnyTeam]).toEqual([0, false])
})
