/*
 * Maps the ids of server messages to handlers that bring UserDataMgr.wsqzData up to date. Some
 * handlers pick the fields out of the message and pass them on, others hand over the whole notice.
 * They keep no state of their own and return nothing to the server.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'

export const adventureNotices: Notices = {
  // The record is assigned as a whole; no field of the earlier one is carried over here.
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEBASEDATA]: ({ base_data }) => {
    UserDataMgr.wsqzData.baseData = base_data
  },
  [ProtoBufId.CMSG_CNOTIFYTABLEINFO]: ({ stage_id }) => {
    // The message names only a stage, so its map is looked up in the tables. A stage that belongs
    // to no zone leaves lastBattleMapId as it was.
    const zone = WSQZDataMgr.getZoneOfStage(stage_id)
    if (zone) UserDataMgr.wsqzData.lastBattleMapId = zone.MapId
  },
  [ProtoBufId.CMSG_CRESPOGEXPELSTARTBATTLE]: ({ error_code }) => {
    // Only a failed start clears the battle data; with a zero or absent error_code nothing happens
    // here.
    if (error_code) UserDataMgr.wsqzData.clearLastBattleData()
  },
  [ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART]: ({ map_id, map_info }) =>
    UserDataMgr.wsqzData.updateMapInfo(map_id, map_info),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELMAPEND]: notice => UserDataMgr.wsqzData.endMap(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELMAPFINISHED]: notice => UserDataMgr.wsqzData.finishMap(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEMAPZONE]: ({ map_id, zones }) =>
    UserDataMgr.wsqzData.updateMapZone(map_id, zones),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESTAGE]: ({ map_id, stage }) =>
    UserDataMgr.wsqzData.updateMapStage(map_id, stage),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEEVENT]: notice => UserDataMgr.wsqzData.updateStageEvent(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO]: ({ map_id, hero }) =>
    UserDataMgr.wsqzData.updateMapHeroInfo(map_id, hero),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK]: ({ map_id, data }) =>
    UserDataMgr.wsqzData.updateMapHeroDeck(map_id, data),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROBASEINFO]: notice => UserDataMgr.wsqzData.updateMapHeroBaseInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROSPIRIT]: ({ map_id, spirit }) =>
    UserDataMgr.wsqzData.updateMapSpirit(map_id, spirit),
  // One message can both remove and update items, so the two lists go into a single call.
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM]: ({ map_id, delete_item_ids, items }) =>
    UserDataMgr.wsqzData.updateMapItem(map_id, delete_item_ids, items),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESHOP]: ({ map_id, shop }) => UserDataMgr.wsqzData.updateMapShop(map_id, shop),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESHOPITEMINFO]: notice => UserDataMgr.wsqzData.updateMapShopItemInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESPELL]: notice => UserDataMgr.wsqzData.updateMapSpell(notice),
}
