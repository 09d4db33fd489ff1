import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { LastingEvents } from '#engine'
import type { logicmsg } from '#schema/messages'

/** What the server tells of a seat; scripted battles name only the first three. */
export type RoleRecord = Pick<logicmsg.RoleData, 'id' | 'seat' | 'user_id'> &
  Partial<Pick<logicmsg.RoleData, 'zones' | 'is_boss'>>

/** What is to be seen of a role, piece by piece. */
export type Trait =
  | 'hero'
  | 'border'
  | 'number'
  | 'player'
  | 'hp'
  | 'maxHp'
  | 'hpLost'
  | 'atk'
  | 'strength'
  | 'intellect'
  | 'speed'
  | 'mainStat'
  | 'force'
  | 'figure'
  | 'guesses'
  | 'cards'
  | 'combo'
  | 'buffs'
  | 'spells'
  | 'preFaceUp'
  | 'activate'
  | 'selected'
  | 'target'
  | 'acting'
  | 'dying'
  | 'dead'
  | 'faceDown'

/**
 * Who sits where, and what the running operation makes of him. Whoever shows a role hears 'changed' (trait), 'wait'
 * (seconds, whether the answer comes by itself), 'waitOver', and 'left'.
 */
export abstract class RoleSeat extends LastingEvents {
  readonly id: number
  /** 0 for a role without a player */
  readonly user_id: number
  readonly seat: number
  isBoss: boolean
  /** What the player's connection is like. */
  private _playerState = 0
  /** The phase of the turn that the role is in. */
  phase = 0
  /** He has a question to answer, or his free play. */
  isWaitedFor = false
  private acts = false
  private viewSeat: number
  private _activate = false
  private _selected = false
  /** Nobody else came into question; the player has not tapped him yet. */
  private isSuggested = false
  private _isTarget = false

  constructor({ id, seat, user_id, is_boss = false }: RoleRecord) {
    super()
    this.id = id
    this.seat = seat
    this.viewSeat = seat
    this.user_id = Number(user_id)
    this.isBoss = is_boss
  }

  protected changed(trait: Trait): void {
    this.emit('changed', trait)
  }

  get userId(): number {
    return this.user_id
  }

  /** The player's own seat, or that of whom he watches. */
  get isSelf(): boolean {
    if (this.user_id === GameCore.myUserData.userId) return true
    return TableDataMgr.isSpectator && this.user_id === TableDataMgr.instance.spectatorTargetUserId
  }

  /** The place on the screen, 1 for who moves first. */
  get fixedViewSeat(): number {
    return this.viewSeat
  }
  set fixedViewSeat(viewSeat: number) {
    this.viewSeat = viewSeat
    this.changed('number')
  }

  /** Who watches has no seat of his own. */
  get isOwn(): boolean {
    return this.isSelf && !TableDataMgr.isSpectator
  }

  /** Whoever has left the table is still known to its battle. */
  get player() {
    const { user_id } = this
    const user = TableDataMgr.instance.getTableUserInfo(user_id) ?? BattleMgr.userBattleInfo.get(user_id)
    return user?.user_info
  }

  /** Empty for a role without a player. */
  get playerName(): string {
    return this.player?.nickname ?? ''
  }

  get seatDesc(): string {
    return this.viewSeat + words_ch.seatDesc + (this.isOwn ? words_ch.selfDesc : '')
  }

  get playerState(): logicmsg.PlayerState {
    return this._playerState
  }
  set playerState(state: logicmsg.PlayerState) {
    this._playerState = state
    this.changed('player')
  }

  // The server waits for him

  /** With `answersItself` nothing is expected of the player. */
  startWait(seconds: number, answersItself = false): void {
    this.isWaitedFor = seconds > 0
    this.emit('wait', seconds, answersItself)
  }

  endWait(): void {
    this.isWaitedFor = false
    this.emit('waitOver')
  }

  // Marks of the running operation

  /** He can be chosen, or nobody is asked for. */
  get activate(): boolean {
    return this._activate
  }
  set activate(activate: boolean) {
    this._activate = activate
    this.changed('activate')
  }

  get selected(): boolean {
    return this._selected
  }

  setSelected(selected: boolean, notify = true): void {
    this.isSuggested = false
    if (this._selected === selected) return
    this._selected = selected
    this.changed('selected')
    if (notify) BattleMgr.emit('role_selectChanged', this.id)
  }

  suggest(): void {
    this.setSelected(true)
    this.isSuggested = true
  }

  /** The player taps the seat: the first tap on a suggested one agrees. */
  tap(): void {
    this.setSelected(this.isSuggested || !this._selected)
  }

  /** The seat calls for a tap, or is chosen. */
  get isTarget(): boolean {
    return this._isTarget
  }
  set isTarget(isTarget: boolean) {
    this._isTarget = isTarget
    this.changed('target')
  }

  clearOperateStat(): void {
    this.setSelected(false, false)
    this.activate = true
    this.isTarget = false
  }

  /** It is the role's turn. */
  get isActioning(): boolean {
    return this.acts
  }
  set isActioning(isActioning: boolean) {
    this.acts = isActioning
    this.changed('acting')
  }
}
