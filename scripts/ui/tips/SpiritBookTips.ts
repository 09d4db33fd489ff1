/*
 * Looks up a spirit by id and has SpiritTip's fill show it with one line per configured spell; an
 * unknown id changes nothing.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { spellLine } from '#ui/describe/spiritSpells'
import { SpiritTip } from './SpiritTip'

interface SpiritOfBook {
  spiritId: number
  level: number
  configSpellId: readonly number[]
}

/** A spirit's picture and what he knows. */
export class SpiritBookTips extends SpiritTip {
  show({ spiritId, configSpellId }: SpiritOfBook): void {
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
    if (spirit) this.fill(spirit, configSpellId.map(id => `${spellLine(id)}<br/>`).join(''))
  }
}
