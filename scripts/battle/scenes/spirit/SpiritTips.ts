/*
 * Turns the ids of a spirit and its skills into the content of a tip, by looking both up in the
 * tables. An unknown spirit leaves the tip unfilled.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { SpiritTip } from '#ui/tips/SpiritTip'

/**
 * HeroSpiritComp hands this over when it opens the tip; show reads only the spirit and its skills.
 */
export interface SpiritOfSeat {
  roleId: number
  spiritId: number
  spellIds: readonly number[]
}

/** The spirit's picture and what its skills do. */
export class SpiritTips extends SpiritTip {
  show({ spiritId, spellIds }: SpiritOfSeat): void {
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
    if (spirit) this.fill(spirit, spellIds.map(describe).join(''))
  }
}

function describe(spellId: number): string {
  const row = SpellDataMgr.getSpellData(spellId)
  // Unknown and hidden skills give an empty text and vanish in the joined one; the others bring
  // their own line break.
  if (!row || row.IsHide) return ''
  const text = SpellDataMgr.getSpellPromptData(spellId)?.Desc ?? ''
  return `${StringUtils.Format(words_ch.spell_desc, row.Name, text)}<br/>`
}
