/*
 * Plays adventure runs against a real test server, both in single scenes and from setting out to
 * coming home. The helpers imitate a player: party sets out, walk goes from stop to stop while
 * treat, shop and takeWarCards use what was found, and battle simulates a fight and feeds its
 * outcome to afterBattle. They mostly call the feature's functions directly, so refusals come back
 * as error codes that many helpers ignore on purpose. The run's info is changed in place, which is
 * why the helpers keep reading the same objects after each call.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { StageIconType } from '#common/GameEnum'
import { isEntry, openStops } from '#features/adventure/data/openStops'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { createGame } from '#server/battle/createGame'
import { shieldBuff } from '#server/battle/rules/buffIds'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { lose } from '#server/inventory/lose'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { playOut } from '#test/battles/simulate'
import { winsAsOften } from '#test/battles/winsAsOften'
import { comeHome } from './comeHome'
import { happen, startEvent } from './events'
import { afterBattle, opponents } from './fight'
import { eventRow, mapRow, rules, stageRow, zonesOf } from './places'
import type { Run } from './Run'
import { begin, bindSpirit, changeDecks, joinParty } from './setOut'
import { useOnTheWay } from './supplies'
import { buyOnTheWay } from './trader'

const { CARD_DECK_TYPE_NORMAL, CARD_DECK_TYPE_WAR } = gamedef.OGExpelCardDeckType
const { OPENED } = gamedef.OGExpelMapEventInfo.Status
const { OGExpelEventTypeShop } = gameconf.OuterGodsExpelEventType
/**
 * With the default of 12 the last test checks that runs end; its odds are checked from RUNS=1000
 * upwards.
 */
const runs = Number(process.env.RUNS ?? 12)
const firstMap = 1
const firstFight = 1121
/** How well somebody plays who is here for the first time. */
const playerSkill = 0.5

let server: RunningServer
beforeEach(async () => {
  // A new server with the same seed before each test keeps state from leaking between tests and
  // makes the draws from server.random repeatable.
  server = await startTestServer({ seed: 5 })
})
afterEach(() => server.close())

const living = ({ info }: Run) => info.heroes.flatMap(({ base_data }) => (base_data?.hp ? base_data : []))
const use = (run: Run, item_id: number, ...target_hero: number[]) =>
  useOnTheWay(run.player, new cmsg.CReqUseItem({ item_id, count: 1, expel_map_id: run.map_id, param: { target_hero } }))

/** Wounds are treated as soon as nothing is wasted. */
function treat(run: Run): void {
  for (const { base_data } of run.info.heroes) {
    if (!base_data) continue
    const { hero_id } = base_data
    // The fallen come first, because both loops below skip a hero whose hp is still 0. No count is
    // checked here: without the item the request is simply refused.
    if (!base_data.hp) use(run, 6000013, hero_id)
    // The larger remedy goes before the smaller one. A hero with 3 of 20 hp lacks 17, so he
    // qualifies for this one; if he then lacks 5 to 11, the next line takes over. Each use has to
    // raise hp or lower the stock, or the loop would not end.
    while (base_data.hp && base_data.max_hp - base_data.hp >= 12 && run.count(6000012)) use(run, 6000012, hero_id)
    while (base_data.hp && base_data.max_hp - base_data.hp >= 5 && run.count(6000011)) use(run, 6000011, hero_id)
  }
  if (run.count(6000017)) use(run, 6000017)
  for (const found of [6000023, 6000025]) if (run.count(found)) use(run, found)
}

function shop(run: Run): void {
  const { map_id, player } = run
  // The shop opened last is the one at the current stop. Without any shop the list of goods is
  // empty and nothing is bought.
  const { shop_id = 0, shop_items = {} } = run.info.shops.at(-1) ?? {}
  const wanted = Object.keys(shop_items)
    .map(id => row('shop', 'ShopItemConf', 'Id', Number(id))!)
    .sort((a, b) => (b.SortIndex ?? 0) - (a.SortIndex ?? 0))
  for (const goods of wanted) {
    const request = { map_id, shop_instance_id: shop_id, count: 1, price: goods.Price, shop_id: goods.Id }
    // Tries one of each article, highest SortIndex first. The result is ignored, so goods that the
    // party cannot afford are passed over and cheaper ones still get their turn.
    buyOnTheWay(player, new cmsg.CReqBuyShopItem(request), goods)
  }
}

function takeWarCards(run: Run): void {
  const found = run.info.items.flatMap(({ id }) => {
    const item = row('item', 'ItemConf', 'Id', id)
    return item?.OGEItemType === gameconf.OGExpelItemType.OGEITBuildCard ? (item.EffectId ?? 0) : []
  })
  if (!found.length) return
  for (const { base_data, decks } of run.info.heroes) {
    // Key 0 is the war deck, which a test below reads back as CARD_DECK_TYPE_WAR. Every hero is
    // offered all found cards at once; if one does not suit him, or two share a template,
    // changeDecks refuses the whole request and his decks stay as they were.
    const request = { map_id: run.map_id, hero_id: base_data!.hero_id, decks: { ...decks, 0: { card_ids: found } } }
    changeDecks(run.player, new cmsg.CReqOGExpelSetHeroDeck(request))
  }
}

function gameOf(run: Run, event_id: number) {
  const event = eventRow(event_id)!
  const { contestants, settled } = opponents(run, event)
  // The healthiest hero fights. At least one must be standing, which walk ensures through its loop
  // condition and party by recruiting unhurt heroes.
  const best = living(run).sort((a, b) => b.hp - a.hp)[0]!.hero_id
  // The settled values are spread last so that they win: a monster's skill of 0.1 replaces
  // playerSkill, while seat 1 has just a side settled there and keeps 0.5.
  const seats = contestants.map((one, i) => ({
    user_id: one.user.user_id,
    skill: playerSkill,
    decks: one.decks,
    trained: one.trained,
    ...(i === 0 && { heroes: [best] }),
    ...settled[one.seat],
  }))
  const seed = run.player.server.random.between(1, 2 ** 31)
  return createGame({ mode: rules().GameModeId, seats, seed })
}

function battle(run: Run, stage_id: number, event_id: number): void {
  const { winners, battle } = playOut(gameOf(run, event_id))
  const own = battle.roles[0]!
  // The event is passed explicitly because these battles do not go through fight, which would
  // otherwise have noted it for afterBattle.
  afterBattle(run, stage_id, own, winners!.includes(own), eventRow(event_id)!)
}

/** Whoever has lost somewhere tries another way, if there is one. */
function nextStop(run: Run, lost: ReadonlySet<number>): number {
  const zone_id = run.info.zones.find(({ status }) => status === gamedef.OGExpelMapZoneInfo.Status.UNLOCKED)?.zone_id
  const zone = zonesOf(run.map_id).find(({ ZoneId }) => ZoneId === zone_id)!
  const stops = run.info.stages
    .map(stageData => ({ stageData, conf: stageRow(stageData.stage_id)! }))
    .filter(({ conf }) => conf.ZoneId === zone_id)
  // A zone without an entry would leave the party nowhere to begin, so this fails early with a
  // clear cause.
  expect(stops.some(({ conf }) => isEntry(conf))).toBe(true)
  const open = openStops(stops, zone.UnlockEventCount).map(({ conf }) => conf.StageId)
  const untried = open.filter(id => !lost.has(id))
  // When all open stops have been lost before, one of them is tried again, so the walk goes on
  // until the party falls or wins.
  return run.player.server.random.anyOf(untried.length ? untried : open)
}

/** Walks until everybody has fallen or the last guard has; answers with how many stops it took. */
function walk(run: Run): number {
  const lost = new Set<number>()
  let stops = 0
  for (; living(run).length && !run.info.finished_time; stops++) {
    treat(run)
    const stage_id = nextStop(run, lost)
    const stage = run.stage(stage_id)!
    const events = run.player.server.random.some(stageRow(stage_id)!.Events!)
    for (const event_id of events) {
      const request = { map_id: run.map_id, stage_id, event_id, root_event_id: event_id }
      // After a defeat the event is still recorded and OPENED. Coming back therefore skips
      // startEvent, which would refuse it, and goes straight to the battle below.
      if (!stage.events[event_id]) startEvent(run.player, new cmsg.CReqOGExpelStartEvent(request))
      const record = stage.events[event_id]
      // No record means that startEvent refused, for instance because the price could not be paid;
      // the next event of the stop is tried instead.
      if (!record) continue
      if (eventRow(event_id)!.EventType === OGExpelEventTypeShop) shop(run)
      takeWarCards(run)
      if (record.status === OPENED) battle(run, stage_id, event_id)
      // A stage left unfinished after its battle counts as lost, and nextStop then prefers others.
      if (!stage.finish_time) lost.add(stage_id)
      break
    }
  }
  return stops
}

function party(player: Player, map_id: number): Run {
  // Uses begin rather than start, so no ticket or idle spirit is needed, and a run still active on
  // this map is replaced. That lets a test call party again and again.
  const run = begin(player, map_id)
  // A common deck is bound to no hero, so joinParty accepts it for whichever heroes are drawn.
  const common = Object.values(player.state.decks).find(deck => deck.is_common)!.id
  for (const hero_id of player.server.random.some(Object.keys(player.state.heroes).map(Number), run.map.HeroCount)) {
    expect(joinParty(player, new cmsg.CReqOGExpelSetHero({ map_id, hero_id, deck_id: common }))).toBe(0)
  }
  return run
}

test('the spirit who leads a party helps it by the level that he has reached', async () => {
  const client = await TestClient.login(server.port)
  const player = server.game.player(client.id)!
  const shields = [1, 49, 100].map(level => {
    server.console(`spirit 1 ${level}`)
    // Integer keys are listed in ascending order, so the last is the highest id, taken to be the
    // spirit just added. Each round needs a new one, since bindSpirit refuses a spirit that is
    // already leading a party.
    const hero_spirit_id = Number(Object.keys(player.state.spirits).at(-1))
    const run = party(player, firstMap)
    bindSpirit(player, new cmsg.CReqOGExpelSetHeroSpirit({ map_id: firstMap, hero_spirit_id }))
    const game = gameOf(run, firstFight)
    game.start()
    // Answers the opening questions with the game's own suggestions until a turn has begun and
    // something is asked; the shield is read at that moment.
    while (!game.battle.turn || !game.ask) game.answer(game.waiting[0]!, game.ask!.idea(game.waiting[0]!))
    return game.battle.roles[0]!.buff(shieldBuff)?.stack
  })
  expect(shields).toEqual([2, 3, 6])
})

test('a stop pays once: its gift or its fight', async () => {
  const client = await TestClient.login(server.port, '13700000001')
  const player = server.game.online[0]!
  const [map_id, stage_id, fighting, gift] = [firstMap, 136, 1362, 1361]
  const run = party(player, map_id)
  const stage = run.stage(stage_id)!
  const info = { cur_event_id: fighting, root_event_id: fighting, status: OPENED }
  // Enters the fight by hand as opened, then lets the gift happen at the same stop. The gift
  // finishes the stage, so both ways into the fight must now come to nothing.
  stage.events[fighting] = new gamedef.OGExpelMapEventInfo(info)
  happen(run, stage, eventRow(gift)!)
  const request = { map_id, stage_id, root_event_id: fighting }
  const { error_code } = await client.ask(cmsg.CReqOGExpelStartBattle, cmsg.CRespOGExpelStartBattle, request)
  expect(error_code).toBe(errors.badRequest)
  // The fight may also have begun before the gift was taken.
  const before = JSON.stringify([run.info.items, player.state.items])
  battle(run, stage_id, fighting)
  // Compares text because the run and the player are changed in place; a kept reference would
  // always equal itself. afterBattle must stop at the stage's finish_time before it rewards.
  expect(JSON.stringify([run.info.items, player.state.items])).toBe(before)
})

test('the decks of a party follow what its player has, and still take cards from the way', async () => {
  const client = await TestClient.login(server.port)
  const player = server.game.player(client.id)!
  const { buildCards, decks } = player.state
  const cards = rows('cards', 'BuildCardConf')
  const { Id: animated, TemplateId } = cards.find(each => each.IsDynamic)!
  const plain = cards.find(each => each.TemplateId === TemplateId && !each.IsDynamic)!.Id
  // One copy of each version, both of the same template: once the plain card is decomposed, the
  // animated one is left to take its place in the deck.
  for (const card_id of [plain, animated]) buildCards[card_id] = new gamedef.BuildCard({ card_id, count: 1 })
  const common = Object.values(decks).find(deck => deck.is_common)!
  if (!common.cards.includes(plain)) common.cards[0] = plain
  const before = [...common.cards]
  const run = party(player, firstMap)
  const deckOf = (type: gamedef.OGExpelCardDeckType) => run.info.heroes[0]!.decks[type]?.card_ids
  await client.ask(cmsg.CReqDecomposeBuildCard, cmsg.CRespDecomposeBuildCard, { card_id: plain })
  const upgraded = before.map(id => (id === plain ? animated : id))
  expect(deckOf(CARD_DECK_TYPE_NORMAL)).toEqual(upgraded)

  lose(player, { buildCards: [animated] })
  // With both versions gone nothing can stand in, so the deck shrinks by that card.
  expect(deckOf(CARD_DECK_TYPE_NORMAL)).toEqual(before.filter(id => id !== plain))
  const found = rows('item', 'ItemConf').find(each => each.OGEItemType === gameconf.OGExpelItemType.OGEITBuildCard)!
  run.add([{ Id: found.Id, Count: 1 }])
  // The normal deck is now too short to be accepted as a new one. The war cards get through
  // because changeDecks lets an unchanged normal deck pass.
  takeWarCards(run)
  expect(deckOf(CARD_DECK_TYPE_WAR)).toEqual([found.EffectId])
})

test('whoever turns aside for a strong enemy wins more often than not', { timeout: 60_000 }, async () => {
  const client = await TestClient.login(server.port)
  const player = server.game.player(client.id)!
  const lostMore: number[] = []
  for (const { StageId, ZoneId, IconType, StageType, Events = [] } of rows('wsqz', 'OuterGodsExpelStageConf')) {
    const map = mapRow(row('wsqz', 'OuterGodsExpelZoneConf', 'ZoneId', ZoneId)!.MapId)!
    const isAside = (IconType === StageIconType.JINGYING && StageType.length === 1) || Events.length > 1
    // Maps that are not open contribute an empty list, so their stages are not fought.
    for (const { EventId, BattleId } of map.IsOpen && isAside ? Events.map(id => eventRow(id)!) : []) {
      const fight = () => {
        // Every trial gets a fresh party, so wounds and spent items do not carry over from the one
        // before.
        const { winners, battle } = playOut(gameOf(party(player, map.MapId), EventId))
        return winners!.includes(battle.roles[0]!)
      }
      if (BattleId && !winsAsOften(0.6, 0.4, fight)) lostMore.push(StageId)
    }
  }
  // Stages are collected instead of failing at the first, so a failure lists all that are too
  // hard.
  expect(lostMore).toEqual([])
})

test.each(
  rows('wsqz', 'OuterGodsExpelMapConf')
    .filter(({ IsOpen, Hide }) => IsOpen && !Hide)
    .map(({ MapId }) => MapId),
)('every run of map %i ends', { timeout: 1_000_000 }, async map_id => {
  const client = await TestClient.login(server.port)
  const player = server.game.player(client.id)!
  let won = 0
  for (let i = 0; i < runs; i++) {
    const run = party(player, map_id)
    const stops = walk(run)
    won += Number(run.info.finished_time > 0)
    // Coming home must work after a victory and after a defeat alike.
    expect(comeHome(player, new cmsg.CReqOGExpelMapEnd({ map_id }))).toBe(0)
    expect(stops).toBeGreaterThan(0)
  }
  // Few runs say nothing about the odds.
  if (runs < 1000 || map_id !== firstMap) return
  expect(won / runs).toBeGreaterThan(0.4)
  expect(won / runs).toBeLessThan(0.7)
})
