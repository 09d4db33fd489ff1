import { Component, type Label, type RichText, register } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritDataMgr } from '../data/HeroSpiritDataMgr'
import { spellLine } from './spellTexts'

interface SpiritOfBook {
  spiritId: number
  level: number
  configSpellId: readonly number[]
}

const emptyHeight = 352

/** A spirit's picture and what he knows. */
export class SpiritBookTips extends Component {
  spiritImg!: RuntimeImg
  spiritNameLabel!: Label
  spellDesc!: RichText

  show({ spiritId, configSpellId }: SpiritOfBook): void {
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
    if (!spirit) return
    this.spiritImg.loadSpiritBig(spiritId, true)
    this.spiritNameLabel.text = spirit.Name
    this.spellDesc.text = configSpellId.map(id => `${spellLine(id)}<br/>`).join('')
    this.node.height = Math.max(emptyHeight, this.spellDesc.node.height - this.spellDesc.node.y + 16)
  }
}
register('SpiritBookTips', SpiritBookTips)

declare module '#ui/tips/TipsMgr' {
  interface TipData {
    SpiritBookTips: SpiritOfBook
  }
}
