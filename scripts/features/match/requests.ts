/*
 * Gathers the requests about matches, teams and ladders that the client sends to the server. Each
 * method puts its arguments under the field names of the message and sends it with its id, through
 * SendOnce or SendData. Nothing is returned: the outcome arrives later as a message of its own,
 * for ladders in the ladder notices.
 */
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import type { cmsg, gamedef, Init } from '#schema/messages'

export const matchRequests = requests({
  ReqMatch(season_id: number, mode_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQSTARTMATCH, { season_id, mode_id })
  },

  // Goes out as the message for leaving a match; it needs no id of the search.
  ReqCancelMatch(): void {
    this.SendData(ProtoBufId.CMSG_CREQLEAVEMATCH, {})
  },

  ReqMatchConfirm(is_ready: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQMATCHCONFIRM, { is_ready })
  },

  ReqCreateTeam(mode_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQCREATETEAM, { mode_id })
  },

  ReqTeamInvite(dest_user_id: number | null, invite_type: cmsg.CReqTeamSendInvite.InviteType, mode_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTEAMSENDINVITE, { dest_user_id, invite_type, mode_id })
  },

  ReqJoin(team_id: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTEAMJOIN, { team_id })
  },

  ReqInviteReject(team_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMINVITEREJECT, { team_id })
  },

  ReqTeamLeave(): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMLEAVE, {})
  },

  ReqTeamKickUser(dest_user_id: number): void {
    this.SendData(ProtoBufId.CMSG_CREQTEAMKICKUSER, { dest_user_id })
  },

  ReqTeamPrepare(is_prepare: boolean): void {
    this.SendOnce(ProtoBufId.CMSG_CREQTEAMPREPARE, { is_prepare })
  },

  ReqLadderAddDeck(ladder_type: number, season_id: number, deck: Init<gamedef.LadderDeck>): void {
    this.SendOnce(ProtoBufId.CMSG_CREQLADDERADDNEWDECK, { ladder_type, season_id, deck })
  },

  // The source hero names the deck to be replaced, since the new deck may have a different hero.
  ReqLadderEditDeck(ladder_type: number, season_id: number, src_hero_id: number, deck: Init<gamedef.LadderDeck>): void {
    this.SendOnce(ProtoBufId.CMSG_CREQLADDEREDITDECK, { ladder_type, season_id, src_hero_id, deck })
  },

  ReqLadderChangeSetting(is_open: boolean, ladder_type: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQOPENLADDERSCOREPROTECT, { is_open, ladder_type })
  },

  // Without arguments this asks for a refresh that is not free, so the caller has to say when a
  // free one is left.
  ReqLadderHeroDailyQuestRefresh(is_free = false, ladder_type = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQLADDERHERODAILYQUESTREFRESH, { is_free, ladder_type })
  },

  ReqLadderHeroDailyQuestReward(hero_id: number, ladder_type = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQLADDERHERODAILYQUESTREWARD, { hero_id, ladder_type })
  },

  // Rank, ladder type and season are plain numbers, so the compiler does not notice when two are
  // swapped. The season comes last here, but first where the reply is looked up.
  ReqLadderRankReward(rank: number, ladder_type = 0, season_id = 0): void {
    this.SendOnce(ProtoBufId.CMSG_CREQLADDERRANKREWARD, { rank, ladder_type, season_id })
  },
})
