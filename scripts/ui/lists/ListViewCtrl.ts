import { Align, Component, type Node, Opacity, register, type ScrollView, stopTweens, type Touch, tween } from '#engine'

/** What a list may ask of the component of its items. */
export interface ListItem extends Component {
  /** The item comes into view. */
  isInViewRect(visible: boolean): void
  /** The list is done with it; its node is detached. */
  recover(): void
}

interface Item {
  readonly node: Node
  /** Lies right below the one before, by its own size, instead of in a cell of the grid. */
  readonly stacked: boolean
  /** Edges within the content, from its upper left corner. */
  left: number
  top: number
  right: number
  bottom: number
  visible: boolean
}

type NextPage = () => void

/**
 * Lays out the items of a scroll view as a list or a grid, and wakes only those that can be seen. The owner makes the
 * items and calls `resizeContent` after a batch of them.
 */
export class ListViewCtrl extends Component {
  scrollView!: ScrollView
  spacingx = 0
  spacingy = 0
  /** 0: each item has its own. */
  itemWidth = 0
  itemHeight = 0
  /** Follows the view's width when `itemWidth` is set. */
  column = 1
  mustcolumn = false
  /** Rows of a list that goes to the right. */
  raw = 0
  minContentHeight = 0
  /** Items that do not fill the view's width lie in its middle. */
  alginHorizonCenter = false
  /** Items out of view stay awake and are told nothing. */
  manualCloseCheckView = false
  numPage = 1
  private list: Item[] = []
  private itemCompCls: (abstract new () => ListItem) | null = null
  /** Where the next stacked item begins. */
  private cursor = 0
  private page = 0
  private pages = 1
  private onNextPage: NextPage | null = null
  private moved = false
  private layoutDirty = false
  private toBottom = false

  override onLoad(): void {
    const { node, bar } = this.scrollView
    node.on('scroll', () => (this.moved = true), this)
    node.on('at-bottom', this.nextPage, this)
    node.on('at-right', this.nextPage, this)
    if (bar) this.dragByBar(bar)
  }

  private get content(): Node {
    return this.scrollView.content
  }

  get isHorizon(): boolean {
    return this.raw > 0
  }

  /** In their order on the screen. */
  get items(): Node[] {
    return this.list.map(({ node }) => node)
  }

  get pageIndex(): number {
    return this.page
  }

  get viewBottom(): number {
    return this.viewHeight + this.spacingy
  }

  get viewHeight(): number {
    return this.scrollView.view.height
  }
  set viewHeight(height: number) {
    this.scrollView.view.height = height
  }

  /** A size that is missing or negative stays as it is. */
  initListCtrl(itemWidth?: number, itemHeight?: number, spacingx?: number, spacingy?: number): void {
    for (const [name, size] of Object.entries({ itemWidth, itemHeight, spacingx, spacingy })) {
      if (size !== undefined && size >= 0) this[name as 'itemWidth'] = size
    }
    this.updateItemWidth()
  }

  private updateItemWidth(): void {
    const { itemWidth, spacingx, scrollView } = this
    if (!itemWidth || this.mustcolumn) return
    this.column = Math.max(1, Math.floor((scrollView.view.width - spacingx) / (itemWidth + spacingx)))
  }

  // Items

  addItem(node: Node, itemComp: (abstract new () => ListItem) | null = null, stack = false, animate = false): void {
    this.prepare()
    this.itemCompCls = itemComp
    this.content.addChild(node)
    const item = this.record(node, stack)
    this.list.push(item)
    this.place(item, this.list.length - 1)
    this.check(item)
    if (animate) this.playItemAnimaion(node, node.x, node.y)
  }

  /** The owner follows with `relayoutItems`. */
  addItemToTop(node: Node): void {
    this.prepare()
    this.content.addChild(node)
    this.list.unshift(this.record(node, true))
  }

  /** Items are placed from the content's upper left corner. */
  private prepare(): void {
    if (this.list.length > 0) return
    const { content } = this
    const { view, horizontal } = this.scrollView
    for (const node of [this.scrollView.node, view]) node.get(Align)?.apply()
    content.anchorX = 0
    content.anchorY = 1
    if (!horizontal) content.x = -view.anchorX * view.width
    this.updateItemWidth()
  }

  private record(node: Node, stacked: boolean): Item {
    return { node, stacked, left: 0, top: 0, right: 0, bottom: 0, visible: false }
  }

  private place(item: Item, index: number): void {
    const { node, stacked } = item
    node.get(Align)?.apply()
    const column = this.isHorizon ? index : index % this.column
    const row = this.isHorizon ? 0 : Math.floor(index / this.column)
    const width = this.itemWidth || node.width
    const height = stacked ? node.height : this.itemHeight || node.height
    item.left = width * column + this.spacingx * (column + 1)
    item.top = stacked ? this.cursor : height * row + this.spacingy * (row + 1)
    item.right = item.left + width
    item.bottom = item.top + height
    if (stacked) this.cursor = item.bottom + this.spacingy
    node.x = item.left + width * node.anchorX
    node.y = -item.top - height * (1 - node.anchorY)
  }

  /** Destroys the item at the index, or the given one, unless it is kept; then it is handed back. */
  removeItem(node: Node | null, index = -1, keep = false): Node | null {
    const at = index >= 0 ? index : this.list.findIndex(item => item.node === node)
    const [item] = at >= 0 ? this.list.splice(at, 1) : []
    if (!item) return null
    this.layoutDirty = true
    if (keep) {
      item.node.detach()
      return item.node
    }
    item.node.destroy()
    return null
  }

  switchNodeTo(node: Node, index: number): void {
    const at = this.list.findIndex(item => item.node === node)
    if (at < 0) return
    this.list.splice(index, 0, ...this.list.splice(at, 1))
    this.content.addChild(node, index)
    this.layoutDirty = true
  }

  removeAllItems(scrollTop = true, destroy = true): void {
    for (const { node } of this.takeAll()) {
      if (destroy) node.destroy()
      else node.detach()
    }
    this.reset()
    if (scrollTop) this.scrollToTop()
  }

  /** Gives the items back to their components, which keep them for later; others are destroyed. */
  recoverAllItem(): void {
    for (const { node } of this.takeAll()) {
      const component = this.component(node)
      if (component) {
        node.detach()
        component.recover()
      } else node.destroy()
    }
    this.resetListState()
  }

  private takeAll(): Item[] {
    const all = this.list.reverse()
    this.list = []
    return all
  }

  private component(node: Node): ListItem | null {
    return this.itemCompCls && (node.get(this.itemCompCls as new () => ListItem) ?? null)
  }

  resetListState(): void {
    this.reset()
    this.scrollToTop()
  }

  private reset(): void {
    this.page = 0
    this.onNextPage = null
    this.cursor = 0
  }

  // Layout

  /** The next frame shows the list in order again, at its lower end. */
  setLayoutDirty(): void {
    this.layoutDirty = true
    this.toBottom = true
  }

  relayoutItems(): void {
    this.cursor = 0
    this.list.forEach((item, index) => this.place(item, index))
    this.refreshViewRect()
  }

  resizeContent(): void {
    const { content, list, spacingx, spacingy } = this
    const { view, horizontal, vertical } = this.scrollView
    const right = Math.max(0, ...list.map(item => item.right)) + spacingx
    const bottom = list.length > 0 ? Math.max(...list.map(item => item.bottom)) + spacingy : 0
    content.width = horizontal ? right : view.width
    content.height = vertical ? Math.max(this.minContentHeight, bottom) : view.height
    if (this.alginHorizonCenter) {
      const free = Math.trunc(Math.max(0, view.width - right) / 2)
      content.x = free - view.anchorX * view.width
    }
    this.refreshViewRect()
  }

  // What can be seen

  refreshViewRect(): void {
    this.moved = false
    for (const item of this.list) this.check(item)
  }

  private check(item: Item): void {
    if (this.manualCloseCheckView) return
    const { offset, view } = this.scrollView
    const visible =
      item.bottom >= offset.y &&
      item.top <= offset.y + view.height &&
      item.right >= offset.x &&
      item.left <= offset.x + view.width
    item.node.active = visible
    if (visible && !item.visible) this.component(item.node)?.isInViewRect(true)
    item.visible = visible
  }

  override update(): void {
    if (this.layoutDirty) {
      this.layoutDirty = false
      this.relayoutItems()
      this.resizeContent()
      if (this.toBottom) this.scrollToBottom()
      this.toBottom = false
    }
    if (this.moved) this.refreshViewRect()
  }

  // Pages

  /** `onNextPage` adds the items of `pageIndex`: at once for the first page, then whenever the end is reached. */
  initPageList(total: number, onNextPage: NextPage, thisArg?: unknown): void {
    this.page = 0
    this.pages = Math.ceil(total / this.numPage)
    this.onNextPage = onNextPage.bind(thisArg)
    this.onNextPage()
  }

  private nextPage(): void {
    this.page++
    if (this.page < this.pages) this.onNextPage?.()
  }

  // Scrolling

  scrollToTop(): void {
    this.move({ y: 1 })
  }

  scrollToBottom(): void {
    this.move({ y: 0 })
  }

  scrollToRight(): void {
    this.move({ x: 1 })
  }

  scrollToItem(node: Node): void {
    const index = this.list.findIndex(item => item.node === node)
    if (index >= 0) this.move({ y: this.heightOf(index) })
  }

  scrollToIndex(index: number, seconds = 0, offset = 0): void {
    if (index < 0) return
    if (this.scrollView.horizontal) this.move({ x: index / this.list.length + offset }, seconds)
    else this.move({ y: this.heightOf(index) + offset }, seconds)
  }

  /** A list that goes to the right takes a share of its way, any other an index. */
  scrollTo(value: number, seconds = 0, offset = 0): void {
    if (value < 0) return
    if (this.scrollView.horizontal) this.move({ x: value + offset }, seconds)
    else this.scrollToIndex(value, seconds, offset)
  }

  private heightOf(index: number): number {
    return this.list.length > 1 ? 1 - index / (this.list.length - 1) : 1
  }

  private move(to: { x?: number; y?: number }, seconds = 0): void {
    this.scrollView.scrollTo(to, seconds)
    this.refreshViewRect()
  }

  private dragByBar(bar: Node): void {
    const { scrollView } = this
    bar.on('touch-start', (touch: Touch) => {
      // The list itself would follow the finger the other way.
      scrollView.enabled = false
      touch.stop()
    })
    bar.on('touch-move', (touch: Touch) => {
      touch.stop()
      const track = bar.parent
      const room = (track?.height ?? 0) - bar.height
      if (!track || room <= 0) return
      const way = track.toLocal(touch.x, touch.y).y - track.toLocal(touch.x, touch.y - touch.dy).y
      const { x, y } = scrollView.offset
      scrollView.offset = { x, y: y - (way / room) * scrollView.max.y }
    })
    for (const end of ['touch-end', 'touch-cancel']) {
      bar.on(end, (touch: Touch) => {
        touch.stop()
        scrollView.enabled = true
      })
    }
  }

  /** The further down an item is, the longer it takes: the list falls into place like a cascade. */
  playItemAnimaion(node: Node, x: number, y: number): void {
    if (this.column > 1 || !node.alive) return
    const { length } = this.list
    const opacity = node.get(Opacity) ?? node.add(Opacity)
    for (const target of [node, opacity]) stopTweens(target)
    opacity.value = 0
    tween(opacity)
      .to(0.15 + 0.2 * length, { value: 255 })
      .start()
    Object.assign(node, { x, y: y - 800 })
    tween(node)
      .to(0.15 + 0.06 * length, { y: y + 2 })
      .to(0.2, { y })
      .start()
  }

  override onDestroy(): void {
    this.list = []
    this.onNextPage = null
  }
}
register('ListViewCtrl', ListViewCtrl)
