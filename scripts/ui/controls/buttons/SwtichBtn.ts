import { GameStyles } from '#common/GameStyles'
import { Align, Component, hex, type Label, type Node } from '#engine'

const shown = hex(GameStyles.hex_text_white)
const faded = hex(GameStyles.hex_text_gray4)

/** The look of a switch: its knob covers the name of the other state. The screen changes it from its own button. */
export class SwtichBtn extends Component {
  triggerIcon!: Node
  openLabel!: Label
  closeLabel!: Label
  private on = true

  override onLoad(): void {
    this.draw()
  }

  get isOpen(): boolean {
    return this.on
  }
  set isOpen(on: boolean) {
    if (on === this.on) return
    this.on = on
    this.draw()
  }

  private draw(): void {
    const { on } = this
    const align = this.triggerIcon.get(Align)
    if (align) {
      align.left = on ? 0 : null
      align.right = on ? null : 0
      align.apply()
    }
    this.openLabel.color = on ? shown : faded
    this.closeLabel.color = on ? faded : shown
  }
}
