import type { Spell } from '#battle/spells/Spell'
import { LastingEvents } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { Card } from './cards/Card'
import type { MultiSelectData } from './MultiSelectData'
import type { RoleData } from './roles/RoleData'

type CategoryCounts = Readonly<Record<number, number>>

/** What the events of a battle tell. Numbers in a key are a zone, a role, a skill, or a role and a view. */
export interface BattleEventArgs {
  askOperate: [card?: Card | null]
  endOperate: []
  triggerSpell: []
  role_selectChanged: [roleId: number]
  multiSelect: [options: readonly MultiSelectData[], canCancel?: boolean, prompt?: string]
  updateNeedcard: []
  CAskChooseUseCard: [ask: logicmsg.CAskChooseUseCard]
  END_COMBO: []
  ROLE_ATTRICHANGED: [role: RoleData, stat: number, change: number, isAttack?: boolean]
  ROLE_COMBODATA_CHANGED: [role: RoleData, hasJustOpened: boolean]
  DAMAGE_UPDATE: []
  /** The band of a duel lies over the middle of the table, or is gone. */
  DUEL_SHOWN: [isShown: boolean]
  NOTIFY_JUDGERESULT: [result: logicmsg.CNotifyJudgeResult]
  NOTIFY_SETHERO: [roleId: number]
  NOTIFY_SETHEROFinished: []
  /** Somebody of that figure takes no revenge any more. */
  NOTIFY_BUFF_REVENGE: [figure: number]
  NOTIFY_GAMEROUND: []
  UPDATE_SPELL: [added: readonly { spell_id: number }[]] | [removedIds: readonly number[], removed: true]
  /** The player's skills are locked, or free again. */
  UPDATE_BUFF_SPELL_EFFECT: [path: string, isOn: boolean]
  NOTIFY_CARD_CONVERT: [spell: Spell, isSelected: boolean]
  /** A combo or the damage of one round is worth a celebration. */
  GREAT_MOMENT: [role: RoleData, kind: 'combo' | 'damage']
  [cardsLeft: `from${number}`]: [data: logicmsg.MoveCard]
  /** A move with its notice, or the whole content of a zone. */
  [cardsCame: `to${number}`]:
    | [data: logicmsg.MoveCard, notice: logicmsg.CNotifyMoveCard]
    | [data: null, cardIds: readonly number[], counts?: CategoryCounts]
  [buffChanged: `updateBuff${number}`]: [buff: logicmsg.CNotifyRoleBuffEffect]
  [viewedBuffChanged: `UPDATE_BUFF_SP${number}_${number}`]: [buff: logicmsg.CNotifyRoleBuffEffect]
  [statsChanged: `ROLE_ATTRICHANGED${number}`]: []
  [spellData: `SPELL_DATA_CHANGED_${number}_${number}`]: [roleId: number, data?: logicmsg.CNotifyUpdateSpellData]
  [spellIcon: `SPELL_ICON_${number}`]: [isEffecting: boolean]
  [timeIsUp: `NOTIFY_REMOVE_TIME${number}`]: []
}

export type BattleEvent = keyof BattleEventArgs

/** Events whose listeners and arguments the compiler checks. */
export class BattleEvents extends LastingEvents {
  override on<K extends BattleEvent>(key: K, fn: (...args: BattleEventArgs[K]) => void, target?: unknown): void {
    super.on(key, fn, target)
  }

  override off<K extends BattleEvent>(key: K, fn: (...args: BattleEventArgs[K]) => void, target?: unknown): void {
    super.off(key, fn, target)
  }

  override emit<K extends BattleEvent>(key: K, ...args: BattleEventArgs[K]): void {
    super.emit(key, ...args)
  }

  removeAll(target: unknown): void {
    this.offAll(target)
  }
}
