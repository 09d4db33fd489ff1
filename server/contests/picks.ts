import type { ModeConfRow } from '#common/tables/rows'
import { gameconf, gamedef } from '#schema/messages'
import { playable } from '#server/battle/playable'
import { ladderOf } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import type { Random } from '#server/Random'
import { row, rows } from '#server/tables'
import type { Contestant } from './Contest'
import { lentHeroes, ownedHeroes } from './modes'

const computerHeroes = 10
const ladderHeroes = 5

type Picks = Pick<Contestant, 'heroes' | 'decks' | 'trained'>

const deckSize = () => rows('global_conf', 'GlobalConf')[0]?.MaxCardCountInDeck ?? 8
const nameOf = (hero: number) => row('heroes', 'HeroCardConf', 'Id', hero)?.Name

/** For whoever has no full deck for all heroes. */
const defaultDeck = () =>
  new gamedef.Deck({
    id: 1,
    name: '通用卡组',
    is_common: true,
    cards: rows('global_conf', 'GlobalConf')[0]?.DefaultDeckCards,
  })

/** The player's deck for all heroes, if it is full. */
export const commonDeck = ({ state }: Player): gamedef.Deck =>
  Object.values(state.decks).find(each => each.is_common && each.cards.length >= deckSize()) ?? defaultDeck()

/** Decks that were put together for a mode, one for each hero. */
export const ofSet = (decks: readonly { hero_id: number; cards: number[] }[], name?: string): Picks => ({
  heroes: decks.map(each => each.hero_id),
  decks: decks.map(
    ({ hero_id, cards }) => new gamedef.Deck({ id: hero_id, hero_id, name: name ?? nameOf(hero_id), cards }),
  ),
})

/** Decks of a set have the ids of their heroes. */
const besideSet = 100_000

/** The set of a ladder on which forces are dealt: the player may get one for which he has no deck. */
function ofForces(player: Player, { heroes, decks = [] }: Picks): Picks {
  return { heroes, decks: [...decks, new gamedef.Deck({ ...commonDeck(player), id: besideSet })] }
}

/** What the player may choose from in a battle of the mode, and how the heroes come there. */
export function picksOf(player: Player, mode: ModeConfRow): Picks {
  // What refining has made of them counts in adventures alone.
  const trained = (id: number) => ({ skin_id: player.state.heroes[id]?.skin_id })
  const { heroes, decks } = choiceOf(player, mode)
  // A newer server, from which the operator has gone back, may have given him some that are unknown here.
  return { heroes: heroes.filter(nameOf), decks, trained }
}

function choiceOf(player: Player, mode: ModeConfRow): Picks {
  const { arena, competition, decks } = player.state
  if (mode.ArenaType) {
    const { hero = 0, build_cards = [] } = arena?.base_data ?? {}
    return ofSet(hero ? [{ hero_id: hero, cards: build_cards }] : [])
  }
  if (mode.ModeGameType === gameconf.ModeGameType.MGTCompetition)
    return ofSet(competition?.used_decks ?? [], '赛事卡组')
  if (mode.LadderType) {
    const set = ofSet(ladderOf(player, mode.LadderType)?.used_decks ?? [], '天梯卡组')
    return mode.RuleType === gameconf.GameRuleType.GRTFactionBattle ? ofForces(player, set) : set
  }
  if (mode.IsTimingGuide) return forFirstBattle(player)
  const heroes = new Set([...ownedHeroes(player), ...lentHeroes(player)])
  const full = Object.values(decks).filter(each => each.cards.length >= deckSize())
  const common = full.some(each => each.is_common) ? [] : [defaultDeck()]
  return { heroes: [...heroes], decks: [...full, ...decksOfLessons(player, full), ...common] }
}

/** Gods whom the lessons bring, in their order: beginners win most often with the first. */
const wonInLessons = (): number[] =>
  rows('guide', 'GuideConf')
    .flatMap(({ Reward = [] }) => Reward)
    .map(({ Id }) => row('item', 'ItemConf', 'Id', Id))
    .flatMap(item => (item?.ItemType === gameconf.ItemType.ITCardHero ? (item.EffectId ?? []) : []))

/** Gods from the lessons keep the cards with which they came until their player has a deck for them. */
function decksOfLessons(player: Player, own: readonly gamedef.Deck[]): gamedef.Deck[] {
  const owned = ownedHeroes(player)
  const heroes = wonInLessons().filter(id => owned.includes(id) && !own.some(each => each.hero_id === id))
  const { decks = [] } = ofSet(heroes.map(hero_id => ({ hero_id, cards: usualDeck(hero_id) })))
  return decks.map(deck => new gamedef.Deck({ ...deck, id: besideSet + deck.id }))
}

/** Where a lesson offers this one, the client shows no other, and beginners seldom win with him. */
const notForBeginners = 1

/** Whoever has just learned to play tries out the gods he has won, with the cards that suit them. */
function forFirstBattle(player: Player): Picks {
  const owned = ownedHeroes(player).filter(id => id !== notForBeginners)
  const gained = (id: number) => player.state.heroes[id]!.create_time
  const beginning = Math.min(...owned.map(gained))
  const taught = wonInLessons().filter(id => owned.includes(id))
  const won = new Set([...taught, ...owned.filter(id => gained(id) > beginning)])
  const offered = won.size ? [...won] : owned
  const { heroes, decks } = ofSet(offered.map(hero_id => ({ hero_id, cards: usualDeck(hero_id) })))
  return { heroes, decks: [...decks, defaultDeck()] }
}

/** So many gods have a deck from the start. */
const firstDecks = 3

/** The heroes for whom a new player finds a deck. */
export const firstHeroes = ({ state }: Player): number[] => Object.keys(state.heroes).slice(0, firstDecks).map(Number)

/** The cards that a hero comes with, each once, or those that the game recommends for it. */
export function usualDeck(hero: number): number[] {
  const own = row('heroes', 'HeroCardConf', 'Id', hero)?.BuildCards ?? []
  const recommended = rows('cards', 'DeckRecommend').find(each => each.HeroId === hero)?.CardIds ?? []
  return own.length ? own.map(({ CardId }) => CardId) : recommended
}

/** A tournament wants the same number of everybody. */
const heroCountOf = ({ ModeId, LadderType }: ModeConfRow) =>
  rows('mode', 'CompetitionConf').find(each => each.ModeId === ModeId)?.DeckCount ??
  (LadderType ? ladderHeroes : computerHeroes)

/** Between these levels people compose a deck for each of their heroes. */
const composing = { from: 6, to: 24 }

/**
 * What a computer brings: some heroes, each with the deck that the game recommends for it. While his level is low he has
 * few rare ones, and for many no more than newcomers do, unless the mode wants decks of its own.
 */
export function computerPicks(random: Random, mode: ModeConfRow, level = composing.to): Picks {
  const recommended = rows('cards', 'DeckRecommend')
  const hasOwnDecks = !!mode.ArenaType || mode.ModeGameType === gameconf.ModeGameType.MGTCompetition
  const composed = hasOwnDecks ? 100 : ((level - composing.from) / (composing.to - composing.from)) * 100
  const able = playable()
    .filter(({ Id }) => recommended.some(each => each.HeroId === Id))
    .filter(({ Rarity }) => Rarity === gameconf.HeroRarityType.HRTCommon || random.happens(composed))
  return ofSet(
    random.some(able, heroCountOf(mode)).map(({ Id }) => ({
      hero_id: Id,
      cards: random.happens(composed)
        ? random.anyOf(recommended.filter(each => each.HeroId === Id)).CardIds
        : defaultDeck().cards,
    })),
  )
}
