import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { gamedef } from '#schema/messages'

type Spirit = Pick<gamedef.HeroSpirit, 'hero_spirit_id' | 'level'>

const place = ({ hero_spirit_id }: Spirit) => HeroSpiritDataMgr.getHeroSpiritData(hero_spirit_id)?.SortIndex ?? 0

/** The best kinds first, and of each the highest level. */
export const bySortIndex = (a: Spirit, b: Spirit): number => place(b) - place(a) || b.level - a.level
