/*
 * Handles what clients ask of rooms: opening, entering, watching, inviting, changing and starting
 * them. Most handlers first look the room up through seatedIn or hostedBy, often wrapped in
 * waiting; each of these gives either the room or an error number, which the handler returns at
 * once. The change itself is left to Room and its spectators, which hold the state. A handler
 * answers with a number for an error, with fields for the reply, or with nothing. The hooks for
 * connections work together through lostSeats: what a player lost while he was away is noted there
 * and told at his next greeting.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { closing } from '#server/connections/closing'
import { modeOf, modeRefusal } from '#server/contests/modes'
import { leaveContest } from '#server/contests/playContest'
import { battleOf } from '#server/contests/runningBattles'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { payForLine } from '#server/inventory/payForLine'
import type { Player } from '#server/Player'
import { tellLapse } from '#server/people/lapse'
import { hears, person, personOf } from '#server/people/people'
import { computers, robots } from '#server/people/robots'
import { say } from '#server/say'
import { rows } from '#server/tables'
import { addLastingRooms, inviteIntoRoom, lasting } from './friends'
import { lostSeats, openRooms, Room, roomOf } from './Room'
import { appoint, isJudge } from './Spectators'

const { ChatChannelType, ChatMsgType, TableSettingSpectateType } = gameconf
const { LEAVE_TABLE_REASON_SELF_REQ, LEAVE_TABLE_REASON_HOST_KICK, LEAVE_TABLE_REASON_SPECTATE, LEAVE_TABLE_OFFLINE } =
  gamedef.LeaveTableReason
const {
  LEAVE_SPECTATE_REASON_SELF_REQ,
  LEAVE_SPECTATE_REASON_HOST_KICK,
  LEAVE_SPECTATE_REASON_OFFLINE,
  LEAVE_SPECTATE_REASON_SIT_DOWN,
} = gamedef.LeaveSpectateReason
const { NOTIFY_TYPE_SEAT_TO_SPECTATE, NOTIFY_TYPE_SPECTATE_TO_SEAT } = cmsg.CNotifyTableInfo.NotifyType
/** Friends whom the server plays need a moment. */
const friendArrivalMs = 3000
/**
 * This is text like any argument of a command, and turned into a number only when the command
 * runs.
 */
const casualRoom = '31'

const isSpectated = (room: Room) => room.setting.is_spectate_allowed
/** Keyboards leave a blank behind a word, which nobody sees. */
const password = (text: string) => text.trim().slice(0, rows('global_conf', 'GlobalConf')[0]?.MaxTablePasswordLen ?? 8)

/**
 * One of three things is enough: the room has no password, the text matches it after the same
 * trimming and cutting, or the player was invited. A password of blanks alone is trimmed to
 * nothing and locks no room.
 */
const isOpenTo = (room: Room, player: Player, table_pwd: string) =>
  !room.setting.pw || room.setting.pw === password(table_pwd) || room.expects(player)

/**
 * Only the mode of the room is needed, so create can call this before there is a room. The
 * password is stored already trimmed and cut: '1234 ' is kept as '1234'.
 */
function settingOf(room: Pick<Room, 'mode'>, request: Omit<gamedef.TableSetting, 'toJSON'>): gamedef.TableSetting {
  // A mode that says nothing about spectators cannot be watched, whatever the host asks for.
  const canBeWatched = room.mode.SpectateOption?.includes(TableSettingSpectateType.TSSTOpen) ?? false
  return new gamedef.TableSetting({
    pw: password(request.pw),
    seat_mode: request.seat_mode,
    is_spectate_allowed: request.is_spectate_allowed && canBeWatched,
  })
}

/** The room where the player sits, or that the player hosts; otherwise the error. */
function seatedIn(player: Player): Room | number {
  const room = roomOf(player)
  // Spectators belong to a room too, but have no seat in it; for them the answer is the same as
  // for somebody in no room.
  return room && !room.spectators.has(player) ? room : errors.noTable
}
function hostedBy(player: Player): Room | number {
  const room = seatedIn(player)
  // An error from seatedIn is passed on as it is, so the caller learns whether there is no room or
  // merely no right to it.
  return typeof room === 'number' || room.host.player === player ? room : errors.notHost
}
/** The same room while nobody plays there: a battle knows its players by their seats. */
const waiting = (room: Room | number) => (typeof room !== 'number' && room.table ? errors.tableStarted : room)

/** Whoever comes to watch, or is ready, lets a host whom the server plays begin a battle: not before maintenance. */
const isTooLate = ({ host, table, server }: Room) => !host.player && !table && closing.has(server)

function create(player: Player, request: cmsg.CReqTableCreate) {
  const mode = modeOf(request.game_mode)
  if (!mode?.IsAllowCreateTable) return errors.badRequest
  const error = player.isBusy ? errors.atTable : modeRefusal(player, mode)
  if (error) return error
  const { table_pwd: pw, seat_mode, is_spectate_allowed } = request
  // The client keeps the number and the mode of the reply before it hears of the room itself.
  const host = { user: personOf(player), player, isReady: false }
  const room = new Room(player.server, mode, host, settingOf({ mode }, { pw, seat_mode, is_spectate_allowed }))
  player.show(cmsg.CNotifyTableInfo, room.info)
  return { table_id: room.id, game_mode: mode.ModeId }
}

/**
 * The order of the checks decides the answer: a wrong password is reported even if the room is
 * full or playing. These three refusals carry the number of the room and whether it can be
 * watched.
 */
function join(player: Player, table_id: number, table_pwd: string) {
  const room = openRooms(player.server).get(table_id)
  if (!room) return errors.noTable
  const isWatching = room.spectators.has(player)
  // Watching makes a player busy as well. Whoever watches this very room may still sit down in it;
  // whoever watches another may not.
  if (player.isBusy && !isWatching) return errors.atTable
  const refuse = (error_code: number) => ({ error_code, table_id, is_spectate_allowed: isSpectated(room) })
  if (!isOpenTo(room, player, table_pwd)) return refuse(errors.wrongTablePassword)
  if (room.table) return refuse(errors.tableStarted)
  if (!room.freeSeats.length) return refuse(errors.tableFull)
  const error = modeRefusal(player, room.mode)
  if (error) return error
  // He has to be off the list of spectators before he sits, since seatedIn finds no seat for
  // anybody who is still on it.
  if (isWatching) room.spectators.leave(player, LEAVE_SPECTATE_REASON_SIT_DOWN)
  room.sit(player, isWatching ? NOTIFY_TYPE_SPECTATE_TO_SEAT : undefined)
  return { table_id, is_spectate_allowed: isSpectated(room) }
}

/**
 * There are two ways in. Without is_switch a player who is free comes from outside and may name
 * whom he wants to see; with it somebody gives up his seat in this room, and dest_user_id is not
 * used.
 */
function spectate(player: Player, { table_id, table_pwd, is_switch, dest_user_id }: cmsg.CReqTableSpectate): number {
  const room = openRooms(player.server).get(table_id)
  if (!room) return errors.noTable
  if (!isSpectated(room)) return errors.noSpectators
  if (!isOpenTo(room, player, table_pwd)) return errors.wrongTablePassword
  if (!is_switch) {
    if (player.isBusy) return errors.atTable
    if (isTooLate(room)) return errors.closing
    room.spectators.enter(player, dest_user_id)
    room.spectators.show(player)
    room.waitForHost()
    return 0
  }
  // In a running battle only a player who has fallen may change over; whoever still fights is
  // refused.
  const canGo = room.canSpare(player) && (!room.table || room.hasFallen(player))
  if (seatedIn(player) !== room || !canGo) return errors.badRequest
  // The seat is given up first and the watching begins after it. The notice then copies the info
  // of the room as it is without him, marked as a change from the seat.
  room.leave(player.id, LEAVE_TABLE_REASON_SPECTATE)
  room.spectators.enter(player)
  player.show(cmsg.CNotifyTableInfo, { ...room.info, notify_type: NOTIFY_TYPE_SEAT_TO_SPECTATE })
  room.tellWait([player])
  room.spectators.watch(player)
  room.waitForHost()
  return 0
}

function addComputers(player: Player, { fill_all_empty_seat, seat }: cmsg.CReqTableEnterRobot): number {
  const room = waiting(hostedBy(player))
  if (typeof room === 'number') return room
  const free = room.freeSeats
  // A seat of 0 or none takes the first free one, and seat 2 takes just that. If seat 2 is taken
  // or closed nothing is left, and the answer is a full room.
  const chosen = fill_all_empty_seat ? free : free.filter(each => !seat || each === seat).slice(0, 1)
  if (!chosen.length) return errors.tableFull
  // The search for a computer runs anew for each seat, so one that was seated a moment ago is
  // passed over and nobody sits twice.
  for (const each of chosen)
    room.seat({ user: computers().find(one => !room.seatOf(one.user_id))!, isReady: true }, each)
  return 0
}

function invite(player: Player, { dest_user_id, invite_type }: cmsg.CReqTableSendInvite) {
  const room = roomOf(player)
  if (!room) return errors.noTable
  const { server } = player
  const { id: table_id, mode } = room
  const inviter_info = personOf(player)
  // An invitation to everybody is a paid line in the world channel. It puts nobody on the list of
  // the invited, so a password is still asked for.
  if (invite_type === cmsg.CReqTableSendInvite.InviteType.ALL_USER) {
    const error = payForLine(player, ChatMsgType.ChatMsgTableInvite)
    if (error) return error
    say(server, inviter_info, {
      channel: ChatChannelType.ChatChannelWorld,
      msg_type: ChatMsgType.ChatMsgTableInvite,
      param: { mode_id: mode.ModeId, table_id },
    })
    return
  }
  const user = person(player, dest_user_id)
  if (!user) return errors.noPlayer
  const other = server.player(dest_user_id)
  // A guest who may not play this mode can still be invited if the room can be watched.
  if (other && !isSpectated(room) && modeRefusal(other, mode)) return errors.guestNotReady
  if (other) {
    // The invitation counts even if it is not shown to the guest because he does not hear the
    // inviter: he may enter without the password.
    room.invite(dest_user_id, player)
    if (hears(other, player.id)) other.show(cmsg.CNotifyTableInvite, { inviter_info, mode_id: mode.ModeId, table_id })
  } else {
    // Here no player stands behind the id, so the server plays the friend. Room, battle and seats
    // are looked at only when he arrives, as all of them may have changed during the three
    // seconds.
    server.later(friendArrivalMs, () => {
      const canCome =
        openRooms(server).has(room.id) && !room.table && room.freeSeats.length && !room.seatOf(dest_user_id)
      if (canCome) room.seat({ user, isReady: true })
    })
  }
  const hasCome = () => !!room.seatOf(dest_user_id) || (!!other && room.spectators.has(other))
  // The invitation is still open only as long as the inviter is in the same room, no battle runs
  // and the guest neither sits nor watches there.
  tellLapse(player, user, () => roomOf(player) === room && !room.table && !hasCome())
  return { dest_user_id }
}

/**
 * The host learns the first thing that stands in the way: no room or no right, a battle already
 * running, maintenance, and last a player who is not ready.
 */
function start(player: Player): number {
  const room = waiting(hostedBy(player))
  if (typeof room === 'number') return room
  if (closing.has(player.server)) return errors.closing
  if (!room.isReady) return errors.notReady
  room.start()
  return 0
}

/** Rooms that players open for each other, and their spectators. */
export default {
  world: () => ({ rooms: { last: 0 } }),
  start({ store }) {
    // The count is only ever raised here. If it stands at 1000 and the highest room of the house
    // is 1002, it becomes 1002; a count above that stays.
    const rooms = store.touch('rooms')
    // An older server that nobody entered has not counted the rooms of the house.
    rooms.last = Math.max(rooms.last, ...lasting.keys())
  },
  prepare: ({ server }) => addLastingRooms(server),
  greet(player) {
    const room = roomOf(player)
    if (room?.spectators.has(player)) room.spectators.back(player)
    // The own battle comes back by itself, and brings its table along.
    else if (room && !battleOf(player)) {
      room.show(player)
      room.tellUser(player)
    }
    // The reason was noted while he was away, or when his seat was lost. It is deleted after it is
    // told, so the next login stays silent.
    const why = lostSeats.get(player)
    // Without the table's number: the client has forgotten it.
    if (why) player.show(cmsg.CNotifyTableLeave, { leave_user_id: player.id, why })
    lostSeats.delete(player)
  },
  away(player) {
    const room = roomOf(player)
    // A battle deals with an absent player itself, so neither his readiness nor the notice to the
    // room is touched.
    if (!room || battleOf(player)) return
    // Nobody can start with whoever may not be there.
    if (!room.table) room.setReady(player.id, false)
    room.tellUser(player)
  },
  leave(player) {
    // Until the battle is over the player may come back to it, and then to the room.
    if (battleOf(player)) return
    const room = roomOf(player)
    room?.leave(player.id, LEAVE_TABLE_OFFLINE)
    // Past this point are only spectators. Their reason is noted here, so that greet can tell it
    // when they come back.
    if (!room?.spectators.has(player)) return
    room.spectators.leave(player, LEAVE_SPECTATE_REASON_OFFLINE)
    lostSeats.set(player, LEAVE_TABLE_OFFLINE)
  },
  limits: {
    // Otherwise a password is soon guessed.
    CReqTableJoin: { atOnce: 10, seconds: 5 },
    CReqTableSpectate: { atOnce: 10, seconds: 5 },
    CReqTableSendInvite: { atOnce: 10, seconds: 3 },
  },
  requests: {
    CReqTableCreate: create,
    CReqTableJoin: (player, { table_id, table_pwd }) => join(player, table_id, table_pwd),
    // The first room that fits is taken, in the order in which the map holds them. It has no
    // password, so the empty one passes, and join still checks whether the player is busy or
    // refused by the mode.
    CReqTableQuickJoin(player, { game_mode }) {
      const room = [...openRooms(player.server).values()].find(each => {
        return each.mode.ModeId === game_mode && !each.setting.pw && !each.table && each.freeSeats.length
      })
      return room ? join(player, room.id, '') : errors.noTable
    },
    CReqTableLeave(player) {
      // In a battle the request means the battle, not the seat; what becomes of the seat is
      // decided elsewhere.
      if (battleOf(player)) {
        leaveContest(player)
        return
      }
      const room = seatedIn(player)
      if (typeof room === 'number') return room
      room.leave(player.id, LEAVE_TABLE_REASON_SELF_REQ)
    },
    CReqTableReady(player, { is_ready }) {
      const room = waiting(seatedIn(player))
      if (typeof room === 'number') return room
      // Before maintenance only getting ready is refused, and only with a host whom the server
      // plays. Taking readiness back is still possible.
      if (is_ready && isTooLate(room)) return errors.closing
      room.setReady(player.id, is_ready)
    },
    CReqTableStart: start,
    CReqTableKick(player, { dest_user_id }) {
      const room = waiting(hostedBy(player))
      if (typeof room === 'number') return room
      if (dest_user_id === player.id) return errors.badRequest
      room.leave(dest_user_id, LEAVE_TABLE_REASON_HOST_KICK)
      // Without this an invited guest could return past the password right after being sent away.
      room.disinvite(dest_user_id)
    },
    CReqTableEnterRobot: addComputers,
    CReqTableModifySetting(player, request) {
      const room = waiting(hostedBy(player))
      if (typeof room === 'number') return room
      room.set(settingOf(room, request))
    },
    CReqTableChangeSeat(player, { dest_seat }) {
      const room = waiting(seatedIn(player))
      if (typeof room === 'number') return room
      // Taken and closed seats are both missing from the free ones, and so is a number that does
      // not exist.
      if (!room.freeSeats.includes(dest_seat)) return errors.badRequest
      room.move(player.id, dest_seat)
    },
    CReqTableChangeSeatStatus(player, { seat_pos, is_close }) {
      const room = waiting(hostedBy(player))
      if (typeof room === 'number') return room
      // Seats are counted from 1, so a mode for four players has 1 to 4, and 0 or 5 is refused. A
      // seat where somebody sits cannot be closed either.
      const isThere = seat_pos >= 1 && seat_pos <= room.mode.MaxPlayerCount
      if (!isThere || room.seats.has(seat_pos)) return errors.badRequest
      room.closeSeat(seat_pos, is_close)
    },
    CReqTableSendInvite: invite,
    CReqTableSpectate: spectate,
    CReqTableSpectateLeave(player) {
      // Whoever is in no room gets no error: there is nothing to leave.
      roomOf(player)?.spectators.leave(player, LEAVE_SPECTATE_REASON_SELF_REQ)
    },
    CReqTableSpectateChangeUser(player, { dest_user_id }) {
      const room = roomOf(player)
      if (!room?.spectators.has(player) || !room.seatOf(dest_user_id)) return errors.noPlayer
      room.spectators.watch(player, dest_user_id)
    },
    CReqTableKickSpectator(player, { user_id }) {
      // The room is not wrapped in waiting, so the host may send spectators away during a battle
      // too.
      const room = hostedBy(player)
      if (typeof room === 'number') return room
      const other = player.server.player(user_id)
      if (other && isJudge(other)) return errors.badRequest
      if (other) room.spectators.leave(other, LEAVE_SPECTATE_REASON_HOST_KICK)
      // The invitation is withdrawn even if the server does not find the player.
      room.disinvite(user_id)
    },
  },
  commands: {
    tableinvite: {
      usage: '[mode]',
      help: 'a friend invites into his room, and starts the battle once the player is ready',
      run(player, [mode_id = casualRoom]) {
        inviteIntoRoom(player, robots()[0]!, Number(mode_id))
      },
    },
    judge: {
      help: 'makes the player a judge, who sees all hands while he watches',
      run(player) {
        appoint(player)
        const room = roomOf(player)
        // Whoever is already watching must be shown the hands now; otherwise the appointment alone
        // is enough.
        if (room?.spectators.has(player)) room.spectators.welcomeJudge(player)
      },
    },
  },
} satisfies Feature
