/*
 * Builds a strip of text tabs in the container and keeps one of them selected. The lists of tabs
 * and labels run in step, so one index serves both, and the selection is such an index. Choosing a
 * tab, by touch or by code, repaints the old and the new label, moves one shared marker and then
 * emits 'onTabChanged'. Sizes, spacings and pictures are read while a tab is built, so they have
 * to be set before init or addTab.
 */
import { WarningType } from '#common/GameEnum'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Component, hex, Label, Node, type NodeProps, Sprite, sprite } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

export interface TabData {
  label: string
  value: number
  params?: unknown
  /** A picture before the words. */
  sign?: string
  /** The tab can carry a badge. */
  needWarning?: boolean
}

/** A strip of text tabs. 'onTabChanged' (value, params) on its node. */
export class TabGroup extends Component {
  container!: Node
  labelnormalColor = 0xc2dcff
  labelselectedColor = 0xffffff
  fontSize = 0
  lineHeight = 0
  spacingy = 0
  spacingx = 0
  hotWidth = 0
  hotHeight = 0
  /** Tabs run sideways instead of downwards. */
  isHorizon = false
  isLeftToRight = false
  /** The picture behind the selected tab; without one an animation marks it. */
  selectedBgUrl = ''
  selectedBgOffsetY = 0
  /** A plate behind every tab; the selected one's then has the same size. */
  tabBgUrl = ''
  /** Where signs lie if not before the words, and how large they are. */
  signLook: NodeProps = {}
  selectedSignColor = 0xffffff

  private tabs: TabData[] = []
  private labels: Label[] = []
  private selected = -1
  private marker: Node | null = null
  /**
   * They stay at the front of the container's children, so that they are drawn below the marker
   * and the words.
   */
  private plates: Node[] = []

  /** In place of those that were there. */
  init(tabs: TabData[], selectedIndex = 0, defaultColours = true): void {
    this.removeAll()
    if (defaultColours) this.useDefaultColours()
    for (const tab of tabs) this.build(tab)
    // This emits 'onTabChanged' too, so whoever wants to hear of the first tab listens before
    // calling init.
    this.selectTabByIndex(selectedIndex)
  }

  addTab(tab: TabData, defaultColours = true): void {
    // The same value under another label still counts as a new tab.
    if (this.tabs.some(known => known.value === tab.value && known.label === tab.label)) return
    if (defaultColours) this.useDefaultColours()
    this.build(tab)
  }

  selectTabByIndex(index: number): void {
    const label = this.labels[index]
    const tab = this.tabs[index]
    // An index without a tab keeps the present selection, and choosing the selected tab again
    // emits nothing.
    if (index === this.selected || !label || !tab) return
    const before = this.labels[this.selected]
    if (before) this.paint(before, this.labelnormalColor, 0xffffff)
    this.selected = index
    this.mark(label.node)
    this.paint(label, this.labelselectedColor, this.selectedSignColor)
    this.node.emit('onTabChanged', tab.value, tab.params)
  }

  private paint(label: Label, color: number, signColor: number): void {
    label.color = color
    const sign = label.node.child('sign')
    if (sign) sign.need(Sprite).color = signColor
  }

  setWarningActive(value: number, state = WarningType.None): void {
    // For an unknown value findIndex gives -1, which finds no label, and the call does nothing.
    // The same goes for a tab built without needWarning.
    const badge = this.labels[this.tabs.findIndex(tab => tab.value === value)]?.node.child('warning')
    if (!badge) return
    badge.active = state !== WarningType.None
    const icon = state === WarningType.New ? GameCore.getNewIcon() : GameCore.getWarningIcon()
    badge.need(Sprite).picture = badge.active ? (icon?.path ?? '') : ''
  }

  get selectedValue(): number {
    return this.tabs[this.selected]?.value ?? 0
  }

  get selectedLabel(): string {
    return this.tabs[this.selected]?.label ?? ''
  }

  removeAll(): void {
    for (const node of [...this.labels.map(label => label.node), ...this.plates]) node.destroy()
    this.plates = []
    this.tabs = []
    this.labels = []
    // Without this, init with the index that was selected before would take the new tab for
    // selected already, and neither mark nor announce it.
    this.selected = -1
  }

  hide(): void {
    this.container.active = false
  }

  show(): void {
    this.container.active = true
  }

  private useDefaultColours(): void {
    // Overwrites colours an owner has set; who wants to keep them passes false for defaultColours.
    this.labelnormalColor = hex('#C2DCFF')
    this.labelselectedColor = hex('#FFFFFF')
  }

  private build(tab: TabData): void {
    const index = this.tabs.length
    const node = new Node(`tab_${tab.value}`)
    const label = node.add(Label, {
      text: tab.label,
      color: this.labelnormalColor,
      font: GameCore.getGameFont(),
      size: GameCore.isNative ? this.fontSize : this.fontSize - 2,
      lineHeight: this.lineHeight,
      align: 'center',
      fit: 'clamp',
    })
    node.width = this.hotWidth
    node.height = this.hotHeight
    // With hotHeight 50 and spacingy 10 the first tabs lie at -35 and -95: half a tab plus one
    // gap, then 60 further for each one.
    if (!this.isHorizon) node.y = -this.hotHeight * (0.5 + index) - this.spacingy * (index + 1)
    else if (this.isLeftToRight) node.x = this.hotWidth * (index - 0.5) + this.spacingx * (index + 1)
    else node.x = -this.hotWidth * (0.5 + index) - this.spacingx * (index + 1)
    if (tab.sign) {
      node.addChild(sprite('sign', { picture: tab.sign, ...this.signPlace(label) }).node)
    }
    if (tab.needWarning) node.addChild(this.badge())
    node.on('touch-end', () => {
      // Looked up at the touch, by the very object that was passed in.
      this.selectTabByIndex(this.tabs.indexOf(tab))
      AudioMgr.inst.playClick()
    })
    // The plate copies the place and size of the node, so both must be set by now. Index 0 puts it
    // below everything that is already there.
    if (this.tabBgUrl) this.plates.push(this.container.addChild(this.plate(this.tabBgUrl, node), 0))
    this.container.addChild(node)
    this.tabs.push(tab)
    this.labels.push(label)
  }

  /** Before the words, which on phones may leave it less room. */
  private signPlace(words: Label): NodeProps {
    const left = -this.hotWidth / 2
    const { w = 28, h = 28, x = left + 21, y = 0 } = this.signLook
    const room = (this.hotWidth - words.laidOut().width) / 2
    // With hotWidth 160 and words 90 wide, room is 35 and a sign of 28 ends at -45, just where the
    // words begin. Words of 110 leave 25, so the sign shrinks to 21 and is centred in that gap. A
    // y other than 0 takes it out of the line of the words, so it is left as it is.
    if (y || x + w / 2 <= left + room) return { w, h, x, y }
    const size = Math.min(w, room - 4)
    return { w: size, h: size, x: left + room / 2 }
  }

  private plate(picture: string, { x, y, width, height }: Node): Node {
    return sprite('plate', { picture, x, y, w: width, h: height }).node
  }

  private badge(): Node {
    const badge = new Node('warning')
    badge.add(Sprite, { size: 'raw' })
    badge.active = false
    if (this.tabBgUrl) Object.assign(badge, { x: this.hotWidth / 2 - 5, y: this.hotHeight / 2 - 5 })
    else Object.assign(badge, { x: 20 + Math.floor(this.hotWidth / 2), y: 20 })
    return badge
  }

  private mark(tab: Node): void {
    if (!this.marker) {
      if (this.selectedBgUrl) {
        this.marker = this.tabBgUrl
          ? this.plate(this.selectedBgUrl, tab)
          : sprite('selected', { picture: this.selectedBgUrl, size: 'raw' }).node
      } else this.marker = createPrefabNode('base/animate/tab_selected/tab_selected')
      // With no marker stored, the next selection tries again.
      if (!this.marker) return
      // Behind as many children as there are plates: above those, below the words.
      this.container.addChild(this.marker, this.plates.length)
    }
    this.marker.x = tab.x
    this.marker.y = tab.y + (this.selectedBgUrl ? this.selectedBgOffsetY : 0)
  }
}
