import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf, type logicmsg } from '#schema/messages'

type Notice = logicmsg.CNotifyRoleBuffEffect
type Buff = Pick<Notice, 'buff_id' | 'stack' | 'caster_id'> & Partial<Pick<Notice, 'data'>>
type DescribeBuff = (buff: Buff) => string

/** More attack, strength, intellect and speed, less of the last three, and more damage by each card of a combo */
const changed = [150, 151, 152, 153, 154, 160]

const filled = (value: (buff: Buff) => string | number): DescribeBuff => {
  return buff => StringUtils.Format(SpellDataMgr.getBuff(buff.buff_id)?.Desc, value(buff))
}
const buff_desc_stack = filled(buff => buff.stack)
const buff_desc_mrxy = filled(buff => 2 * buff.stack)
const buff_desc_zslr = filled(buff => BattleMgr.getRoleById(buff.caster_id)?.heroNameDesc ?? '')

/** What a designer wrote about a blow: a number, or a share of it. */
const pointsOf = (value: number, isMore = true): string =>
  value === 10 ? words_ch.blow_half : value === 11 ? (isMore ? words_ch.blow_whole : words_ch.blow_none) : String(value)
const endOfCombo: DescribeBuff = ({ data: [cards = 0, value = 0] = [] }) =>
  StringUtils.Format(words_ch.buff_end_of_combo, cards, pointsOf(value))
const nextBlow: DescribeBuff = ({ data: [value = 0, isMore = 0] = [] }) =>
  StringUtils.Format(isMore ? words_ch.buff_next_blow_more : words_ch.buff_next_blow_less, pointsOf(value, isMore > 0))
const kindOfBlows: DescribeBuff = ({ data: [direction, type] = [] }) =>
  StringUtils.Format(
    direction === 1 ? words_ch.buff_blows_dealt : words_ch.buff_blows_taken,
    type === gameconf.DamageType.DTPhysical ? words_ch.blow_physical : words_ch.blow_magic,
  )

/** What it has come to so far, and how it goes on. */
const fury: DescribeBuff = buff =>
  `${buff_desc_stack(buff)}<br/><br/>${SpellDataMgr.getSpellPromptData(SpellIds.FURY)?.Desc ?? ''}`

/** Buffs without one show the text of their row as it stands. */
export const buffDescFunc: Readonly<Partial<Record<number, DescribeBuff>>> = {
  [SpellIds.BUFF_MWWG]: buff_desc_stack,
  [SpellIds.BUFF_SHIELDALL]: buff_desc_stack,
  [SpellIds.BUFF_HUDUN]: buff_desc_stack,
  [SpellIds.BUFF_FBTT]: buff_desc_stack,
  ...Object.fromEntries(changed.map(id => [id, buff_desc_stack])),
  [SpellIds.BUFF_MRXY]: buff_desc_mrxy,
  [SpellIds.BUFF_FURY]: fury,
  161: endOfCombo,
  162: nextBlow,
  163: kindOfBlows,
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

/** The card that spins the web. */
const webTemplate = 40

type Change = (buffId: number, roleId: number) => void

/** The mark lies on the badge of his force. */
const onAddFuchou: Change = (_, roleId) => {
  const role = BattleMgr.getRoleById(roleId)
  const badge = role?.heroCard?.forceSp.node
  if (role && badge) BattleMgr.animateMgr?.playRevengeFigure(role.figure, badge, roleId)
}

const onRemoveFuchou: Change = (_, roleId) => {
  const role = BattleMgr.getRoleById(roleId)
  if (!role) return
  BattleMgr.emit('NOTIFY_BUFF_REVENGE', role.figure)
  BattleMgr.animateMgr?.removeRevengeFigure(roleId)
}

const onAddMWWG: Change = (_, roleId) => {
  const seat = BattleMgr.getRoleById(roleId)?.heroCardNode
  if (seat) BattleMgr.animateMgr?.addCardAnimate(webTemplate, seat)
}

/** There may be several on one role. */
const onRemoveMWWG: Change = (buffId, roleId) => {
  const role = BattleMgr.getRoleById(roleId)
  if (role?.heroCardNode && !role.hasBuff(buffId)) {
    BattleMgr.animateMgr?.removeCardAnimate(webTemplate, role.heroCardNode)
  }
}

const added: Partial<Record<number, Change>> = {
  [SpellIds.BUFF_REVENGE]: onAddFuchou,
  [SpellIds.BUFF_MWWG]: onAddMWWG,
}
const removed: Partial<Record<number, Change>> = {
  [SpellIds.BUFF_REVENGE]: onRemoveFuchou,
  [SpellIds.BUFF_MWWG]: onRemoveMWWG,
}

export const handleAddBuff = (roleId: number, buffId: number): void => added[buffId]?.(buffId, roleId)
export const handleRemoveBuff = (roleId: number, buffId: number): void => removed[buffId]?.(buffId, roleId)
