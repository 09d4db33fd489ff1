import { EcaType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node, type RichText } from '#engine'
import { isNoCondition } from '#features/workshop/data/LocalHeroDesign'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import type { client } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { EcaRichtextComp } from './EcaRichtextComp'

/** Around the sentence. */
const sentenceMargin = 100
const deleteFromRight = 36
const minHeight = 48

/** The place of one part of a skill: its sentence, or the invitation to choose one. 'deleteItem' (slot) on its node. */
export class EcaItemComp extends Component {
  type = EcaType.None
  descText!: RichText
  ecaTextComp!: EcaRichtextComp
  deleteNode!: Node
  private _data: client.WorkShopECAItemData | null = null

  get data(): client.WorkShopECAItemData | null {
    return this._data
  }
  set data(part: client.WorkShopECAItemData | null) {
    this._data = part
    this.ecaTextComp.data = part
    this.deleteNode.active = !!part
    this.descText.text = part
      ? WorkShopConfMgr.getEcaDesc(part)
      : StringUtils.Format(words_ch.ecaitem_default_label, word(`eca_${this.type}`))
    this.node.width = Math.min(this.descText.textWidth, this.descText.maxWidth) + sentenceMargin
    // It hangs from its top edge: long sentences take a second line below.
    const height = Math.max(minHeight, this.descText.lineCount * this.descText.lineHeight + 2)
    this.node.height = height
    this.descText.node.y = -height / 2
    Object.assign(this.deleteNode, { x: this.node.width - deleteFromRight, y: -height / 2 })
  }

  clicked(): void {
    if (this._data && !isNoCondition(this._data)) return
    AudioMgr.inst.playClick()
    WinMgr.showWin(WinMgr.AddEca, WinMgr.None, this.type)
  }

  clickDelete(): void {
    this.node.emit('deleteItem', this)
  }
}
