/*
 * Takes the server's messages about the table and brings them into TableDataMgr, then tells the
 * windows through GameCore events. The map at the end names the handler for each message; short
 * ones stand there, longer ones are functions above. The data is changed before the event goes
 * out, because listeners such as TableWin read the manager again when they redraw. Replies that
 * refuse a request only lead to a message for the player.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Notices } from '#core/server/Notices'
import { TableDataMgr } from '#core/TableDataMgr'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { showTableRefusal } from '#ui/ways/confirms'
import { onInvite } from './join/onInvite'

const { ChatChannelTable } = gameconf.ChatChannelType
const { LEAVE_SPECTATE_REASON_SIT_DOWN, LEAVE_SPECTATE_REASON_HOST_KICK, LEAVE_SPECTATE_REASON_SYS_KICK } =
  gamedef.LeaveSpectateReason

const table = TableDataMgr.instance

/**
 * A change of seat is played as leaving and joining again. Somebody who is not at the table is
 * passed over.
 */
function onChangeSeat({ user_id, to_seat }: cmsg.CNotifyTableChangeSeat): void {
  const user_info = table.getTableUserInfo(user_id)
  if (!user_info) return
  // The user was looked up before this, since he is taken from the table here. He must have his
  // new seat before he joins again.
  table.leave(user_id)
  user_info.seat = to_seat
  const join = new cmsg.CNotifyTableOtherJoin({ user_info, table_id: table.tableId })
  table.onNotifyTalbeJoin(join)
  GameCore.emit(GameCore.UPDATA_TABLE_CHANGE_SEAT, join)
}

function onSpectatorEnter({ spectator }: cmsg.CNotifyTableSpectatorEnter): void {
  if (!spectator) return
  // The player's own entry also makes him a spectator in the manager; like everyone else he is
  // then added to the list.
  if (spectator.user_id === GameCore.myUserData.userId) {
    table.spectatorInfo = spectator
    GameCore.emit(GameCore.UPDATE_SPECTATORINFO)
  }
  table.addSpectator(spectator)
}

function onSpectatorLeave({ table_id, user_id, reason }: cmsg.CNotifyTableSpectatorLeave): void {
  if (table_id !== table.tableId) return
  // The player himself stops watching, and the whole table is cleared. For anybody else only the
  // list changes.
  if (table.spectatorInfo?.user_id === user_id) {
    // Whoever sits down stays in the room: with false TableWin keeps its window open.
    const leavesTable = reason !== LEAVE_SPECTATE_REASON_SIT_DOWN
    if (reason === LEAVE_SPECTATE_REASON_HOST_KICK) GameCore.tellOnArrival(words_ch.table_kick)
    if (reason === LEAVE_SPECTATE_REASON_SYS_KICK) GameCore.tellOnArrival(words_ch.table_gone)
    // Has to come before the events: TableWin closes on UPDATE_SPECTATORINFO only if there is no
    // tableInfo any more.
    table.clear()
    if (GameCore.isInGame) GameCore.gotoLobby()
    GameCore.emit(GameCore.UPDATE_SPECTATORINFO, leavesTable)
    if (leavesTable) GameCore.emit(GameCore.UPDATE_TABLE_DATA)
    // The list went with the table.
    GameCore.emit(GameCore.UPDATE_SPECTTORLIST)
  }
  table.deleteSpectator(user_id)
}

/**
 * Lists for another table are dropped. The event carries no user id, which makes SpectatorListView
 * build all its rows anew.
 */
function replaceSpectators(tableId: number, spectators: cmsg.CNotifyTableSpectatorEnter.Spectator[]): void {
  if (tableId !== table.tableId) return
  table.spectatorList = spectators
  GameCore.emit(GameCore.UPDATE_SPECTTORLIST)
}

/** Only to whoever wants to join something better than words is offered where no seat is free or a game has begun. */
function tellRefusal({ error_code }: { error_code: number }): void {
  // Only codes in this set are shown; others pass without a word here.
  if (WebSocketMgr.isnotErrorIds.has(error_code)) GameCore.showErrorMsg(error_code)
}

/** The table the player sits at or watches. */
export const tableNotices: Notices = {
  [ProtoBufId.CMSG_CRESPTABLECREATE]: reply => table.onRespCreateTable(reply),
  // Whoever follows an invitation may have no window open.
  [ProtoBufId.CMSG_CRESPTABLEJOIN]: showTableRefusal,
  [ProtoBufId.CMSG_CRESPTABLESPECTATE]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLEREADY]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLESTART]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLEKICK]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLEENTERROBOT]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLEMODIFYSETTING]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLECHANGESEAT]: tellRefusal,
  [ProtoBufId.CMSG_CRESPTABLECHANGESEATSTATUS]: tellRefusal,
  // With table_id 0 and the users 11 and 12 the place is the text "11,12"; otherwise it is the
  // number of the table.
  [ProtoBufId.CMSG_CNOTIFYTABLEINFO]: notice => {
    // Tables of matches have no number: there the people are the place.
    const place = notice.table_id || notice.user_info.map(each => each.user_info?.user_id).join()
    SocialDataMgr.instance.enterPlace(ChatChannelTable, place)
    table.tableInfo = notice
  },
  // No event is sent from here: TableWin listens to the socket for this message itself.
  [ProtoBufId.CMSG_CNOTIFYTABLEOTHERJOIN]: notice => table.onNotifyTalbeJoin(notice),
  [ProtoBufId.CMSG_CNOTIFYTABLELEAVE]: notice => table.onNotifyTableLeave(notice),
  [ProtoBufId.CMSG_CNOTIFYTABLEUSERBASEINFO]: notice => table.updateTableUserInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYTABLEREADY]: notice => {
    table.onNotifyTableReady(notice)
    GameCore.emit(GameCore.UPDATE_TABLE_READY)
  },
  // The notice goes along with the event, as TableWin reads the new host's id from it.
  [ProtoBufId.CMSG_CNOTIFYTABLEHOST]: notice => {
    table.onNotifyTableHost(notice)
    GameCore.emit(GameCore.UPDATA_TABLE_HOST, notice)
  },
  // Whoever reloads the page hears it before the room opens.
  [ProtoBufId.CMSG_CNOTIFYWAITHOSTSTARTGAME]: notice => table.onWaitForHost(notice),
  [ProtoBufId.CMSG_CNOTIFYTABLESETTING]: notice => {
    table.onNotifyTableSetting(notice)
    GameCore.emit(GameCore.UPDATA_TABLE_SETTING, notice)
  },
  [ProtoBufId.CMSG_CNOTIFYTABLESEATSTATUS]: notice => {
    table.onNotifyLockSeat(notice)
    GameCore.emit(GameCore.UPDATA_TABLE_LOCKSEAT, notice)
  },
  [ProtoBufId.CMSG_CNOTIFYTABLECHANGESEAT]: onChangeSeat,
  [ProtoBufId.CMSG_CNOTIFYTABLEINVITE]: notice => onInvite(notice, true),

  [ProtoBufId.CMSG_CNOTIFYTABLESPECTATORSLIST]: ({ table_id, spectators }) => replaceSpectators(table_id, spectators),
  // An empty list takes the same way as a full one, including the check of the table.
  [ProtoBufId.CMSG_CNOTIFYTABLECLEARSPECTATORS]: ({ table_id }) => replaceSpectators(table_id, []),
  [ProtoBufId.CMSG_CNOTIFYTABLESPECTATORENTER]: onSpectatorEnter,
  [ProtoBufId.CMSG_CNOTIFYTABLESPECTATORLEAVE]: onSpectatorLeave,
  // Sent without an argument, so for TableWin it does not count as leaving.
  [ProtoBufId.CMSG_CNOTIFYTABLESPECTATETARGET]: notice => {
    table.spectatorTarget = notice
    GameCore.emit(GameCore.UPDATE_SPECTATORINFO)
  },
}
