/*
 * Keeps the buffs that lie on one role and turns each update of a buff into effects and events.
 * Two maps share the state and must change together: one finds a buff by its instance id, the
 * other lists the instance ids of each kind. An update goes through `updateBuff`, which first
 * changes both maps, then runs the handlers and switches the effects on the hero card, and last
 * tells the listeners. The queries answer from the same maps, so a listener that asks back already
 * sees the new state.
 */
import { BuffEffectType } from '#common/enums'
import { SpellDataMgr } from '#common/SpellDataMgr'
import { logicmsg } from '#schema/messages'
import { handleAddBuff, handleRemoveBuff } from '../spells/buffs'
import { SpellIds } from '../spells/SpellIds'
import { BattleMgr } from './BattleMgr'
import { RoleCards } from './RoleCards'

type Buff = logicmsg.CNotifyRoleBuffEffect

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
/** In its effects: what the awakened strength adds to the attack. */
const ATTACK_EFFECT = 1

/** What helps and hinders the role at the moment. */
export abstract class RoleBuffs extends RoleCards {
  private readonly buffs = new Map<number, Buff>()
  /** Instances of each kind, oldest first. */
  private readonly instances = new Map<number, number[]>()

  updateBuff(buff: Buff): void {
    const isRemoved = buff.type === REMOVE
    if (isRemoved) this.dropBuff(buff)
    else this.takeBuff(buff)
    const { buff_id, from_spell_id, role_id } = buff
    if (from_spell_id) BattleMgr.emitSpellData(from_spell_id, role_id)
    // A hidden buff is kept quiet when it comes or changes, but its removal is told all the same.
    if (isRemoved || !SpellDataMgr.buffIsHidden(buff_id)) BattleMgr.emitUpdateBuff(this.id, buff)
    const view = SpellDataMgr.getBuff(buff_id)?.UIHandleId
    if (view) BattleMgr.emitUpdateBuffSP(this.id, view, buff)
  }

  private takeBuff(buff: Buff): void {
    this.buffs.set(buff.id, buff)
    const ids = this.instances.get(buff.buff_id) ?? []
    this.instances.set(buff.buff_id, ids)
    // The same instance may be told again: its data is replaced above, but it keeps its place in
    // the list and the add handler does not run twice.
    if (!ids.includes(buff.id)) {
      ids.push(buff.id)
      handleAddBuff(this.id, buff.buff_id)
    }
    // The first match wins, so a buff that both blocks and weakens shows only the block. The last
    // branch asks about the role, not about this buff.
    if (BattleMgr.buffHasEffectType(buff, BuffEffectType.Block, SpellIds.YUANSHILILIANG)) {
      this.heroCard?.updateFengjinEffect(SpellIds.buff_effect_fengjin_res)
    } else if (BattleMgr.buffHasEffectType(buff, BuffEffectType.WeakNess)) {
      this.heroCard?.updateBuffEffect(SpellIds.buff_effect_wfjg_res)
    } else if (this.hasBuff(SpellIds.BUFF_LHZS)) this.showSpellLock(true)
  }

  private dropBuff(buff: Buff): void {
    this.buffs.delete(buff.id)
    // The list is replaced by a filtered one, and an empty list is deleted with its key. `hasBuff`
    // relies on that, as it only asks whether the key is there.
    const left = this.instances.get(buff.buff_id)?.filter(id => id !== buff.id)
    if (left?.length) this.instances.set(buff.buff_id, left)
    else this.instances.delete(buff.buff_id)
    handleRemoveBuff(this.id, buff.buff_id)
    // Another buff may still cause the same effect, so it goes off only when none of the remaining
    // ones does. That is why the maps are changed before.
    if (!this.hasBuffEffect(BuffEffectType.Block, SpellIds.YUANSHILILIANG)) {
      this.heroCard?.updateFengjinEffect(SpellIds.buff_effect_fengjin_res, false)
    }
    if (!this.hasBuffEffect(BuffEffectType.WeakNess)) {
      this.heroCard?.updateBuffEffect(SpellIds.buff_effect_wfjg_res, false)
    }
    if (!this.hasBuff(SpellIds.BUFF_LHZS)) this.showSpellLock(false)
  }

  private showSpellLock(isOn: boolean): void {
    if (!this.isSelf || !this.heroCard) return
    BattleMgr.emit(BattleMgr.UPDATE_BUFF_SPELL_EFFECT, SpellIds.buff_effect_lhzs_res, isOn)
  }

  hasBuff(buffId: number): boolean {
    return this.instances.has(buffId)
  }

  /**
   * Hands out the kept list itself, not a copy; undefined if the role has no buff of that kind.
   */
  getBuff(buffId: number): readonly number[] | undefined {
    return this.instances.get(buffId)
  }

  getBuffData(instanceId: number): Buff | undefined {
    return this.buffs.get(instanceId)
  }

  /**
   * Of several instances the oldest answers, as the ids are listed in the order in which they
   * came.
   */
  getBuffDataByConfId(buffId: number): Buff | undefined {
    return this.buffs.get(this.instances.get(buffId)?.[0] ?? 0)
  }

  getAllBuffer(): Buff[] {
    return [...this.buffs.values()]
  }

  hasBuffEffect(effectType: number, exceptSpellId = 0): boolean {
    return this.getAllBuffer().some(buff => BattleMgr.buffHasEffectType(buff, effectType, exceptSpellId))
  }

  get hasFengjin(): boolean {
    return this.hasBuffEffect(BuffEffectType.Block)
  }

  /** Attack and defence cards may be played in a combo. */
  get hasBuffZszf(): boolean {
    return this.hasBuff(SpellIds.BUFF_ZSZF)
  }

  getLLJXAtkvalue(): number {
    const effects = this.getBuffDataByConfId(SpellIds.BUFF_LLJX)?.effects
    return effects?.find(effect => effect.effect_id === ATTACK_EFFECT)?.base_value ?? 0
  }

  /** Somebody cleverer keeps the role from playing skill cards. */
  static hasZSLR(role: RoleBuffs): boolean {
    // One caster with strictly more intellect is enough: against a role with 5, a caster with 5
    // does nothing and one with 6 does. A caster who is not found counts as 0.
    const casters = role.getBuff(SpellIds.BUFF_ZSLR)?.map(id => role.getBuffData(id)?.caster_id ?? 0)
    return casters?.some(id => (BattleMgr.getRoleById(id)?.intellect ?? 0) > role.intellect) ?? false
  }

  /** Armour cannot be worn. */
  static hasYSLL(role: RoleBuffs): boolean {
    return role.hasBuff(SpellIds.BUFF_YSLL)
  }

  static hasSTLB(role: RoleBuffs): boolean {
    return role.hasBuff(SpellIds.BUFF_STLB)
  }

  /**
   * Only forgets: no remove handler runs and no listener is told.
   */
  protected clearBuffs(): void {
    this.buffs.clear()
    this.instances.clear()
  }
}
