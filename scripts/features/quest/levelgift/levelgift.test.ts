/*
 * Plays the page of level gifts through a started lobby and a test server. The helper enter opens
 * the quest window on the right tab; the tests then tap nodes by path and check what is shown or
 * which requests went out. News from the server is fed in with server.tell, and world.advance lets
 * the time pass that the view needs to follow.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { type cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'

const { QUEST_STATUS_COMPLETE: complete, QUEST_STATUS_INCOMPLETE: open } = gamedef.QuestStatus
/**
 * Incomplete unless told otherwise. The id of the progress derives from the quest: 252 gives 252 *
 * 10 + 1 = 2521.
 */
const quest = (quest_id: number, status = open): Init<gamedef.QuestData> => ({
  quest_id,
  status,
  progress: [{ id: quest_id * 10 + 1, count: 0 }],
})

/** The street of stalls is open. */
async function enter({ user, ...data }: Init<cmsg.CNotifyUserData>) {
  // The time is fixed before the lobby starts, so the result doesn't depend on the day of the run.
  clock('2026-01-05 12:00')
  const { world, server } = await startLobby({ user: { guide_step: 9999, ...user }, ...data })
  WinMgr.clear()
  WinMgr.showWin(WinMgr.QUEST)
  world.advance(1)
  world.tap('questWin/tab_1000')
  world.advance(1)
  // Filters anew at each call, so it gives everything sent under that name since the start.
  const sent = (name: string) => server.sent.filter(each => each.name === name).map(({ message }) => message)
  return { world, server, sent }
}

test('at level 14 two stalls are open; who has too few diamonds is led to more', async () => {
  const quests = [252, 253].map(id => quest(id, id === 252 ? complete : open))
  const user = { level: 14, currency: { [gameconf.CurrencyType.CURTDiamond]: 98 } }
  const taken = [250, 251].map(quest_id => ({ quest_id, rewarded_count: 1 }))
  const { world, server, sent } = await enter({ user, quests, rewarded_quests: taken })
  const stalls = world.need('stalls/content').children
  const [eleven, sixteen] = [stalls[2], stalls[5]]
  // Level 14 lies between the two: the stall for 11 is open and the one for 16 is still locked.
  expect([eleven, sixteen].map(stall => stall!.child('lock')!.active)).toEqual([false, true])
  const buy = (stall = eleven!) => world.tap(stall.child('shop')!.child('buy')!)
  buy()
  world.advance(0.5)
  expect(world.texts('confirmWin').join()).toContain('不足')
  world.tap('confirmWin/cancel')
  world.advance(0.5)
  // With 98 diamonds the first tap was one short of the price of 99 and led to the window with 不足.
  // Now there are 99, so the same tap leads to a purchase that can be confirmed.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO, {
    user_info: { ...GameCore.myUserData.baseInfo!, currency: { 1: 99 } },
  })
  buy()
  world.advance(0.5)
  world.tap('confirmWin/ok')
  // The list must have exactly one entry, which also proves that the cancelled window sent
  // nothing.
  expect(sent('CReqBuyShopItem')).toMatchObject([{ shop_id: 172, count: 1, price: 99 }])
  expect(() => buy(sixteen)).toThrow('off')
})

test('several gifts of levels are taken with one tap, a single one at its stall', async () => {
  const quests = [252, 253, 254].map(id => quest(id, id < 254 ? complete : open))
  const { world, server, sent } = await enter({ user: { level: 16 }, quests })
  world.tap('levels/getAll')
  expect(sent('CReqMultiQuestReward')).toMatchObject([{ quest_ids: [252, 253] }])
  // With 252 gone only one gift is due, and the button for all needs more than one.
  server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [252] })
  world.advance(0.1)
  expect(world.find('levels/getAll')).toBeNull()
})

test('a stall opens before the eyes of a player who reaches its level', async () => {
  const { world, server } = await enter({ user: { level: 14 }, quests: [quest(253)] })
  const isLocked = () => world.need('stalls/content').children[5]!.child('lock')!.active
  expect(isLocked()).toBe(true)
  // Nothing is tapped here: the news of the level alone must redraw the stall.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEEXP, { level: 16 })
  world.advance(0.1)
  expect(isLocked()).toBe(false)
})
