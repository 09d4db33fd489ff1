import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { logicmsg } from '#schema/messages'
import { BattleMgr } from '../state/BattleMgr'
import { SpellIds } from './SpellIds'

type Buff = Pick<logicmsg.CNotifyRoleBuffEffect, 'buff_id' | 'stack' | 'caster_id'>
type DescribeBuff = (buff: Buff) => string

/** More attack, strength, intellect and speed */
const STRONGER = [150, 151, 152, 153]

const filled = (value: (buff: Buff) => string | number): DescribeBuff => {
  return buff => StringUtils.Format(SpellDataMgr.getBuff(buff.buff_id)?.Desc, value(buff))
}
const byStack = filled(buff => buff.stack)

const descriptions: Readonly<Record<number, DescribeBuff>> = {
  [SpellIds.BUFF_MWWG]: byStack,
  [SpellIds.BUFF_SHIELDALL]: byStack,
  [SpellIds.BUFF_HUDUN]: byStack,
  [SpellIds.BUFF_FBTT]: byStack,
  [SpellIds.BUFF_MRXY]: filled(buff => 2 * buff.stack),
  ...Object.fromEntries(STRONGER.map(id => [id, byStack])),
  [SpellIds.BUFF_ZSLR]: filled(buff => BattleMgr.getRoleById(buff.caster_id)?.heroNameDesc ?? ''),
}

/** Buffs without one show the text of their row as it stands. */
export function getBuffDescFunc(buffId: number): DescribeBuff | undefined {
  return descriptions[buffId]
}

type IsEffective = (roleId: number, instanceId: number) => boolean

const effective: Readonly<Record<number, IsEffective>> = {
  /** Only who is less clever than the caster suffers. */
  [SpellIds.BUFF_ZSLR]: (roleId, instanceId) => {
    const role = BattleMgr.getRoleById(roleId)
    const caster = BattleMgr.getRoleById(role?.getBuffData(instanceId)?.caster_id ?? 0)
    return !!role && !!caster && role.intellect < caster.intellect
  },
}

/** Buffs without one take effect always. */
export function getBuffIsEffectFunc(buffId: number): IsEffective | undefined {
  return effective[buffId]
}
