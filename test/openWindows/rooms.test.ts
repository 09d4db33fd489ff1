/*
 * Puts the room window through what others do at the table, once for each of two modes, and then
 * the window for creating a room. The happenings act on the server's room directly, while the room
 * itself is created by a request of the client.
 */
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, gamedef } from '#schema/messages'
import { type Room, roomOf } from '#server/features/rooms/Room'
import { robots } from '#server/people/robots'
import { until } from '#test/players/liveGame'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { type News, ofLine, own } from './news'

const [casual2v2, manyGods] = [32, 34]
const { LEAVE_TABLE_REASON_SELF_REQ } = gamedef.LeaveTableReason
const { TSSMTFix } = gameconf.TableSettingSeatModeType
const [friend, other] = robots()

/**
 * Looks the room up when the thing happens, not when the list is built; the player must be in a
 * room by then.
 */
const inRoom =
  (happen: (room: Room) => unknown): News[string] =>
  ({ player }) =>
    happen(roomOf(player)!)

/**
 * The order matters: the friend has to sit before he can be ready, move or leave. Free seats are
 * read anew each time.
 */
const ofRoom: News = {
  'somebody sits down': inRoom(room => room.seat({ user: friend!, isReady: false })),
  'somebody else does': inRoom(room => room.seat({ user: other!, isReady: true })),
  'he is ready': inRoom(room => room.setReady(friend!.user_id, true)),
  'he takes another seat': inRoom(room => room.move(friend!.user_id, room.freeSeats[0]!)),
  'a seat is closed': inRoom(room => room.closeSeat(room.freeSeats[0]!, true)),
  'he leaves': inRoom(room => room.leave(friend!.user_id, LEAVE_TABLE_REASON_SELF_REQ)),
  'other rules': inRoom(room =>
    room.set(new gamedef.TableSetting({ pw: '77', seat_mode: TSSMTFix, is_spectate_allowed: true })),
  ),
  'another common deck': own['another common deck']!,
  'cards are gone': own['cards are gone']!,
}

for (const mode of [casual2v2, manyGods]) {
  keepUp(`a room of mode ${mode}`, [[WinMgr.TABLE]], ofRoom, async ({ player }) => {
    WebSocketMgr.instance.ReqCreateTable(mode)
    // Waits for both sides: the server's room and the client's window.
    await until(() => roomOf(player) && WinMgr.getWin(WinMgr.TABLE))
  })
}
keepUp('the way into a room', [[WinMgr.CREATE_TABLE]], { ...own, ...ofLine })
