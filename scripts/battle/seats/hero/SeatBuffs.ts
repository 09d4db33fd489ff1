import type { Node } from '#engine'
import { LastingEffect } from '../../table/LastingEffect'
import { LoopingMark } from '../../table/LoopingMark'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'
import { SeatShields } from './SeatShields'

const web = 'battle/card/card_40/card_40'
const revengeOf = (figure: number) => `battle/revenge/revengeeffect_${figure}/revengeeffect_${figure}`

/** What is to be seen of buffs on the hero himself, for as long as he has them. */
export class SeatBuffs {
  private readonly effects = new Map<string, LastingEffect>()
  readonly shields: SeatShields
  private readonly web: LoopingMark
  private readonly revenge: LoopingMark

  constructor(card: HeroCardComp) {
    this.shields = new SeatShields(card)
    this.web = new LoopingMark(
      () => card.node,
      web,
      () => 4,
    )
    // On the badge of his force.
    this.revenge = new LoopingMark(
      () => card.forceSp.node,
      '',
      undefined,
      mark => (mark.y = 16),
    )
  }

  set isWebbed(isWebbed: boolean) {
    if (isWebbed) this.web.show()
    else this.web.hide()
  }

  /** On whose side he takes revenge; null for nobody's. */
  set revengeFigure(figure: number | null) {
    if (figure === null) this.revenge.hide()
    else this.revenge.show('animation', revengeOf(figure))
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
