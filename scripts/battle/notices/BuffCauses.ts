import { SpellIds } from '#battle/spells/SpellIds'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { logicmsg } from '#schema/messages'

type Buff = logicmsg.CNotifyRoleBuffEffect

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
const shields = [SpellIds.BUFF_SHIELDALL, SpellIds.BUFF_SHIELPHYCS]

interface Cause {
  text: string
  change: number
}

/** Remembers what buffs did until the numbers are told that changed with them. */
export class BuffCauses {
  /** By the role and the kind of effect. */
  private readonly changes = new Map<string, Cause>()
  /** Damage that shields took, by role. */
  private readonly shielded = new Map<number, number>()

  /** `before`: the same buff until now. */
  hear(buff: Buff, before?: Buff): void {
    const { buff_id, role_id, from_spell_id, type, effects, stack } = buff
    const isOver = type === REMOVE
    const name = SpellDataMgr.getSpellPromptData(from_spell_id)?.Name ?? SpellDataMgr.getBuff(buff_id)?.Name ?? ''
    const text = isOver ? StringUtils.Format(words_ch.cause_over, name) : name
    for (const { effect_id, effect_type, base_value } of isOver ? (before?.effects ?? []) : effects) {
      const last = before?.effects.find(effect => effect.effect_id === effect_id)?.base_value ?? 0
      const change = isOver ? -last : base_value - last
      if (change) this.changes.set(`${role_id} ${effect_type}`, { text, change })
    }
    const taken = (before?.stack ?? 0) - stack
    if (shields.includes(buff_id) && taken > 0) {
      this.shielded.set(role_id, (this.shielded.get(role_id) ?? 0) + taken)
    }
  }

  /** What the buff wanted and could not have, as nothing is less than 0, explains no later change. */
  takeCause(roleId: number, effectType: number, change: number): string {
    const key = `${roleId} ${effectType}`
    const cause = this.changes.get(key)
    this.changes.delete(key)
    return cause && Math.sign(cause.change) === Math.sign(change) ? cause.text : ''
  }

  takeShielded(roleId: number): number {
    const taken = this.shielded.get(roleId) ?? 0
    this.shielded.delete(roleId)
    return taken
  }
}
