/*
 * Plays the arena from the lobby on, with a scripted server and clock. Each test calls begin,
 * which starts a world with one arena run and opens the match window; then it plays the server
 * with become and offer, taps nodes by path, and looks at the shown texts and at the requests that
 * were sent. The calls to world.advance matter: windows and cards move for a while, and several
 * tests look at the state in between.
 */
import { expect, test, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import type { World } from '#test/harness'
import type { GameSocket } from '#test/players/gameSocket'
import { clock } from '#test/players/player'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { CardAttributeComp } from '#ui/tiles/cards/CardAttributeComp'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { ArenaMatchView } from './entry/ArenaMatchView'

const arena = 4
const arena_type = 1
const ticket = 10055
const refreshStone = 10053
const { HERO, BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType
const {
  ARENA_STATUS_NONE,
  ARENA_STATUS_SEL_HERO,
  ARENA_STATUS_SEL_BUILD_CARD,
  ARENA_STATUS_CHALLENGE,
  ARENA_STATUS_END,
  ARENA_STATUS_REWARD,
} = gamedef.ArenaStatus

let world: World
let server: GameSocket

/**
 * Sets the shared world and server, so it must come first in a test. The keys of more replace
 * whole defaults: passing user there would drop the level and the guide step. Noon lies outside
 * the hours in which the arena is closed.
 */
async function begin(base: Init<gamedef.ArenaBaseData>, more: Init<cmsg.CNotifyUserData> = {}, touch = false) {
  clock('2026-01-05 12:00:00')
  const begun = await startLobby(
    {
      user: { level: 30, guide_step: 9999 },
      arena_data: [{ base_data: { arena_type, ...base } }],
      ...more,
    },
    { touch },
  )
  ;({ world, server } = begun)
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, arena)
  world.advance(0.4)
}
/**
 * Looks through everything sent since the start, not since the last step, so a length of 1 also
 * proves that nothing was sent twice.
 */
const sent = <T>(type: new () => T) => server.sent.map(({ message }) => message).filter(each => each instanceof type)
/**
 * Sends the whole base data, which takes the place of the old one. Fields such as hero or
 * build_cards must be repeated if they are to last.
 */
const become = (base: Init<gamedef.ArenaBaseData>) =>
  server.tell(ProtoBufId.CMSG_CNOTIFYUPDATEARENADATA, { arena_base_data: { arena_type, ...base } })
const offer = (select_type: cmsg.CNotifyArenaSelectData.SelectType, datas: number[]) =>
  server.tell(ProtoBufId.CMSG_CNOTIFYARENASELECTDATA, { arena_type, select_type, datas })
const start = 'arenaMatchView/start/start'

// Both cases need a finished guide, since joinArena otherwise joins at once, with neither question
// nor shop.
test.each([
  ['a ticket opens a run', 1, undefined],
  ['who has none can buy it', 0, WinMgr.QUICKBUY],
])('%s', async (_, count, shop) => {
  await begin({ status: ARENA_STATUS_NONE }, { items: [{ item_id: ticket, count }] })
  // Spied on after begin, so that the windows opened there do not count.
  const opened = vi.spyOn(WinMgr, 'showWin')
  world.tap(start)
  if (shop) {
    expect(opened).toHaveBeenCalledWith(shop, WinMgr.None, expect.any(Number), ticket, 1)
    return
  }
  world.advance(0.4)
  world.tap('confirmWin/ok')
  expect(sent(cmsg.CReqArenaJoin)).toMatchObject([{ arena_type }])
  become({ status: ARENA_STATUS_SEL_HERO })
  // The match view is in sight, so the offers themselves open the window of picks.
  offer(HERO, [61, 62, 13])
  expect(WinMgr.lastPopupName).toBe(WinMgr.ARENA_BUILD)
})

// One button goes through the run: in a challenge it starts a search, after the end it opens the
// rewards.
test('what the start button does follows the run', async () => {
  await begin({ status: ARENA_STATUS_CHALLENGE, hero: 61, win_count: 4, lose_count: 1 })
  expect(world.texts(start)).toEqual(['开始匹配'])
  expect(world.texts('arenaMatchView/run')).toContain('胜场：4')
  world.tap(start)
  expect(sent(cmsg.CReqStartMatch)).toMatchObject([{ mode_id: arena, season_id: 0 }])
  server.tell(ProtoBufId.CMSG_CRESPSTARTMATCH)
  world.tap('arenaMatchView/giveUp')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  expect(sent(cmsg.CReqArenaGiveUp)).toHaveLength(1)
  world.advance(0.4)
  become({ status: ARENA_STATUS_END, win_count: 4, lose_count: 3 })
  expect(world.find('arenaMatchView/giveUp')).toBeNull()
  // Opened here for the last check: the deck may stay while the reward is unclaimed, and must go
  // once the status is ARENA_STATUS_REWARD.
  world.tap('arenaMatchView/showDeck')
  world.tap(start)
  world.advance(0.4)
  world.tap('arenaRewardWin/claim')
  expect(sent(cmsg.CReqArenaReward)).toHaveLength(1)
  expect(world.texts('arenaRewardWin/detail')).toContain(words_ch.ArenaRewardItemComp)
  become({ status: ARENA_STATUS_REWARD, win_count: 4 })
  world.steps(1)
  expect(world.find('arenaRewardWin/claim')).toBeNull()
  expect(world.texts('arenaRewardWin/detail')).toContain(words_ch.ArenaRewardItemComp1)
  expect(world.find('arenaMatchView/deck'), 'the deck goes with the run').toBeNull()
})

// No offers are sent here, so no window of picks opens. The status arrives while the match view is
// covered, and its button must still have the new words when it is uncovered.
test('a run that begins behind another window stands there afterwards', async () => {
  await begin({ status: ARENA_STATUS_NONE })
  WinMgr.showWin(WinMgr.GAMERECORD, WinMgr.Hide, arena)
  world.advance(0.4)
  become({ status: ARENA_STATUS_SEL_HERO })
  WinMgr.closeTargetWin(WinMgr.GAMERECORD)
  world.advance(0.4)
  expect(world.texts(start)).toEqual(['构筑卡组'])
  expect(world.find('arenaMatchView/giveUp')).not.toBeNull()
})

test.each([
  ['04:59:59', true],
  ['05:00:00', true],
  ['05:05:00', false],
  ['05:10:00', true],
])('at %s the arena is open: %s', async (time, isOpen) => {
  await begin({ status: ARENA_STATUS_CHALLENGE })
  // The clock moves after the window has opened, because isInActiveTime reads the time anew at
  // each call. Both 05:00:00 and 05:10:00 count as open.
  clock(`2026-01-05 ${time}`)
  expect(world.need('arenaMatchView').need(ArenaMatchView).isInActiveTime).toBe(isOpen)
  world.tap(start)
  expect(sent(cmsg.CReqStartMatch)).toHaveLength(isOpen ? 1 : 0)
})

// Picks

const cards = [1000, 1004, 1013, 1050, 1006, 1019, 1024, 1131]
/**
 * Children without a card are dropped, so empty slots do not count: with three picks there are
 * eight slots but three ids.
 */
const shownCards = (path: string) => {
  const tiles = world.need(path).children.flatMap(node => node.getDeep(BuildCardComp) ?? [])
  return tiles.map(tile => tile.cardId)
}
/**
 * For tests in which the offers could not open the window themselves.
 */
const openPicks = () => {
  WinMgr.showWin(WinMgr.ARENA_BUILD, WinMgr.Hide, arena)
  world.advance(0.6)
}

test('a god is picked, and others can be asked for', async () => {
  await begin({ status: ARENA_STATUS_SEL_HERO }, { items: [{ item_id: refreshStone, count: 1 }] })
  offer(HERO, [61, 62, 13])
  world.advance(0.6)
  // A function, because new offers change the tiles and each check has to look again.
  const heroes = () => world.need('offered').children.map(node => node.getDeep(HeroItemComp)!.heroId)
  expect(heroes()).toEqual([61, 62, 13])
  world.tap('arenaBuildWin/refresh')
  world.advance(0.4)
  world.tap('confirmWin/ok')
  expect(sent(cmsg.CReqArenaRefreshHeroList)).toHaveLength(1)
  world.advance(0.4)
  offer(HERO, [20, 23, 14])
  // Checked before any time passes: gods are replaced at once, unlike cards, which burn first.
  expect(heroes()).toEqual([20, 23, 14])
  world.advance(0.6)
  // Nothing is chosen among the new gods yet, so the button must refuse the tap.
  expect(() => world.tap('arenaBuildWin/confirm')).toThrow('off')
  // Three tiles share this path and the tap lands on the last, which is why id 14 is expected
  // below.
  world.tap('arenaBuildWin/heroOffer')
  world.tap('arenaBuildWin/confirm')
  expect(sent(cmsg.CReqArenaSelect)).toMatchObject([{ id: 14, select_type: HERO, arena_type }])
})

test('old offers burn before new ones come, and the finished deck closes the window', async () => {
  const base = { status: ARENA_STATUS_SEL_BUILD_CARD, hero: 61 }
  await begin({ ...base, build_cards: cards.slice(0, 3) })
  offer(BUILD_CARD, [1016, 1024, 1050])
  world.advance(0.6)
  expect(shownCards('arenaBuildWin/slots')).toEqual(cards.slice(0, 3))
  expect(world.need('arenaBuildWin/slots').children).toHaveLength(8)
  // The fourth card and the next offers arrive together. After 0.3 seconds the old offers still
  // show and take no taps; after 0.7 the new ones stand there.
  become({ ...base, build_cards: cards.slice(0, 4) })
  offer(BUILD_CARD, [1001, 1002, 1003])
  world.advance(0.3)
  expect(shownCards('arenaBuildWin/offered')).toEqual([1016, 1024, 1050])
  expect(() => world.tap('arenaBuildWin/cardOffer')).toThrow('off')
  world.advance(0.4)
  expect(shownCards('arenaBuildWin/offered')).toEqual([1001, 1002, 1003])
  become({ hero: 61, status: ARENA_STATUS_CHALLENGE, build_cards: cards })
  // The finished deck stays in view for a while: the window is still there after 1.8 seconds and
  // gone after 2.2.
  world.advance(1.8)
  expect(world.find('arenaBuildWin')).not.toBeNull()
  world.advance(0.4)
  expect(WinMgr.lastPopupName).toBe(WinMgr.LADDERWIN)
})

test('a card whose attributes the picked god lacks shows that, as in battle', async () => {
  const [ares, needsSpeed, needsIntellect] = [61, 1016, 1024]
  await begin({ status: ARENA_STATUS_SEL_BUILD_CARD, hero: ares })
  offer(BUILD_CARD, [needsSpeed, needsIntellect])
  world.advance(0.8)
  const badges = world.need('arenaBuildWin/offered').children.map(node => node.getDeep(CardAttributeComp)!)
  // The number is drawn as a picture, so the picture's name tells both the digit and its look: the
  // first card keeps attri_g, the second gets attri_r.
  const digits = badges.map(({ numLabel }) => numLabel.node.getDeep(Sprite)!.picture)
  expect(digits).toEqual(['base/card/attri_g_3', 'base/card/attri_r_6'])
})

test('a pick whose answer was lost with the connection leads to the next offers', async () => {
  const base = { arena_type, status: ARENA_STATUS_SEL_BUILD_CARD, hero: 61, build_cards: cards.slice(0, 1) }
  await begin(base)
  offer(BUILD_CARD, [1016, 1024, 1050])
  world.advance(0.6)
  // The server has already counted the second card and offers the next, but the client never got
  // the answer to its pick. The new user data and the reconnect notice must bring the window up to
  // date.
  const run = { base_data: { ...base, build_cards: cards.slice(0, 2) }, wait_select_build_card: { card_ids: [1001] } }
  server.tell(ProtoBufId.CMSG_CNOTIFYUSERDATA, { data_types: [gamedef.UserDataType.UDTArena], arena_data: [run] })
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.advance(0.6)
  expect(shownCards('arenaBuildWin/offered')).toEqual([1001])
  expect(shownCards('arenaBuildWin/slots')).toHaveLength(2)
  world.advance(0.6)
  world.tap('arenaBuildWin/cardOffer')
  // A second reconnection between choice and confirmation brings no new offers. If it cleared the
  // choice, the tap on confirm would fail.
  server.tell(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO, {})
  world.tap('arenaBuildWin/confirm')
  expect(sent(cmsg.CReqArenaSelect), 'the same offers keep the choice').toMatchObject([{ id: 1001 }])
})

// The last argument of begin turns touch on. There is no confirm button then, and a tap on an
// offer opens the card's own window instead.
test('phones pick in the window of the card', async () => {
  await begin({ status: ARENA_STATUS_SEL_BUILD_CARD, hero: 61 }, {}, true)
  offer(BUILD_CARD, [1016])
  world.advance(0.6)
  expect(world.find('arenaBuildWin/confirm')).toBeNull()
  world.tap('arenaBuildWin/cardOffer')
  expect(WinMgr.lastPopupName).toBe(WinMgr.CARDINFO)
})

test('offers that come while nobody looks are there later', async () => {
  await begin({ status: ARENA_STATUS_SEL_BUILD_CARD, hero: 61 })
  // With all windows closed nobody reacts to the offers; UserArenaData keeps them, which works
  // because begin has already given it a run.
  WinMgr.clear()
  offer(BUILD_CARD, [1016, 1024, 1050])
  openPicks()
  expect(shownCards('arenaBuildWin/offered')).toEqual([1016, 1024, 1050])
  // The test before this one starts with touch; a start without it must not still count as a
  // phone.
  expect(GameCore.isNative).toBe(false)
})

test('a won battle shows the next cup', async () => {
  await begin({ status: ARENA_STATUS_CHALLENGE })
  WinMgr.showWin(WinMgr.ARENA_UPGRADE, WinMgr.None, arena, 6)
  world.advance(0.4)
  expect(world.texts('arenaUpgradeWin')).toContain('秘银杯')
})

test.each([1, 5, 9, 12])('the rewards of %i victories lie in the middle of their shelf', async wins => {
  await begin({ status: ARENA_STATUS_CHALLENGE })
  WinMgr.showWin(WinMgr.ArenaRewardWin, WinMgr.None, arena, wins)
  world.advance(0.4)
  // Takes the left and right edge of each reward in world units, whatever its anchor: with anchor
  // 0.5 and width 100 these are -50 and 50 before scaling. Halfway between the outermost edges
  // must lie within 1 of the shelf's origin.
  const edges = world
    .need('arenaRewardWin/rewards')
    .children.flatMap(item => [0, 1].map(side => item.toWorld((side - item.anchorX) * item.width, 0).x))
  const middle = (Math.min(...edges) + Math.max(...edges)) / 2
  expect(Math.abs(middle - world.need('arenaRewardWin/shelf').toWorld(0, 0).x)).toBeLessThan(1)
})
