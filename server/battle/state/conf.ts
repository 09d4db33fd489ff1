import { indexBy } from '#common/tables/indexing'
import { rows } from '#server/tables'

/** The tables that the rules read, by id. */
export const conf = {
  templates: indexBy(rows('cards', 'CardTemplate'), row => row.Id),
  /** The card that a spell belongs to. */
  templateOf: indexBy(rows('cards', 'CardTemplate'), row => row.SpellId),
  publicCards: indexBy(rows('cards', 'Card'), row => row.Id),
  buildCards: indexBy(rows('cards', 'BuildCardConf'), row => row.Id),
  /** Of build cards, by their templates. */
  qualities: new Map(rows('cards', 'BuildCardConf').map(row => [row.TemplateId, row.Quality])),
  /** The god that alone may use a build card, by its template. */
  owners: new Map(rows('cards', 'BuildCardConf').map(row => [row.TemplateId, row.ExclusiveHeroId])),
  heroes: indexBy(rows('heroes', 'HeroCardConf'), row => row.Id),
  spells: indexBy(rows('spell', 'Spell'), row => row.SpellId),
  buffs: indexBy(rows('spell', 'Buff'), row => row.Id),
  modes: indexBy(rows('mode', 'ModeConf'), row => row.ModeId),
  decks: rows('cards', 'DeckRecommend'),
  piles: indexBy(rows('mode', 'ModeCardBook'), row => row.ModeId),
}
