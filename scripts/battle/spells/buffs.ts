import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { logicmsg } from '#schema/messages'
import { BattleMgr } from '../state/BattleMgr'
import { SpellIds } from './SpellIds'

type Buff = Pick<logicmsg.CNotifyRoleBuffEffect, 'buff_id' | 'stack' | 'caster_id'>
type DescribeBuff = (buff: Buff) => string

/** More attack, strength, intellect and speed, and less of the last three */
const CHANGED = [150, 151, 152, 153, 154]

const filled = (value: (buff: Buff) => string | number): DescribeBuff => {
  return buff => StringUtils.Format(SpellDataMgr.getBuff(buff.buff_id)?.Desc, value(buff))
}
const buff_desc_stack = filled(buff => buff.stack)
const buff_desc_mrxy = filled(buff => 2 * buff.stack)
const buff_desc_zslr = filled(buff => BattleMgr.getRoleById(buff.caster_id)?.heroNameDesc ?? '')

/** Buffs without one show the text of their row as it stands. */
export const buffDescFunc: Readonly<Partial<Record<number, DescribeBuff>>> = {
  [SpellIds.BUFF_MWWG]: buff_desc_stack,
  [SpellIds.BUFF_SHIELDALL]: buff_desc_stack,
  [SpellIds.BUFF_HUDUN]: buff_desc_stack,
  [SpellIds.BUFF_FBTT]: buff_desc_stack,
  ...Object.fromEntries(CHANGED.map(id => [id, buff_desc_stack])),
  [SpellIds.BUFF_MRXY]: buff_desc_mrxy,
  [SpellIds.BUFF_ZSLR]: buff_desc_zslr,
}

type IsEffective = (roleId: number, instanceId: number) => boolean

/** Only who is less clever than the caster suffers. */
const zslrIsEffected: IsEffective = (roleId, instanceId) => {
  const role = BattleMgr.getRoleById(roleId)
  const caster = BattleMgr.getRoleById(role?.getBuffData(instanceId)?.caster_id ?? 0)
  return !!role && !!caster && role.intellect < caster.intellect
}

/** Buffs without one take effect always. */
export const buffIsEffectedFunc: Readonly<Partial<Record<number, IsEffective>>> = {
  [SpellIds.BUFF_ZSLR]: zslrIsEffected,
}

export const getBuffDescFunc = (buffId: number): DescribeBuff | undefined => buffDescFunc[buffId]
export const getBuffIsEffectFunc = (buffId: number): IsEffective | undefined => buffIsEffectedFunc[buffId]
