/*
 * Builds the messages for tables, spectators, matching, teams, arenas, competitions and ladders,
 * and extends the account requests. The methods hand their arguments to SendData under the
 * message's field names and neither track nor check whether the player is at a table or in a team.
 * A few do more: they turn a password into text, translate a flag into a seat mode, or look up the
 * item for an arena refresh.
 */
import { ItemDataMgr } from '#common/ItemDataMgr'
import { cmsg, gameconf, type gamedef, type Init } from '#schema/messages'
import { ProtoBufId } from '../ProtoBufId'
import { AccountRequests } from './AccountRequests'

/**
 * Read once when the module loads, so the schema's enums have to exist by then.
 */
const { TSSMTFix, TSSMTRandom } = gameconf.TableSettingSeatModeType

/** Rooms, spectators, matching, teams, arena, ladder and tournaments. */
export abstract class TableRequests extends AccountRequests {
  ReqQuickStart(game_mode: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEQUICKJOIN, { game_mode })
  }

  /**
   * The password may be a number and is sent as text: 1234 becomes '1234', and without one the
   * field is ''. Leading zeros survive only if the caller passes text.
   */
  ReqJoinTable(
    table_id: number,
    password: string | number = '',
    req_type = cmsg.CReqTableJoin.ReqType.TYPE_TABLE,
  ): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEJOIN, { table_id, table_pwd: String(password), req_type })
  }

  /** The second and third argument are left over from an older protocol. */
  ReqCreateTable(
    game_mode: number,
    _waitTime = 15,
    _name = '',
    table_pwd = '',
    is_spectate_allowed = false,
    seat_mode = TSSMTRandom,
  ): void {
    // The two underscore arguments are dropped, yet they hold their places: ReqCreateTable(2,
    // undefined, undefined, '77') sends game_mode 2, table_pwd '77', no spectators and random
    // seats.
    this.SendData(ProtoBufId.CMSG_CREQTABLECREATE, { game_mode, table_pwd, is_spectate_allowed, seat_mode })
  }

  ReqTablePrepare(is_ready: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEREADY, { is_ready })
  }

  ReqLeaveTable(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLELEAVE, {})
  }

  ReqTableKick(dest_user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEKICK, { dest_user_id })
  }

  ReqTableStart(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESTART, {})
  }

  /**
   * Uses the same id as ReqTableStart, but passes no message at all, so the frame carries the id
   * alone.
   */
  StartGame(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESTART)
  }

  /**
   * seat is sent as 0 when left out, also when fill_all_empty_seat is false; to fill one
   * particular seat the caller must name it.
   */
  ReqTableEnterRobot(fill_all_empty_seat: boolean, seat = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEENTERROBOT, { fill_all_empty_seat, seat })
  }

  /**
   * The password field is called pw in this message and table_pwd in the others. redacted knows
   * both names.
   */
  ReqTableModifySetting(pw: string, fixedSeats: boolean, is_spectate_allowed: boolean): void {
    const seat_mode = fixedSeats ? TSSMTFix : TSSMTRandom
    this.SendData(ProtoBufId.CMSG_CREQTABLEMODIFYSETTING, { pw, seat_mode, is_spectate_allowed })
  }

  ReqTableChangeSeat(dest_seat: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLECHANGESEAT, { dest_seat })
  }

  ReqTableChangeSeatStatus(seat_pos: number, is_close: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLECHANGESEATSTATUS, { seat_pos, is_close })
  }

  /**
   * dest_user_id may be null and is then sent as null beside invite_type; the argument itself
   * cannot be left out.
   */
  ReqTableInvite(dest_user_id: number | null, invite_type: cmsg.CReqTableSendInvite.InviteType, mode_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESENDINVITE, { dest_user_id, invite_type, mode_id })
  }

  /**
   * Takes the password as text only and has no default for it, unlike ReqJoinTable.
   */
  ReqTableLookon(table_id: number, table_pwd: string, is_switch = false): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESPECTATE, { table_id, table_pwd, is_switch })
  }

  ReqLeaveLookon(): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESPECTATELEAVE, {})
  }

  /**
   * Expects the id of the user to watch, not a seat number, although the name speaks of a seat.
   */
  ReqTableChangeLookOnSeat(dest_user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLESPECTATECHANGEUSER, { dest_user_id })
  }

  /**
   * Removes a spectator; ReqTableKick uses a different message for those at the table.
   */
  ReqKickLooker(user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTABLEKICKSPECTATOR, { user_id })
  }

  ReqMatch(season_id: number, mode_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQSTARTMATCH, { season_id, mode_id })
  }

  ReqCancelMatch(): void {
    this.SendData(ProtoBufId.CMSG_CREQLEAVEMATCH, {})
  }

  ReqMatchConfirm(is_ready: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQMATCHCONFIRM, { is_ready })
  }

  ReqCreateTeam(mode_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCREATETEAM, { mode_id })
  }

  ReqTeamInvite(dest_user_id: number | null, invite_type: cmsg.CReqTeamSendInvite.InviteType, mode_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMSENDINVITE, { dest_user_id, invite_type, mode_id })
  }

  /**
   * Joins a team by its team_id; tables are joined through ReqJoinTable.
   */
  ReqJoin(team_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMJOIN, { team_id })
  }

  ReqInviteReject(team_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMINVITEREJECT, { team_id })
  }

  ReqTeamLeave(): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMLEAVE, {})
  }

  ReqTeamKickUser(dest_user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMKICKUSER, { dest_user_id })
  }

  ReqTeamPrepare(is_prepare: boolean): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMPREPARE, { is_prepare })
  }

  ReqJoinArena(arena_type: number): void {
    this.SendData(ProtoBufId.CMSG_CREQARENAJOIN, { arena_type })
  }

  ReqArenaSelect(id: number, select_type: cmsg.CNotifyArenaSelectData.SelectType, arena_type: number): void {
    this.SendData(ProtoBufId.CMSG_CREQARENASELECT, { id, select_type, arena_type })
  }

  ReqArenaGiveup(arena_type: number): void {
    this.SendData(ProtoBufId.CMSG_CREQARENAGIVEUP, { arena_type })
  }

  ReqArenaGetReward(arena_type: number): void {
    this.SendData(ProtoBufId.CMSG_CREQARENAREWARD, { arena_type })
  }

  ReqArenaChangeHeroList(): void {
    // Takes the first item id of the refresh type: [501, 502] gives 501. With no list or an empty
    // one item_id is undefined, and the request is sent all the same.
    const item_id = ItemDataMgr.getItemIdsByType(gameconf.ItemType.ITArenaHeroRefresh)?.[0]
    // The arena type is fixed to GAT1v1 here, whereas the other arena requests let the caller
    // choose.
    this.SendData(ProtoBufId.CMSG_CREQARENAREFRESHHEROLIST, { arena_type: gameconf.GameArenaType.GAT1v1, item_id })
  }

  ReqCompetitionSignUp(comp_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPETITIONSIGNUP, { comp_id })
  }

  ReqCompetitionEditDeck(comp_id: number, src_hero_id: number, deck: Init<gamedef.CompetitionDeck>): void {
    this.SendData(ProtoBufId.CMSG_CREQCOMPETITIONEDITDECK, { comp_id, src_hero_id, deck })
  }

  ReqLadderAddDeck(ladder_type: number, season_id: number, deck: Init<gamedef.LadderDeck>): void {
    this.SendData(ProtoBufId.CMSG_CREQLADDERADDNEWDECK, { ladder_type, season_id, deck })
  }

  /**
   * Differs from ReqLadderAddDeck by src_hero_id, which goes out beside the deck and not inside
   * it.
   */
  ReqLadderEditDeck(ladder_type: number, season_id: number, src_hero_id: number, deck: Init<gamedef.LadderDeck>): void {
    this.SendData(ProtoBufId.CMSG_CREQLADDEREDITDECK, { ladder_type, season_id, src_hero_id, deck })
  }

  /**
   * Despite the general name this switches one thing, the ladder's score protection.
   */
  ReqLadderChangeSetting(is_open: boolean, ladder_type: number): void {
    this.SendData(ProtoBufId.CMSG_CREQOPENLADDERSCOREPROTECT, { is_open, ladder_type })
  }

  /**
   * is_free comes before ladder_type, so naming a ladder means stating is_free too.
   */
  ReqLadderHeroDailyQuestRefresh(is_free = false, ladder_type = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQLADDERHERODAILYQUESTREFRESH, { is_free, ladder_type })
  }

  ReqLadderHeroDailyQuestReward(hero_id: number, ladder_type = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQLADDERHERODAILYQUESTREWARD, { hero_id, ladder_type })
  }

  /**
   * After the rank come ladder_type and season_id, both 0 unless given.
   */
  ReqLadderRankReward(rank: number, ladder_type = 0, season_id = 0): void {
    this.SendData(ProtoBufId.CMSG_CREQLADDERRANKREWARD, { rank, ladder_type, season_id })
  }
}
