/*
 * Follows a search from the waiting time through the found match to its acceptance, refusal or
 * loss, and checks which windows lie on top meanwhile. A shared helper opens the search window and
 * returns functions that play the server's part. Two clocks matter: world.advance runs the frames
 * of the game, while the fake timers can let time pass without a frame.
 */
import { expect, test, vi } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { pressClose } from '#ui/windows/pressClose'
import { WinMgr } from '#ui/windows/WinMgr'
import { ReadyCountdown } from './ReadyCountdown'

/**
 * User id of the player in the test lobby; the opponent or team mate is 8.
 */
const own = 7
/** A plain thing for the bag. */
const cost = 10_020

async function search(modeId = 3) {
  const { world, server } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  // Watched from here on, so messages from the start of the lobby do not count.
  const said = vi.spyOn(GameCore, 'addActionInfo')
  WinMgr.showWin(WinMgr.MatchReadyWin, WinMgr.None, modeId)
  world.advance(0.3)
  const find = () => {
    const datas = [
      { user_id: own, pos: 1 },
      { user_id: 8, pos: 2 },
    ]
    // Grants 15 seconds to accept; the tests on time below count on this number.
    server.tell(ProtoBufId.CMSG_CNOTIFYMATCHSUCCESS, { wait_time: 15, datas })
    world.advance(0.1)
  }
  // Position 1 becomes user 7, the player, and position 2 user 8.
  const answer = (pos: number, is_ready: boolean) =>
    server.tell(ProtoBufId.CMSG_CNOTIFYMATCHCONFIRM, { user_id: pos + 6, pos, is_ready })
  return { world, server, said, find, answer }
}

test('seconds are counted from one on', async () => {
  const { world } = await search()
  // The first value is read before a tick. The first tick still shows 1, and from then on each one
  // adds a second.
  const seen = [0, 1, 2, 3].map(ticks => {
    if (ticks > 0) GameCore.emit(GameCore.SECOND_TICK)
    return world.need('matchReadyWin/seconds').need(NumLabel).num
  })
  expect(seen).toEqual([1, 1, 2, 3])
})

// The price rises with the refusals so far and stays at 600 seconds from the third on.
test.each([
  { refused: 0, seconds: 10 },
  { refused: 1, seconds: 60 },
  { refused: 2, seconds: 300 },
  { refused: 3, seconds: 600 },
  { refused: 7, seconds: 600 },
])('refusing again after $refused times costs $seconds seconds', async ({ refused, seconds }) => {
  const { world, server, find } = await search()
  UserDataMgr.instance.updatePunishData(refused, 0)
  find()
  world.tap('ready/close')
  world.advance(0.4)
  expect(world.texts('confirmWin').join()).toContain(`${seconds}秒`)
  // In this question it is the button named cancel that carries out the refusal.
  world.tap('confirmWin/cancel')
  expect(server.sent.at(-1)!.message).toMatchObject({ is_ready: false })
})

test('the way back refuses a found match, but only after a question, which goes with the match', async () => {
  const { world, server, find } = await search()
  find()
  world.advance(1)
  const before = server.sent.length
  // The way back is used up by opening the question; nothing has been sent yet.
  expect([pressClose(), WinMgr.lastPopupName]).toEqual([true, 'confirmWin'])
  server.tell(ProtoBufId.CMSG_CNOTIFYLEAVEMATCH, { reason: cmsg.LeaveMatchReason.LeaveMatchReasonCancel })
  world.advance(1)
  // The question closes together with the match, and the number of sent messages shows that no
  // refusal went out with it.
  expect([WinMgr.hasPopup, server.sent.length]).toEqual([false, before])
})

test('the time to accept runs on while the page is in the background', async () => {
  const { world, find } = await search()
  find()
  // Ten of the 15 seconds pass without a frame, as on a hidden page. The next frame must show the
  // third that is left, not a nearly full ring.
  vi.advanceTimersByTime(10_000)
  world.advance(0.1)
  expect(world.need('matchReadyWin/countdown').need(ReadyCountdown).ring.share).toBeCloseTo(1 / 3, 1)
})

test('only the own answer takes the buttons away', async () => {
  const { world, find, answer } = await search()
  find()
  // The other one accepts first, which must leave the own buttons in place.
  answer(2, true)
  expect(world.find('ready/confirm')).not.toBeNull()
  answer(1, true)
  expect(world.find('ready/confirm')).toBeNull()
})

test('when somebody else refuses, the window closes and says who it was', async () => {
  const { world, said, find, answer } = await search(7)
  const members = [own, 8].map(user_id => ({ user: { user_id }, is_prepare: true }))
  // Both matched players belong to one team here, so the refusal comes from a team mate and the
  // text has to say so.
  UserDataMgr.teamData.initTeam(
    new cmsg.CNotifyTeamJoin({ team_id: 1, mode_id: 7, leader_user_id: own, user_info: members }),
  )
  find()
  answer(2, false)
  world.advance(0.5)
  expect(said).toHaveBeenLastCalledWith('您的队友拒绝加入游戏')
  expect(WinMgr.hasPopup).toBe(false)
})

test('the search that follows a refusal is shown, however soon it begins', async () => {
  const { world, find, answer } = await search()
  find()
  answer(2, false)
  // Opened before a single frame has passed since the refusal, while the old window may still be
  // on its way out. The closing must not take the new search with it.
  WinMgr.showWin(WinMgr.MatchReadyWin, WinMgr.None, 3)
  world.advance(1)
  expect(world.find('matching/close')).not.toBeNull()
})

test('a member of a team cannot stop the search, his leader can, also with the way back', async () => {
  const { world, server } = await search()
  world.advance(0.5)
  expect([pressClose(), server.sent.at(-1)!.name]).toEqual([true, 'CReqLeaveMatch'])
  // Until here the player was alone and could stop the search. Now he is in a team led by user 8,
  // and the close button must be missing.
  UserDataMgr.teamData.teamId = 1
  UserDataMgr.teamData.modeId = 7
  UserDataMgr.teamData.leaderUserId = 8
  WinMgr.clear()
  WinMgr.showWin(WinMgr.MatchReadyWin, WinMgr.None, 7)
  expect(world.find('matching/close')).toBeNull()
})

test('the players who were matched are shown until somebody leaves', async () => {
  const { world, server, said, find } = await search()
  find()
  const user_info = [own, 8].map((user_id, i) => ({ seat: i + 1, user_info: { user_id, nickname: `n${user_id}` } }))
  // The first seat is the player's, so his name appears on the own card and the other on the enemy
  // card.
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, { mark: 1, join_type: 2, game_mode: 3, user_info })
  world.advance(1)
  expect(world.texts('matchStartinfoItem')).toContain('n7')
  expect(world.texts('matchStartinfoEnemyItem')).toContain('n8')
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { leave_user_id: 8 })
  world.advance(0.5)
  expect(said).toHaveBeenLastCalledWith('有人离开了游戏，请重新开始一局')
  expect(WinMgr.hasPopup).toBe(false)
})

test('no reward covers the answer to a found match, and it is shown when the player is free', async () => {
  const { world, server, find, answer } = await search()
  const reward = (Count: number) => server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { get_items: [{ Id: cost, Count }] })
  // Shown at once, since no match has been found yet. The second reward comes while the answer is
  // due and has to wait.
  reward(1)
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
  find()
  reward(2)
  world.advance(0.5)
  // This tap needs the confirm button to be within reach, so it fails if a reward covers it.
  world.tap('ready/confirm')
  answer(2, false)
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
})

test('rewards that wait in line when opponents are found lie over no versus screen, and come afterwards', async () => {
  const { world, server, find } = await search()
  // Two messages, of which one is on show and the other still waits when the match is found.
  for (const Count of [1, 2]) server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { get_items: [{ Id: cost, Count }] })
  world.advance(0.5)
  find()
  const user_info = [own, 8].map((user_id, i) => ({ seat: i + 1, user_info: { user_id } }))
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, { mark: 1, join_type: 2, game_mode: 3, user_info })
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.MatchStartInfoWin)
  server.tell(ProtoBufId.CMSG_CNOTIFYTABLELEAVE, { leave_user_id: 8 })
  const seen: string[] = []
  // Closes one window after another and notes their names. The limit of five ends the loop if a
  // window keeps coming back.
  for (world.advance(1); WinMgr.hasPopup && seen.length < 5; world.advance(1)) {
    seen.push(WinMgr.lastPopupName)
    WinMgr.lastPopupWindow!.handleClose()
  }
  expect(seen).toEqual([WinMgr.GET_ITEM, WinMgr.GET_ITEM])
})

test('neither a new VIP level nor a draw covers the answer; they follow in their order', async () => {
  const { world, server, find, answer } = await search()
  // Gives a starting level, so that the later message with level 2 counts as a rise.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 1, exp: 1, active_time: 1 })
  find()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 2, exp: 60, active_time: 1 })
  // Comes after the level message, and the windows must appear in that same order once the match
  // has fallen through.
  GameCore.emit(GameCore.GET_DRAW_GOLD, new cmsg.CNotifyGetItems({ get_items: [{ Id: cost, Count: 1 }] }))
  world.advance(0.5)
  world.tap('ready/confirm')
  answer(2, false)
  world.advance(1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.vipUpgradeWin)
  WinMgr.lastPopupWindow!.handleClose()
  world.advance(0.1)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_GOLD_ITEM_DRAWITEM)
})

test('opponents are found for him whose search was closed with all other windows', async () => {
  const { world, server, find } = await search()
  // Removes the search window while the search itself goes on; the found match has to bring the
  // buttons back.
  WinMgr.clear()
  find()
  world.tap('ready/confirm')
  expect(server.sent.at(-1)!.message).toMatchObject({ is_ready: true })
})

test('only who let the time run out is told that his match is gone', async () => {
  const { said, find, answer } = await search()
  find()
  // A refusal within the time: no message appears and the window stays.
  answer(1, false)
  expect(said).not.toHaveBeenCalled()
  expect(WinMgr.isPopWin(WinMgr.MatchReadyWin)).toBe(true)
  // Now the full 15 seconds have run out, so the same answer means that the player was too late.
  vi.advanceTimersByTime(15_000)
  answer(1, false)
  // A further refusal by the opponent must not replace the message about the missed time.
  answer(2, false)
  expect(said, 'and not that he searches on').toHaveBeenLastCalledWith('您未及时接受比赛，匹配已取消')
})
