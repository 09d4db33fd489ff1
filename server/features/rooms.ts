/*
 * Keeps open rooms in memory and answers the requests by which players create, join, change and
 * leave them. One map finds a room by its number, another finds the room a player sits in;
 * entering and leaving keep the second in step with the seats. Requests reserved for the host
 * first pass a shared check that yields either the room or an error number. Changes are made on
 * the room object and then sent to the players seated there. Seats without a player receive no
 * messages and do not keep a room open.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { type Person, person, personOf } from '../people'
import { robots } from '../robots'
import { row } from '../tables'
import { say } from './chat'

const { ChatChannelType, ChatMsgType, TableSettingSeatModeType } = gameconf
const { LEAVE_TABLE_REASON_SELF_REQ, LEAVE_TABLE_REASON_HOST_KICK } = gamedef.LeaveTableReason
const FIRST_TABLE = 1000

interface Seat {
  user: Person
  /** Missing for the server's own players. */
  player?: Player
  isReady: boolean
}

interface Room {
  id: number
  mode: number
  host: Player
  setting: gamedef.TableSetting
  /**
   * Keyed by seat number, from 1 to size. Iteration follows the order of insertion, not the seat
   * numbers, and that order decides who becomes the next host.
   */
  seats: Map<number, Seat>
  /**
   * Seat numbers nobody may take. A number is never here and in seats at once: only an empty seat
   * can be closed, and sitting down uses free seats only.
   */
  closed: Set<number>
  size: number
}

const open = new Map<number, Room>()
/**
 * A player is in one room at most, so creating and joining are refused while an entry exists here.
 */
const places = new WeakMap<Player, Room>()
/**
 * Incremented before use, so the first room gets 1001.
 */
let lastRoom = FIRST_TABLE

const people = (room: Room) => [...room.seats.values()].flatMap(each => each.player ?? [])
const seatOf = (room: Room, user_id: number) => [...room.seats].find(([, each]) => each.user.user_id === user_id)
/**
 * With size 4, seat 2 taken and seat 3 closed, this gives [1, 4].
 */
const freeSeats = (room: Room) =>
  Array.from({ length: room.size }, (_, i) => i + 1).filter(seat => !room.seats.has(seat) && !room.closed.has(seat))

const userAt = (seat: number, { user, isReady }: Seat) => ({
  seat,
  is_ready: isReady,
  user_info: { ...user, ladder_info: [] },
})

function tellRoom(player: Player, room: Room): void {
  player.show(cmsg.CNotifyTableInfo, {
    table_id: room.id,
    game_mode: room.mode,
    host_user_id: room.host.id,
    setting: room.setting,
    user_info: [...room.seats].map(([seat, each]) => userAt(seat, each)),
    seat_info: Array.from({ length: room.size }, (_, i) => ({ seat: i + 1, is_close: room.closed.has(i + 1) })),
  })
}

function sit(room: Room, seat: number, one: Seat): void {
  // The notice goes out before the seat is filled, so the newcomer does not hear of his own
  // arrival; enter sends him the whole room instead.
  for (const each of people(room)) {
    each.show(cmsg.CNotifyTableOtherJoin, { table_id: room.id, user_info: userAt(seat, one) })
  }
  room.seats.set(seat, one)
}

function enter(player: Player, room: Room): number {
  const [seat] = freeSeats(room)
  // Seats count from 1, so a falsy value can only mean that none is free.
  if (!seat) return errors.tableFull
  sit(room, seat, { user: personOf(player), player, isReady: false })
  places.set(player, room)
  tellRoom(player, room)
  return 0
}

function leave(room: Room, user_id: number, why: gamedef.LeaveTableReason): void {
  const [seat, gone] = seatOf(room, user_id) ?? []
  if (!seat || !gone) return
  const notice = { table_id: room.id, leave_user_id: user_id, why, mode_id: room.mode }
  // Sent before the seat is emptied, so that whoever leaves or is kicked gets the notice too.
  for (const each of people(room)) each.show(cmsg.CNotifyTableLeave, notice)
  room.seats.delete(seat)
  if (gone.player) places.delete(gone.player)
  const [next] = people(room)
  // Robots alone do not hold a room: once the last player is gone it can no longer be found,
  // whoever else still sits there.
  if (!next) open.delete(room.id)
  else if (room.host === gone.player) {
    // The new host is the player whose seat entry is oldest in the map, not the one with the
    // lowest seat number.
    room.host = next
    for (const each of people(room)) each.show(cmsg.CNotifyTableHost, { host_user_id: next.id })
  }
}

/** The room that the player hosts, or the error. */
function hosted(player: Player): Room | number {
  const room = places.get(player)
  if (!room) return errors.noTable
  // The result is a room or a number, which callers tell apart with typeof before they touch the
  // room.
  return room.host === player ? room : errors.notHost
}

function join(player: Player, table_id: number, password: string) {
  const room = open.get(table_id)
  if (!room) return errors.noTable
  if (places.has(player)) return errors.atTable
  if (room.setting.pw && room.setting.pw !== password) return errors.wrongTablePassword
  const { is_spectate_allowed } = room.setting
  // The result of enter becomes the error code: 0 once seated, or tableFull if no seat was free.
  return { error_code: enter(player, room), table_id, is_spectate_allowed }
}

/** Rooms that players open for each other. */
export const rooms: Feature = {
  leave(player) {
    const room = places.get(player)
    // Calls the function above, not this method. A player without a room is passed over silently.
    if (room) leave(room, player.id, LEAVE_TABLE_REASON_SELF_REQ)
  },
  requests: {
    CReqTableCreate(player, { game_mode, table_pwd, is_spectate_allowed, seat_mode }) {
      const mode = row('mode', 'ModeConf', 'ModeId', game_mode)
      if (!mode?.IsAllowCreateTable) return errors.badRequest
      if (places.has(player)) return errors.atTable
      const setting = new gamedef.TableSetting({ pw: table_pwd.slice(0, 8), is_spectate_allowed, seat_mode })
      const id = ++lastRoom
      const room: Room = {
        id,
        mode: game_mode,
        host: player,
        setting,
        seats: new Map(),
        closed: new Set(),
        size: mode.MaxPlayerCount,
      }
      // Registered under its number first; enter then seats the creator like any other player and
      // sends him the room.
      open.set(id, room)
      enter(player, room)
      return { table_id: id, game_mode }
    },
    CReqTableJoin: (player, { table_id, table_pwd }) => join(player, table_id, table_pwd),
    CReqTableQuickJoin(player, { game_mode }) {
      // Takes the oldest open room of that mode that has no password and at least one free seat.
      const room = [...open.values()].find(
        each => each.mode === game_mode && !each.setting.pw && freeSeats(each).length,
      )
      return room ? join(player, room.id, '') : errors.noTable
    },
    CReqTableLeave(player) {
      const room = places.get(player)
      if (!room) return errors.noTable
      leave(room, player.id, LEAVE_TABLE_REASON_SELF_REQ)
    },
    CReqTableReady(player, { is_ready }) {
      const room = places.get(player)
      if (!room) return errors.noTable
      // The seat must exist, because a player's entry in places and his seat are set and removed
      // together.
      seatOf(room, player.id)![1].isReady = is_ready
      for (const each of people(room)) each.show(cmsg.CNotifyTableReady, { info: [{ user_id: player.id, is_ready }] })
    },
    CReqTableKick(player, { dest_user_id }) {
      const room = hosted(player)
      if (typeof room === 'number') return room
      // A host who names himself is ignored, and an id that sits nowhere in the room changes
      // nothing.
      if (dest_user_id !== player.id) leave(room, dest_user_id, LEAVE_TABLE_REASON_HOST_KICK)
    },
    CReqTableEnterRobot(player, { fill_all_empty_seat, seat }) {
      const room = hosted(player)
      if (typeof room === 'number') return room
      const free = freeSeats(room)
      // Without a seat number the first free seat is taken; a named seat counts only if it is
      // free. With [2, 4] free, asking for 4 gives [4] and asking for 3 gives an empty list, hence
      // the error below.
      const seats = fill_all_empty_seat ? free : free.filter(each => !seat || each === seat).slice(0, 1)
      if (!seats.length) return errors.tableFull
      for (const each of seats) {
        // Searched anew for each seat, since the robot seated in the previous round must not be
        // picked again.
        const robot = robots().find(({ user_id }) => !seatOf(room, user_id))!
        sit(room, each, { user: person(player, robot.user_id)!, isReady: true })
      }
    },
    CReqTableModifySetting(player, { pw, seat_mode, is_spectate_allowed }) {
      const room = hosted(player)
      if (typeof room === 'number') return room
      room.setting = new gamedef.TableSetting({ pw: pw.slice(0, 8), seat_mode, is_spectate_allowed })
      for (const each of people(room)) each.show(cmsg.CNotifyTableSetting, { setting: room.setting })
    },
    CReqTableChangeSeat(player, { dest_seat }) {
      const room = places.get(player)
      if (!room) return errors.noTable
      const isFixed = room.setting.seat_mode === TableSettingSeatModeType.TSSMTFix
      // Taken, closed and out-of-range seats are all missing from the free ones, so one test
      // refuses them together.
      if (!freeSeats(room).includes(dest_seat) || isFixed) return errors.badRequest
      const [seat, own] = seatOf(room, player.id)!
      room.seats.delete(seat)
      // The same Seat object moves, so readiness is kept, but its entry goes to the end of the map
      // and with it the player's turn to become host.
      room.seats.set(dest_seat, own)
      for (const each of people(room))
        each.show(cmsg.CNotifyTableChangeSeat, { user_id: player.id, to_seat: dest_seat })
    },
    CReqTableChangeSeatStatus(player, { seat_pos, is_close }) {
      const room = hosted(player)
      if (typeof room === 'number') return room
      if (seat_pos < 1 || seat_pos > room.size || room.seats.has(seat_pos)) return errors.badRequest
      if (is_close) room.closed.add(seat_pos)
      else room.closed.delete(seat_pos)
      for (const each of people(room)) each.show(cmsg.CNotifyTableSeatStatus, { seat_pos, is_close })
    },
    CReqTableSendInvite(player, { dest_user_id, invite_type }) {
      const room = places.get(player)
      if (!room) return errors.noTable
      const inviter_info = personOf(player)
      if (invite_type === cmsg.CReqTableSendInvite.InviteType.ALL_USER) {
        say(player.server, inviter_info, {
          channel: ChatChannelType.ChatChannelWorld,
          msg_type: ChatMsgType.ChatMsgTableInvite,
          param: { mode_id: room.mode, table_id: room.id },
        })
        return
      }
      const other = player.server.player(dest_user_id)
      if (other) {
        other.show(cmsg.CNotifyTableInvite, { inviter_info, mode_id: room.mode, table_id: room.id })
        return
      }
      const friend = person(player, dest_user_id)
      if (!friend) return errors.noPlayer
      // The server's own players come when they are asked.
      player.server.later(3000, () => {
        // Everything is checked again when the timer fires: meanwhile the room may have filled up
        // or closed, or the friend may have been seated already.
        const [seat] = freeSeats(room)
        if (seat && open.has(room.id) && !seatOf(room, dest_user_id)) sit(room, seat, { user: friend, isReady: true })
      })
    },
  },
}
