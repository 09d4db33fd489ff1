/*
 * Lays item tiles side by side in a strip behind a mask and shifts the strip by one tile for each
 * arrow click. `setItems` builds the tiles and measures the step and strip width that `slide`
 * works with, so it has to run before the arrows can move anything. A touch selects a tile and
 * emits the event; a selection made through `setItems` emits nothing.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { AudioMgr } from '#core/AudioMgr'
import { Component, clamp, type Node, Opacity } from '#engine'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

const scale = 0.8

/** A strip of items with arrows, one of them selected. 'selectChanged' (item id) on its node. */
export class ItemSlider extends Component {
  static readonly selectChanged = 'selectChanged'
  /** The visible part. */
  contentWidth = 300
  /** More than these need the arrows. */
  maxCount = 5
  spacingx = 6
  mask!: Node
  /** Its left end is its origin. */
  itemContent!: Node
  btnNext!: Node
  btnPrev!: Node
  private selected: ItemComp | null = null
  private stepWidth = 0

  override onLoad(): void {
    this.mask.width = this.contentWidth
  }

  get selectedComp(): ItemComp | null {
    return this.selected
  }

  setItems(items: readonly ItemPair[], selectedIndex = -1): void {
    items.forEach((pair, k) => {
      const tile = createItem()?.need(ItemComp)
      if (!tile) return
      const { node } = tile
      node.scale = scale
      tile.item = ItemDataMgr.createItemData(pair)
      tile.enableNativeClickTips = false
      const width = node.width * scale
      this.stepWidth = width + this.spacingx
      // The left edge lands at `stepWidth * k`, and the anchor term moves x from that edge to the
      // anchor. A node 100 wide counts as 80, its step is 86, and tile 2 begins at 172.
      node.x = width * node.anchorX + this.stepWidth * k
      this.itemContent.addChild(node)
      this.itemContent.width = this.stepWidth * k + width
      node.on('touch-end', () => this.onTouch(tile))
      if (k === selectedIndex) this.select(tile)
    })
    const needsArrows = items.length > this.maxCount
    this.nextVisible = needsArrows
    this.prevVisible = needsArrows
  }

  private onTouch(tile: ItemComp): void {
    if (tile === this.selected) return
    AudioMgr.inst.playClick()
    this.select(tile)
    this.node.emit(ItemSlider.selectChanged, tile.itemId)
  }

  private select(tile: ItemComp): void {
    if (this.selected) this.selected.selected = false
    this.selected = tile
    tile.selected = true
  }

  clickPrev(): void {
    // An arrow disappears only on the click that finds no way left, while a successful step brings
    // back the opposite one.
    if (this.slide(this.stepWidth)) this.nextVisible = true
    else this.prevVisible = false
  }

  clickNext(): void {
    if (this.slide(-this.stepWidth)) this.prevVisible = true
    else this.nextVisible = false
  }

  /** The last step may be a shorter one: the items at both ends come into full view. */
  private slide(way: number): boolean {
    const { itemContent, contentWidth } = this
    const { x } = itemContent
    // Six tiles 80 wide with a step of 86 make a strip of 510, so `end` is -210 in a view of 300:
    // x goes to -86, -172, then -210. A strip narrower than the view gives 0 and cannot move.
    const end = Math.min(0, contentWidth - itemContent.width)
    itemContent.x = clamp(x + way, end, 0)
    return itemContent.x !== x
  }

  set nextVisible(shown: boolean) {
    this.btnNext.need(Opacity).value = shown ? 255 : 0
  }

  set prevVisible(shown: boolean) {
    this.btnPrev.need(Opacity).value = shown ? 255 : 0
  }
}
