import type { CardsTable } from './tables/cards'
import type { GlobalConfTable } from './tables/globalConf'
import type { GuideTable } from './tables/guide'
import type { GuildTable } from './tables/guild'
import type { HeroesTable } from './tables/heroes'
import type { HeroSkinTable } from './tables/heroSkin'
import type { HeroSpiritTable } from './tables/herospirit'
import type { ItemTable } from './tables/item'
import type { ModeTable } from './tables/mode'
import type { QuestTable } from './tables/quest'
import type { RecruitTable } from './tables/recruit'
import type { ShopTable } from './tables/shop'
import type { SpellFilterTable, SpellTable } from './tables/spell'
import type { UserTable } from './tables/user'
import type { WorkshopTable } from './tables/workshop'
import type { WsqzTable } from './tables/wsqz'

export type * from './tables/cards'
export type * from './tables/globalConf'
export type * from './tables/guide'
export type * from './tables/guild'
export type * from './tables/heroes'
export type * from './tables/heroSkin'
export type * from './tables/herospirit'
export type * from './tables/item'
export type * from './tables/mode'
export type * from './tables/quest'
export type * from './tables/recruit'
export type * from './tables/row'
export type * from './tables/shop'
export type * from './tables/spell'
export type * from './tables/user'
export type * from './tables/workshop'
export type * from './tables/wsqz'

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

/** The tables of the launch, in the order in which they load. The workshop's table loads with its scene. */
export const launchTables = [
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
  'global_conf',
  'guild',
  'guide',
] as const satisfies readonly TableName[]
