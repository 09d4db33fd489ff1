/*
 * Holds the one running battle in a static slot and hands event calls on to it, so that callers
 * need no `Battle` of their own. Subclasses fill the slot with `begin` and empty it with `end`;
 * outside that span `on`, `off`, `emit` and `removeAll` do nothing. The paired helpers below them
 * build a key from a prefix and numbers, so that sender and listener arrive at the same string.
 */
import type { logicmsg } from '#schema/messages'
import type { Answers } from './Answers'
import { Battle } from './Battle'
import type { BattleEvent, BattleEventArgs } from './BattleEvents'

type Buff = logicmsg.CNotifyRoleBuffEffect
type SpellData = logicmsg.CNotifyUpdateSpellData

/** The running battle and the way to its events. */
export class BattleHub {
  // Keys of events. Some are only the beginning: a role, a skill or a view completes them.
  static readonly SPELL_DATA_CHANGED = 'SPELL_DATA_CHANGED_'
  /**
   * `readonly` gives these constants their literal text as type. That lets the compiler match a
   * completed key such as `SPELL_ICON_12` against `BattleEventArgs`; a plain string would be
   * refused.
   */
  static readonly SPELL_ICON = 'SPELL_ICON_'
  static readonly END_COMBO = 'END_COMBO'
  static readonly UPDATE_BUFF = 'updateBuff'
  static readonly UPDATE_BUFF_SP = 'UPDATE_BUFF_SP'
  /**
   * Used whole, this key carries the role, the stat and the change. With a role's number behind
   * it, it is a separate event without arguments.
   */
  static readonly ROLE_ATTRICHANGED = 'ROLE_ATTRICHANGED'
  static readonly ROLE_COMBODATA_CHANGED = 'ROLE_COMBODATA_CHANGED'
  static readonly NOTIFY_JUDGERESULT = 'NOTIFY_JUDGERESULT'
  static readonly NOTIFY_SETHERO = 'NOTIFY_SETHERO'
  static readonly NOTIFY_SETHEROFinished = 'NOTIFY_SETHEROFinished'
  static readonly NOTIFY_BUFF_REVENGE = 'NOTIFY_BUFF_REVENGE'
  static readonly NOTIFY_GAMEROUND = 'NOTIFY_GAMEROUND'
  static readonly UPDATE_SPELL = 'UPDATE_SPELL'
  static readonly DAMAGE_UPDATE = 'DAMAGE_UPDATE'
  static readonly NOTIFY_CARD_CONVERT = 'NOTIFY_CARD_CONVERT'
  static readonly UPDATE_BUFF_SPELL_EFFECT = 'UPDATE_BUFF_SPELL_EFFECT'
  static readonly NOTIFY_REMOVE_TIME = 'NOTIFY_REMOVE_TIME'

  private static battle: Battle | null = null

  /** There between the loading of a battle scene and its end. */
  static get instance(): Battle | null {
    return BattleHub.battle
  }

  /** Takes what the player decides. */
  static get answers(): Answers | undefined {
    return BattleHub.battle?.answers
  }

  protected static begin(gameMode: number, answers: Answers): void {
    // A battle that already runs is kept: the mode and answers of a second call are ignored until
    // `end` has emptied the slot.
    BattleHub.battle ??= new Battle(gameMode, answers)
  }

  protected static end(): void {
    // The battle is cleared while the slot still holds it, so code that runs during the clearing
    // still finds `instance`. A second call meets null and does nothing.
    BattleHub.battle?.clear()
    BattleHub.battle = null
  }

  // Events, which nobody hears between battles

  static on<K extends BattleEvent>(key: K, fn: (...args: BattleEventArgs[K]) => void, target?: unknown): void {
    // Needs a battle that has begun: a listener given before is dropped, not kept for the next
    // one.
    BattleHub.instance?.on(key, fn, target)
  }

  static off<K extends BattleEvent>(key: K, fn: (...args: BattleEventArgs[K]) => void, target?: unknown): void {
    BattleHub.instance?.off(key, fn, target)
  }

  static emit<K extends BattleEvent>(key: K, ...args: BattleEventArgs[K]): void {
    BattleHub.instance?.emit(key, ...args)
  }

  static removeAll(target: unknown): void {
    BattleHub.instance?.removeAll(target)
  }

  static emitRemoveTime(roleId: number): void {
    BattleHub.emit(`${BattleHub.NOTIFY_REMOVE_TIME}${roleId}`)
  }

  static onRemoveTime(roleId: number, fn: () => void, target?: unknown): void {
    BattleHub.on(`${BattleHub.NOTIFY_REMOVE_TIME}${roleId}`, fn, target)
  }

  static emitAttriChanged(roleId: number): void {
    BattleHub.emit(`${BattleHub.ROLE_ATTRICHANGED}${roleId}`)
  }

  static onAttriChanged(roleId: number, fn: () => void, target?: unknown): void {
    BattleHub.on(`${BattleHub.ROLE_ATTRICHANGED}${roleId}`, fn, target)
  }

  static emitUpdateBuff(roleId: number, buff: Buff): void {
    BattleHub.emit(`${BattleHub.UPDATE_BUFF}${roleId}`, buff)
  }

  static onUpdateBuff(roleId: number, fn: (buff: Buff) => void, target?: unknown): void {
    BattleHub.on(`${BattleHub.UPDATE_BUFF}${roleId}`, fn, target)
  }

  static emitUpdateBuffSP(roleId: number, view: number, buff: Buff): void {
    // The `_` keeps the numbers apart: role 1 with view 12 and role 11 with view 2 would otherwise
    // both end in `112`.
    BattleHub.emit(`${BattleHub.UPDATE_BUFF_SP}${roleId}_${view}`, buff)
  }

  static onUpdateBuffSP(roleId: number, view: number, fn: (buff: Buff) => void, target?: unknown): void {
    BattleHub.on(`${BattleHub.UPDATE_BUFF_SP}${roleId}_${view}`, fn, target)
  }

  static emitSpellData(spellId: number, roleId: number, data?: SpellData): void {
    // The skill comes first in the key, the role second: skill 30 of role 2 gives
    // `SPELL_DATA_CHANGED_30_2`. Swapped numbers would still compile, but reach nobody.
    BattleHub.emit(`${BattleHub.SPELL_DATA_CHANGED}${spellId}_${roleId}`, roleId, data)
  }

  static onSpellData(
    spellId: number,
    roleId: number,
    fn: (roleId: number, data?: SpellData) => void,
    target?: unknown,
  ): void {
    BattleHub.on(`${BattleHub.SPELL_DATA_CHANGED}${spellId}_${roleId}`, fn, target)
  }

  /** A skill that works now and then has an effect from now on, or none. */
  static emitSpellIcon(spellId: number, isEffecting: boolean): void {
    BattleHub.emit(`${BattleHub.SPELL_ICON}${spellId}`, isEffecting)
  }

  static onSpellIcon(spellId: number, fn: (isEffecting: boolean) => void, target?: unknown): void {
    BattleHub.on(`${BattleHub.SPELL_ICON}${spellId}`, fn, target)
  }
}
