/*
 * Plays the ladder's reward window in a simulated lobby, with a recorded server in place of a real
 * one. Each test opens the window through the same helper, then taps nodes by path, feeds in
 * server messages and checks what is shown or sent. Time moves just when a test advances it, so an
 * advance has to follow a tap before its animation or new page can be relied on.
 */
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { LadderRankRewardItem } from './LadderRankRewardItem'

const { LT1V1 } = gameconf.LadderType

/**
 * The player holds rank 5 of season 3 and owns hero 2 besides whatever the lobby starts with. The
 * argument is the number of free refreshes already used.
 */
async function open(free_refresh_count = 0) {
  clock('2026-01-05 12:00:00')
  const quests = [
    { hero_id: 1, status: 1, rewards: [{ Id: 100099, Count: 800 }] },
    { hero_id: 2, status: 0, rewards: [{ Id: 100099, Count: 800 }] },
  ]
  const { world, server } = await startLobby({
    user: { level: 30, guide_step: 9999 },
    heros: [{ hero_id: 2 }],
    ladder_datas: [new gamedef.LadderData({ season_id: 3, ladder_type: LT1V1, rank: 5, star: 10 })],
    ladder_hero_daily_quest_data: [{ ladder_type: LT1V1, quests, free_refresh_count }],
  })
  WinMgr.clear()
  // The ladder type and season have to match the ladder data above, or the window would look for a
  // season that is not held.
  WinMgr.showWin(WinMgr.LADDERTASKWIN, WinMgr.Hide, LT1V1, 3)
  world.advance(0.5)
  return { world, server }
}

test('every rank that was reached has something to take, once', async () => {
  const { world, server } = await open()
  world.tap('tabs/tab_2')
  world.advance(0.5)
  const banners = () =>
    world.need('ladderRankRewardView/ranks/content').children.map(banner => banner.need(LadderRankRewardItem))
  // Banners are numbered from 1 like the ranks, so an active node at index 0 reports rank 1.
  const ready = () => banners().flatMap(({ readyNode }, i) => (readyNode.active ? i + 1 : []))
  expect(ready()).toEqual([1, 2, 3, 4, 5])
  // Ranks 4, 5 and 6: the one already passed has a full bar, the current one a third, and the next
  // one is empty.
  expect(
    banners()
      .slice(3, 6)
      .map(({ bar }) => Math.round(bar.value * 3)),
  ).toEqual([3, 1, 0])
  const before = server.sent.length
  const tap = () => world.tap(banners()[0]!.node.child('banner')!)
  tap()
  // The button goes off with the first tap, before the server has answered; a second tap must not
  // send a second request.
  expect(tap).toThrow('is off')
  expect(server.sent.slice(before)).toMatchObject([{ message: { rank: 1, ladder_type: LT1V1, season_id: 3 } }])
  server.tell(ProtoBufId.CMSG_CRESPLADDERRANKREWARD, { rank: 1, ladder_type: LT1V1, season_id: 3 })
  expect(ready()).toEqual([2, 3, 4, 5])
  const sent = server.sent.length
  // Index 0 is rank 1, now claimed, and index 7 is rank 8, above the player's rank 5. The handler
  // is called directly because their buttons cannot be relied on to take a tap.
  for (const claimedOrLocked of [0, 7]) banners()[claimedOrLocked]!.onClickGetReward()
  expect(server.sent).toHaveLength(sent)
})

test('a reward whose answer was lost with the line is not offered again', async () => {
  const { world, server } = await open()
  world.tap('tabs/tab_2')
  const ready = () => {
    const banners = world.need('ladderRankRewardView/ranks/content').children
    return banners.filter(banner => banner.need(LadderRankRewardItem).readyNode.active).length
  }
  expect(ready()).toBe(5)
  // Written straight into the data without the reply message, as if the reply had been lost. The
  // reconnect notice alone has to make the banners read it again, which leaves 4 of 5.
  UserDataMgr.ladderData.getLadderData(3, LT1V1)!.rank_rewards[1] = 1
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.steps(2)
  expect(ready()).toBe(4)
})

test.each([
  { used: 0, cost: '免费', question: '本次刷新免费' },
  { used: 1, cost: 'x1', question: '' },
])('other gods cost $cost after $used refreshes', async ({ used, cost, question }) => {
  const { world, server } = await open(used)
  expect(world.texts('refreshBar')).toContain(cost)
  world.tap('refreshBar/refresh')
  world.advance(0.4)
  // For the paid refresh the price in the bar is checked and the tap tried; the question and the
  // request are followed for the free one.
  if (!question) return
  expect(world.texts('confirmWin').join()).toContain(question)
  world.tap('confirmWin/ok')
  expect(server.sent.at(-1)!.message).toMatchObject({ is_free: true, ladder_type: LT1V1 })
})

test('a god whom the player lacks leads to the recruitment, any other one to his reward', async () => {
  const { world, server } = await open()
  expect(world.texts('ladderTaskRewardView').filter(text => /获取神灵|未完成/.test(text))).toEqual([
    '获取神灵',
    '未完成',
  ])
  world.tap('ladderHeroTaskItem/take')
  expect(server.sent.at(-1)!.message).toBeInstanceOf(cmsg.CReqLadderHeroDailyQuestReward)
})

test('the currency bar stays away from a window without one, whatever is redrawn below it', async () => {
  const { world, server } = await open()
  WinMgr.showWin(WinMgr.BUILDWIN, WinMgr.Hide)
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.steps(2)
  // The redraw reaches the ladder window while it lies hidden below. The last line shows that the
  // bar does exist and returns once the upper window closes.
  expect(world.find('banner/currencyview')).toBeNull()
  WinMgr.closeWin()
  expect(world.find('banner/currencyview')).not.toBeNull()
})
