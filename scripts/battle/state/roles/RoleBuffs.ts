import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BuffEffectType } from '#common/GameEnum'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { logicmsg } from '#schema/messages'
import { RoleCards } from './RoleCards'

type Buff = logicmsg.CNotifyRoleBuffEffect

const { REMOVE } = logicmsg.CNotifyRoleBuffEffect.UpdateType
/** In its effects: what the awakened strength adds to the attack. */
const attackEffect = 1
/** In the effects of the fury: how many defences more it takes to parry. */
const defenceEffect = 2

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
    if (isRemoved && buff_id === SpellIds.BUFF_REVENGE) BattleMgr.emit('NOTIFY_BUFF_REVENGE', this.figure)
    this.changed('buffs')
    if (this.isSelf && buff_id === SpellIds.BUFF_LHZS) {
      BattleMgr.emit('UPDATE_BUFF_SPELL_EFFECT', SpellIds.buff_effect_lhzs_res, this.hasBuff(buff_id))
    }
    if (from_spell_id) BattleMgr.emitSpellData(from_spell_id, role_id)
    if (isRemoved || !SpellDataMgr.buffIsHidden(buff_id)) BattleMgr.emitUpdateBuff(this.id, buff)
    const view = SpellDataMgr.getBuff(buff_id)?.UIHandleId
    if (view) BattleMgr.emitUpdateBuffSP(this.id, view, buff)
  }

  private takeBuff(buff: Buff): void {
    this.buffs.set(buff.id, buff)
    const ids = this.instances.get(buff.buff_id) ?? []
    this.instances.set(buff.buff_id, ids)
    if (!ids.includes(buff.id)) ids.push(buff.id)
  }

  private dropBuff(buff: Buff): void {
    this.buffs.delete(buff.id)
    const left = this.instances.get(buff.buff_id)?.filter(id => id !== buff.id)
    if (left?.length) this.instances.set(buff.buff_id, left)
    else this.instances.delete(buff.buff_id)
  }

  hasBuff(buffId: number): boolean {
    return this.instances.has(buffId)
  }

  getBuff(buffId: number): readonly number[] | undefined {
    return this.instances.get(buffId)
  }

  /** Of all instances together, as for shields. */
  stackOf(buffId: number): number {
    const stacks = this.instances.get(buffId)?.map(id => this.buffs.get(id)?.stack ?? 0) ?? []
    return stacks.reduce((sum, stack) => sum + stack, 0)
  }

  getBuffData(instanceId: number): Buff | undefined {
    return this.buffs.get(instanceId)
  }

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

  /** What the awakened strength adds to the attack. */
  getLLJXAtkvalue(): number {
    const effects = this.getBuffDataByConfId(SpellIds.BUFF_LLJX)?.effects
    return effects?.find(effect => effect.effect_id === attackEffect)?.base_value ?? 0
  }

  /** Defences that the fury of the battle asks for beyond the number of attack cards. */
  get extraDefences(): number {
    const effects = this.getBuffDataByConfId(SpellIds.BUFF_FURY)?.effects
    return effects?.find(effect => effect.effect_id === defenceEffect)?.base_value ?? 0
  }

  /** Somebody cleverer keeps the role from playing skill cards. */
  static hasZSLR(role: RoleBuffs): boolean {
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

  protected clearBuffs(): void {
    this.buffs.clear()
    this.instances.clear()
  }
}
