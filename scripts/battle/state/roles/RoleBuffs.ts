import { BattleMgr } from '#battle/state/BattleMgr'
import { logicmsg } from '#schema/messages'

type Buff = logicmsg.CNotifyRoleBuffEffect

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType

/** What helps and hinders a role at the moment. The same buff may be there several times, each an instance of its own. */
export class RoleBuffs {
  /** By instance, oldest first. */
  private readonly buffs = new Map<number, Buff>()

  hear(buff: Buff): void {
    if (buff.type === REMOVE) this.buffs.delete(buff.id)
    else this.buffs.set(buff.id, buff)
  }

  get all(): Buff[] {
    return [...this.buffs.values()]
  }

  instance(id: number): Buff | undefined {
    return this.buffs.get(id)
  }

  of(buffId: number): Buff[] {
    return this.all.filter(buff => buff.buff_id === buffId)
  }

  first(buffId: number): Buff | undefined {
    for (const buff of this.buffs.values()) if (buff.buff_id === buffId) return buff
  }

  /** One of them, whatever it is called, works like this. */
  hasEffect(effectType: number, exceptSpellId: number): boolean {
    return this.all.some(buff => BattleMgr.buffHasEffectType(buff, effectType, exceptSpellId))
  }

  effectOf(buffId: number, effectId: number): number {
    return this.first(buffId)?.effects.find(effect => effect.effect_id === effectId)?.base_value ?? 0
  }

  clear(): void {
    this.buffs.clear()
  }
}
