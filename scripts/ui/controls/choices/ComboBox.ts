import { GameStyles } from '#common/GameStyles'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, Label, Node, scenes, type Touch, view } from '#engine'
import { apart } from '#ui/look/phones'
import { OpenMenu } from './OpenMenu'

export interface ComboBoxItemData {
  label: string
  value: number
}

const gap = 3
/** Of a row where a mouse points at it. */
const minRowHeight = 40
/** From the middle of the title to the panel, and from there to the edge of the screen. */
const panelMargins = 36

/** A title that opens a list of texts to choose from. 'selectedChanged' (value) on its node. */
export class ComboBox extends Component {
  /** The panel that drops down. */
  box!: Node
  /** Marks the chosen row; rows have its size. */
  rolloverBg!: Node
  selectedLabel!: Label
  topToBottom = true
  private title = ''
  private rows: readonly ComboBoxItemData[] = []
  private rowNodes: Node[] = []
  private value = -1
  private isOpen = false
  /** The title's own touch closes the panel like any other; it must not open it again. */
  private closedBy: Touch | null = null

  override onLoad(): void {
    this.box.on('back', () => (this.open = false))
    this.box.add(OpenMenu)
  }

  init(title: string, rows: readonly ComboBoxItemData[], selectedValue = 0): void {
    this.removeAll()
    this.title = title
    this.rows = rows
    this.value = -1
    this.rowNodes = rows.map((row, i) => this.createRow(row, i))
    this.box.width = this.rolloverBg.width
    this.arrange()
    this.selectedValue = selectedValue
    this.drawTitle()
  }

  private createRow({ label }: ComboBoxItemData, i: number): Node {
    const { width, anchorY } = this.rolloverBg
    const row = new Node(`row_${i}`)
    Object.assign(row, { width, anchorY })
    row.add(Label, {
      text: label,
      font: GameCore.getGameFont(),
      size: GameCore.isNative ? 24 : 20,
      lineHeight: minRowHeight,
      color: GameStyles.color_brown,
      align: 'center',
      fit: 'clamp',
    })
    row.on('mouse-enter', () => this.highlight(row))
    return this.box.addChild(row)
  }

  /** A thumb needs high rows, as far as the screen has room for them. */
  private arrange(): void {
    const way = this.topToBottom ? -1 : 1
    const room = view.height / 2 - way * this.node.toWorld(0, 0).y - panelMargins
    const height = Math.max(minRowHeight, Math.min(apart(minRowHeight), Math.floor(room / this.rows.length)))
    this.rowNodes.forEach((row, i) => void Object.assign(row, { height, y: way * (gap + height * i) }))
    this.rolloverBg.height = height
    this.box.height = this.rows.length * height + 2 * gap
  }

  private highlight(row: Node | undefined): void {
    this.rolloverBg.active = row !== undefined
    if (row) this.rolloverBg.y = row.y
  }

  get selectedValue(): number {
    return this.value
  }
  set selectedValue(value: number) {
    if (value === this.value) return
    this.value = value
    this.drawTitle()
    this.node.emit('selectedChanged', value)
  }

  getIndexBySelectedValue(value: number): number {
    return this.rows.findIndex(row => row.value === value)
  }

  private drawTitle(): void {
    const chosen = this.getIndexBySelectedValue(this.value)
    this.selectedLabel.text = chosen < 0 ? this.title : `${this.title}  ${this.rows[chosen]!.label}`
    this.highlight(this.rowNodes[chosen])
  }

  set open(open: boolean) {
    this.isOpen = open
    this.box.active = open
    if (open) {
      this.arrange()
      this.highlight(this.rowNodes[this.getIndexBySelectedValue(this.value)])
    }
    for (const end of ['capture:touch-end', 'capture:touch-cancel']) {
      if (open) scenes.root.on(end, this.onTouch, this)
      else scenes.root.off(end, this.onTouch, this)
    }
  }

  onTitleClick(touch: Touch): void {
    if (touch === this.closedBy) return
    this.open = !this.isOpen
  }

  /** Wherever a touch ends, the panel closes. */
  private onTouch(touch: Touch): void {
    const chosen = touch.type === 'touch-end' ? this.rowNodes.indexOf(touch.target) : -1
    this.closedBy = touch
    this.open = false
    if (chosen < 0) return
    AudioMgr.inst.playClick()
    this.selectedValue = this.rows[chosen]!.value
  }

  removeAll(): void {
    for (const row of this.rowNodes) row.destroy()
    this.rowNodes = []
    this.rows = []
  }

  override onDisable(): void {
    this.open = false
  }
}
