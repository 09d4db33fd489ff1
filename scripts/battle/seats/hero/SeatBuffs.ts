import { SpellIds } from '#battle/spells/SpellIds'
import type { RoleData } from '#battle/state/RoleData'
import { BuffEffectType } from '#common/enums'
import type { Node } from '#engine'
import { LastingEffect } from '../../table/LastingEffect'
import { LoopingMark } from '../../table/LoopingMark'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'
import { SeatShields } from './SeatShields'

const { BUFF_SHIELDALL, BUFF_SHIELPHYCS, BUFF_REVENGE, BUFF_MWWG, YUANSHILILIANG } = SpellIds
const web = 'battle/card/card_40/card_40'
const revengeOf = (figure: number) => `battle/revenge/revengeeffect_${figure}/revengeeffect_${figure}`

/** What is to be seen of buffs on the hero himself, for as long as he has them. */
export class SeatBuffs {
  private readonly effects = new Map<string, LastingEffect>()
  private readonly shields: SeatShields
  private readonly web: LoopingMark
  private readonly revenge: LoopingMark

  constructor(private readonly card: HeroCardComp) {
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

  show(role: RoleData): void {
    const { img, node } = this.card
    // It lies on the picture: the hero cannot act.
    this.hold(img.node, SpellIds.buff_effect_fengjin_res, role.hasBuffEffect(BuffEffectType.Block, YUANSHILILIANG))
    this.hold(node, SpellIds.buff_effect_wfjg_res, role.hasBuffEffect(BuffEffectType.WeakNess))
    for (const shield of [BUFF_SHIELPHYCS, BUFF_SHIELDALL]) this.shields.update(shield, role.stackOf(shield))
    if (role.hasBuff(BUFF_MWWG)) this.web.show()
    else this.web.hide()
    if (role.hasBuff(BUFF_REVENGE) && !role.isDead) this.revenge.show('animation', revengeOf(role.figure))
    else this.revenge.hide()
  }

  clear(): void {
    this.shields.clear()
  }

  private hold(parent: Node, path: string, isOn: boolean): void {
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
