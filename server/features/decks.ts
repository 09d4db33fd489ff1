/*
 * Stores the decks of a player and checks what goes into them. Requests to create or change a deck
 * pass through deckFault, then the deck is stored, the client is told, and followOnLadders carries
 * the cards over to the ladders' own copies. When cards are lost, the decks are rebuilt from what
 * remains. Hero 0 stands throughout for the one common deck, which can be neither renamed nor
 * removed.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { Cooldown } from '#server/connections/Cooldown'
import { lentHeroes } from '#server/contests/modes'
import { commonDeck, firstHeroes, usualDeck } from '#server/contests/picks'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { tellUser } from '#server/inventory/growth'
import { ladderOf, seasons } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

declare module '#server/accounts/Account' {
  interface PlayerState {
    decks: Record<number, gamedef.Deck>
    maxDecks: number
  }
}

const startingSlots = 6

const conf = () => rows('global_conf', 'GlobalConf')[0]

/** Some cards belong to one god. */
export const isFor = (card: number, hero_id: number) =>
  (row('cards', 'BuildCardConf', 'Id', card)?.ExclusiveHeroId || hero_id) === hero_id

/** Why the player may not play these cards with this hero, or 0; hero 0 is the deck for all heroes. */
export function deckFault(player: Player, hero_id: number, cards: readonly number[]): number {
  const { state } = player
  if (hero_id && !(hero_id in state.heroes) && !lentHeroes(player).includes(hero_id)) return errors.noHeroForDeck
  if (cards.length > (conf()?.MaxCardCountInDeck ?? 8)) return errors.tooManyCards
  if (!cards.every(id => id in state.buildCards)) return errors.noCardForDeck
  // With hero 0 just the cards without an owner pass, since an ExclusiveHeroId of 7 does not equal
  // 0.
  if (!cards.every(id => isFor(id, hero_id))) return errors.cardOfAnother
  // Versions of one card have different ids but share a TemplateId, so comparing ids would let
  // both into a deck. An empty deck passes, as 0 equals 0.
  const templates = cards.map(id => row('cards', 'BuildCardConf', 'Id', id)?.TemplateId)
  return new Set(templates).size === cards.length ? 0 : errors.cardTwice
}

export const isDeck = (...deck: Parameters<typeof deckFault>) => !deckFault(...deck)

/** The cards of a deck that the player still has. Instead of one that is gone he plays its other version, if he can. */
export function remaining({ state: { buildCards } }: Player, cards: readonly number[]): number[] {
  const all = rows('cards', 'BuildCardConf')
  return cards.flatMap(id => {
    // A card without any owned version yields an empty list, which flatMap drops, so the deck gets
    // shorter.
    if (id in buildCards) return id
    const template = all.find(each => each.Id === id)?.TemplateId
    return all.find(each => each.TemplateId === template && each.Id in buildCards)?.Id ?? []
  })
}

/**
 * Order counts: 1,2 and 2,1 are different decks here.
 */
export const isSame = (some: readonly number[], others: readonly number[]) => some.join() === others.join()

/** Decks that were put together for a mode, when something of them is gone. */
export function remainingDecks(player: Player, decks: readonly gamedef.LadderDeck[]): gamedef.LadderDeck[] | undefined {
  const left = decks
    .filter(({ hero_id }) => hero_id in player.state.heroes || lentHeroes(player).includes(hero_id))
    .map(deck => new gamedef.LadderDeck({ ...deck, cards: remaining(player, deck.cards) }))
  // The lengths are compared first, because the index pairs left with decks correctly only if no
  // deck was dropped. Undefined means that nothing has to change, unlike an empty list, which
  // means that no deck is left.
  const isWhole = left.length === decks.length && left.every((deck, i) => isSame(deck.cards, decks[i]!.cards))
  return isWhole ? undefined : left
}

/** Ladders play copies of decks. A deck that is saved goes there, too, unless its player chose other cards for them. */
function followOnLadders(player: Player, { hero_id, cards }: gamedef.Deck, before?: readonly number[]): void {
  if (cards.length < (conf()?.MaxCardCountInDeck ?? 8)) return
  // A ladder's deck is replaced if it equals what this deck held before or, for a hero's deck,
  // what the common deck holds. A common deck that is new has neither to compare with, so it
  // changes nothing.
  const copied = [before, hero_id ? commonDeck(player).cards : undefined].filter(each => !!each)
  for (const { LadderType: ladder_type, SeasonId: season_id } of seasons(player.server.now)) {
    const deck = (ladderOf(player, ladder_type)?.used_decks ?? []).filter(
      used => (!hero_id || used.hero_id === hero_id) && copied.some(each => isSame(each, used.cards)),
    )
    // Each copy gets its own array, so that changing one in place does not reach the others.
    for (const used of deck) used.cards = [...cards]
    if (deck.length) player.tell(cmsg.CNotifyLadderUpdateDeck, { ladder_type, season_id, deck })
  }
}

const namings = new Cooldown()
const showings = new Cooldown()

function nameFault(name: string): number {
  if (name.length > (conf()?.DeckNameMaxLength ?? 16)) return errors.deckNameTooLong
  // The class C covers control and invisible format characters. An empty name passes here, so
  // renaming checks for that itself.
  return /[<>{}\p{C}]/u.test(name) ? errors.badDeckName : 0
}

/**
 * Ids come from a counter that goes up, not from the number of decks, so a new deck does not get
 * the id of a removed one.
 */
function add({ state, server }: Player, name: string, hero_id: number, cards: number[]): gamedef.Deck {
  const deck = new gamedef.Deck({
    id: ++state.lastNumber,
    name,
    hero_id,
    cards,
    create_time: server.now,
    is_common: !hero_id,
  })
  state.decks[deck.id] = deck
  return deck
}

export default {
  state: () => ({ decks: {}, maxDecks: 0 }),
  prepare(player) {
    const { state } = player
    // The state begins with 0, which stands for not yet set; a number already raised by extra
    // slots stays.
    state.maxDecks ||= startingSlots
    // Without cards there is nothing to build from, so the decks wait for a later call. As the
    // common deck cannot be removed, the requests here never empty the list and bring the first
    // decks back.
    if (Object.keys(state.decks).length || !Object.keys(state.buildCards).length) return
    const playable = (conf()?.DefaultDeckCards ?? []).filter(id => id in state.buildCards)
    const size = conf()?.MaxCardCountInDeck ?? 8
    const plain = Object.keys(state.buildCards)
      .map(Number)
      .filter(id => isFor(id, 0))
    // The default cards come first and ownerless ones fill up: 5 owned defaults leave room for 3
    // more in a deck of 8. The Set drops repeats and keeps the first place.
    add(player, '通用卡组', 0, [...new Set([...playable, ...plain])].slice(0, size))
    for (const hero of firstHeroes(player)) {
      const name = row('heroes', 'HeroCardConf', 'Id', hero)?.Name ?? ''
      const known = usualDeck(hero).filter(id => id in state.buildCards)
      add(player, `${name}·常用`, hero, known)
    }
  },

  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTDeck],
    deck_data: { decks: Object.values(state.decks), max_deck_count: state.maxDecks },
  }),

  gains: {
    [gameconf.ItemType.ITExtraDeckCount](player, count) {
      player.state.maxDecks += count
      player.tell(cmsg.CNotifyDeckMaxCount, { max_deck_count: player.state.maxDecks })
    },
  },

  lost(player) {
    const changed = Object.values(player.state.decks).filter(deck => {
      const cards = remaining(player, deck.cards)
      // The filter also stores the new cards: the assignment yields the array, which is truthy
      // even when empty, so a deck that lost everything is told, too.
      return !isSame(cards, deck.cards) && (deck.cards = cards)
    })
    if (changed.length) player.tell(cmsg.CNotifyUpdateDeck, { decks: changed })
  },

  noticesFirst: ['CReqCreateDeck', 'CReqUpdateDeck', 'CReqChangeDeckName', 'CReqRemoveDeck'],
  requests: {
    CReqCreateDeck(player, { name, hero_id, cards }) {
      if (Object.keys(player.state.decks).length >= player.state.maxDecks) return errors.noMoreDecks
      const ofHero = Object.values(player.state.decks).filter(each => each.hero_id === hero_id).length
      // There may be one common deck, but several for a hero; the limit on all decks together was
      // checked above.
      if (ofHero >= (hero_id ? (conf()?.MaxDeckCountPerHero ?? 5) : 1)) return errors.noMoreDecksOfHero
      const fault = nameFault(name) || deckFault(player, hero_id, cards)
      if (fault) return fault
      const deck = add(player, name, hero_id, cards)
      player.tell(cmsg.CNotifyUpdateDeck, { decks: [deck] })
      followOnLadders(player, deck)
      return { deck_id: deck.id }
    },
    CReqUpdateDeck(player, { deck_id, hero_id, cards }) {
      const deck = player.state.decks[deck_id]
      if (!deck) return errors.noDeck
      // A deck stays with its hero for good; the cards are checked against that hero below.
      if (deck.hero_id !== hero_id) return errors.badDeck
      const fault = deckFault(player, hero_id, cards)
      if (fault) return fault
      // Kept before the change, because the ladders' copies are recognised by the old cards.
      const before = deck.cards
      deck.cards = cards
      player.tell(cmsg.CNotifyUpdateDeck, { decks: [deck] })
      followOnLadders(player, deck, before)
      return { deck_id }
    },
    CReqChangeDeckName(player, { deck_id, name }) {
      const deck = player.state.decks[deck_id]
      if (!deck) return errors.noDeck
      if (deck.is_common) return errors.commonDeckName
      // The waiting time is asked about last, so a bad name is answered with its own fault. It
      // begins below, after all checks, and a refused name costs no waiting.
      const fault = (name.trim() ? nameFault(name) : errors.noDeckName) || namings.refusal(player)
      if (fault) return fault
      const next_change_time = namings.begin(player, conf()?.DeckNameChangeInterval ?? 30)
      deck.name = name
      player.tell(cmsg.CNotifyUpdateDeck, { decks: [deck] })
      return { next_change_time }
    },
    CReqRemoveDeck(player, { deck_id }) {
      if (!player.state.decks[deck_id]) return errors.noDeck
      if (player.state.decks[deck_id].is_common) return errors.commonDeck
      delete player.state.decks[deck_id]
      player.tell(cmsg.CNotifyRemoveDeck, { deck_id })
    },
    CReqSetShowDeck(player, { deck_id }) {
      const { state } = player
      const deck = state.decks[deck_id]
      if (!deck) return errors.noDeckToShow
      const { hero_id, cards } = deck
      // Only a full deck of a hero can be shown, so the common deck is refused even when full.
      if (!hero_id || cards.length !== (conf()?.MaxCardCountInDeck ?? 8)) return errors.cannotShowDeck
      const tooOften = showings.refusal(player)
      if (tooOften) return tooOften
      showings.begin(player, conf()?.SetShowDeckInterval ?? 5)
      // A lent hero has no entry among the player's own and is shown with skin 0.
      const skin_id = state.heroes[hero_id]?.skin_id ?? 0
      // Later changes give the deck another array, so what is shown keeps these cards until the
      // player shows a deck again.
      state.user.show_deck_data = new gamedef.ShowDeckData({ hero: hero_id, build_cards: cards, skin_id })
      tellUser(player)
      return { deck_id }
    },
  },
} satisfies Feature
