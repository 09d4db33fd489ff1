/*
 * Plays the recruit windows through from the outside: begin starts a lobby with given player data
 * and opens a pool, then tests tap nodes, let the server speak and move time on. Three groups
 * cover asking for a draw, seeing its result and looking through a pool. world and server are
 * shared by the helpers and replaced by each begin, so begin has to come first. Shipped tables
 * supply names, prices and quest counts, and changing them can change what is expected.
 */
import { afterEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { LinkToType } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { GameCore } from '#core/GameCore'
import shop from '#features/shop/feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { questLinkto } from '#ui/ways/links'
import { WinMgr } from '#ui/windows/WinMgr'
import { DrawSlot } from './result/DrawSlot'

const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType
const { RTFree, RTOne, RTTen } = gameconf.RecruitType
const { ICR_HERO_RECRUIT, ICR_BUILD_CARD_RECRUIT, ICR_RECRUIT_BY_GOLD } = gamedef.ItemChangeReason
const ticket = 4_777_779
const heroPieces = 4_444_449
const cardPieces = 4_222_229
/** Items of gods and build cards. */
const god = (id: number) => ({ Id: 300_000 + id, Count: 1 })
const bow = 200_001

let world: World
let server: GameSocket

async function begin(data: Init<cmsg.CNotifyUserData> = {}, category = RCTHero, touch = false) {
  clock('2026-01-05 12:00:00')
  // The user is merged last, so level and guide step hold even when a test gives its own user, as
  // the one with currency does, unless it overrides them.
  const begun = await startLobby({ ...data, user: { level: 30, guide_step: 9999, ...data.user } }, { touch })
  ;({ world, server } = begun)
  // Closes whatever the lobby has opened, so that lastPopupName speaks of windows the test brought
  // about.
  WinMgr.clear()
  WinMgr.showWin(WinMgr.RECRUIT, WinMgr.Hide, category)
  world.advance(0.4)
}
afterEach(shipTables)

/**
 * Worked out afresh at each call, so a test can compare before and after a tap.
 */
const requests = () => server.sent.map(({ message }) => message).filter(each => each instanceof cmsg.CReqRecruit)
/**
 * Tells the client what was won. The reason decides on the result window: hero and build card
 * draws open drawcardWin, gold draws drawcardItemWin.
 */
const drawn = (change_reason: gamedef.ItemChangeReason, got: Init<cmsg.CNotifyGetItems>) =>
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason, ...got })
/**
 * Something drawn that was turned into something else, such as a god into 20 pieces.
 */
const twin = (source: gameconf.ItemPack | { Id: number; Count: number }, Id: number, Count: number) => ({
  source_item: source,
  new_items: [{ Id, Count }],
})

describe('recruit window', () => {
  // Ten tickets suffice for either hero draw. The gold pool names no item at all, so its price has
  // to come from the 80,000 of currency.
  test.each([
    { category: RCTHero, button: 'drawOne', recruit_type: RTOne, req_item: { Id: ticket, Count: 1 } },
    { category: RCTHero, button: 'drawTen', recruit_type: RTTen, req_item: { Id: ticket, Count: 10 } },
    { category: RCTGold, button: 'drawTen', recruit_type: RTTen, req_item: null },
  ])('pool $category is paid at $button', async ({ category, button, recruit_type, req_item }) => {
    await begin({ items: [{ item_id: ticket, count: 10 }], user: { currency: { 2: 80_000 } } }, category)
    world.tap(`recruitWin/${button}`)
    expect(requests()).toMatchObject([{ id: category, category, recruit_type, req_item, guide_step: 0 }])
    // Nobody pays twice.
    expect(world.find(`recruitWin/${button}`)).toBeNull()
    // Another window now covers the pools, so the refusal has to close it as well as give the
    // buttons back.
    WinMgr.showWin(WinMgr.DRAWCARDPREVIEW, WinMgr.None, category)
    server.tell(ProtoBufId.CMSG_CRESPRECRUIT, { error_code: 1 })
    expect(WinMgr.lastPopupName).toBe(WinMgr.RECRUIT)
    expect(world.find(`recruitWin/${button}`)).not.toBeNull()
  })

  test.each([
    [2, true],
    [3, false],
  ])('whoever has %i of three tickets left after a lost line reads of the draw: %s', async (count, isTold) => {
    await begin({ items: [{ item_id: ticket, count: 3 }] })
    world.tap('recruitWin/drawOne')
    // The new count arrives although the answer to the draw never does. Two of three means that a
    // ticket was spent and the player must be told; three means that nothing was drawn.
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id: ticket, count }] })
    server.drop()
    shop.ready()
    world.advance(0.1)
    expect(world.texts('actionInfo').length > 0).toBe(isTold)
  })

  test('offers what is missing of the tickets', async () => {
    await begin({ items: [{ item_id: ticket, count: 3 }] })
    const opened = vi.spyOn(WinMgr, 'showWin')
    world.tap('recruitWin/drawTen')
    // Ten are needed and three are there, so seven are offered, and no request goes out.
    expect(opened).toHaveBeenCalledWith(WinMgr.QUICKBUY, WinMgr.None, expect.any(Number), ticket, 7)
    expect(requests()).toEqual([])
  })

  test('draws for free as soon as the time has passed, and counts down to it', async () => {
    await begin({ items: [{ item_id: ticket, count: 1 }] })
    const rows = JsonUtil.get('recruit')!.RecruitConf
    // Puts a free draw in front of each pool's params, since secondsToFree counts only for a pool
    // that has one.
    putTable('recruit', {
      RecruitConf: rows.map(row => ({ ...row, Params: [{ RecruitType: RTFree }, ...row.Params] })),
    })
    GameCore.initGameTime(GameCore.serverTimeStamp)
    // Registered right after the clock starts, so that it is stopped even if an expectation below
    // fails.
    onTestFinished(() => GameCore.stopGameTick())
    // Three seconds ahead: after one second the countdown reads 2, and after three more the time
    // has passed.
    const next_refresh_time = GameCore.serverTimeStamp + 3
    server.tell(ProtoBufId.CMSG_CNOTIFYRECRUITFREEDATA, {
      is_update_all: true,
      datas: [{ category: RCTHero, total_times: 1, used_times: 0, next_refresh_time }],
    })
    world.advance(1)
    expect(world.texts('nextFree').at(-1)).toBe('00:00:02')
    expect(world.find('draws/free')).toBeNull()
    world.advance(3)
    expect(world.find('nextFree')).toBeNull()
    expect(world.texts('recruitWin/drawOne')).toEqual(['免费'])
    world.tap('recruitWin/drawOne')
    // The ticket in hand is left alone: the request is a free one and names no item.
    expect(requests()).toMatchObject([{ recruit_type: RTFree, req_item: null }])
  })

  test.each([
    [LinkToType.recruit, '招募神灵'],
    [LinkToType.recruitCard, '铸造构筑卡'],
  ])('link %i leads to %s', async (link, title) => {
    // Starts from the gold pool, so that each link has to change the pool of a window that is
    // already open.
    await begin({}, RCTGold)
    questLinkto([link])
    world.advance(0.4)
    expect(WinMgr.hasOneFullPop).toBe(true)
    expect(world.texts('recruitWin/corner')).toEqual([title])
  })

  test('lists the next guarantee of a pool', async () => {
    // Quest 374 is rewarded and 375 stands at 12, so the line has moved on by one: the guarantee
    // for 50 draws shows and the one for 10 is gone.
    const quests = [{ quest_id: 375, progress: [{ id: 3751, count: 12 }] }]
    await begin({ rewarded_quests: [{ quest_id: 374 }], quests })
    expect(world.texts('guarantees')).toEqual(expect.arrayContaining(['招募神灵50次', '12/50']))
    expect(world.texts('guarantees')).not.toContain('招募神灵10次')
  })
})

describe('drawn cards', () => {
  // Long enough for the cards to be dealt; a tap before that would meet cards still on their way.
  const arrive = () => world.advance(3)
  const slot = (n: number) => `drawcardWin/slot_${n}`
  const isOpen = (n: number) => world.need(slot(n)).need(DrawSlot).isOpen

  test('turn one at a time, each after the window of the new one before', async () => {
    await begin()
    // Sent as get_items, these gods are new to the player, and each opens a window of its own when
    // turned.
    drawn(ICR_HERO_RECRUIT, { get_items: [god(1), god(3), god(13), god(17)] })
    arrive()
    // Three taps in a row turn just the first card, since its window comes up before the others
    // get their turn.
    for (const n of [1, 2, 3]) world.tap(slot(n))
    world.advance(0.3)
    expect([1, 2, 3].map(isOpen)).toEqual([true, false, false])
    expect(WinMgr.lastPopupName).toBe(WinMgr.NEWGET)
    // The first moment of a window passes over hasty taps.
    world.advance(0.3)
    world.tap('newGet/next')
    world.advance(0.6)
    // The second card turns without another tap, because the earlier one was kept. The third still
    // waits, now behind the window of the second.
    expect([1, 2, 3].map(isOpen)).toEqual([true, true, false])
  })

  test('all turn at once, and then a risen VIP level is shown', async () => {
    await begin({ vip_info: { level: 1, exp: 0 } })
    // All are doubles turned into pieces, so no window for a new god interrupts the turning.
    const replace_items = [1, 3, 13].map(id => twin(god(id), heroPieces, 20))
    drawn(ICR_HERO_RECRUIT, { replace_items })
    // Comes while the cards are still closed. The VIP window has to hold back until they have been
    // seen.
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 2, exp: 100 })
    arrive()
    expect(WinMgr.lastPopupName).toBe(WinMgr.GET_DRAWITEM)
    world.tap('drawcardWin/all')
    world.advance(0.5)
    expect([1, 2, 3].map(isOpen)).toEqual([true, false, false])
    // The cards turn one shortly after the other: after 0.5 seconds only the first is open, after
    // 1.3 all three are.
    world.advance(0.8)
    expect([1, 2, 3].map(isOpen)).toEqual([true, true, true])
    expect(world.texts(slot(1))).toContain('20')
    world.advance(0.6)
    expect(WinMgr.lastPopupName).toBe(WinMgr.vipUpgradeWin)
  })

  test('a single one can be skipped to, and drawn again', async () => {
    // The ticket pays for the second draw; without one, drawing again would not lead to a request.
    await begin({ items: [{ item_id: ticket, count: 1 }] })
    drawn(ICR_BUILD_CARD_RECRUIT, { replace_items: [twin({ Id: bow, Count: 1 }, cardPieces, 30)] })
    // Far less than arrive allows, so the cards are still coming and there is something to skip.
    world.advance(0.2)
    world.tap('drawcardWin/skip')
    world.advance(0.5)
    expect(world.find('drawcardWin/slot_2')).toBeNull()
    world.tap(slot(1))
    world.advance(1.2)
    expect(world.texts('drawcardWin/again')).toEqual(['再抽一次'])
    world.tap('drawcardWin/again')
    world.advance(0.4)
    // A build card was drawn, yet the hero pool is asked, as that is where the open window stands.
    expect(requests()).toMatchObject([{ category: RCTHero, recruit_type: RTOne }])
    expect(WinMgr.lastPopupName).toBe(WinMgr.RECRUIT)
  })

  test('are drawn again from the same pool, whatever was chosen before they came', async () => {
    await begin({ items: [{ item_id: ticket, count: 2 }] })
    world.tap('recruitWin/drawOne')
    // Changes the pool while the answer is still awaited. Drawing again must go by the pool of the
    // request, not by the tab chosen since.
    world.tap(`recruitWin/pool_${RCTBuildCard}`)
    server.tell(ProtoBufId.CMSG_CRESPRECRUIT)
    // Stands in for the result window: the two flags are again and isSingle, as onResultClosed
    // takes them.
    GameCore.emit(GameCore.DRAW_AGAINST, true, true)
    expect(requests().map(({ category }) => category)).toEqual([RCTHero, RCTHero])
  })

  test('are drawn again also by whoever had left the pools before they came', async () => {
    await begin({ items: [{ item_id: ticket, count: 1 }] }, RCTBuildCard)
    // No window is left, so drawing again has to open the pools anew, and on heroes, though build
    // cards were shown before.
    WinMgr.clear()
    drawn(ICR_HERO_RECRUIT, { replace_items: [twin(god(13), heroPieces, 20)] })
    arrive()
    world.tap(slot(1))
    world.advance(1.2)
    world.tap('drawcardWin/again')
    world.advance(0.4)
    expect(requests()).toMatchObject([{ category: RCTHero, recruit_type: RTOne }])
    expect(WinMgr.lastPopupName).toBe(WinMgr.RECRUIT)
  })

  test('are told to everybody else only after they were turned', async () => {
    await begin()
    drawn(ICR_HERO_RECRUIT, { replace_items: [twin(god(13), heroPieces, 20)] })
    arrive()
    // The player's own draw is announced while the card is still closed, and the marquee would
    // give away that it is god 13.
    server.tell(ProtoBufId.CMSG_CNOTIFYCHATMESSAGE, {
      chat_message: {
        channel: gameconf.ChatChannelType.ChatChannelSystem,
        is_marquee: true,
        msg_type: gameconf.ChatMsgType.ChatMsgRecruitHero,
        sender: { user_id: GameCore.myUserData.userId, nickname: '我' },
        param: { heroes: [{ id: 13 }] },
      },
    })
    world.advance(0.2)
    expect(world.find('marqueeSystem')).toBeNull()
    world.tap(slot(1))
    world.advance(1.2)
    // Turning the card is not enough in this test; the announcement is looked for once the result
    // window has been left.
    world.tap('drawcardWin/back')
    world.advance(0.2)
    expect(world.find('marqueeSystem')).not.toBeNull()
  })

  test('a finger that slides off a card leaves it closed', async () => {
    await begin({}, RCTHero, true)
    drawn(ICR_HERO_RECRUIT, { get_items: [god(1), god(3)] })
    arrive()
    // The finger goes down on the card and lifts 300 away from it, which must not count as a tap.
    // The tap afterwards shows that the card still responds.
    world.drag(slot(1), 0, -300)
    world.advance(0.5)
    expect(isOpen(1)).toBe(false)
    world.tap(slot(1))
    world.advance(0.4)
    expect(isOpen(1)).toBe(true)
  })

  test('gold deals two rows, and every double by itself; what else happened waits behind them', async () => {
    await begin({ vip_info: { level: 1, exp: 0 } }, RCTGold)
    const get_items = Array.from({ length: 8 }, () => ({ Id: cardPieces, Count: 50 }))
    // Three bows became 30 pieces, and each gets a cell with its share of 10. With the eight items
    // that makes 11 cells, dealt as 5 and 6.
    drawn(ICR_RECRUIT_BY_GOLD, { get_items, replace_items: [twin({ Id: bow, Count: 3 }, cardPieces, 30)] })
    server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEVIPLEVELINFO, { level: 2, exp: 100 })
    world.advance(3)
    const rows = ['first', 'second'].map(name => world.need(`drawcardItemWin/${name}`).children)
    expect(rows.map(row => row.length)).toEqual([5, 6])
    const cards = rows.flat().filter(cell => cell.getDeep(BuildBigCardComp))
    expect(cards.map(cell => cell.getDeep(BuildBigCardComp)!.countLabel.text)).toEqual(['10', '10', '10'])
    world.tap('drawcardItemWin/back')
    world.advance(0.4)
    expect(WinMgr.lastPopupName).toBe(WinMgr.vipUpgradeWin)
  })
})

describe('pool', () => {
  // Read again at each call, because changing a tab or the attribute refills the list.
  const tiles = () => world.need('recruitCardWin/list/content').children
  const open = async (category: number, touch = false) => {
    await begin({}, RCTHero, touch)
    WinMgr.showWin(WinMgr.DRAWCARDPREVIEW, WinMgr.None, category)
    world.advance(0.4)
  }

  test('gods are narrowed down by attribute until another tab is chosen', async () => {
    await open(RCTHero)
    const shown = () => tiles().map(tile => tile.need(HeroItemComp).heroId)
    const all = shown()
    world.tap('recruitCardWin/attribute')
    // Row 1 stands for the first attribute, which the table holds as 0 or leaves out.
    world.tap('attribute/row_1')
    const strong = shown()
    const rows = JsonUtil.get('heroes')!.HeroCardConf
    expect(strong.length).toBeGreaterThan(0)
    for (const id of strong) {
      const { MainStat = 0, HideInBook } = rows.find(row => row.Id === id)!
      expect([MainStat, !!HideInBook]).toEqual([0, false])
    }
    // Leaves the first tab and returns to it. The list is whole again only if the change of tab
    // also put the attribute back to all.
    world.tap('recruitCardWin/tab_2')
    world.tap('recruitCardWin/tab_0')
    expect(shown()).toEqual(all)
  })

  test('the rates name every spirit that can come', async () => {
    await begin()
    WinMgr.showWin(WinMgr.RECRUITRATE, WinMgr.None, gameconf.RecruitCategoryType.RCTHeroSpirit)
    world.advance(0.4)
    const rates = world.texts('recruitRateWin').join()
    // The text comes from the words and the spirits from the tables, so a spirit added to the
    // tables alone fails here.
    for (const { Name } of HeroSpiritDataMgr.GetDrawCardAll()) expect(rates).toContain(Name)
  })

  test.each([
    { category: RCTHero, tabs: [2, 3, 0] },
    { category: RCTBuildCard, tabs: [6, 7, 0] },
  ])('a finger on a tile of pool $category opens one window, whatever the tile showed before', async pool => {
    await open(pool.category, true)
    // Changing tabs several times lets tiles be used again. A touch handler left over from an
    // earlier use would open a second window.
    for (const tab of pool.tabs) world.tap(`recruitCardWin/tab_${tab}`)
    // Set up after the tabs, so that only the tap on the tile is counted.
    const opened = vi.spyOn(WinMgr, 'showWin')
    world.tap(tiles()[1]!)
    expect(opened).toHaveBeenCalledOnce()
  })

  test.each([
    [RCTBuildCard, 'down'],
    [RCTGold, 'up'],
  ])('build cards of pool %i are sorted %s', async (category, way) => {
    await open(category)
    // The gold pool opens on its heroes; the build cards are on the next tab.
    if (category === RCTGold) world.tap('recruitCardWin/tab_1')
    const rows = JsonUtil.get('cards')!.BuildCardConf
    const places = tiles().map(tile => {
      const { cardId } = tile.need(BuildCardComp)
      return Number(rows.find(row => row.Id === cardId)!.SortIndex ?? 0)
    })
    // An empty list would pass as sorted, so there have to be enough cards for the order to mean
    // something.
    expect(places.length).toBeGreaterThan(6)
    expect(places).toEqual(places.toSorted((a, b) => (way === 'up' ? a - b : b - a)))
  })
})
