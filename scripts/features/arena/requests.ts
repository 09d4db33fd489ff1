/*
 * Defines the arena's requests to the server, each sent with SendOnce and returning nothing. The
 * windows call them on WebSocketMgr.instance, and results come back as notices or changed data.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { requests } from '#network/requests'
import { type cmsg, gameconf } from '#schema/messages'

export const arenaRequests = requests({
  ReqJoinArena(arena_type: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQARENAJOIN, { arena_type })
  },

  ReqArenaSelect(id: number, select_type: cmsg.CNotifyArenaSelectData.SelectType, arena_type: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQARENASELECT, { id, select_type, arena_type })
  },

  ReqArenaGiveup(arena_type: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQARENAGIVEUP, { arena_type })
  },

  ReqArenaGetReward(arena_type: number): void {
    this.SendOnce(ProtoBufId.CMSG_CREQARENAREWARD, { arena_type })
  },

  ReqArenaChangeHeroList(): void {
    // Takes the first item of the refresh type; without one the id is undefined. The arena type is
    // fixed to 1v1, so callers pass none.
    const item_id = ItemDataMgr.getItemIdsByType(gameconf.ItemType.ITArenaHeroRefresh)?.[0]
    this.SendOnce(ProtoBufId.CMSG_CREQARENAREFRESHHEROLIST, { arena_type: gameconf.GameArenaType.GAT1v1, item_id })
  },
})
