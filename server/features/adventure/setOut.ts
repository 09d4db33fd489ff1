/*
 * Handles setting out and the changes a player may make to his party. start checks and charges,
 * then begin creates the run; bindSpirit and joinParty fill it, and changeDecks alters the decks
 * of heroes who have joined. Requests answer 0 or an error code, and they check everything before
 * they change state, so a refusal leaves the run as it was. Accepted changes are told to the
 * client. thinDecks is called for a player rather than a request and goes through all his active
 * runs.
 */
import { cmsg, gamedef } from '#schema/messages'
import { lentHeroes } from '#server/contests/modes'
import { errors } from '#server/errors'
import { deckFault, isFor, isSame, remaining } from '#server/features/decks'
import { isIdle, post } from '#server/features/spirits/spiritInfo'
import { amount, take } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { recruit } from './party'
import { mapRow, rules, stagesOf, zonesOf } from './places'
import { Run } from './Run'

const { UNLOCKED, LOCKED } = gamedef.OGExpelMapZoneInfo.Status
const { HERO_SPIRIT_STATUS_OG_EXPEL } = gamedef.HeroSpiritStatus
const { CARD_DECK_TYPE_WAR, CARD_DECK_TYPE_NORMAL } = gamedef.OGExpelCardDeckType

const deckSize = () => rows('global_conf', 'GlobalConf')[0]?.MaxCardCountInDeck ?? 8

/** The map as nobody has walked it yet. */
export function begin(player: Player, map_id: number): Run {
  const info = new gamedef.OGExpelActiveMapInfo({
    zones: zonesOf(map_id).map(({ ZoneId, PreZoneId }) => ({ zone_id: ZoneId, status: PreZoneId ? LOCKED : UNLOCKED })),
    stages: stagesOf(map_id).map(({ StageId }) => ({ stage_id: StageId })),
    items: (rules().StartItems ?? []).map(({ Id, Count }) => ({ id: Id, count: Count })),
  })
  // An existing entry is kept and just its active parts are replaced, because start reads
  // finish_info from it to decide whether the next map is open.
  const map = (player.state.maps[map_id] ??= new gamedef.OGExpelMapInfo())
  map.base_data = new gamedef.OGExpelMapInfo.BaseData({ map_id, last_expel_start_time: player.server.now })
  map.is_active = true
  map.active_info = info
  return Run.of(player, map_id)!
}

export function start(player: Player, { map_id }: cmsg.CReqOGExpelMapStart): number {
  const map = mapRow(map_id)
  const { maps, spirits } = player.state
  if (!map?.IsOpen || map.Hide || Run.of(player, map_id)) return errors.badRequest
  if (map.PreMapId && !maps[map.PreMapId]?.finish_info) return errors.notReached
  // A party needs a spirit to lead it, so this is checked before the ticket is taken.
  if (!Object.values(spirits).some(isIdle)) return errors.notOwned
  const ticket = { Id: rules().TicketItemId, Count: map.Ticket }
  if (amount(player, ticket.Id) < ticket.Count) return errors.notEnoughItems
  take(player, [ticket])
  player.tell(cmsg.CNotifyOGExpelMapStart, { map_id, map_info: begin(player, map_id).info })
  return 0
}

/** A spirit leads one party at a time. */
export function bindSpirit(player: Player, { map_id, hero_spirit_id }: cmsg.CReqOGExpelSetHeroSpirit): number {
  const run = Run.of(player, map_id)
  const spirit = player.state.spirits[hero_spirit_id]
  if (!run || run.info.hero_spirit) return errors.badRequest
  if (!spirit) return errors.notOwned
  if (!isIdle(spirit)) return errors.cannotUse
  run.info.hero_spirit = new gamedef.OGExpelMapHeroSpirit({ spirit_id: spirit.id })
  // Posting the spirit ends its idleness, which is what makes the check above refuse it for a
  // second party.
  post(player, [spirit.id], HERO_SPIRIT_STATUS_OG_EXPEL)
  player.tell(cmsg.CNotifyOGExpelUpdateHeroSpirit, { map_id, spirit: run.info.hero_spirit })
  return 0
}

export function joinParty(player: Player, { map_id, hero_id, deck_id }: cmsg.CReqOGExpelSetHero): number {
  const run = Run.of(player, map_id)
  const deck = player.state.decks[deck_id]
  if (!run || run.hero(hero_id) || run.info.heroes.length >= run.map.HeroCount) return errors.badRequest
  if (!(hero_id in player.state.heroes) && !lentHeroes(player).includes(hero_id)) return errors.notOwned
  // A deck without a hero_id suits any hero; one with it suits that hero alone.
  if (!deck || (deck.hero_id && deck.hero_id !== hero_id) || deck.cards.length < deckSize()) return errors.noDeck
  // The cards are copied, so editing the player's deck later does not alter the one carried on the
  // way.
  const hero = recruit(player, run.land, hero_id, [...deck.cards])
  run.info.heroes.push(hero)
  player.tell(cmsg.CNotifyOGExpelUpdateHero, { map_id, hero: [hero] })
  return 0
}

const templateOf = (id: number) => row('cards', 'BuildCardConf', 'Id', id)?.TemplateId

/** Whether these are cards that the party has found, no two of a kind. */
function isWarDeck(run: Run, hero_id: number, cards: readonly number[]): boolean {
  const found = run.info.items.map(({ id }) => row('item', 'ItemConf', 'Id', id)?.EffectId)
  return (
    cards.length <= deckSize() &&
    cards.every(id => found.includes(id) && isFor(id, hero_id)) &&
    new Set(cards.map(templateOf)).size === cards.length
  )
}

export function changeDecks(player: Player, { map_id, hero_id, decks }: cmsg.CReqOGExpelSetHeroDeck): number {
  const run = Run.of(player, map_id)
  const hero = run?.hero(hero_id)
  if (!run || !hero) return errors.badRequest
  // Decks in the request override those the hero has, so a type left out keeps its present cards.
  const { [CARD_DECK_TYPE_WAR]: war, [CARD_DECK_TYPE_NORMAL]: own } = { ...hero.decks, ...decks }
  if (!own) return errors.badDeck
  // Cards may have left the deck on the way: it is filled up when its player likes.
  const isChanged = !isSame(own.card_ids, hero.decks[CARD_DECK_TYPE_NORMAL]?.card_ids ?? [])
  const fault = own.card_ids.length === deckSize() ? deckFault(player, hero_id, own.card_ids) : errors.badDeck
  // A fault counts just when the normal deck was changed. After thinDecks has cut it from 8 cards
  // to 7, say, the player can still change war cards by sending it back as it is.
  if (isChanged && fault) return fault
  if (war && !isWarDeck(run, hero_id, war.card_ids)) return errors.badDeck
  // Builds the decks anew from the two known types, so other keys in the request are dropped.
  hero.decks = { [CARD_DECK_TYPE_NORMAL]: own }
  if (war) hero.decks[CARD_DECK_TYPE_WAR] = war
  player.tell(cmsg.CNotifyOGExpelUpdateHeroDeck, { map_id, data: [{ hero_id, decks: hero.decks }] })
  return 0
}

/** What the player has no more leaves the decks of his parties, as it leaves all others. */
export function thinDecks(player: Player): void {
  for (const map_id of Object.keys(player.state.maps).map(Number)) {
    const data = (Run.of(player, map_id)?.info.heroes ?? []).flatMap(({ base_data, decks }) => {
      const own = decks[CARD_DECK_TYPE_NORMAL]
      const left = remaining(player, own?.card_ids ?? [])
      // Heroes whose deck loses nothing are left out, and a map without any change sends no
      // message.
      if (!own || isSame(left, own.card_ids)) return []
      own.card_ids = left
      return { hero_id: base_data?.hero_id, decks }
    })
    if (data.length) player.tell(cmsg.CNotifyOGExpelUpdateHeroDeck, { map_id, data })
  }
}
