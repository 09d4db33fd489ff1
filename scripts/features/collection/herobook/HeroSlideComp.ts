import { AudioMgr } from '#core/AudioMgr'
import { Component, type Node, register, type Tween, tween } from '#engine'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { HeroBookInfoItem } from './HeroBookInfoItem'

const seconds = 0.3

/** Heads in a ring; the chosen one comes to the middle. 'indexChanged' on its node when the player taps another one. */
export class HeroSlideComp extends Component {
  spacingx = 0
  maxCount = 7
  private heads: HeroBookInfoItem[] = []
  private heroIds: readonly number[] = []
  private selectIndex = 0
  private slide: Tween<Node> | null = null

  setData(heroIds: readonly number[], index = 0): void {
    this.heroIds = heroIds
    this.selectIndex = index
    const count = Math.min(heroIds.length, this.maxCount)
    while (this.heads.length > count) this.heads.pop()!.node.destroy()
    while (this.heads.length < count) {
      const head = this.createHead()
      if (!head) return
      this.heads.push(head)
    }
    this.layOut()
  }

  get selectHeroId(): number {
    return this.heroIds[this.selectIndex] ?? 0
  }

  private createHead(): HeroBookInfoItem | null {
    const node = createPrefabNode('prefabs/win/collectionbook/heroBookInfoItem')
    if (!node) return null
    const head = node.need(HeroBookInfoItem)
    node.on('click', () => this.touch(head))
    this.node.addChild(node)
    return head
  }

  /** How many places right of the middle each head stands; one more on the right where they are even. */
  private place(i: number): number {
    return i - (this.heads.length - Math.floor(this.heads.length / 2) - 1)
  }

  private layOut(): void {
    const { length } = this.heroIds
    this.heads.forEach((head, i) => {
      head.index = (this.selectIndex + this.place(i) + length) % length
      head.heroId = this.heroIds[head.index]!
      head.selected = head.index === this.selectIndex
      head.node.x = this.place(i) * this.step(head)
    })
  }

  private step({ node }: HeroBookInfoItem): number {
    return this.spacingx + node.width
  }

  private touch(head: HeroBookInfoItem): void {
    if (head.index === this.selectIndex) return
    AudioMgr.inst.playClick()
    const way = this.place(this.heads.indexOf(head)) * this.step(head)
    this.selectIndex = head.index
    this.layOut()
    this.slide?.stop()
    this.slide = tween(this.node)
      .run(seconds, share => {
        this.heads.forEach((one, i) => {
          one.node.x = this.place(i) * this.step(one) + way * (1 - share)
        })
      })
      .start()
    this.node.emit('indexChanged')
  }

  updateView(): void {
    for (const head of this.heads) head.updateview()
  }
}
register('HeroSlideComp', HeroSlideComp)
