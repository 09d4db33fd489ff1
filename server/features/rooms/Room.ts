import type { ModeConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef, type Init, type Message, type MessageType } from '#schema/messages'
import type { Table } from '#server/battle/table/Table'
import { closing } from '#server/connections/closing'
import type { Ending } from '#server/contests/Contest'
import { bossesOf } from '#server/features/match/meet'
import { stopSearch } from '#server/features/match/searches'
import { teamOf } from '#server/features/match/teams/Team'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { nowOf, type Person, person, personOf, tableInfo } from '#server/people/people'
import { isComputer } from '#server/people/robots'
import { perServer } from '#server/perServer'
import { say } from '#server/say'
import { play } from './play'
import { Spectators } from './Spectators'

declare module '#server/accounts/Account' {
  interface World {
    /** Old invitations never lead into somebody else's room, not even after a restart. */
    rooms: { last: number }
  }
}

const { LeaveMatchReasonActive, LeaveMatchReasonTeamMemberLeave } = cmsg.LeaveMatchReason
const { USER_GAME_STATUS_IN_TABLE } = gamedef.UserGameStatus
const { LEAVE_TABLE_REASON_KICK_HOST, LEAVE_TABLE_REASON_SPECTATE, LEAVE_TABLE_OFFLINE } = gamedef.LeaveTableReason
const { LEAVE_SPECTATE_REASON_HOST_KICK, LEAVE_SPECTATE_REASON_SYS_KICK } = gamedef.LeaveSpectateReason
const { NOTIFY_TYPE_NORMAL, NOTIFY_TYPE_SPECTATE_TO_SEAT } = cmsg.CNotifyTableInfo.NotifyType
const { TSSMTFix } = gameconf.TableSettingSeatModeType
const { GRTWin } = gameconf.GameResultType
const { ChatChannelTable } = gameconf.ChatChannelType
const { ChatMsgSystem } = gameconf.ChatMsgType
/** The others wait for the host to start. */
const hostSeconds = 30
/** A host whom the server plays starts after this. */
const robotSeconds = 2

export interface Seat {
  user: Person
  /** Missing for computers, and for friends whom the server plays. */
  player?: Player
  isReady: boolean
}

const registers = perServer(() => new Map<number, Room>())
const rooms = new WeakMap<Player, Room>()

/** The room where the player sits or watches. */
export const roomOf = (player: Player) => rooms.get(player)
export const openRooms = registers
/** Why players lost their seats while they were away, until they are back. */
export const lostSeats = new WeakMap<Player, gamedef.LeaveTableReason>()

/** A waiting room that players open for each other. */
export class Room {
  readonly seats = new Map<number, Seat>()
  readonly spectators = new Spectators(this)
  /** The battle, while there is one. */
  table: Table | null = null
  /** Who began the battle, and where: seats may have been drawn anew, and some have left the room since. */
  sitters: Init<cmsg.CNotifyTableInfo.TableUser>[] = []
  /** A room that is there for whoever comes. */
  isLasting = false
  /** Whom the players have invited, and who did so */
  private readonly invited = new Map<number, number>()
  private readonly closed = new Set<number>()
  /** Who fell and waits here for the end of the battle. */
  private readonly fallen = new Set<Player>()
  private stopWaiting: (() => void) | null = null
  /** Until when the others wait for the host. */
  private startBy = 0
  /** The boss of the next battle, in a mode that has one. */
  private bosses: readonly number[]

  constructor(
    readonly server: GameServer,
    readonly mode: ModeConfRow,
    public host: Seat,
    public setting: gamedef.TableSetting,
    readonly id = ++server.store.touch('rooms').last,
  ) {
    this.bosses = bossesOf(server, mode)
    registers(server).set(id, this)
    this.seat(host)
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
    return isEnough && [...this.seats.values()].every(each => each.isReady || each === this.host)
  }

  /** The room as a whole. */
  get info(): Init<cmsg.CNotifyTableInfo> {
    return {
      table_id: this.id,
      game_mode: this.mode.ModeId,
      host_user_id: this.host.user.user_id,
      setting: this.setting,
      boss_list: [...this.bosses],
      user_info: [...this.seats].map(([seat, each]) => this.userAt(seat, each)),
      seat_info: Array.from({ length: this.mode.MaxPlayerCount }, (_, i) => {
        return { seat: i + 1, is_close: this.closed.has(i + 1) }
      }),
    }
  }

  tell<T extends Message>(type: MessageType<T>, message: Init<NoInfer<T>>): void {
    for (const each of this.everybody) each.show(type, message)
  }

  /** Gives somebody a seat, the first free one unless another is named. */
  seat(one: Seat, seat = this.freeSeats[0]!): void {
    const notice = { table_id: this.id, user_info: this.userAt(seat, one) }
    this.tell(cmsg.CNotifyTableOtherJoin, notice)
    this.seats.set(seat, one)
    if (one.player) this.remember(one.player)
    this.waitForHost()
  }

  sit(player: Player, notify_type?: cmsg.CNotifyTableInfo.NotifyType): void {
    this.seat({ user: personOf(player), player, isReady: false })
    this.show(player, notify_type)
  }

  invite(user_id: number, inviter: Player): void {
    if (this.seatOf(inviter.id)) this.invited.set(user_id, inviter.id)
  }

  /** Whoever was sent away needs the password again. */
  disinvite(user_id: number): void {
    this.invited.delete(user_id)
  }

  /** Somebody who still sits here has invited the player: he needs no password. */
  expects(player: Player): boolean {
    const inviter = this.invited.get(player.id)
    return inviter !== undefined && this.seatOf(inviter) !== undefined
  }

  /** Everybody in it. */
  show(player: Player, notify_type = NOTIFY_TYPE_NORMAL): void {
    player.show(cmsg.CNotifyTableInfo, { ...this.info, notify_type })
    this.spectators.tellList(player)
    this.tellWait([player])
  }

  seatOf(user_id: number): number | undefined {
    return [...this.seats].find(([, each]) => each.user.user_id === user_id)?.[0]
  }

  leave(user_id: number, why: gamedef.LeaveTableReason): void {
    const seat = this.seatOf(user_id)
    if (!seat) return
    this.tell(cmsg.CNotifyTableLeave, { table_id: this.id, leave_user_id: user_id, why, mode_id: this.mode.ModeId })
    const gone = this.seats.get(seat)!
    this.seats.delete(seat)
    if (gone.player) {
      this.forget(gone.player)
      if (!gone.player.isOnline) lostSeats.set(gone.player, why)
    }
    const others = [...this.seats.values()]
    // A friend whom the server plays keeps the room for whoever watches it.
    const isWatched = why === LEAVE_TABLE_REASON_SPECTATE || this.spectators.players.length > 0
    const next =
      others.find(each => each.player) ?? (isWatched ? others.find(each => !isComputer(each.user)) : undefined)
    // Whoever watches the battle learns how it ends.
    if (!next && this.table && isWatched) return
    if (!next && !this.isLasting) this.close()
    else if (this.host === gone) this.setHost(next!)
    else this.waitForHost()
  }

  /** Somebody other than the player could be host. */
  canSpare(player: Player): boolean {
    return [...this.seats.values()].some(each => each.player !== player && !isComputer(each.user))
  }

  /** The player's hero has fallen, and he does not watch the rest of the battle. */
  takeBack(player: Player): void {
    this.fallen.add(player)
    this.remember(player)
    this.show(player)
    this.tellUser(player)
  }

  /** The player waits here while the others still play. */
  hasFallen(player: Player): boolean {
    return this.fallen.has(player)
  }

  /** The player's looks, line or battle have changed. */
  tellUser(player: Player): void {
    const seat = [...this.seats.values()].find(each => each.player === player)
    if (!seat) return
    this.tell(cmsg.CNotifyTableUserBaseInfo, { info: this.userInfo(seat) })
  }

  /** The player neither sits nor watches here any more. */
  forget(player: Player): void {
    this.fallen.delete(player)
    rooms.delete(player)
    player.turnTo()
  }

  /** Nobody is in a room and in a team at once: what he says would go to the team, which cannot play meanwhile. */
  remember(player: Player): void {
    stopSearch(player, LeaveMatchReasonActive, LeaveMatchReasonTeamMemberLeave)
    teamOf(player)?.leave(player.id)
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
    if (setting.pw !== this.setting.pw) this.invited.clear()
    this.setting = setting
    this.tell(cmsg.CNotifyTableSetting, { setting })
    if (!setting.is_spectate_allowed) this.spectators.dismiss(LEAVE_SPECTATE_REASON_HOST_KICK)
  }

  /** Everybody in the room plays, and the spectators watch. */
  start(): void {
    this.stopWait()
    Object.assign(this, play(this))
    for (const each of this.spectators.players) this.spectators.watch(each)
  }

  /** The battle is over: the room opens for everybody again. */
  gather(results: Ending['results']): void {
    this.tellWinners(results)
    const back = new Set(this.fallen)
    const isBack = (user_id: number) => [...back].some(each => each.id === user_id)
    const gone = this.table?.battle.roles.filter(role => this.table!.hasLeft(role) && !isBack(role.user_id)) ?? []
    this.table = null
    this.fallen.clear()
    this.bosses = bossesOf(this.server, this.mode)
    for (const { user_id } of gone) this.leave(user_id, LEAVE_TABLE_OFFLINE)
    if (!this.isLasting && !this.seatOf(this.host.user.user_id)) {
      this.close()
      return
    }
    const [asking] = this.players
    for (const each of this.seats.values()) {
      each.isReady = !each.player
      // A friend whom the server plays has won or lost as well.
      if (asking && !each.player) each.user = person(asking, each.user.user_id) ?? each.user
    }
    for (const each of this.everybody) {
      this.remember(each)
      // Whoever waits here has the room open already.
      const notify_type = back.has(each) ? NOTIFY_TYPE_SPECTATE_TO_SEAT : NOTIFY_TYPE_NORMAL
      each.show(cmsg.CNotifyTableInfo, { ...this.info, notify_type })
    }
    this.waitForHost()
  }

  /** Whoever watched has no result of his own: he may read it here at leisure. */
  private tellWinners(results: Ending['results']): void {
    if (!results.length) return
    const winners = results.filter(each => each.result === GRTWin).map(each => each.user_id)
    const names = this.sitters.flatMap(({ user_info }) =>
      winners.includes(user_info?.user_id ?? 0) ? (user_info?.nickname ?? []) : [],
    )
    const msg = names.length ? `${names.join('、')}获胜` : '平局'
    const line = { channel: ChatChannelTable, msg_type: ChatMsgSystem, msg }
    say(this.server, null, line, this.spectators.players)
  }

  /** Once everybody is ready, the host has a while to start, or somebody else becomes host. */
  waitForHost(): void {
    const isRobot = !this.host.player
    const isHeldUp = !this.table && this.isReady && (isRobot ? this.everybody.length > 0 : this.players.length > 1)
    if (isHeldUp === !!this.stopWaiting) return
    if (!isHeldUp) {
      this.releaseHost()
      return
    }
    const { user_id } = this.host.user
    const goOn = () => {
      if (closing.has(this.server)) {
        // During maintenance nobody can start: everybody waits on, and the host keeps his seat.
        this.stopWaiting = null
        this.waitForHost()
      } else if (isRobot) this.start()
      else this.leave(user_id, LEAVE_TABLE_REASON_KICK_HOST)
    }
    const time = isRobot ? robotSeconds : hostSeconds
    this.startBy = this.server.now + time
    this.stopWaiting = this.server.later(time * 1000, goOn)
    this.tellWait(this.everybody)
  }

  /** Whoever comes into the room, or back, sees how much time the host has left. */
  tellWait(players: readonly Player[]): void {
    if (!this.stopWaiting) return
    const wait_time = Math.max(1, this.startBy - this.server.now)
    for (const each of players) each.show(cmsg.CNotifyWaitHostStartGame, { wait_type: 0, wait_time })
  }

  private stopWait(): void {
    this.stopWaiting?.()
    this.stopWaiting = null
  }

  private releaseHost(): void {
    if (!this.stopWaiting) return
    this.stopWait()
    this.tell(cmsg.CNotifyWaitHostStartGame, { wait_type: 1 })
  }

  private setHost(next: Seat): void {
    this.releaseHost()
    this.host = next
    this.tell(cmsg.CNotifyTableHost, { host_user_id: next.user.user_id })
    this.waitForHost()
  }

  close(): void {
    this.stopWait()
    registers(this.server).delete(this.id)
    this.spectators.dismiss(LEAVE_SPECTATE_REASON_SYS_KICK)
  }

  private userAt(seat: number, one: Seat) {
    return { seat, is_ready: one.isReady, user_info: this.userInfo(one) }
  }

  private userInfo(one: Seat): cmsg.CNotifyTableInfo.UserInfo {
    const { player } = one
    const info = tableInfo(nowOf(one), this.mode.ShowLadderType)
    info.is_away = !!player && !player.isOnline
    info.is_playing = !!this.table && !(player && this.fallen.has(player))
    return info
  }
}
