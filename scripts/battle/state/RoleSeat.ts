import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Events, type Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { BattleMgr } from './BattleMgr'
import type { EquipArea, SeatCard, SeatTimeBar, SpellBar } from './battleViews'

/** What the server tells of a seat; scripted battles name only the first three. */
export type RoleRecord = Pick<logicmsg.RoleData, 'id' | 'seat' | 'user_id'> &
  Partial<Pick<logicmsg.RoleData, 'zones' | 'is_boss'>>

/** Who sits where, and the views that show him. A role without a seat card keeps its values and shows nothing. */
export abstract class RoleSeat extends Events {
  readonly id: number
  /** 0 for a role without a player */
  readonly user_id: number
  readonly seat: number
  isBoss: boolean
  /** What the player's connection is like. */
  private _playerState = 0
  /** The phase of the turn that the role is in. */
  phase = 0
  timebar: SeatTimeBar | null = null
  spellArea: SpellBar | null = null
  equipArea: EquipArea | null = null
  private card: SeatCard | null = null
  private acts = false
  private viewSeat: number

  constructor({ id, seat, user_id, is_boss = false }: RoleRecord) {
    super()
    this.id = id
    this.seat = seat
    this.viewSeat = seat
    this.user_id = Number(user_id)
    this.isBoss = is_boss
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
    this.showSeat()
  }

  private showSeat(): void {
    const sprite = this.card?.seatSp
    if (sprite) sprite.picture = `battle/hero/seat_${this.viewSeat}`
  }

  get seatDesc(): string {
    return this.viewSeat + words_ch.seatDesc + (this.isSelf ? words_ch.selfDesc : '')
  }

  get heroCard(): SeatCard | null {
    return this.card
  }
  set heroCard(card: SeatCard | null) {
    this.card = card
    if (!card) return
    card.roleId = this.id
    if (!BattleMgr.isDuijue || !card.seatSp) return
    card.seatSp.node.active = true
    this.showSeat()
  }

  get heroCardNode(): Node | null {
    return this.card?.node ?? null
  }

  get playerState(): logicmsg.PlayerState {
    return this._playerState
  }
  set playerState(state: logicmsg.PlayerState) {
    this._playerState = state
    if (this.card && !this.isSelf) this.card.playerState = state
  }

  // Marks of the running operation

  get activate(): boolean {
    return this.card?.activate ?? false
  }
  set activate(activate: boolean) {
    if (this.card) this.card.activate = activate
  }

  get selected(): boolean {
    return this.card?.selected ?? false
  }

  setSelected(selected: boolean, notify = true): void {
    if (!this.card || this.card.selected === selected) return
    this.card.selected = selected
    if (notify) BattleMgr.emit('role_selectChanged', this.id)
  }

  clearOperateStat(): void {
    this.setSelected(false, false)
    this.activate = true
    this.card?.clearActiveSpine()
  }

  /** It is the role's turn. */
  get isActioning(): boolean {
    return this.acts
  }
  set isActioning(isActioning: boolean) {
    this.acts = isActioning
    if (this.card) this.card.isActioning = isActioning
  }

  protected clearViews(): void {
    this.card = null
    this.timebar = null
    this.spellArea = null
    this.equipArea = null
  }
}
