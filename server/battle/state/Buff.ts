import { BuffEffectType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import type { Gift } from './Power'
import type { Role } from './Role'

/** Something that lasts on a role. */
export interface Buff {
  readonly id: number
  /** Its row in the table of buffs. */
  readonly conf: number
  readonly role: Role
  readonly caster: Role
  readonly spell: number
  /** Turns left; 0 lasts until something removes it. */
  turns: number
  /** Does nothing until its carrier's next turn starts. */
  isWaiting: boolean
  /** Ends when the caster's turn starts instead of with its carrier's turns. */
  readonly untilCaster: boolean
  stack: number
  data: number[]
  /** Lasts as long as the power behind it. */
  readonly isAura: boolean
}

const effectTypes: Partial<Record<Gift, BuffEffectType>> = {
  cannotCombo: BuffEffectType.Block,
  cannotAttack: BuffEffectType.WeakNess,
  attack: BuffEffectType.ModAttack,
  strength: BuffEffectType.ModStatStrength,
  intellect: BuffEffectType.ModStatIntellect,
  speed: BuffEffectType.ModStatSpeed,
  comboFree: BuffEffectType.ComboNoLimit,
}

const { UPDATE, REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType

export function buffNotice(buff: Buff, gives: readonly [Gift, number][], isGone = false) {
  const { id, conf, role, caster, spell, turns, isWaiting, stack, data } = buff
  return {
    id,
    buff_id: conf,
    type: isGone ? REMOVE : UPDATE,
    role_id: role.id,
    caster_id: caster.id,
    from_spell_id: spell,
    effects: gives.map(([gift, base_value], i) => ({
      effect_id: i + 1,
      effect_type: effectTypes[gift] ?? 0,
      base_value,
    })),
    data,
    wait_turn: Number(isWaiting),
    stack,
    duration: turns,
    mark: turns ? 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION : 0,
  }
}
