import type { Touch } from '#engine/input'
import { type Build, make } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'
import { linkAt } from '#engine/text/lines'
import { parseMarkup } from '#engine/text/markup'
import type { Link, Span, TextStyle } from '#engine/text/style'
import { fitted, Label } from './label'

type OnLink = (click: string, param: string, touch: Touch) => void

/** A text with markup. */
export class RichText extends drawn({ align: 'left' as Label['align'] }, Label) {
  /** So far beside a link a touch still means it: a single digit is smaller than a finger. */
  linkReach = 0
  private _onLink: OnLink | null = null
  private pressed: Link | null = null

  /** Told of the name and parameter of the link that was touched; only then do links take touches. */
  get onLink(): OnLink | null {
    return this._onLink
  }
  set onLink(fn: OnLink | null) {
    this._onLink = fn
    const { node } = this
    node.hits = fn && ((x, y) => this.linkAt(x, y) !== null)
    node.off('touch-start', this.press, this)
    node.off('touch-end', this.release, this)
    if (!fn) return
    node.on('touch-start', this.press, this)
    node.on('touch-end', this.release, this)
  }

  /** Without markup. */
  get plain(): string {
    return this.parse(this.style).reduce((text, span) => text + ('text' in span ? span.text : ''), '')
  }

  /** Of the widest line. */
  get textWidth(): number {
    return this.laidOut().width
  }

  get lineCount(): number {
    return this.text ? this.laidOut().lineCount : 0
  }

  protected override parse(style: TextStyle): Span[] {
    return parseMarkup(this.text, style)
  }

  private linkAt(x: number, y: number): Link | null {
    const { width, height, anchorX, anchorY } = this.node
    const [left, down] = [x + anchorX * width - this.textX, (1 - anchorY) * height - y - this.textY]
    return linkAt(this.laidOut(), left, down, this.linkReach)
  }

  private linkUnder(touch: Touch): Link | null {
    const { x, y } = this.node.toLocal(touch.x, touch.y)
    return this.linkAt(x, y)
  }

  private press(touch: Touch): void {
    this.pressed = this.linkUnder(touch)
    touch.stop()
  }

  private release(touch: Touch): void {
    const link = this.linkUnder(touch)
    touch.stop()
    if (link && link === this.pressed) this._onLink?.(link.click, link.param, touch)
  }
}

const bare = make(RichText)

/** Wraps at its width when it is given one. */
export const richText: Build<RichText> = (name, props, ...kids) =>
  bare(name, fitted(props, { maxWidth: props?.w }), ...kids)
