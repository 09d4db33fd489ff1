/*
 * Plays the VIP pages of the recharge window and the level-up window in a started lobby whose
 * server is driven by the test. Each test logs in with some VipInfo, through begin alone or
 * through open, which goes on to show the recharge window. It then sends server messages, taps,
 * lets time advance and reads texts or nodes. What is on screen is mostly read after an advance,
 * while messages to the server and user data are read at once.
 */
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { input, Opacity } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { clock } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { VipUpgradeItem } from './VipUpgradeItem'

const { QUEST_STATUS_INCOMPLETE, QUEST_STATUS_COMPLETE } = gamedef.QuestStatus

/** The weekly gifts of the levels, each open or complete. */
const gifts = (level: number) =>
  Array.from({ length: 12 }, (_, i) => ({
    quest_id: 95 + i,
    status: i < level ? QUEST_STATUS_COMPLETE : QUEST_STATUS_INCOMPLETE,
  }))

/**
 * The gifts follow the level: at level 3 the quests 95 to 97 are complete and 98 to 106 are not.
 */
async function begin(vip_info: Init<gamedef.VipInfo>) {
  const begun = await startLobby({ user: { age: 30 }, vip_info, quests: gifts(Number(vip_info.level)) })
  WinMgr.clear()
  return begun
}

async function open(vip_info: Init<gamedef.VipInfo>) {
  const begun = await begin(vip_info)
  WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, 2)
  begun.world.advance(0.5)
  return begun
}

test.each([
  { own: 3, page: 3, bar: '100/680' },
  { own: 3, page: 1, bar: undefined },
  { own: 3, page: 2, bar: '60/60' },
  { own: 3, page: 5, bar: '0/1980' },
  { own: 12, page: 12, bar: '896999/896999' },
])('at level $own, page $page reads $bar', async ({ own, page, bar }) => {
  // From level 3 to page 5 this makes two taps on next, and to page 1 two on prev; the own page
  // needs none.
  const exp = own === 12 ? 1_000_000 : 400
  // At level 3 the 400 are expected as 100/680, so 300 of them no longer count there. At level 12
  // the million is cut to the full bar.
  const { world } = await open({ level: own, exp, active_time: 1 })
  const way = page < own ? 'prev' : 'next'
  for (let i = 0; i < Math.abs(page - own); i++) world.tap(`plate/${way}`)
  world.advance(0.1)
  // Page 1 has no bar, so no text at all may be found.
  expect(world.texts('own/exp')).toEqual(bar ? [bar] : [])
})

test('a level lists only what is new, and what it gives once and every week', async () => {
  const { world, server } = await open({ level: 3, exp: 400, active_time: 1 })
  // The headline comes first; a later test tells the pages apart by it.
  expect(world.texts('privileges')).toEqual([
    '天使 特权奖励',
    '1.拥有神将全部特权',
    '2.神力金币加成15%',
    '3.构筑卡分解加成5%',
    '4.额外好友上限个数+10',
    '5.额外黑名单上限个数+10',
    '6.每日免费+1次英灵召唤',
  ])
  world.tap('exclusive/btnGet')
  expect(server.sent.at(-1)!.message).toMatchObject({ level: 3 })
  // The one-time gift is expected off after the server's answer, the weekly one below right after
  // the tap.
  server.tell(ProtoBufId.CMSG_CRESPGETVIPREWARD, { level: 3, reward_time: 5 })
  world.advance(0.1)
  expect(() => world.tap('exclusive/btnGet')).toThrow('is off')
  world.tap('weekly/btnGet')
  // One tap claims the gifts of all levels up to the third, not just quest 97.
  expect(server.sent.at(-1)!.message).toMatchObject({ quest_ids: [95, 96, 97] })
  expect(() => world.tap('weekly/btnGet')).toThrow('is off')
})

test('a gift that comes after the page was closed calls nobody any more', async () => {
  const { server } = await begin({ level: 3, exp: 400, active_time: 1 })
  // With the weekly gift of level 3 out of the way, only the one-time gift can still call.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 97, status: QUEST_STATUS_INCOMPLETE })
  const calls = () => UserDataMgr.vipData.getVipRedPoint(3)
  expect(calls()).toBe(true)
  server.tell(ProtoBufId.CMSG_CRESPGETVIPREWARD, { level: 3, reward_time: 5 })
  expect(calls()).toBe(false)
})

test('a risen level offers its gift as soon as that is told', async () => {
  const { world, server } = await open({ level: 1, active_time: 1 })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 2, exp: 60, active_time: 1 })
  // Quest 96 is still incomplete here, as gifts(1) completes quest 95 alone; the level by itself
  // offers nothing.
  expect(world.find('weekly/btnGet')).toBeNull()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS, { quest_id: 96, status: QUEST_STATUS_COMPLETE })
  expect(world.find('weekly/btnGet')).not.toBeNull()
})

test('the arrows go on from the level that is shown, and other quests turn no page', async () => {
  const { world, server } = await open({ level: 3, exp: 400, active_time: 1 })
  const shown = () => {
    world.advance(0.1)
    return world.texts('privileges')[0]
  }
  // From page 3 to page 5.
  for (let i = 0; i < 2; i++) world.tap('plate/next')
  const reward = (quest_id: number) => {
    server.tell(ProtoBufId.CMSG_CNOTIFYREMOVEQUEST, { quests: [quest_id] })
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id, rewarded_count: 1 } })
  }
  // Quest 1 is no weekly gift, so page 5 stays.
  reward(1)
  expect(shown()).toContain('圣灵')
  // Quest 97 is the gift of level 3 and brings its page back. The next tap must then lead to page
  // 4, not to 6.
  reward(97)
  expect(shown()).toContain('天使')
  world.tap('plate/next')
  expect(shown()).toContain('司命')
})

test('without VIP nothing is given once, and higher levels give nothing at all', async () => {
  // No active_time means no VIP at the moment; the weekly gift of level 2 is complete all the
  // same.
  const { world } = await open({ level: 2, exp: 100 })
  expect(world.find('exclusive/btnGet')).toBeNull()
  expect(world.find('weekly/btnGet')).not.toBeNull()
  world.tap('plate/next')
  world.advance(0.1)
  expect(world.find('weekly/btnGet')).toBeNull()
})

test('the arrows know what waits on the neighbouring pages, round the end too', async () => {
  const { world } = await open({ level: 12, exp: 999_999, active_time: 1, rewards: { 1: { reward_time: 1 } } })
  const dots = () => ['plate/prev', 'plate/next'].map(arrow => world.find(`${arrow}/warning`) !== null)
  // No weekly gift may call here, so the dots depend on the one-time gifts, of which only that of
  // level 1 is taken.
  UserDataMgr.questData.questMap.clear()
  UserDataMgr.questData.questRewardedMap.set(95, new gamedef.RewardedQuest({ quest_id: 95 }))
  // Leads to page 1 and back to 12, so that the arrows are drawn again after the maps were changed
  // directly.
  world.tap('plate/next')
  world.tap('plate/prev')
  // Beside page 12 stand 11, whose gift waits, and 1, whose gift is taken. Beside page 1 stand 12
  // and 2, and both wait.
  expect(dots()).toEqual([true, false])
  world.tap('plate/next')
  expect(dots()).toEqual([true, true])
})

test.each([
  { isActive: true, button: ['前往领取'] },
  { isActive: false, button: null },
])('a rise of two levels tells of all three, and leads on with VIP only: $isActive', async ({ isActive, button }) => {
  const active_time = Number(isActive)
  const { world, server } = await begin({ level: 2, exp: 100, active_time })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 4, exp: 1000, active_time })
  world.advance(5)
  const lines = world
    .need('vipUpgradeWin/privileges/content')
    .children.map(line => line.need(VipUpgradeItem).rich.plain)
  // Levels 4, 3 and 2, the newest first.
  expect(lines.filter(line => line.startsWith('神力金币'))).toEqual([20, 15, 10].map(share => `神力金币加成${share}%`))
  if (!button) {
    expect(world.find('vipUpgradeWin/btnGet')).toBeNull()
    return
  }
  expect(world.texts('vipUpgradeWin/btnGet')).toEqual(button)
  world.tap('vipUpgradeWin/btnGet')
  world.advance(0.5)
  expect(world.texts('rechargeWin/corner')).toEqual(['神力特权'])
  // Closing the window clears the rise, so it is not told twice.
  expect(UserDataMgr.vipData.vipUpgradeInfo).toBeNull()
})

test('the time that VIP lasts runs on the open page', async () => {
  const now = clock('2026-01-05 12:00:00')
  const { world } = await open({ level: 3, exp: 400, active_time: 1, expire_time: now + 125 })
  // 125 seconds are left, read as 2 minutes; 100 seconds later it is 25 seconds.
  expect(world.texts('rechargeWin')).toContain('(2分钟后到期)')
  clock('2026-01-05 12:01:40')
  GameCore.emit(GameCore.SECOND_TICK)
  expect(world.texts('rechargeWin')).toContain('(25秒后到期)')
})

test('who taps before he has seen what he gained sees it, and leaves with the next tap', async () => {
  const { world, server } = await begin({ level: 2, exp: 100, active_time: 1 })
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 3, exp: 400, active_time: 1 })
  // Still before the change, which waits for the old emblem to finish and 0.6 seconds more.
  world.advance(0.6)
  const gainsAfterTap = () => {
    const { x, y } = world.need('vipUpgradeWin/hint').toWorld(0, 0)
    // The scrim listens for the touch, not the hint, so a real press at that place is needed.
    input.down(x, y)
    input.up(x, y)
    world.advance(0.3)
    return world.find('vipUpgradeWin/gains')?.need(Opacity).value
  }
  // The first tap brightens the gains within 0.2 seconds; after the second the window is gone, and
  // its gains with it.
  expect([gainsAfterTap(), gainsAfterTap()]).toEqual([255, undefined])
})

test('a rise while diamonds are bought leads over to the levels', async () => {
  const { world, server } = await begin({ level: 1, active_time: 1 })
  WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide)
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 2, exp: 60, active_time: 1 })
  world.advance(5)
  world.tap('vipUpgradeWin/btnGet')
  world.advance(0.5)
  expect(world.texts('rechargeWin/corner')).toEqual(['神力特权'])
})
