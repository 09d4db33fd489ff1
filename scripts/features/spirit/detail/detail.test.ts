/*
 * Plays the spirit windows through in a simulated lobby, from the message of the server to the
 * text on the screen. open() starts a lobby with one spirit and shows his window, tell() reports a
 * change as the server would, and asked() finds what the client has sent. Time passes only where a
 * test moves the world on, so the amounts matter. Each open() replaces the shared world and
 * server.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { HeroSpiritSkillsItem } from '#features/spirit/tiles/HeroSpiritSkillsItem'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { shipTables } from '#test/tables'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { createHeroSpiritSkillItem } from '#ui/prefabs/widgetFactories'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * Item ids: the first is used up for experience, the second is the price of a reshape.
 */
const [book, heart] = [10_044, 10_047]
const { HERO_SPIRIT_STATUS_QUEST } = gamedef.HeroSpiritStatus

beforeAll(() => {
  shipTables()
  parseConfData()
})

let world: World
let server: GameSocket

/**
 * Here 3 is the rarity, while the 3 in spirit() below is the kind. Works only inside a test, after
 * beforeAll has loaded the tables.
 */
const expOf = (level: number) => HeroSpiritDataMgr.getLevelData(3, level)!.TotalExp
const spirit = (more: Init<gamedef.HeroSpirit> = {}) => ({ id: 71, hero_spirit_id: 3, level: 1, ...more })

/**
 * The spirit is always number 71 of kind 3, and the same two numbers open his window.
 */
async function open(own: Init<gamedef.HeroSpirit>, items: Init<gamedef.Item>[] = []) {
  ;({ world, server } = await startLobby({ hero_spirits: [spirit(own)], items }))
  WinMgr.showWin(WinMgr.HeroSpiritDetailWin, WinMgr.Hide, 3, 71)
  world.advance(0.4)
}
/**
 * Sends a whole spirit each time: a field that is left out falls back to the default, such as
 * level 1, and not to the value told before.
 */
const tell = (more: Init<gamedef.HeroSpirit>) =>
  server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE, { spirits: [spirit(more)] })
const asked = (type: abstract new () => object) => server.sent.filter(({ message }) => message instanceof type)

describe('a spirit', () => {
  test('rises level by level before the eyes, and tells what it knows now', async () => {
    await open({ level: 23, exp: expOf(23) + 2 })
    const levels = new Set<number>()
    tell({ level: 26, exp: expOf(26) + 3 })
    // One step at a time, so that no level on the way is missed.
    for (let i = 0; i < 40; i++) {
      world.steps(1)
      levels.add(world.need('levelView/curLevel').need(NumLabel).num)
    }
    // A set keeps the order of first appearance, so this proves that no level was skipped and that
    // they came in ascending order.
    expect([...levels]).toEqual([23, 24, 25, 26])
    const { gained, width } = { gained: 3, width: expOf(27) - expOf(26) }
    expect(world.texts('levelView')).toContain(`${gained} / ${width}`)
    // A spell that begins with this level has no former value, one that grew has both.
    const steps = world.texts('attributes/steps').join()
    expect(steps).toMatch(/老练向导 25级.*\+5%/)
    expect(steps).toMatch(/屠龙者 \(1.*25级\).*25%.*35%/)
    expect(steps).not.toContain('断臂之威')
  })

  test('has no former value of what it did not know before, however far it rises', async () => {
    await open({ level: 23, exp: expOf(23) })
    tell({ level: 50, exp: expOf(50) })
    world.advance(0.1)
    // The texts are joined by commas, so [^,]* keeps the match within a single text: a former
    // value in between would have to belong to the same row.
    expect(world.texts('attributes/steps').join()).toMatch(/老练向导 50级,[^,]*\+10%/)
  })

  test('goes on rising with what comes meanwhile, and can be reshaped at its last level', async () => {
    await open({ level: 73, exp: expOf(73) }, [{ item_id: book, count: 3 }])
    tell({ level: 74, exp: expOf(74) })
    // The climb to 74 takes 0.5 seconds, so the next news arrive in the middle of it.
    world.advance(0.2)
    tell({ level: 75, exp: expOf(75) })
    // The number changes only when the bar is full, hence still 73.
    expect(world.need('levelView/curLevel').need(NumLabel).num).toBe(73)
    // Enough for the remaining 0.3 seconds and a second climb of 0.5.
    world.advance(1)
    expect(world.need('levelView/curLevel').need(NumLabel).num).toBe(75)
    expect(world.texts('levelView')).toContain('可重塑')
    expect(world.texts('attributes/useAll')).toEqual(['重塑'])
  })

  test('has what it learned while the line was broken', async () => {
    await open({ level: 23, exp: expOf(23) })
    const { UDTHeroSpirit } = gamedef.UserDataType
    const hero_spirits = [spirit({ level: 26, exp: expOf(26) + 3 })]
    // The whole list of spirits arrives as user data, not as an update of one spirit.
    server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, { data_types: [UDTHeroSpirit], hero_spirits })
    server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
    // Shorter than the first third of a climb over three levels, about 0.167 seconds: a climb
    // would still show 23 here, so the level must have been set at once.
    world.advance(0.1)
    expect(world.need('levelView/curLevel').need(NumLabel).num).toBe(26)
  })

  test('is reshaped when it knows everything: for its price, and not while it is away', async () => {
    // The price is 6, so with 4 in stock the shop has to open for 2.
    await open({ level: 75, exp: expOf(75) }, [{ item_id: heart, count: 4 }])
    const opened = vi.spyOn(WinMgr, 'showWin')
    world.tap('attributes/useAll')
    expect(opened).toHaveBeenCalledWith(WinMgr.QUICKBUY, WinMgr.None, expect.any(Number), heart, 2)
    // Closed again, so that the next tap reaches the page.
    WinMgr.getWin(WinMgr.QUICKBUY)?.handleClose()
    tell({ level: 75, exp: expOf(75), status: HERO_SPIRIT_STATUS_QUEST })
    world.advance(0.4)
    world.tap('attributes/useAll')
    // The hearts are still too few, yet the message appears: being away is checked before the
    // price.
    expect(world.texts()).toContain('当前英灵正在远征中...')
    // Covers both taps; neither may have sent a request.
    expect(asked(cmsg.CReqHeroSpiritReshape)).toEqual([])
  })

  test('grows also while it is away', async () => {
    await open({ status: HERO_SPIRIT_STATUS_QUEST }, [{ item_id: book, count: 3 }])
    world.tap('attributes/useAll')
    // All three books go in a single request, although the status is set.
    expect(asked(cmsg.CReqHeroSpiritAddExp)).toMatchObject([
      { message: { spirit_id: 71, item_id: book, item_count: 3 } },
    ])
  })

  test('stays on the screen as whoever it became, with the right story', async () => {
    await open({ level: 75 })
    world.tap('tabs/tab_1')
    const told = { spirit_id: 71, new_spirit: { spirit: { id: 72, hero_spirit_id: 1, level: 1 } } }
    // The news that the former one is gone come first, and a slow line takes its time.
    server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITDELETE, { spirit_id: [71] })
    world.advance(0.4)
    server.tell(ProtoBufId.CMSG_CRESPHEROSPIRITRESHAPE, told)
    // Longer than the change in SpiritRebirth, which lasts 0.36 + 0.2 + 0.9 = 1.46 seconds.
    world.advance(2)
    expect(world.texts('heroSpiritDetailWin/spirit/plate')).toEqual(['花木兰'])
    expect(world.texts('heroSpiritDetailWin/story').join()).toContain('十二年')
    // Spirit 72 is the one that came out of the first reshape. An answer with is_decompose and
    // without a new spirit closes the window.
    server.tell(ProtoBufId.CMSG_CRESPHEROSPIRITRESHAPE, { spirit_id: 72, new_spirit: { is_decompose: true } })
    world.advance(0.5)
    expect(world.find('heroSpiritDetailWin')).toBeNull()
  })
})

test('nobody becomes himself by a reshape, also if the player has no such spirit', async () => {
  await open({})
  // Opened for kind 1, while the player owns only one of kind 3.
  WinMgr.showWin(WinMgr.HeroSpiritReshapeWin, WinMgr.Hide, 1)
  world.advance(0.4)
  const shown = () => world.need('heroSpiritReshapeWin/spirits/content').children.map(({ name }) => name)
  expect(shown()).toEqual(['spirit_2'])
  world.tap('heroSpiritReshapeWin/missing')
  // The same list before and after the tap: kind 1 itself must not turn up in either.
  expect(shown()).toEqual(['spirit_2'])
})

test('half of what a spirit learned comes back as books', async () => {
  await open({ exp: 1000 })
  world.tap('heroSpiritDetailWin/disband')
  world.advance(0.4)
  expect(world.texts('heroSpiritDisBanWin/items')).toEqual(['1', '50'])
})

test('a share is written in percent, with an arrow from the former one', async () => {
  await open({})
  const row = createHeroSpiritSkillItem()!.need(HeroSpiritSkillsItem)
  row.updateUpgradeItem(111_002, 111_001)
  // The order counts: 25% first, then the picture of the arrow, then 35%.
  expect(row.lbSkillDesc.text).toMatch(/25%.*bg_jiantou.*35%/)
})
