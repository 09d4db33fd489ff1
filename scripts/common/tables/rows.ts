import type { CardsTable } from './rows/cards'
import type { GlobalConfTable } from './rows/globalConf'
import type { GuideTable } from './rows/guide'
import type { GuildTable } from './rows/guild'
import type { HeroesTable } from './rows/heroes'
import type { HeroSkinTable } from './rows/heroSkin'
import type { HeroSpiritTable } from './rows/herospirit'
import type { ItemTable } from './rows/item'
import type { ModeTable } from './rows/mode'
import type { QuestTable } from './rows/quest'
import type { RecruitTable } from './rows/recruit'
import type { ShopTable } from './rows/shop'
import type { SpellFilterTable, SpellTable } from './rows/spell'
import type { UserTable } from './rows/user'
import type { WorkshopTable } from './rows/workshop'
import type { WsqzTable } from './rows/wsqz'

export type * from './rows/cards'
export type * from './rows/globalConf'
export type * from './rows/guide'
export type * from './rows/guild'
export type * from './rows/heroes'
export type * from './rows/heroSkin'
export type * from './rows/herospirit'
export type * from './rows/item'
export type * from './rows/mode'
export type * from './rows/quest'
export type * from './rows/recruit'
export type * from './rows/row'
export type * from './rows/shop'
export type * from './rows/spell'
export type * from './rows/user'
export type * from './rows/workshop'
export type * from './rows/wsqz'

/** The configuration tables by name. A column that a row leaves out means 0, false or empty. */
export interface Tables {
  cards: CardsTable
  hero_skin: HeroSkinTable
  heroes: HeroesTable
  spell: SpellTable
  spell_filter: SpellFilterTable
  mode: ModeTable
  item: ItemTable
  shop: ShopTable
  quest: QuestTable
  user: UserTable
  recruit: RecruitTable
  herospirit: HeroSpiritTable
  wsqz: WsqzTable
  global_conf: GlobalConfTable
  guild: GuildTable
  guide: GuideTable
  workshop: WorkshopTable
}

export type TableName = keyof Tables

/** The only table that the login reads. */
export const loginTable = 'global_conf'
/** What comes while the player logs in. The workshop's table loads with its scene. */
export const gameTables = [
  'cards',
  'hero_skin',
  'heroes',
  'spell',
  'spell_filter',
  'mode',
  'item',
  'shop',
  'quest',
  'user',
  'recruit',
  'herospirit',
  'wsqz',
  'guild',
  'guide',
] as const satisfies readonly TableName[]
