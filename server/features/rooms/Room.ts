import type { ModeConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import type { Player } from '../../Player'
import { type Person, personOf, tableInfo } from '../../people'
import { Spectators } from './Spectators'

const { USER_GAME_STATUS_IN_TABLE } = gamedef.UserGameStatus
const { LEAVE_TABLE_REASON_KICK_HOST } = gamedef.LeaveTableReason
const { TSSMTFix } = gameconf.TableSettingSeatModeType
/** So long, in seconds, the others wait for the host to start. */
const HOST_TIME = 30
const FIRST_ROOM = 1001

interface Seat {
  user: Person
  /** Missing for computers, and for friends whom the server plays. */
  player?: Player
  isReady: boolean
}

const open = new Map<number, Room>()
const rooms = new WeakMap<Player, Room>()
let lastRoom = FIRST_ROOM - 1

/** The room where the player sits or watches. */
export const roomOf = (player: Player) => rooms.get(player)
export const roomById = (id: number) => open.get(id)
export const openRooms = () => [...open.values()]

/** A waiting room that players open for each other. */
export class Room {
  readonly id = ++lastRoom
  readonly seats = new Map<number, Seat>()
  readonly spectators = new Spectators(this)
  isPlaying = false
  private readonly closed = new Set<number>()
  private stopWaiting: (() => void) | null = null

  constructor(
    readonly mode: ModeConfRow,
    public host: Player,
    public setting: gamedef.TableSetting,
  ) {
    open.set(this.id, this)
    this.sit(host)
  }

  get players(): Player[] {
    return [...this.seats.values()].flatMap(each => each.player ?? [])
  }

  /** Everybody who hears what happens here. */
  get everybody(): Player[] {
    return [...this.players, ...this.spectators.players]
  }

  get freeSeats(): number[] {
    const all = Array.from({ length: this.mode.MaxPlayerCount }, (_, i) => i + 1)
    return all.filter(seat => !this.seats.has(seat) && !this.closed.has(seat))
  }

  get isFixed(): boolean {
    return this.setting.seat_mode === TSSMTFix
  }

  get isReady(): boolean {
    const isEnough = this.seats.size >= this.mode.MinPlayerCount
    return isEnough && [...this.seats.values()].every(each => each.isReady || each.player === this.host)
  }

  /** The room as a whole. */
  get info(): Init<cmsg.CNotifyTableInfo> {
    return {
      table_id: this.id,
      game_mode: this.mode.ModeId,
      host_user_id: this.host.id,
      setting: this.setting,
      user_info: [...this.seats].map(([seat, each]) => this.userAt(seat, each)),
      seat_info: Array.from({ length: this.mode.MaxPlayerCount }, (_, i) => {
        return { seat: i + 1, is_close: this.closed.has(i + 1) }
      }),
    }
  }

  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>): void {
    for (const each of this.everybody) each.show(type, message)
  }

  sit(player: Player, notify_type = cmsg.CNotifyTableInfo.NotifyType.NOTIFY_TYPE_NORMAL): void {
    this.seat({ user: personOf(player), player, isReady: false })
    rooms.set(player, this)
    player.turnTo(USER_GAME_STATUS_IN_TABLE, this.mode.ModeId)
    player.show(cmsg.CNotifyTableInfo, { ...this.info, notify_type })
    this.spectators.tellList(player)
  }

  /** Gives somebody a seat, the first free one unless another is named. */
  seat(one: Seat, seat = this.freeSeats[0]!): void {
    this.seats.set(seat, one)
    const notice = { table_id: this.id, user_info: this.userAt(seat, one) }
    for (const each of this.everybody) if (each !== one.player) each.show(cmsg.CNotifyTableOtherJoin, notice)
    this.waitForHost()
  }

  seatOf(user_id: number): number | undefined {
    return [...this.seats].find(([, each]) => each.user.user_id === user_id)?.[0]
  }

  leave(user_id: number, why: gamedef.LeaveTableReason): void {
    const seat = this.seatOf(user_id)
    if (!seat) return
    this.tell(cmsg.CNotifyTableLeave, { table_id: this.id, leave_user_id: user_id, why, mode_id: this.mode.ModeId })
    const { player } = this.seats.get(seat)!
    this.seats.delete(seat)
    if (player) this.forget(player)
    const [next] = this.players
    if (!next) this.close()
    else {
      if (this.host === player) this.setHost(next)
      this.waitForHost()
    }
  }

  /** The player neither sits nor watches here any more. */
  forget(player: Player): void {
    rooms.delete(player)
    player.turnTo()
  }

  remember(player: Player): void {
    rooms.set(player, this)
    player.turnTo(USER_GAME_STATUS_IN_TABLE, this.mode.ModeId)
  }

  setReady(user_id: number, is_ready: boolean): void {
    const seat = this.seats.get(this.seatOf(user_id) ?? 0)
    if (!seat || seat.isReady === is_ready) return
    seat.isReady = is_ready
    this.tell(cmsg.CNotifyTableReady, { info: [{ user_id, is_ready }] })
    this.waitForHost()
  }

  move(user_id: number, to_seat: number): void {
    const seat = this.seatOf(user_id)!
    const one = this.seats.get(seat)!
    this.seats.delete(seat)
    this.seats.set(to_seat, one)
    this.tell(cmsg.CNotifyTableChangeSeat, { user_id, to_seat })
  }

  closeSeat(seat_pos: number, is_close: boolean): void {
    if (is_close) this.closed.add(seat_pos)
    else this.closed.delete(seat_pos)
    this.tell(cmsg.CNotifyTableSeatStatus, { seat_pos, is_close })
  }

  set(setting: gamedef.TableSetting): void {
    this.setting = setting
    this.tell(cmsg.CNotifyTableSetting, { setting })
  }

  /** Once everybody is ready, the host has a while to start, or somebody else becomes host. */
  waitForHost(): void {
    const isHeldUp = !this.isPlaying && this.isReady && this.players.length > 1
    if (isHeldUp === !!this.stopWaiting) return
    this.stopWaiting?.()
    this.stopWaiting = null
    if (isHeldUp) {
      const { server, id } = this.host
      this.stopWaiting = server.later(HOST_TIME * 1000, () => this.leave(id, LEAVE_TABLE_REASON_KICK_HOST))
    }
    this.tell(cmsg.CNotifyWaitHostStartGame, isHeldUp ? { wait_type: 0, wait_time: HOST_TIME } : { wait_type: 1 })
  }

  /** The battle is over: the room opens for everybody again. */
  gather(): void {
    this.isPlaying = false
    for (const each of this.seats.values()) if (each.player) each.isReady = false
    for (const each of this.everybody) {
      this.remember(each)
      each.show(cmsg.CNotifyTableInfo, this.info)
    }
  }

  private setHost(next: Player): void {
    this.stopWaiting?.()
    this.stopWaiting = null
    this.host = next
    this.tell(cmsg.CNotifyTableHost, { host_user_id: next.id })
  }

  private close(): void {
    this.stopWaiting?.()
    open.delete(this.id)
    this.spectators.dismiss()
  }

  private userAt(seat: number, { user, isReady }: Seat) {
    return { seat, is_ready: isReady, user_info: tableInfo(user, this.mode.ShowLadderType) }
  }
}
