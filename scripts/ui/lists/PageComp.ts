import { AudioMgr } from '#core/AudioMgr'
import { Component, Node, register, Sprite } from '#engine'

const picture = (current: boolean) => (current ? 'base/baseui/pageindex' : 'base/baseui/pagebg')

/** The dots under a paged view; a layout on its node puts them in a row. 'pageChanged' (index) on its node. */
export class PageComp extends Component {
  /** Stepping past an end goes on at the other one. */
  canLoop = true
  enableTouch = true
  private pages = 0
  private index = 0
  private dots: Sprite[] = []

  get max(): number {
    return this.pages
  }
  set max(count: number) {
    if (count === this.pages) return
    this.pages = count
    for (const dot of this.dots) dot.node.destroy()
    this.dots = Array.from({ length: count === 1 ? 0 : count }, (_, i) => this.dot(i))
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

  private dot(i: number): Sprite {
    const node = new Node(`page_${i}`)
    const sprite = node.add(Sprite, { picture: picture(i === this.index), size: 'raw' })
    if (this.enableTouch) {
      node.on('touch-end', () => {
        AudioMgr.inst.playClick()
        this.currentIndex = i
      })
    }
    this.node.addChild(node)
    return sprite
  }

  private show(index: number, current: boolean): void {
    const dot = this.dots[index]
    if (dot) dot.picture = picture(current)
  }
}
register('PageComp', PageComp)
