/*
 * Plays the profile, the shelf of cosmetics and the celebration of a level in a started lobby
 * whose server is scripted. start prepares the player and the clock, and each test then opens
 * windows, taps nodes by path and lets the world advance so that redraws and animations happen
 * before it looks. Requests are read back with sent, while answers and notices come from
 * server.tell, so a test decides what arrives, in which order, and whether it is a refusal.
 */
import { expect, test, vi } from 'vitest'
import { HandlerData } from '#common/HandlerData'
import { ItemDataMgr, type ItemRecord } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestWin } from '#features/quest/window/QuestWin'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, type gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { WinMgr } from '#ui/windows/WinMgr'
import { AvatarItemComp } from './cosmetics/AvatarItemComp'
import { LevelUpgradeWin } from './LevelUpgradeWin'

const { ITAvatarBorder, ITGameBorder } = gameconf.ItemType
const { LT1V1 } = gameconf.LadderType
const [self, other] = [7, 900]
const cards = [1005, 1133, 1051, 1024, 1027, 1017, 1046, 1032, 1009]

/**
 * Keeps the order of sending and repeats, so a test can tell one request from two, or prove that
 * none went out.
 */
const sent = <T extends Message>(type: MessageType<T>) =>
  GameSocket.last.sent.filter(({ name }) => name === type.typeName).map(({ message }) => message as T)

/**
 * The spread is shallow and more comes last: a test that passes avatar_data replaces both ids in
 * it, not just one.
 */
const user = (more: Init<gamedef.UserInfoForClient> = {}) => ({
  ...{ user_id: self, nickname: '我', level: 20, guide_step: 9, complete_info_time: 1 },
  avatar_data: { head_item_id: 900_001, head_border_item_id: 100_077 },
  ...more,
})

/**
 * Data is spread after the default user and replaces it whole, so { user: { level: 7 } } gives a
 * player without the nickname, id and guide step of user(). The clock is fixed so that expiry
 * dates and remaining times do not depend on the day of the run.
 */
async function start(data: Init<cmsg.CNotifyUserData> = {}) {
  const { world, server } = await startLobby({ user: user(), ...data })
  clock('2026-12-24 12:00')
  WinMgr.clear()
  // Id 0 opens the player's own profile, as self does. Only the stranger's needs an answer from
  // the server, which must arrive before a tab can be tapped, hence the pause on either side of
  // it.
  const open = (id = 0, tab = 0) => {
    WinMgr.showWin(WinMgr.USER, WinMgr.Hide, id)
    world.advance(0.5)
    if (id === other) {
      const info = {
        user_id: other,
        nickname: '客',
        title_id: 2,
        show_deck_data: { hero: 13, build_cards: cards },
      }
      // Ninety seconds are one minute and thirty, which the stranger's title page is later
      // expected to show as 1分3 and a last digit that is left open.
      const titles = [1, 2].map(id => ({ id, create_time: 1, expire_time: GameCore.serverTimeStamp + 90 }))
      server.tell(ProtoBufId.CMSG_CRESPUSERDETAILINFO, { info: { info, titles, hero_collection: { 1: 5, 2: 3 } } })
    }
    world.advance(0.5)
    if (tab) world.tap(`userInfoWin/tab_${tab}`)
    world.advance(0.5)
  }
  return { world, server, open }
}

test('one’s own profile asks nobody, and follows what changes', async () => {
  const { world, server, open } = await start()
  open(self)
  // The player's own data is already at hand, so opening the profile must not cost a request.
  expect(sent(cmsg.CReqUserDetailInfo)).toEqual([])
  expect(world.texts('userInfoView')).toEqual(expect.arrayContaining(['我', 'ID:7', '暂无段位', '场次：0', '胜率：0%']))
  // A notice nobody asked for has to redraw the window while it is open.
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO, { user_info: user({ nickname: '新我' }) })
  world.advance(0.1)
  expect(world.texts('userInfoView')).toContain('新我')
  world.tap('identity/userHead')
  expect(WinMgr.lastPopupName).toBe(WinMgr.USERLEVELWIN)
})

test('what is won while the own profile is open is counted at once', async () => {
  const { world, server, open } = await start()
  open()
  // Three wins out of four games make the 75.0% expected below.
  const rule_record = { [gameconf.GameRuleType.GRT1v1]: { total_count: 4, win_count: 3, lose_count: 1 } }
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERGAMERESULTDATA, { game_result_data: { rule_record } })
  world.advance(0.1)
  expect(world.texts('userInfoView')).toEqual(expect.arrayContaining(['场次：4', '胜率：75.0%']))
})

test('the deck to be shown is shown when the server agrees', async () => {
  const decks = [{ id: 5, hero_id: 13, cards }]
  const { world, server, open } = await start({ deck_data: { decks } })
  open()
  // Owning a deck is not yet showing it. The answer names just the id 5, so the nine cards must be
  // found among the player's own decks.
  expect(world.find('fan/fanButton')).toBeNull()
  server.tell(ProtoBufId.CMSG_CRESPSETSHOWDECK, { deck_id: 5 })
  world.advance(0.1)
  expect(world.need('fan/cards').children).toHaveLength(cards.length)
})

test('a profile whose answer was lost with the line is asked for again; a refused one stays empty', async () => {
  const { world, server } = await start()
  WinMgr.showWin(WinMgr.USER, WinMgr.Hide, other)
  // The line comes back before any answer did, so the same request must go out a second time.
  GameCore.emit(GameCore.NOTIFY_RECONNECTINFO)
  world.advance(0.1)
  expect(sent(cmsg.CReqUserDetailInfo)).toMatchObject([{ user_id: other }, { user_id: other }])
  // The refusal carries a body with the right user on purpose: the error code has to win, and
  // nothing may be drawn from it.
  server.tell(ProtoBufId.CMSG_CRESPUSERDETAILINFO, { error_code: 3, info: { info: { user_id: other } } })
  world.advance(0.5)
  expect(world.find('userInfoView')).toBeNull()
})

test('somebody else’s profile can be read, not changed', async () => {
  const { world, open } = await start()
  open(other)
  expect(sent(cmsg.CReqUserDetailInfo)).toMatchObject([{ user_id: other }])
  // The 8 matches the 5 and 3 of hero_collection added up.
  expect(world.texts('userInfoView')).toEqual(expect.arrayContaining(['客', '8']))
  expect(world.find('userInfoView/setDeck')).toBeNull()
  expect(world.need('identity/userHead').need(Button).interactable).toBe(false)
  world.tap('userInfoWin/tab_2')
  world.advance(0.5)
  expect(world.texts('userTitleView').join()).toContain('剩余时间：1分3')
  expect(world.find('userTitleView/use')).toBeNull()
})

test('a deck of nine spreads in rows of four, its last card first', async () => {
  const { world, open } = await start()
  open(other)
  world.tap('fan/fanButton')
  world.advance(1.5)
  // Rounding lets the cards of one row share exactly one y; otherwise tiny fractions would count
  // as rows of their own.
  const places = world.need('fan/cards').children.map(({ x, y }) => [Math.round(x), Math.round(y)])
  const rows = new Set(places.map(([, y]) => y!))
  // Nine cards make two full rows of four and one card left over; sorting makes the check
  // independent of which row is the short one.
  expect([...rows].map(row => places.filter(([, y]) => y === row).length).sort()).toEqual([1, 4, 4])
  // The last child has to stand at the smallest x and the greatest y of all.
  expect(places.at(-1)).toEqual([Math.min(...places.map(([x]) => x!)), Math.max(...rows)])
})

test('a title is worn once the server says so', async () => {
  const titles = [{ id: 1, create_time: 1 }]
  const { world, server, open } = await start({ title: titles })
  open(0, 2)
  world.tap('userTitleView/use')
  expect(sent(cmsg.CReqSetTitle)).toMatchObject([{ title_id: 1 }])
  // The answer to the request alone must not mark the title as worn. That happens with the notice
  // that carries the player's new title_id, and the button to wear it goes at the same time.
  server.tell(ProtoBufId.CMSG_CRESPSETTITLE, { title_id: 1 })
  world.advance(0.1)
  expect(world.find('titleItemView/isUsing')).toBeNull()
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEUSERBASEINFO, { user_info: user({ title_id: 1 }) })
  world.advance(0.1)
  expect(world.find('titleItemView/isUsing')).not.toBeNull()
  expect(world.find('userTitleView/use')).toBeNull()
})

test('a season opens and closes, also on the way', async () => {
  const season = (season_id: number, more = {}) => ({ ladder_type: LT1V1, season_id, rank: 4, ...more })
  const often_used_heros = [{ hero_id: 13, total_count: 4, win_count: 3 }]
  const ladder_datas = [
    season(2),
    season(3, { total_count: 4, win_count: 3, often_used_heros }),
    season(99, { rank: 99 }),
  ]
  const { world, open } = await start({ ladder_datas })
  open(0, 3)
  const items = world.need('seasons/content').children
  expect(world.texts('seasons')).toEqual(expect.arrayContaining(['雷霆之年', '0', '75.0%']))
  world.tap(items[1]!)
  // The node is kept for the rest of the test, because the second opening is expected to move this
  // same card again.
  const card = world.need('details/userLadderItemView')
  const before = card.x
  // Three steps leave the opening unfinished, so the tap on back falls into the middle of it: the
  // card has left its first place but has not reached x -372.
  world.steps(3)
  world.tap('details/back')
  expect(card.x).not.toBe(-372)
  expect(before).not.toBe(card.x)
  world.advance(0.5)
  expect(world.find('userLadderView/details')).toBeNull()
  // After an interrupted opening the next one must still arrive at the full end position, here for
  // a season without battles.
  world.tap(world.need('seasons/content').children[0]!)
  world.advance(0.5)
  expect([card.x, card.y]).toEqual([-372, -23])
  expect(world.texts('battleInfo')).toContain('暂无战绩')
})

test('what everybody has is never locked, and going back to it takes off the rest', async () => {
  const [laurels, usual] = [800_003, 800_005]
  const { world, server } = await start({ items: [{ item_id: laurels, count: 1, in_use: true }] })
  WinMgr.showWin(WinMgr.USERLEVELWIN)
  world.advance(0.5)
  // A function, since choosing another tab fills the list anew and nodes read earlier would be out
  // of date.
  const shelf = () => world.need('userLevelWin/list/content').children.map(node => node.need(AvatarItemComp))
  // The player was given no border as an item, yet the one from avatar_data counts as owned; all
  // others on this tab are locked.
  expect(
    shelf()
      .filter(item => item.isGet)
      .map(item => item.effectId),
  ).toEqual([100_077])
  expect(world.find('userLevelWin/use')).toBeNull()
  world.tap('userLevelWin/tab_3')
  world.advance(0.3)
  const border = (id: number) => shelf().find(item => item.effectId === id)!
  // The usual border is not among the items either, but is owned; it is not in use as long as the
  // laurels are.
  expect([border(laurels).isUsing, border(usual).isGet, border(usual).isUsing]).toEqual([true, true, false])
  world.tap(border(usual).node)
  world.tap('userLevelWin/use')
  // Going back to the usual border is sent as taking off whatever is worn of that type, not as
  // using an item.
  expect(sent(cmsg.CReqCancelInUsedItem)).toMatchObject([{ item_type: ITGameBorder }])
  // A refusal must leave the laurels on; the empty answer further down has no error code and
  // therefore means success.
  server.tell(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, { error_code: 3 })
  expect(border(laurels).isUsing).toBe(true)
  world.advance(1)
  world.tap('userLevelWin/use')
  server.tell(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, {})
  expect(border(usual).isUsing).toBe(true)
  expect(world.find('userLevelWin/use')).toBeNull()
  world.tap('userLevelWin/tab_4')
  expect(shelf()[0]!.effectId).toBe(800_012)
})

test('a border and a bubble that are taken off one after the other go each with its own answer', async () => {
  const [laurels, cloud] = [800_003, 800_014]
  const worn = [laurels, cloud].map(item_id => ({ item_id, count: 1, in_use: true }))
  const { world, server } = await start({ items: worn })
  WinMgr.showWin(WinMgr.USERLEVELWIN)
  world.advance(0.5)
  for (const [tab, usual] of [
    [3, 800_005],
    [4, 800_012],
  ] as const) {
    world.tap(`userLevelWin/tab_${tab}`)
    world.advance(0.3)
    const shelf = world.need('userLevelWin/list/content').children
    world.tap(shelf.find(node => node.need(AvatarItemComp).effectId === usual)!)
    world.tap('userLevelWin/use')
  }
  // Two requests are under way and just one answer comes. It does not say which type it is for, so
  // it has to go to the earlier request: the border returns to the usual one while the bubble
  // stays the cloud.
  server.tell(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, {})
  const { myUserData } = GameCore
  expect([myUserData.gameBorderId, myUserData.curChatBubble]).toEqual([800_005, cloud])
})

test('a border that runs out is gone from the shelf; whoever put it on too late reads which one', async () => {
  const fireworks = 100_082
  // The server counts in seconds and Date in milliseconds, hence the division. The moment lies a
  // week after the fixed clock, so the border is still good when the test begins.
  const expire_time = +new Date('2026-12-31T12:00') / 1000
  const { world, server } = await start({ items: [{ item_id: fireworks, count: 1, expire_time }] })
  WinMgr.showWin(WinMgr.USERLEVELWIN)
  world.advance(0.5)
  // The shelf knows effect ids, not item ids, so the item's effect is looked up first and compared
  // along with its type.
  const item = world
    .need('userLevelWin/list/content')
    .children.map(node => node.need(AvatarItemComp))
    .find(
      ({ itemType, effectId }) => itemType === ITAvatarBorder && effectId === ItemDataMgr.getItemEffectId(fireworks),
    )!
  world.tap(item.node)
  expect(world.texts('userLevelWin')).toContain('到期时间：2026/12/31')
  world.tap('userLevelWin/use')
  expect(sent(cmsg.CReqUseItem)).toMatchObject([{ item_id: fireworks, count: 1 }])
  // The border is deleted before the refusal arrives. The message must still name it, so the name
  // cannot depend on the item being among the player's own.
  server.tell(ProtoBufId.CMSG_CNOTIFYDELETEITEM, { item_id: [fireworks] })
  const told = vi.spyOn(GameCore, 'addActionInfo')
  server.tell(ProtoBufId.CMSG_CRESPUSEITEM, { error_code: 3 })
  expect(told).toHaveBeenLastCalledWith(`${ItemDataMgr.getItemDataById(fireworks)?.Name}使用失败, 原因：3`)
  world.advance(0.1)
  expect(item.isGet).toBe(false)
  expect(world.find('userLevelWin/use')).toBeNull()
})

test('a new level names what it opens, and shows what it brings', async () => {
  const { world } = await start({ user: { level: 7 } })
  GameCore.myUserData.levelUpgradeInfo = { oldLevel: 6, newLevel: 7 }
  // Writes an item as its name and count, for example 金币×1500, so that a failing comparison can be
  // read.
  const nameOf = ({ item_id, count }: ItemRecord) => `${ItemDataMgr.getItemDataById(item_id)?.Name}×${count}`
  // The level and levelUpgradeInfo must be set before each call, and the former window cleared.
  // Rows without gifts are hidden, so the result holds the line of openings followed by just the
  // kinds that wait.
  const read = () => {
    WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.None, new HandlerData(() => {}))
    world.advance(0.5)
    const { opens, gifts } = world.need('levelUpgradeWin').need(LevelUpgradeWin)
    const waiting = gifts.filter(({ row }) => row.shown)
    return [
      opens.text,
      ...waiting.map(({ place, items }) => [place.text, ...(items.mData as ItemRecord[]).map(nameOf)]),
    ]
  }
  expect(read()).toEqual(['开启：排行、天梯、商城、开服活动'])
  WinMgr.clear()
  GameCore.myUserData.baseInfo!.level = 9
  // Two levels are gained at once: whatever belongs to 8 or 9 is new, while things of level 7 were
  // told of before and must not return.
  GameCore.myUserData.levelUpgradeInfo = { oldLevel: 7, newLevel: 9 }
  expect(read()).toEqual([
    '开启：猜拳',
    ['等级礼包', '铸造券×3'],
    expect.arrayContaining(['升级有礼', '赫尔（7天）×1', '金币×1500']),
  ])
  WinMgr.clear()
  GameCore.myUserData.baseInfo!.level = 11
  GameCore.myUserData.levelUpgradeInfo = { oldLevel: 10, newLevel: 11 }
  // These are found behind the entry that opens now.
  expect(read()).toEqual([
    expect.stringMatching(/活动模式.*竞技场/),
    expect.arrayContaining([expect.stringContaining('竞技场门票')]),
  ])
})

test('gifts that waited for their place are told of when it opens, and a tap leads there', async () => {
  const { world, server } = await start({ user: { level: 6 } })
  // Answers whether the row of level gifts appears for this step, whatever the other row shows.
  const tell = (oldLevel: number, newLevel: number) => {
    GameCore.myUserData.baseInfo!.level = newLevel
    GameCore.myUserData.levelUpgradeInfo = { oldLevel, newLevel }
    WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.None, new HandlerData(() => {}))
    world.advance(0.5)
    return !!world.find('levelGifts')
  }
  // levelNews counts a gift at the higher of its own level and the level that opens its place.
  // With a place that opens at 6, a gift of level 3 is therefore missing in the step from 4 to 5
  // and appears in the step from 5 to 6.
  expect(tell(4, 5)).toBe(false)
  WinMgr.clear()
  expect(tell(5, 6)).toBe(true)
  world.tap('levelGifts/claim')
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.QUEST)
  expect(world.need('questWin').need(QuestWin).actLevelView.node.shown).toBe(true)
  // Every quest of this type is marked as rewarded while the quest window is open, so the
  // celebration has to drop the row when it comes back.
  for (const quest_id of QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTExpLevel) ?? []) {
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA, { datas: { quest_id, rewarded_count: 1 } })
  }
  WinMgr.closeTargetWin(WinMgr.QUEST)
  world.advance(0.5)
  // The other gift still waits.
  expect([WinMgr.lastPopupName, !!world.find('levelGifts')]).toEqual([WinMgr.levelUpgradeWin, false])
  // With two kinds waiting, the celebration came back after the first visit. Following the last
  // one leaves it closed.
  world.tap('newcomerGifts/claim')
  world.advance(0.5)
  expect([WinMgr.lastPopupName, !!world.find('levelUpgradeWin')]).toEqual([WinMgr.newBieWin, false])
})

test.each([[false], [true]])('what was celebrated is not celebrated again (VIP: %s)', async isVip => {
  const { world } = await start()
  // The pair tells whether a level and whether a VIP celebration is still due; both are set before
  // the window opens.
  const due = () => [!!GameCore.myUserData.levelUpgradeInfo, UserDataMgr.vipData.vipActiveInfo > 0]
  GameCore.myUserData.levelUpgradeInfo = { oldLevel: 18, newLevel: 20 }
  UserDataMgr.vipData.vipActiveInfo = 5
  const closed = vi.fn()
  WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.None, new HandlerData(closed), isVip)
  world.advance(0.5)
  if (!isVip) expect(world.need('levelUpgradeWin/level').need(NumLabel).num).toBe(20)
  world.tap('levelUpgradeWin/scrim')
  world.advance(0.5)
  // Closing settles just the kind that was shown: with isVip false the pair is false and true,
  // with isVip true it is the reverse. The handler must be called exactly once.
  expect([due(), closed.mock.calls.length]).toEqual([[isVip, !isVip], 1])
})
