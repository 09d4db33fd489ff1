import type { Touch } from '#engine/input'
import { make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'
import { Node } from '#engine/nodes/node'
import { Label } from './label'
import { type Overlaid, overlay } from './overlay'
import { pictured } from './sprite'

const textMargin = 12

/** What each mode takes out of a written text. */
const refused = {
  any: /[\r\n]/g,
  number: /[^\d-]/g,
  phone: /[^\d+]/g,
  password: /[\r\n]/g,
  lines: /\r/g,
}

/** Of a character that was cut in two nothing is left. */
const withoutHalf = (text: string) => text.replace(/[\ud800-\udbff]$/, '')

/**
 * A text that the player writes. It is drawn as a label; the browser's own field lies over it only while it has the
 * focus. Emits 'begun', 'changed', 'ended', 'entered' and 'full' (edit box) on its node for what the player does, not
 * for what code sets.
 */
export class EditBox
  extends drawn({
    text: '',
    /** shown while it is empty */
    hint: '',
    hintColor: 0x8694b6,
    color: 0xece7d7,
    size: 24,
    align: 'left' as 'left' | 'center' | 'right',
    /** of the text, in UTF-16 units; 0 any length */
    max: 0,
    mode: 'any' as 'any' | 'number' | 'phone' | 'password' | 'lines',
    readOnly: false,
  })
  implements Overlaid
{
  private _label: Label | null = null
  private _focused = false
  /** The last letters found no room. */
  private isCut = false
  private suggestion = ''

  get focused(): boolean {
    return this._focused
  }

  /** Nobody has written it: whatever is written first takes its place. */
  get isSuggested(): boolean {
    return this.text !== '' && this.text === this.suggestion
  }

  suggest(text: string): void {
    this.text = text
    this.suggestion = this.text
  }

  /** Draws the text while the box has no focus. */
  get label(): Label {
    if (!this._label) {
      const node = this.node.addChild(new Node('text'))
      this._label = node.add(Label, { fit: 'clamp' })
    }
    return this._label
  }

  override onLoad(): void {
    this.node.on('touch-end', this.touched, this)
    this.write()
  }

  override onDisable(): void {
    this.finished()
  }

  override onResize(): void {
    this.write()
  }

  /** Opens the keyboard; on phones only from within a touch. */
  focus(): void {
    if (this._focused || this.readOnly || !this.enabled) return
    this._focused = true
    this.label.node.active = false
    overlay.open(this)
    this.node.emit('begun', this)
  }

  /**
   * The player wrote this, up to the caret last; what the box did not take is missing in `text` afterwards. What finds no
   * room is what he wrote, not what stands behind it.
   */
  typed(text: string, caret = text.length): void {
    if (this.readOnly) return
    const { max, mode, text: before } = this
    const [written, behind] = [text.slice(0, caret), text.slice(caret)].map(part => part.replace(refused[mode], ''))
    const room = max > 0 ? Math.max(0, max - behind!.length) : Number.POSITIVE_INFINITY
    this.isCut = written!.length > room
    this.text = withoutHalf(written!.slice(0, room)) + behind
    if (this.text !== before) this.node.emit('changed', this)
    if (this.isCut) this.node.emit('full', this)
  }

  /** The focus is gone. */
  finished(): void {
    if (!this._focused) return
    this._focused = false
    this.label.node.active = true
    overlay.close(this)
    this.node.emit('ended', this)
  }

  /** The player pressed the key that ends a line. */
  entered(): void {
    if (!this.isCut) {
      this.node.emit('entered', this)
      return
    }
    // Whoever wrote on without looking does not send half a sentence.
    this.isCut = false
    this.focus()
    this.node.emit('full', this)
  }

  unseen(): void {}

  protected override changed(): void {
    super.changed()
    const { text, max } = this
    if (max > 0 && text.length > max) {
      this.text = withoutHalf(text.slice(0, max))
      return
    }
    if (this._focused) overlay.write(this, text)
    if (this.node) this.write()
  }

  private touched(touch: Touch): void {
    if (!this.enabled || this.readOnly) return
    touch.stop()
    this.focus()
  }

  private write(): void {
    const { label, node, mode, text, size, align } = this
    const lines = mode === 'lines'
    const width = Math.max(0, node.width - 2 * textMargin)
    label.text = text === '' ? this.hint : mode === 'password' ? '•'.repeat(text.length) : text
    label.color = text === '' ? this.hintColor : this.color
    label.size = size
    label.align = align
    label.maxWidth = lines ? width : 0
    label.node.width = width
    label.node.height = lines ? Math.max(0, node.height - textMargin) : Math.min(node.height, label.lineHeight)
    label.node.x = (0.5 - node.anchorX) * node.width
    label.node.y = (0.5 - node.anchorY) * node.height
    // Several lines begin at the upper edge.
    if (lines) label.node.y += label.textY
  }
}

export const editBox = pictured(make(EditBox))
