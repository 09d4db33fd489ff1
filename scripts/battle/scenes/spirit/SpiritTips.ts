import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Component, type Label, type RichText, register } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

export interface SpiritOfSeat {
  roleId: number
  spiritId: number
  spellIds: readonly number[]
}

const emptyHeight = 352

/** The spirit's picture and what its skills do. */
export class SpiritTips extends Component {
  spiritImg!: RuntimeImg
  spiritNameLabel!: Label
  spellDesc!: RichText

  show({ spiritId, spellIds }: SpiritOfSeat): void {
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritId)
    if (!spirit) return
    this.spiritImg.loadSpiritBig(spirit.Id, true)
    this.spiritNameLabel.text = spirit.Name
    this.spellDesc.text = spellIds.map(describe).join('')
    this.node.height = Math.max(emptyHeight, this.spellDesc.node.height - this.spellDesc.node.y + 16)
  }
}
register('SpiritTips', SpiritTips)

function describe(spellId: number): string {
  const row = SpellDataMgr.getSpellData(spellId)
  if (!row || row.IsHide) return ''
  const text = SpellDataMgr.getSpellPromptData(spellId)?.Desc ?? ''
  return `${StringUtils.Format(words_ch.spell_desc, row.Name, text)}<br/>`
}

declare module '#ui/tips/TipsMgr' {
  interface TipData {
    SpiritTips: SpiritOfSeat
  }
}
