import { GameCore } from '#core/GameCore'
import { Component, Label, RichText } from '#engine'

/** Phones get larger texts: once, when a screen has filled its label. */
export class LabelSizeChangeComponent extends Component {
  addFontSize = 0
  isBlack = false
  /** Only in battles; a check outside of one settles it for good. */
  isGameOnlyEffective = false
  /** Adjusts when the label loads, without being asked. */
  isRun = false
  private isChange = false

  override onLoad(): void {
    if (this.isRun) this.setFont()
  }

  setFont(): void {
    if (!GameCore.isNative || this.isChange) return
    this.isChange = true
    const label = this.node.get(Label)
    if (!label) return
    if (!(label instanceof RichText)) label.bold = this.isBlack
    if (this.isGameOnlyEffective && !GameCore.isInGame) return
    const lineHeight = label.lineHeight + this.addFontSize // before it follows the new size
    label.size += this.addFontSize
    label.lineHeight = lineHeight
  }
}
