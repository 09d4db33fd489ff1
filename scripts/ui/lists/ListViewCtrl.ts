import { Align, Component, type Node, type ScrollView, view } from '#engine'
import { dragByBar } from './dragByBar'
import { ListCell } from './ListCell'
import { ListPages } from './ListPages'

/** What a list may ask of the component of its items. */
export interface ListItem extends Component {
  /** The item can be seen; it hears so again and again. */
  isInViewRect?(visible: boolean): void
  /** The list is done with it and has detached its node, to be kept for later. Items without this are destroyed. */
  recover?(): void
}

type ItemClass = abstract new () => ListItem
/** Between two rounds in which the items that can be seen hear so, while the list moves. */
const framesPerRound = 10

/**
 * Lays out the items of a scroll view as a list or a grid, and wakes only those that can be seen. Long lists are given
 * to `addTiles`, which makes each tile when it is needed. The owner of a short one makes the items, hands them to
 * `addItem` and calls `resizeContent` at the end.
 */
export class ListViewCtrl extends Component {
  scrollView!: ScrollView
  spacingx = 0
  spacingy = 0
  /** Above the first stacked item. */
  headroom = 0
  /** 0: each item has its own. */
  itemWidth = 0
  itemHeight = 0
  /** Follows the view's width when `itemWidth` is set. */
  column = 1
  mustcolumn = false
  /** A grid's columns lie across the whole view, instead of leaving its end empty. */
  spread = false
  /** Rows of a grid that does not fill the view lie apart, down to its end. */
  loose = false
  /** Rows of a list that goes to the right. */
  raw = 0
  minContentHeight = 0
  /** Items that do not fill the view's width lie in its middle. */
  alginHorizonCenter = false
  /** Items out of view stay awake and are told nothing. */
  manualCloseCheckView = false
  /** The scroll bar's handle can be dragged. */
  extraScrollBar = true
  numPage = 1
  private cells: ListCell[] = []
  private itemCompCls: ItemClass | null = null
  /** Where the next stacked item begins. */
  private cursor = 0
  /** What a list to the right leaves free on either side. */
  private indent = 0
  /** Between the rows of a loose grid. */
  private rowGap = 0
  private readonly pages = new ListPages()
  private moved = false
  private round = 0
  private layoutDirty = false
  private toBottom = false

  override onLoad(): void {
    const { node, bar } = this.scrollView
    node.on('scroll', () => (this.moved = true), this)
    if (bar && this.extraScrollBar) dragByBar(this.scrollView, bar)
    // A smaller window shows larger letters, and texts are higher.
    view.on('resize', () => (this.layoutDirty ||= this.cells.some(({ stacked }) => stacked)), this)
  }

  private get content(): Node {
    return this.scrollView.content
  }

  get isHorizon(): boolean {
    return this.raw > 0
  }

  /** In their order on the screen; tiles that were not needed yet are left out. */
  get items(): Node[] {
    return this.cells.flatMap(({ node }) => node ?? [])
  }

  get pageIndex(): number {
    return this.pages.index
  }

  get viewBottom(): number {
    return this.scrollView.view.height + this.spacingy
  }

  /** Set, it is the view's height; read, that of all that can be scrolled through. */
  get viewHeight(): number {
    return this.content.height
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

  /** Between columns, and beside the first one. */
  get columnGap(): number {
    const { column, itemWidth, spacingx } = this
    if (!this.spread || this.isHorizon || this.mustcolumn || !itemWidth || column < 2) return spacingx
    return (this.scrollView.view.width - column * itemWidth) / (column + 1)
  }

  // Items

  addItem(node: Node, itemComp: ItemClass | null = null, stack = false, animate = false): void {
    this.prepare()
    this.itemCompCls = itemComp
    this.content.addChild(node)
    const cell = new ListCell(node, stack)
    this.cells.push(cell)
    this.place(cell, this.cells.length - 1, node)
    this.check(cell, true)
    if (animate) this.playItemAnimaion(node)
  }

  /** One tile for each element, all of one size. Each is made when it comes near the view. */
  addTiles<Data>(
    list: readonly Data[],
    make: (data: Data, index: number) => Node | null,
    itemComp: ItemClass | null = null,
  ): void {
    let sample: Node | null = null
    list.forEach((data, index) => {
      if (sample) {
        const cell = new ListCell(null, false, () => make(data, index))
        this.cells.push(cell)
        this.place(cell, this.cells.length - 1, sample)
        return
      }
      sample = make(data, index)
      if (sample) this.addItem(sample, itemComp)
    })
    this.resizeContent()
  }

  /** The owner follows with `relayoutItems`. */
  addItemToTop(node: Node): void {
    this.prepare()
    this.content.addChild(node)
    this.cells.unshift(new ListCell(node, true))
  }

  /** Items are placed from the content's upper left corner. */
  private prepare(): void {
    if (this.cells.length > 0) return
    for (const node of [this.scrollView.node, this.scrollView.view]) node.get(Align)?.apply()
    this.content.anchorX = 0
    this.content.anchorY = 1
    this.cursor = this.headroom
    this.fitView()
  }

  private fitView(): void {
    const { content } = this
    const { view, horizontal, vertical } = this.scrollView
    if (!horizontal) {
      content.width = view.width
      content.x = -view.anchorX * view.width
    }
    if (!vertical) content.y = (1 - view.anchorY) * view.height
    this.updateItemWidth()
  }

  /** `like` has the size of a tile that is not made yet. */
  private place(cell: ListCell, index: number, like: Node): void {
    like.get(Align)?.apply()
    const column = this.isHorizon ? index : index % this.column
    const row = this.isHorizon ? 0 : Math.floor(index / this.column)
    const width = this.itemWidth || like.width
    const height = cell.stacked ? like.height : this.itemHeight || like.height
    cell.left = this.indent + width * column + this.columnGap * (column + 1)
    cell.top = cell.stacked ? this.cursor : height * row + this.spacingy * (row + 1) + this.rowGap * row
    cell.right = cell.left + width
    cell.bottom = cell.top + height
    if (cell.stacked) this.cursor = cell.bottom + this.spacingy
    cell.settle()
  }

  /** Destroys the item at the index, or the given one, unless it is kept; then it is handed back. */
  removeItem(node: Node | null, index = -1, keep = false): Node | null {
    const at = index >= 0 ? index : this.cells.findIndex(cell => cell.node === node)
    const [cell] = at >= 0 ? this.cells.splice(at, 1) : []
    if (!cell) return null
    this.layoutDirty = true
    if (keep) {
      cell.leave()
      cell.node?.detach()
      return cell.node
    }
    cell.node?.destroy()
    return null
  }

  switchNodeTo(node: Node, index: number): void {
    const at = this.cells.findIndex(cell => cell.node === node)
    if (at < 0) return
    this.cells.splice(index, 0, ...this.cells.splice(at, 1))
    this.content.addChild(node, index)
    this.layoutDirty = true
  }

  removeAllItems(scrollTop = true, destroy = true): void {
    for (const node of this.takeAll()) {
      if (destroy) node.destroy()
      else node.detach()
    }
    this.reset()
    if (scrollTop) this.scrollToTop()
  }

  /** Gives the items back to their components, which keep them for later; others are destroyed. */
  recoverAllItem(scrollTop = true): void {
    for (const node of this.takeAll()) {
      const component = this.component(node)
      if (component?.recover) {
        node.detach()
        component.recover()
      } else node.destroy()
    }
    this.reset()
    if (scrollTop) this.scrollToTop()
  }

  private takeAll(): Node[] {
    const all = this.items.reverse()
    for (const cell of this.cells) cell.leave()
    this.cells = []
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
    this.pages.stop()
    this.cursor = 0
  }

  // Layout

  /** The next frame shows the list in order again, at its lower end. */
  setLayoutDirty(): void {
    this.layoutDirty = true
    this.toBottom = true
  }

  relayoutItems(): void {
    this.cursor = this.headroom
    const [sample] = this.items
    if (!sample) return
    this.cells.forEach((cell, index) => this.place(cell, index, cell.node ?? sample))
    this.refreshViewRect()
  }

  resizeContent(): void {
    if (this.loose) this.loosen()
    const { content, cells, columnGap, spacingy } = this
    const { view, horizontal, vertical } = this.scrollView
    const right = Math.max(0, ...cells.map(cell => cell.right)) + columnGap - this.indent
    const bottom = cells.length > 0 ? Math.max(...cells.map(cell => cell.bottom)) + spacingy : 0
    content.width = horizontal ? right : view.width
    const row = this.itemHeight ? this.itemHeight + spacingy : view.height
    content.height = vertical ? Math.max(this.minContentHeight, bottom) : row
    if (this.alginHorizonCenter) {
      const free = Math.trunc(Math.max(0, view.width - right) / 2)
      if (!horizontal) content.x = free - view.anchorX * view.width
      else if (free !== this.indent) {
        this.indent = free
        this.relayoutItems()
      }
    }
    this.refreshViewRect()
  }

  private loosen(): void {
    const { cells, column, spacingy } = this
    const [first] = cells
    if (!first) return
    const rows = Math.ceil(cells.length / column)
    const height = rows * (first.bottom - first.top + spacingy) + spacingy
    const gap = Math.max(0, (this.scrollView.view.height - height) / rows)
    if (gap === this.rowGap) return
    this.rowGap = gap
    this.relayoutItems()
  }

  /** Wide screens stretch lists: a grid then has more columns. */
  override onResize(): void {
    if (this.cells.length > 0) this.layoutDirty = true
  }

  // What can be seen

  refreshViewRect(): void {
    this.moved = false
    this.round = 0
    for (const cell of this.cells) this.check(cell, true)
  }

  private check(cell: ListCell, tell: boolean): void {
    const node = this.isWithin(cell, cell.bottom - cell.top) ? cell.fill(this.content) : cell.node
    if (!node || this.manualCloseCheckView) return
    const visible = this.isWithin(cell)
    node.active = visible
    if (visible && (tell || !cell.visible)) this.component(node)?.isInViewRect?.(true)
    cell.visible = visible
  }

  /** Whether a cell lies in the view, or at most so far away from it. */
  private isWithin(cell: ListCell, away = 0): boolean {
    const { offset, view } = this.scrollView
    return (
      cell.bottom + away >= offset.y &&
      cell.top - away <= offset.y + view.height &&
      cell.right + away >= offset.x &&
      cell.left - away <= offset.x + view.width
    )
  }

  override update(): void {
    if (this.layoutDirty) {
      this.layoutDirty = false
      this.fitView()
      this.relayoutItems()
      this.resizeContent()
      if (this.toBottom) this.scrollToBottom()
      this.toBottom = false
    }
    if (this.moved) {
      this.moved = false
      this.round ||= 1
      for (const cell of this.cells) this.check(cell, false)
    }
    if (this.round > 0 && this.round++ > framesPerRound) this.refreshViewRect()
    if (this.isAtEnd) this.pages.next(this.cells.length)
  }

  // Pages

  /** `onNextPage` adds the items of `pageIndex`: at once for the first page, then whenever the end is reached. */
  initPageList(total: number, onNextPage: () => void, thisArg?: unknown): void {
    this.pages.start(Math.ceil(total / this.numPage), this.cells.length, onNextPage.bind(thisArg))
  }

  /** Also while the list does not fill its view, or has lost its last rows. */
  private get isAtEnd(): boolean {
    const { max, offset } = this.scrollView
    return offset.x >= max.x && offset.y >= max.y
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
    const index = this.cells.findIndex(cell => cell.node === node)
    if (index >= 0) this.move({ y: this.heightOf(index) })
  }

  scrollToIndex(index: number, seconds = 0, offset = 0): void {
    if (index < 0) return
    if (this.scrollView.horizontal) this.move({ x: index / this.cells.length + offset }, seconds)
    else this.move({ y: this.heightOf(index) + offset }, seconds)
  }

  /** A list that goes to the right takes a share of its way, any other an index. */
  scrollTo(value: number, seconds = 0, offset = 0): void {
    if (value < 0) return
    if (this.scrollView.horizontal) this.move({ x: value + offset }, seconds)
    else this.scrollToIndex(value, seconds, offset)
  }

  private heightOf(index: number): number {
    return this.cells.length > 1 ? 1 - index / (this.cells.length - 1) : 1
  }

  private move(to: { x?: number; y?: number }, seconds = 0): void {
    this.scrollView.scrollTo(to, seconds)
    this.refreshViewRect()
  }

  /** What can be seen appears, one item after the other. */
  appear(): void {
    this.cells.filter(cell => cell.visible).forEach((cell, i) => cell.appear(0.03 * i))
  }

  /** The further down an item is, the longer it takes: the list falls into place like a cascade. */
  playItemAnimaion(node: Node): void {
    if (this.column > 1 || !node.alive) return
    const { length } = this.cells
    this.cells.find(cell => cell.node === node)?.enter(0.15 + 0.06 * length, 0.15 + 0.2 * length)
  }

  override onDestroy(): void {
    this.cells = []
    this.pages.stop()
  }
}
