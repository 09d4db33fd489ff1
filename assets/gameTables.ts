// One file for all: fifteen small ones would cost the page, and then every painter, as many requests.
import type { gameTables } from '#common/tables/rows'
import cards from './config/cards.json'
import guide from './config/guide.json'
import guild from './config/guild.json'
import heroSkin from './config/hero_skin.json'
import heroes from './config/heroes.json'
import herospirit from './config/herospirit.json'
import item from './config/item.json'
import mode from './config/mode.json'
import quest from './config/quest.json'
import recruit from './config/recruit.json'
import shop from './config/shop.json'
import spell from './config/spell.json'
import spellFilter from './config/spell_filter.json'
import user from './config/user.json'
import wsqz from './config/wsqz.json'

/**
 * The keys are the names of the tables, not of the imports, hence `hero_skin: heroSkin`.
 * `satisfies` makes the type check fail when a name from `gameTables` is missing here or a foreign
 * one is added, and still keeps the exact type of the tables' contents.
 */
export default {
  cards,
  hero_skin: heroSkin,
  heroes,
  spell,
  spell_filter: spellFilter,
  mode,
  item,
  shop,
  quest,
  user,
  recruit,
  herospirit,
  wsqz,
  guild,
  guide,
} satisfies Record<(typeof gameTables)[number], unknown>
