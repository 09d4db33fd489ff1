import { Node, Skeleton } from '#engine'
import { GuideOperateDialogView } from '#ui/guide/GuideOperateDialogView'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'

/** It lies beside buttons, over other ones. */
const bubbleScale = 0.7

/** A light on what newcomers should touch next, and a bubble that says why. There is one of each. */
export class FocusMark {
  private light: Node | null = null
  private bubble: Node | null = null

  get speaks(): boolean {
    return this.bubble !== null
  }

  /** Above all that belongs to the place, unless another index is given. */
  pointAt(place: Node, look: Partial<Pick<Node, 'y' | 'scale'>> = {}, index?: number): void {
    if (!this.light?.alive) {
      this.light = new Node('focus')
      this.light.add(Skeleton, { path: 'UI/ydts/ydts' }).play('animation', { loop: true })
    }
    place.addChild(Object.assign(this.light, { y: 0, scale: 1, ...look }), index)
  }

  say(wordsKey: string, place: Node, x: number, y: number): void {
    if (this.bubble?.parent === place) return
    this.silence()
    this.bubble = createPrefabNode('prefabs/win/guide/guideOperateDialogView')
    if (!this.bubble) return
    place.addChild(this.bubble)
    this.bubble.scale = bubbleScale
    this.bubble.x = x
    this.bubble.y = y
    const bubble = this.bubble.need(GuideOperateDialogView)
    bubble.dialogText.seenAt = bubbleScale
    bubble.setData(wordsKey)
    if (this.light) bubble.pointTo(place.pointFrom(this.light, 0, 0))
  }

  silence(): void {
    this.bubble?.destroy()
    this.bubble = null
  }

  clear(): void {
    this.silence()
    this.light?.destroy()
    this.light = null
  }
}
