import { StringUtils } from '#common/texts/StringUtils'
import { word } from '#common/texts/words_ch'
import { Component, hex, Label, type Node, type RichText, Sprite } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

export interface StatRequirement {
  StatType: number
  Value: number
}

/** The room below the text on a plate, and how high the lowest one is. */
const plateFoot = 12
const minPlateHeight = 92

/** A title over a text; the block is as high as its text. */
export class AttriLabel extends Component {
  bg!: Node
  titleLabel!: Label
  contentLabel!: RichText
  /** As it stands in its prefab. */
  defaultWidth = 636
  /** Lies behind the whole block, if there is one. */
  private plate: Node | null = null

  set changeSizeFont(change: boolean) {
    if (!change) return
    for (const { node } of [this.titleLabel, this.contentLabel]) node.get(LabelSizeChangeComponent)?.setFont()
  }

  set attriWidth(width: number) {
    this.bg.width = width
    this.node.width = width
    this.contentLabel.node.width = width
    this.contentLabel.maxWidth = width
  }

  set contentColor(color: string) {
    this.contentLabel.color = hex(color)
  }

  set title(text: string) {
    if (text) this.titleLabel.text = text
  }

  set content(text: string) {
    if (!text) return
    this.contentLabel.text = text
    this.fitText()
  }

  /** A smaller window shows larger letters. */
  override onChildren(): void {
    if (this.contentLabel.text) this.fitText()
  }

  private fitText(): void {
    this.fitTo(this.contentLabel.laidOut().height)
  }

  private fitTo(height: number): void {
    const { node, plate } = this
    const end = height - this.contentLabel.node.y
    node.height = plate ? Math.max(minPlateHeight, end + plateFoot) : end
    if (plate) plate.height = node.height
  }

  /** Lays the block on a plate that stays as high as it. */
  standOn(plate: Node): void {
    this.plate = plate
    this.node.addChild(plate, 0)
    this.fitText()
  }

  /** The title stands on a blue strip. */
  setTitleStyleBg(): void {
    this.titleLabel.color = 0xffffff
    this.titleLabel.node.x = 30
    const strip = this.bg.get(Sprite)
    if (strip) strip.picture = 'base/baseui/di_blue'
  }

  setLineHeight(lineHeight: number, offset = { x: 0, y: 0 }): void {
    this.contentLabel.node.x += offset.x
    this.contentLabel.node.y -= offset.y
    this.contentLabel.lineHeight = lineHeight
  }

  /** The body lists what a card asks of its hero. */
  setCardView(requirements: readonly StatRequirement[]): void {
    this.setTitleStyleBg()
    this.setLineHeight(42, { x: 25, y: 14 })
    const row = createPrefabNode('prefabs/win/illustratedbook/attriIconItem')
    if (!row) return
    this.contentLabel.node.addChild(row)
    row.children.forEach((place, i) => {
      const { StatType, Value } = requirements[i] ?? { StatType: 0, Value: 0 }
      place.active = Value !== 0
      if (!Value) return
      const name = word(`attribute_${StatType}`)
      const label = place.getDeep(Label)
      if (label) label.text = StringUtils.Format('{0}{1}', name, Value)
      const icon = place.getDeep(Sprite)
      if (icon) icon.picture = `base/card/attri_${StatType}`
    })
    this.fitTo(50)
  }
}
