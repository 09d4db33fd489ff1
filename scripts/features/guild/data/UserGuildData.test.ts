/*
 * Checks how the player's guild data follows the server's news: changes of lead, departures,
 * applications, invitations and questions about other players. Each test starts from a guild of
 * two, with the player as leader. Some tests call guildData directly, others let the test server
 * speak through the socket, so that the way from message to data is covered too. Time passes only
 * by moving GameCore.serverTimeStamp.
 */
import { beforeEach, expect, test } from 'vitest'
import { GuildListType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { hear, logIn, newDevice } from '#test/players/player'

const { GuildRoleLeader, GuildRoleMember } = gameconf.GuildRoleType
const { guildData } = UserDataMgr
const me = 7

// All tests share one guildData, so the guild is emptied before it is filled again.
beforeEach(async () => {
  await newDevice()
  logIn({ user: { user_id: me } })
  guildData.clear()
  guildData.init(new cmsg.CNotifyGuildData({ info: { name: 'g' } }))
  guildData.initMember(
    new cmsg.CNotifyGuildMemberList({
      members: [
        { user_id: me, role_type: GuildRoleLeader },
        { user_id: 8, role_type: GuildRoleMember },
      ],
      is_finished: true,
    }),
  )
})

test('the lead passes on, and every list is built anew', () => {
  const told = hear(GameCore.NOTIFY_GUILD_MEMBER_INFO)
  guildData.changeLeader(new cmsg.CNotifyGuildLeaderChange({ old_leader_user_id: me, new_leader_user_id: 8 }))
  expect([guildData.isLeader(8), guildData.getRoleType(me)]).toEqual([true, GuildRoleMember])
  expect(told).toEqual([[GuildListType.All, true]])
})

// Member 8 leaves in the first and the last case; only the reason, a disbanding, makes the last
// one cost the player his guild as well.
test.each([
  { who: 'another member', user_id: 8, why: 0, left: true },
  { who: 'the player', user_id: me, why: 0, left: false },
  { who: 'everybody', user_id: 8, why: gamedef.LeaveGuildReason.LEAVE_GUILD_REASON_DISBAND, left: false },
])('$who leaves the guild', ({ user_id, why, left }) => {
  guildData.isJoin = true
  const home = hear(GameCore.GUILD_LEFT)
  guildData.onMemberLeave(new cmsg.CNotifyGuildMemberLeave({ user_id, why }))
  expect([guildData.guildInfo !== null, guildData.isJoin, home.length]).toEqual([left, left, left ? 0 : 1])
})

// With no member list, 8 is unknown and his departure changes nothing. The second message names
// nobody, which means the player himself, and that has to work without a list.
test('who has left is out although the list of members never came', () => {
  guildData.clear()
  guildData.init(new cmsg.CNotifyGuildData({ info: { name: 'g' } }))
  guildData.onMemberLeave(new cmsg.CNotifyGuildMemberLeave({ user_id: 8, why: 4 }))
  expect(guildData.guildInfo).not.toBeNull()
  guildData.onMemberLeave(new cmsg.CNotifyGuildMemberLeave())
  expect(guildData.guildInfo).toBeNull()
})

// The four messages bring a new applicant, a known one, a real removal and the removal of somebody
// unknown, hence true, false, true, false. Only 21 is left.
test('applications come and go; the list is built anew only when somebody did', () => {
  const told = hear(GameCore.NOTIFY_GUILD_MEMBER_INFO)
  const news = (apply: number[], delete_user_ids: number[] = []) =>
    guildData.updateGuildJoinList(
      new cmsg.CNotifyGuildUpdateJoinApplyList({ apply_infos: apply.map(user_id => ({ user_id })), delete_user_ids }),
    )
  news([20, 21])
  news([20])
  news([], [20])
  news([], [99])
  expect(told.map(([, rebuild]) => rebuild)).toEqual([true, false, true, false])
  expect(guildData.applyDataList().map(({ user_id }) => user_id)).toEqual([21])
})

// An empty answer clears the applicants, so a refusal, which carries no list either, must not be
// taken for one.
test('a refusal empties no list', () => {
  hearServer()
  const { last: server } = GameSocket
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLYLIST, { apply_infos: [{ user_id: 20 }] })
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMENDRECRUIT, { user_infos: [{ user_id: 21 }] })
  server.tell(ProtoBufId.CMSG_CRESPGUILDJOINAPPLYLIST, { error_code: 60012 })
  server.tell(ProtoBufId.CMSG_CRESPGUILDRECOMMENDRECRUIT, { error_code: 60012 })
  expect([guildData.applyDataList().length, guildData.recommendRecruitList.length]).toEqual([1, 1])
})

// Logging in again as the same player keeps the invitation; logging in as 8 drops it.
test('invitations, which the server tells once, outlast a broken line, but are for nobody else', () => {
  guildData.updateGuildInviteUser(new cmsg.CNotifyGuildInvite.InviteData({ guild_id: 40 }))
  const invited = (user_id: number) => {
    logIn({ user: { user_id } })
    return guildData.inviteDataList().length
  }
  expect([invited(me), invited(8)]).toEqual([1, 0])
})

// An open question blocks its repetition without a time limit, so the new login has to remove it.
test('what a broken line has left unanswered is asked again', () => {
  const { userInfoData } = UserDataMgr
  const asks = () => [guildData.reqCheckTimeGuildUserInfo(30), userInfoData.reqCheckSimpleInfo(30)]
  expect([asks(), asks()]).toEqual([
    [true, true],
    [false, false],
  ])
  logIn({ user: { user_id: me } })
  expect(asks()).toEqual([true, true])
})

// A refusal starts a pause of 60 seconds: asking at once is denied, and 61 seconds later it is
// allowed.
test('who was asked for in vain can be asked for again after a while', () => {
  const { userInfoData } = UserDataMgr
  const asks = () => [guildData.reqCheckTimeGuildUserInfo(31), userInfoData.reqCheckSimpleInfo(31)]
  asks()
  hearServer()
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPGUILDUSERGUILDINFO, { error_code: 1008 })
  GameSocket.last.tell(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, { error_code: 1008 })
  expect(asks()).toEqual([false, false])
  GameCore.serverTimeStamp += 61
  expect(asks()).toEqual([true, true])
})

// The limit itself still counts as fresh: after 60 seconds the old answer holds, after 61 it is
// time to ask.
test("another player's guild is known for a minute", () => {
  const ask = () => guildData.reqCheckTimeGuildUserInfo(20)
  expect([ask(), ask()]).toEqual([true, false])
  guildData.updateUserGuildInfo(new cmsg.CRespGuildUserGuildInfo({ user_id: 20, name: 'h' }))
  GameCore.serverTimeStamp += 60
  expect([guildData.getUserGuildInfo(20)?.name, ask()]).toEqual(['h', false])
  GameCore.serverTimeStamp++
  expect(ask()).toBe(true)
})
