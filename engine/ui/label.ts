import { clamp } from '#engine/clamp'
import { type Build, make, type NodeProps } from '#engine/nodes/build'
import { drawn } from '#engine/nodes/component'
import { view } from '#engine/scenes'
import { type LineRules, layOut, lineHeightRatio, type TextBlock } from '#engine/text/lines'
import type { Span, TextStyle } from '#engine/text/style'

const minScale = 0.5
/** The height of a line by the size of its letters, where a text has to be folded. */
const foldedLineRatio = 1.1
/** Of the letters that can be read: where no second line has room, they may become that much smaller. */
const squeezedRatio = 0.8
/** The least of a text that has lines of its own height, once its letters have grown. */
const grownLineRatio = 1.15

/**
 * How a folded text may part, the best way first, and by how many letters its lines may be longer than even ones: what may
 * not begin a line takes a letter along to the next.
 */
const partings = [
  { keepsPhrases: true, longer: 2.5 },
  { keepsPhrases: false, longer: 0.5 },
  { keepsPhrases: false, longer: 1.5 },
]

const greyOf = (color: number) => {
  const light = Math.round(0.3 * (color >> 16) + 0.59 * ((color >> 8) & 255) + 0.11 * (color & 255))
  return light * 0x010101
}

/** A text of one look. Its size is right at once, also while it is hidden. */
export class Label extends drawn({
  text: '',
  size: 20,
  /** 'sans', 'serif', 'brush' or a font's path */
  font: 'sans',
  bold: false,
  under: false,
  color: 0xece7d7,
  /** top to bottom, in place of `color` */
  gradient: null as readonly number[] | null,
  grey: false,
  outline: 0,
  outlineColor: 0x070b1c,
  align: 'center' as 'left' | 'center' | 'right',
  /** 0 never wraps */
  maxWidth: 0,
  /**
   * grow: the node takes the text's size. Else the node keeps its own: clamp cuts what has no room there, shrink makes
   * the letters smaller. A height that nobody set follows the text.
   */
  fit: 'grow' as 'grow' | 'clamp' | 'shrink',
  /** How wide one that grows may get before its letters become smaller; 0 for any width. */
  most: 0,
  /** Into how many lines it may be folded, where smaller letters could not be read: 1 where something else lies below. */
  lines: 2,
  /** How small those around it show it: that much larger letters can still be read. */
  seenAt: 1,
}) {
  private _lineHeight = 0
  private block: TextBlock | null = null
  /** For which smallest letters the block was laid out. */
  private leastThen = 0
  private ownHeight = 0

  /** Without one of its own it follows the size. */
  get lineHeight(): number {
    return this._lineHeight || Math.round(this.letters * lineHeightRatio)
  }
  set lineHeight(height: number) {
    if (height === this._lineHeight) return
    this._lineHeight = height
    this.changed('lineHeight')
  }

  /**
   * The letters in their places, for drawing: from the upper left corner of the text, which `textX` and `textY` place
   * in the node.
   */
  laidOut(): TextBlock {
    if (this.leastThen !== view.legible) this.block = null
    this.leastThen = view.legible
    this.block ??= this.arrange()
    return this.block
  }

  /** From the node's left edge to the text's. */
  get textX(): number {
    const share = { left: 0, center: 0.5, right: 1 }[this.align]
    return (this.node.width - this.laidOut().width) * share
  }

  /** From the node's upper edge down to the text's. */
  get textY(): number {
    return (this.node.height - this.laidOut().height) / 2
  }

  override seenSmaller(scale: number): void {
    this.seenAt *= scale
  }

  override measure(): void {
    const { node, fit } = this
    const { width, height } = this.laidOut()
    if (fit === 'grow') node.width = width
    if (fit === 'grow' || node.height === this.ownHeight) {
      // Smaller letters do not make a row lower.
      this.ownHeight = fit === 'grow' ? height : Math.max(height, this.lineHeight)
      node.height = this.ownHeight
    }
  }

  /** The window may have got another size while it was hidden. */
  override onEnable(): void {
    if (this.block && this.leastThen !== view.legible) this.changed('size')
  }

  override onResize(): void {
    if (this.fit === 'grow') return
    this.block = null
    this.resized()
  }

  protected override changed(field?: string): void {
    this.block = null
    super.changed(field)
    if (!/color|gradient|grey/i.test(field ?? '')) this.resized()
  }

  /** Their size: a phone shows small ones larger than they were drawn. */
  get letters(): number {
    return Math.max(this.size, view.legible / this.seenAt)
  }

  protected get style(): TextStyle {
    const { font, letters: size, bold, under, outline, outlineColor } = this
    return { font, size, bold, under, color: this.gradient ?? this.color, outline, outlineColor, link: null }
  }

  protected parse(style: TextStyle): Span[] {
    return [{ style, text: this.text }]
  }

  private arrange(): TextBlock {
    const { fit, node, most, least } = this
    const width = fit === 'grow' ? most : node.width
    const height = fit === 'grow' || node.height === this.ownHeight ? 0 : node.height
    if (fit === 'clamp') {
      return this.layOut(1, { maxWidth: width, maxLines: Math.max(1, Math.floor(height / this.lineHeight)) })
    }
    let block = this.layOut(1)
    let scale = 1
    while (scale > least && !fits(block, width, height)) {
      // A text of one line fits at the first try, a wrapped one gets there step by step.
      const share = Math.min(width > 0 ? width / block.width : 1, height > 0 ? height / block.height : 1)
      scale = Math.max(least, this.maxWidth > 0 ? scale - 0.05 : scale * share)
      block = this.layOut(scale)
    }
    // Half a letter more is no reason for a second line.
    const room = width > 0 ? width + (this.letters * scale) / 2 : 0
    return fits(block, room, height) ? block : this.fold(block, scale, room, height)
  }

  /** The smallest letters it may have. */
  private get legible(): number {
    return (view.legible / this.seenAt) * (this.lines === 1 ? squeezedRatio : 1)
  }

  /** How much smaller the letters may become: as long as they can be read. */
  private get least(): number {
    return clamp(this.legible / this.letters, minScale, 1)
  }

  /** In two even lines, or as many as there is room for; what is still too long ends in '…'. Numbers are never cut. */
  private fold(whole: TextBlock, scale: number, width: number, height: number): TextBlock {
    if (width <= 0 || !/\p{L}/u.test(this.text)) return whole
    const size = this.letters * scale
    const lines = height > 0 ? Math.max(1, Math.floor(height / (size * foldedLineRatio))) : this.lines
    const lineHeight = Math.min(size * foldedLineRatio, height / lines || Infinity)
    for (const { longer, keepsPhrases } of this.maxWidth > 0 ? [] : partings) {
      const room = Math.min(width, whole.width / lines + size * longer)
      const block = this.layOut(scale, { maxWidth: room, lineHeight, keepsPhrases })
      if (block.lineCount <= lines && fits(block, room, 0)) return block
    }
    return this.layOut(scale, { maxWidth: width, lineHeight, maxLines: lines })
  }

  private get leastLineHeight(): number {
    const isGrown = this._lineHeight > 0 && this.letters > this.size
    return isGrown ? Math.max(this._lineHeight, this.letters * grownLineRatio) : this._lineHeight
  }

  private layOut(scale: number, { maxWidth = 0, ...rules }: Partial<LineRules> = {}): TextBlock {
    const size = this.letters * scale
    const spans = this.parse({ ...this.style, size })
    const { legible } = this
    for (const span of spans) if (span.style.size < legible) span.style = { ...span.style, size: legible }
    if (this.grey) for (const span of spans) span.style = greyed(span.style)
    const { align } = this
    const lineHeight = this.leastLineHeight * scale
    return layOut(spans, { size, align, lineHeight, ...rules, maxWidth: this.maxWidth || maxWidth })
  }
}

function greyed(style: TextStyle): TextStyle {
  const { color } = style
  return {
    ...style,
    color: typeof color === 'number' ? greyOf(color) : color.map(greyOf),
    outlineColor: greyOf(style.outlineColor),
  }
}

function fits(block: TextBlock, width: number, height: number): boolean {
  return (width <= 0 || block.width <= width + 0.01) && (height <= 0 || block.height <= height + 0.01)
}

interface Fitting {
  fit?: Label['fit']
  maxWidth?: number
}

/** A text that is given a width stays within it. */
export function fitted<P extends NodeProps & Fitting>(props: P | undefined, more: Fitting = {}): P | undefined {
  return props?.w && !props.fit ? { fit: 'shrink', ...more, ...props } : props
}

const bare = make(Label)

export const label: Build<Label> = (name, props, ...kids) => bare(name, fitted(props), ...kids)
