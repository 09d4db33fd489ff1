import { BattleMgr } from '#battle/state/BattleMgr'
import { LastingEffect } from '#battle/table/LastingEffect'
import { LoopingMark } from '#battle/table/LoopingMark'
import type { Node } from '#engine'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'
import { SeatShields } from './SeatShields'

const web = 'battle/card/card_40/card_40'

/** What is to be seen of buffs on the hero himself, for as long as he has them. */
export class SeatBuffs {
  private readonly effects = new Map<string, LastingEffect>()
  readonly shields: SeatShields
  private readonly web: LoopingMark
  private _revengeFigure: number | null = null

  constructor(private readonly card: HeroCardComp) {
    this.shields = new SeatShields(card)
    this.web = new LoopingMark(
      () => card.node,
      web,
      () => 4,
    )
  }

  set isWebbed(isWebbed: boolean) {
    if (isWebbed) this.web.show()
    else this.web.hide()
  }

  /** On whose side he takes revenge; null for nobody's. */
  set revengeFigure(figure: number | null) {
    if (figure === this._revengeFigure) return
    this._revengeFigure = figure
    const { forceSp, roleId } = this.card
    if (figure === null) BattleMgr.animateMgr?.removeRevengeFigure(roleId)
    else BattleMgr.animateMgr?.playRevengeFigure(figure, forceSp.node, roleId)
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
