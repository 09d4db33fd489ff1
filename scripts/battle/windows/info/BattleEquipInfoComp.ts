/*
 * Shows one equipment place of a hero, with the card worn there or, when it is empty, the name and
 * picture of the place itself. updateEquip covers both cases and may be called again for the same
 * view.
 */
import type { Card } from '#battle/state/cards/Card'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { word } from '#common/texts/words_ch'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { addNoFlag } from '#ui/prefabs/widgetFactories'

/** What a hero wears at one of the three places. */
export class BattleEquipInfoComp extends Component {
  equipIcon!: Sprite
  desc!: RichText
  label!: Label
  qualityIcon!: Sprite
  private _flag: Node | null = null

  updateEquip(card: Card | null, type: number): void {
    // Made once and then only switched on and off. If no flag could be made, the next call tries
    // again.
    this._flag ??= this.createFlag()
    if (this._flag) this._flag.active = !card
    this.label.text = card?.name ?? word(`equipCardType_${type}`) ?? ''
    this.equipIcon.picture = `battle/equip/${card ? card.spellId : `equiptype_${type}`}`
    const quality = card && CardDataMgr.GetBuildCardByTmplId(card.tmplId, card.is_dynamic)?.Quality
    // An empty place, or a card without a known quality, gets the ground bg_pj_00; a quality of 3
    // would give bg_pj_03.
    this.qualityIcon.picture = `battle/battlingInfo/bg_pj_0${quality ?? 0}`
    this.desc.text = card?.descTmpl ?? ''
  }

  private createFlag(): Node | null {
    const flag = addNoFlag('', this.node)
    if (flag) Object.assign(flag, { scale: 0.5, y: -105 })
    return flag
  }
}
