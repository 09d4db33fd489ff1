import { DubType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroDubbingRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'

export interface DubLine {
  row: HeroDubbingRow
  /** 0 for lines that belong to no skill. */
  spellId: number
}

/**
 * All that a skin says, in the order in which it is listed. A skin without a voice speaks like its god's first one, or
 * like whoever lends that one his voice.
 */
export function dubLinesOf(skinId: number, canBorrow = false): DubLine[] {
  const skin = HeroDataMgr.getHeroSkinData(skinId)
  if (!skin) return []
  const { heroData } = UserDataMgr
  const first = canBorrow ? heroData.getDubHeroId(skin.HeroId, true) : heroData.getHeroSkinId(skin.HeroId, true)
  const speaker = skin.hasDubbing ? skinId : first
  const line = (type: DubType, spellId = 0) => {
    const row = HeroDataMgr.getDubBySkinIdAndType(speaker, type, spellId)
    return row ? [{ row, spellId }] : []
  }
  const spells = HeroDataMgr.getHeroCard(skin.HeroId)?.SpellIds ?? []
  return [
    ...[DubType.start, DubType.atk, DubType.dead].flatMap(type => line(type)),
    ...spells.flatMap(id => line(DubType.spell, id)),
  ]
}
