/*
 * Decides what a touched seat offers and what each entry does when chosen. An occupied seat, a
 * closed one and an open one each have their own list, which also depends on whether the player is
 * host or spectator. The phone menu and the mouse menu both take their entries from here and
 * differ only in the text they show.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** The touched seat. */
export interface SeatMenuRequest {
  /** 0 on an empty one. */
  userid: number
  /**
   * `seatMenu` reads this and `isLock` only while `userid` is 0.
   */
  seat: number
  isLock: boolean
}

export interface SeatMenuEntry {
  phoneText: string
  pcText: string
  run(): void
  /** The menu stays until the seat offers something else. */
  staysOpen?: boolean
}

const entry = (phoneText: string, pcText: string, run: () => void): SeatMenuEntry => ({ phoneText, pcText, run })

/** What the player may do with a seat. */
export function seatMenu(request: SeatMenuRequest): SeatMenuEntry[] {
  if (request.userid) return occupied(request.userid)
  return request.isLock ? closed(request.seat) : open(request.seat)
}

/**
 * The host gets kick and info for a person but only kick for a robot. Anyone else gets info for a
 * person and an empty list for a robot.
 */
function occupied(userId: number): SeatMenuEntry[] {
  const kick = entry(words_ch.TableMenuViewMobie5, words_ch.TableMenuView, () =>
    WebSocketMgr.instance.ReqTableKick(userId),
  )
  const info = entry(words_ch.TableMenuViewMobie6, words_ch.TableMenuView1, () =>
    WinMgr.showWin(WinMgr.USER, WinMgr.Hide, userId),
  )
  return [...(TableDataMgr.instance.selfIsHost ? [kick] : []), ...(UserDataMgr.isRobot(userId) ? [] : [info])]
}

function closed(seat: number): SeatMenuEntry[] {
  const reopen = () => WebSocketMgr.instance.ReqTableChangeSeatStatus(seat, false)
  return [entry(words_ch.TableMenuViewMobie, words_ch.TableMenuView2, reopen)]
}

function open(seat: number): SeatMenuEntry[] {
  const socket = WebSocketMgr.instance
  const sit: SeatMenuEntry = {
    ...entry(words_ch.TableMenuViewMobie7, words_ch.TableMenuViewMobie7, sitDown),
    staysOpen: true,
  }
  // Stands before the check for the host, so a spectator is offered nothing but sitting down.
  if (TableDataMgr.isSpectator) return [sit]
  const move = entry(words_ch.TableMenuViewMobie2, words_ch.TableMenuView4, () => socket.ReqTableChangeSeat(seat))
  if (!TableDataMgr.instance.selfIsHost) return [move]
  return [
    entry(words_ch.TableMenuViewMobie1, words_ch.TableMenuView3, invite),
    move,
    entry(words_ch.TableMenuViewMobie3, words_ch.TableMenuView5, () => socket.ReqTableEnterRobot(false, seat)),
    entry(words_ch.TableMenuViewMobie4, words_ch.TableMenuView6, () => socket.ReqTableChangeSeatStatus(seat, true)),
  ]
}

/**
 * Does nothing if the mode of the room is not in the tables.
 */
function invite(): void {
  const { gameMode } = TableDataMgr.instance
  if (ModeDataMgr.getModeByid(gameMode)) WinMgr.showWin(WinMgr.LADDERINVITEWIN, WinMgr.None, gameMode)
}

/**
 * Reads the state again on the tap, because this entry leaves the menu open: once the player sits,
 * another tap sends nothing.
 */
function sitDown(): void {
  const { tableInfo, roomPassword } = TableDataMgr.instance
  if (!TableDataMgr.isSpectator || !tableInfo) return
  WebSocketMgr.instance.ReqJoinTable(tableInfo.table_id, roomPassword)
}
