import { SpellDataMgr } from '#common/SpellDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { logicmsg } from '#schema/messages'
import { BattleMgr } from '../state/BattleMgr'
import { SpellIds } from './SpellIds'

type Buff = Pick<logicmsg.CNotifyRoleBuffEffect, 'buff_id' | 'stack' | 'caster_id'>
type DescribeBuff = (buff: Buff) => string

/** The card whose looping effect the buff shows. */
const MWWG_TEMPLATE = 40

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

/** The revenge mark of a role hangs on the badge of its force. */
export function handleAddBuff(roleId: number, buffId: number): void {
  if (buffId !== SpellIds.BUFF_REVENGE) return
  const role = BattleMgr.getRoleById(roleId)
  if (role?.heroCard) BattleMgr.animateMgr?.playRevengeFigure(role.figure, role.heroCard.forceSp.node, roleId)
}

export function handleRemoveBuff(roleId: number, buffId: number): void {
  const role = BattleMgr.getRoleById(roleId)
  if (!role) return
  if (buffId === SpellIds.BUFF_REVENGE) {
    BattleMgr.emit(BattleMgr.NOTIFY_BUFF_REVENGE, role.figure)
    BattleMgr.animateMgr?.removeRevengeFigure(roleId)
  } else if (buffId === SpellIds.BUFF_MWWG && role.heroCardNode) {
    BattleMgr.animateMgr?.removeCardAnimate(MWWG_TEMPLATE, role.heroCardNode)
  }
}
