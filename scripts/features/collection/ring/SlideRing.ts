import { Component, type Node, type Tween, type Type, tween } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const slideSeconds = 0.3

/** What a ring shows of one of its things. */
export abstract class RingCell extends Component {
  /** Place in the list of all things. */
  index = 0
  headImg!: RuntimeImg
  abstract set selected(selected: boolean)
  abstract updateview(): void

  /** It shows nothing until it gets its next thing. */
  resetViewStat(): void {
    this.index = 0
    this.selected = false
    this.headImg.unLoad()
  }
}

/** Things in a ring; the chosen one comes to the middle. 'indexChanged' on its node when the player taps another one. */
export abstract class SlideRing<Cell extends RingCell> extends Component {
  spacingx = 0
  maxCount = 7
  protected abstract readonly prefab: string
  protected abstract readonly cellType: Type<Cell>
  protected abstract fill(cell: Cell, id: number): void
  private cells: Cell[] = []
  private ids: readonly number[] = []
  private selectIndex = 0
  private slide: Tween<Node> | null = null

  setData(ids: readonly number[], index = 0): void {
    this.ids = ids
    this.selectIndex = index
    const count = Math.min(ids.length, this.maxCount)
    while (this.cells.length > count) this.cells.pop()!.node.destroy()
    while (this.cells.length < count) {
      const cell = this.createCell()
      if (!cell) return
      this.cells.push(cell)
    }
    this.layOut()
  }

  /** The chosen god, or the chosen one of his skins. */
  get selectHeroId(): number {
    return this.ids[this.selectIndex] ?? 0
  }

  /** Those that are shown, from left to right. */
  getItems(): Node[] {
    return this.cells.map(({ node }) => node)
  }

  private createCell(): Cell | null {
    const node = createPrefabNode(this.prefab)
    if (!node) return null
    const cell = node.need(this.cellType)
    node.on('click', () => this.touch(cell))
    this.node.addChild(node)
    return cell
  }

  /** How many places right of the middle each cell stands; one more on the right where they are even. */
  private place(i: number): number {
    return i - (this.cells.length - Math.floor(this.cells.length / 2) - 1)
  }

  private layOut(): void {
    const { length } = this.ids
    this.cells.forEach((cell, i) => {
      cell.index = (this.selectIndex + this.place(i) + length) % length
      this.fill(cell, this.ids[cell.index]!)
      cell.selected = cell.index === this.selectIndex
      cell.node.x = this.place(i) * this.step(cell)
    })
  }

  private step({ node }: Cell): number {
    return this.spacingx + node.width
  }

  private touch(cell: Cell): void {
    if (cell.index === this.selectIndex) return
    const way = this.place(this.cells.indexOf(cell)) * this.step(cell)
    this.selectIndex = cell.index
    this.layOut()
    this.clearTween()
    this.slide = tween(this.node)
      .run(slideSeconds, share => {
        this.cells.forEach((one, i) => {
          one.node.x = this.place(i) * this.step(one) + way * (1 - share)
        })
      })
      .start()
    this.node.emit('indexChanged')
  }

  updateView(): void {
    for (const cell of this.cells) cell.updateview()
  }

  clearItems(): void {
    for (const { node } of this.cells.splice(0)) node.destroy()
  }

  clearTween(): void {
    this.slide?.stop()
  }

  override onDestroy(): void {
    this.clearTween()
    this.clearItems()
  }
}
