/*
 * Fills the shared spirit tip with a spirit from the tables and one line of text for each spell id
 * it is given.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { SpiritTip } from '#ui/tips/SpiritTip'
import { spellLine } from './spellTexts'

interface SpiritOfBook {
  spiritId: number
  level: number
  configSpellId: readonly number[]
}

/** A spirit's picture and what he knows. */
export class SpiritBookTips extends SpiritTip {
  show({ spiritId, configSpellId }: SpiritOfBook): void {
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
    // An unknown spirit leaves the tip unfilled. Each line ends in its own break, the last one
    // too, and no spells give an empty text.
    if (spirit) this.fill(spirit, configSpellId.map(id => `${spellLine(id)}<br/>`).join(''))
  }
}

declare module '#ui/tips/TipsMgr' {
  interface TipData {
    SpiritBookTips: SpiritOfBook
  }
}
