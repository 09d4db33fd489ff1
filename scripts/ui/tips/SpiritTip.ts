import { Component, type Label, type Node, type RichText } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const minHeight = 352
const margin = 16

/** A spirit's picture and what he can do. */
export abstract class SpiritTip extends Component {
  spiritImg!: RuntimeImg
  spiritNameLabel!: Label
  /** As high as the text needs it. */
  bgTransform!: Node
  spellDesc!: RichText

  protected fill({ Id, Name }: { Id: number; Name: string }, skills: string): void {
    this.spiritImg.loadSpiritBig(Id, true)
    this.spiritNameLabel.text = Name
    this.spellDesc.text = skills
    const { y, height } = this.spellDesc.node
    this.bgTransform.height = Math.max(minHeight, height - y + margin)
  }
}
