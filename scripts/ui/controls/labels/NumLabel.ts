import { StringUtils } from '#common/texts/StringUtils'
import { Component, Node, Sprite } from '#engine'

/** The height of the letters by the width of a digit. */
const heightByWidth = 1.37

/** A number drawn with one picture per character. */
export class NumLabel extends Component {
  static readonly WHITE = 'w'
  static readonly GREEN = 'g'
  static readonly RED = 'r'

  /** 7 is shown as 07. */
  showZero = false
  /** What `init` made of the digits' size; a number that leaps comes back to it. */
  originScale = 1
  private color = NumLabel.WHITE
  private value = Number.NaN
  private spacing = -2
  /** {0} is the colour letter, {1} the character. */
  private resPath = 'battle/hero/{0}_{1}'
  private originfontW = 19
  private sizeMode: Sprite['size'] = 'trimmed'
  private dirty = true

  /** Pictures are found by their paths alone, whatever bundle they came with. */
  setOriginData(pathPattern: string, digitWidth = 0, _bundle = '', sizeMode: Sprite['size'] = 'trimmed'): void {
    this.resPath = pathPattern
    this.sizeMode = sizeMode
    if (digitWidth > 0) this.originfontW = digitWidth
  }

  init(size = 0, spacing = -2, colour = ''): void {
    this.originScale = size > 0 ? size / this.originfontW : 1
    this.node.scale = this.originScale
    this.spacing = spacing
    if (colour) this.numColor = colour
  }

  /** Their size, as that of a text. */
  get letters(): number {
    return this.originfontW * heightByWidth * this.originScale
  }

  get num(): number {
    return this.value
  }
  set num(value: number) {
    if (value === this.value) return
    this.value = value
    this.dirty = true
  }

  set numColor(colour: string) {
    if (colour === this.color) return
    this.color = colour
    this.dirty = true
  }

  override update(): void {
    if (!this.dirty) return
    this.dirty = false
    const text = this.showZero && this.value < 10 ? `0${this.value}` : String(this.value)
    const characters = Number.isNaN(this.value) ? [] : [...text]
    const step = this.originfontW + this.spacing
    const first = this.node.anchorX === 0.5 ? this.centredStart(text.length) : 0
    for (const digit of this.node.children.slice(characters.length)) digit.destroy()
    characters.forEach((character, i) => {
      // Each keeps its picture until the next one is painted: the number does not vanish as it changes.
      const digit = this.node.children[i] ?? this.node.addChild(new Node(`digit_${i}`))
      digit.x = first + step * i
      const picture = digit.get(Sprite) ?? digit.add(Sprite)
      picture.size = this.sizeMode
      picture.picture = StringUtils.Format(this.resPath, this.color, character)
    })
  }

  private centredStart(count: number): number {
    return Math.trunc(this.originfontW - count * this.originfontW - (count - 1) * this.spacing) >> 1
  }
}
