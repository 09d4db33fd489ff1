/*
 * Dresses an engine button with a style, a label and a click sound. Callers apply a style through
 * init or set picture, text and colours one by one; the interactable setter then passes the state
 * on to the button and tints label and picture to match. The label's normal colour is remembered
 * so that it can return when the button is switched on again.
 */
import { type ButtonStyle, GameStyles } from '#common/GameStyles'
import { AudioMgr } from '#core/AudioMgr'
import { Button, Component, hex, type Label, Sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'

/** The game's look and sound for an engine button on the same node. */
export class CommonBtn extends Component {
  label: Label | null = null
  isPlayClick = true
  /** Of the label while the button is off, where a picture of its own shows that. */
  offColor: number | null = null
  private grayScale = true
  /** The label's, while the button is on. */
  private color: number | null = null

  override onLoad(): void {
    this.rememberColor()
    // Before the tap is answered: many buttons are off from then on.
    this.node.on('capture:touch-end', this.onTouchEnd, this)
  }

  /** Screens may switch the button off before it is first shown. */
  private rememberColor(): void {
    if (this.label) this.color ??= this.label.color
  }

  private onTouchEnd(): void {
    if (this.isPlayClick && this.takesTaps) AudioMgr.inst.playClick()
  }

  init(style: ButtonStyle): void {
    this.normalSpriteFrame = style.normal
    const button = this.node.get(Button)
    // Replaces all three pictures, so it must follow the setter above, which would keep the old
    // third one.
    if (button && style.disabled) button.pictures = [style.normal, style.normal, style.disabled]
    this.grayScale = style.grayScale
    const label = this.label
    if (!label) return
    label.node.active = style.enableLabel
    if (!style.enableLabel) return
    label.color = style.labelColor
    label.size = style.fontSize
    label.under = style.isUnderline ?? false
    label.bold = style.isBold ?? false
    // Offsets count from where the label stands now: a second call with an x offset of 2 would
    // move it by 4 in all.
    label.node.x += style.labelOffsetX ?? 0
    label.node.y += style.labelOffsetY
    label.node.get(LabelSizeChangeComponent)?.setFont()
  }

  set enableGrayScale(enabled: boolean) {
    // Only stored here; the look follows when interactable is set next.
    this.grayScale = enabled
  }

  set normalSpriteFrame(picture: string) {
    const sprite = this.node.get(Sprite)
    if (sprite) sprite.picture = picture
    const button = this.node.get(Button)
    // The third picture, which init fills with the disabled one, stays.
    if (button?.pictures) button.pictures = [picture, picture, button.pictures[2]]
  }

  get labelstring(): string {
    return this.label?.text ?? ''
  }
  set labelstring(text: string) {
    if (!this.label) return
    this.label.text = text
    this.label.node.get(LabelSizeChangeComponent)?.setFont()
  }

  set labelSize(size: number) {
    if (this.label) this.label.size = size
  }

  set labelColor(color: string) {
    this.color = hex(color)
    if (this.label) this.label.color = this.color
  }

  set labelActive(active: boolean) {
    if (this.label) this.label.node.active = active
  }

  get takesTaps(): boolean {
    // Without an engine button the node counts as taking taps, so the click sound still plays.
    return this.node.get(Button)?.takesTaps ?? true
  }

  get interactable(): boolean {
    return this.node.get(Button)?.interactable ?? true
  }
  set interactable(on: boolean) {
    // Must come before the tinting below, or the off colour would be remembered as the normal one.
    this.rememberColor()
    const button = this.node.get(Button)
    if (button) {
      button.greyWhenOff = this.grayScale
      button.interactable = on
    }
    // With grey scale on, the shared grey wins over offColor; with it off and no offColor, the
    // label keeps its colour.
    const offColor = this.grayScale ? GameStyles.text_gray : this.offColor
    if (this.label && offColor !== null) this.label.color = on ? this.color! : offColor
    if (!this.grayScale) return
    const sprite = this.node.get(Sprite)
    if (sprite) sprite.grey = !on
  }
}
