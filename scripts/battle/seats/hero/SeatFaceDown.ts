/*
 * Switches a seat between hidden and revealed. showOwn lays a cover over the picture and leaves
 * the numbers alone, while showOther takes the number nodes away and puts a counter of lost hit
 * points there. Both set isRevealed, which decides whether hpLost is listened to.
 */
import { type Node, sprite } from '#engine'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { HeroCardComp } from './HeroCardComp'
import type { SeatAttachments } from './SeatAttachments'

/** A hidden hero: the player's own lies under a veil; of others only the lost hit points are seen. */
export class SeatFaceDown {
  private cover: Node | null = null
  private lostHp: Node | null = null
  private isRevealed = false

  constructor(
    private readonly card: HeroCardComp,
    private readonly attachments: SeatAttachments,
  ) {}

  showOwn(isFaceDown: boolean): void {
    // The own hero counts as revealed even under the cover, so hpLost makes no counter for him.
    this.isRevealed = true
    const { img } = this.card
    if (isFaceDown) {
      const { width, height, x, y } = img.node
      // Made when first needed, in the picture's size and place, and put right after it among the
      // siblings so that it is drawn over it. Afterwards it is just switched.
      this.cover ??= img.node.parent!.addChild(
        sprite('cover', { picture: 'battle/hero/bg_anzhi', w: width, h: height, x, y }).node,
        img.node.index + 1,
      )
    }
    if (this.cover) this.cover.active = isFaceDown
  }

  showOther(isFaceDown: boolean): void {
    this.isRevealed = !isFaceDown
    const { hpBg, attBg, secAttriNode } = this.card
    for (const part of [hpBg, attBg, secAttriNode]) if (part) part.active = !isFaceDown
    if (isFaceDown) {
      this.lostHp ??= this.makeCounter()
      return
    }
    this.lostHp?.destroy()
    // Cleared so that hiding the hero again builds a new counter instead of using the destroyed
    // one.
    this.lostHp = null
    this.attachments.dropForceFilter()
  }

  set hpLost(lost: number) {
    if (this.isRevealed) return
    this.lostHp ??= this.makeCounter()
    this.lostHp.getDeep(NumLabel)!.num = lost
  }

  private makeCounter(): Node {
    const counter = sprite('lostHp', { picture: 'battle/hero/hurtbg', x: 71, y: -112 }).node
    const digits = createPrefabNode('prefabs/game/numLabel')
    if (digits) {
      counter.addChild(digits)
      digits.need(NumLabel).init(19, -4, NumLabel.RED)
    }
    return this.card.node.addChild(counter)
  }
}
