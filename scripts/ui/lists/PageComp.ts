import { AudioMgr } from '#core/AudioMgr'
import { Component, Node, Sprite } from '#engine'

const picture = (current: boolean) => (current ? 'base/baseui/pageindex' : 'base/baseui/pagebg')

/** The marks of a paged view's pages; a layout on its node puts them in a row. 'pageChanged' (index) on its node. */
export class PageComp extends Component {
  /** Stepping past an end goes on at the other one. */
  canLoop = true
  enableTouch = true
  private pages = 0
  private index = 0
  private items: Node[] = []

  get max(): number {
    return this.pages
  }
  set max(count: number) {
    if (count === this.pages) return
    this.pages = count
    for (const item of this.items) item.destroy()
    this.items = Array.from({ length: count === 1 ? 0 : count }, (_, i) => this.createItem(i))
  }

  get currentIndex(): number {
    return this.index
  }
  set currentIndex(wanted: number) {
    if (wanted === this.index) return
    this.show(this.index, false)
    const last = Math.max(0, this.pages - 1)
    if (wanted > last) this.index = this.canLoop ? 0 : last
    else if (wanted < 0) this.index = this.canLoop ? last : 0
    else this.index = wanted
    this.show(this.index, true)
    this.node.emit('pageChanged', this.index)
  }

  next(): void {
    this.currentIndex++
  }

  prev(): void {
    this.currentIndex--
  }

  setPageIndex(index: number): void {
    if (index < this.pages) this.currentIndex = index
  }

  private createItem(i: number): Node {
    const node = this.createNode(i === this.index, i)
    if (this.enableTouch) {
      node.on('touch-end', () => {
        AudioMgr.inst.playClick()
        this.currentIndex = i
      })
    }
    return this.node.addChild(node)
  }

  /** What stands for a page: a dot, unless a subclass has something better. */
  protected createNode(isCurrent: boolean, index: number): Node {
    const node = new Node(`page_${index}`)
    node.add(Sprite, { picture: picture(isCurrent), size: 'raw' })
    return node
  }

  protected mark(item: Node, isCurrent: boolean): void {
    item.need(Sprite).picture = picture(isCurrent)
  }

  private show(index: number, isCurrent: boolean): void {
    const item = this.items[index]
    if (item) this.mark(item, isCurrent)
  }
}
