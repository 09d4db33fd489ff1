import { DubType } from '#common/enums'
import { HeroDataMgr } from '#common/HeroDataMgr'
import type { HeroDubbingRow } from '#common/tables'
import { UserDataMgr } from '#core/UserDataMgr'

export interface DubLine {
  row: HeroDubbingRow
  /** 0 for lines that belong to no skill. */
  spellId: number
}

/** All that a skin says, in the order in which it is listed. A skin without a voice speaks like its god's first one. */
export function dubLinesOf(skinId: number): DubLine[] {
  const skin = HeroDataMgr.getHeroSkinData(skinId)
  if (!skin) return []
  const speaker = skin.hasDubbing ? skinId : UserDataMgr.heroData.getHeroSkinId(skin.HeroId, true)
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
