import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import type { gamedef } from '#schema/messages'

export type Stand = Pick<gamedef.HeroSpirit, 'level' | 'exp'>

/** The experience that a spirit has gained since his last level, and how much all of this one takes. */
export function wayToNextLevel(rarity: number, { level, exp }: Stand): { gained: number; width: number } {
  const base = HeroSpiritDataMgr.getLevelData(rarity, level)?.TotalExp ?? 0
  return { gained: exp - base, width: HeroSpiritDataMgr.getNextLevelExp(rarity, level) }
}

export function shareOfLevel(rarity: number, stand: Stand): number {
  const { gained, width } = wayToNextLevel(rarity, stand)
  return width ? Math.min(1, gained / width) : 1
}
