import { LastingEffect } from '#battle/table/LastingEffect'
import type { Node } from '#engine'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'
import { SeatShields } from './SeatShields'

/** What is to be seen of buffs on the hero himself, for as long as he has them. */
export class SeatBuffs {
  private readonly effects = new Map<string, LastingEffect>()
  readonly shields: SeatShields

  constructor(card: HeroCardComp) {
    this.shields = new SeatShields(card)
  }

  clear(): void {
    this.shields.clear()
  }

  /** The effect comes, stays and goes on the parent. */
  hold(parent: Node, path: string, isOn: boolean): void {
    if (isOn && !this.effects.has(path)) {
      const effect = new LastingEffect(parent, path)
      fitSeat(effect.node, parent)
      this.effects.set(path, effect)
    }
    if (isOn) return
    this.effects.get(path)?.leave()
    this.effects.delete(path)
  }
}
