/*
 * Maps server messages about the adventure map, hero spirits and the workshop to the data objects
 * that keep them. The entries are keyed by message id and mostly unpack a message and call one
 * update method. Only the spirit quest entry emits a GameCore event itself.
 */
import { WorkShopDataMgr } from '#features/workshop/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { GameCore } from '../GameCore'
import { UserDataMgr } from '../UserDataMgr'
import { mergeQuests } from './mergeQuests'
import type { Notices } from './Notices'

/**
 * Taken once when the module loads: the handlers go on writing to these same objects, so replacing
 * them later in UserDataMgr would leave this table with the former ones.
 */
const { wsqzData, spiritData } = UserDataMgr.instance
const workshop = WorkShopDataMgr.instance

/** The adventure map, hero spirits and the hero workshop. */
export const adventureNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYOGEXPELMAPSTART]: ({ map_id, map_info }) => wsqzData.updateMapInfo(map_id, map_info),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELMAPFINISHED]: notice => wsqzData.finishMap(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEMAPZONE]: ({ map_id, zones }) => wsqzData.updateMapZone(map_id, zones),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESTAGE]: ({ map_id, stage }) => wsqzData.updateMapStage(map_id, stage),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEEVENT]: notice => wsqzData.updateStageEvent(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERO]: ({ map_id, hero }) => wsqzData.updateMapHeroInfo(map_id, hero),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHERODECK]: ({ map_id, data }) => wsqzData.updateMapHeroDeck(map_id, data),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROBASEINFO]: notice => wsqzData.updateMapHeroBaseInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEHEROSPIRIT]: ({ map_id, spirit }) => wsqzData.updateMapSpirit(map_id, spirit),
  // Removed and changed items arrive in one message and are passed on in one call.
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATEITEM]: ({ map_id, delete_item_ids, items }) =>
    wsqzData.updateMapItem(map_id, delete_item_ids, items),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESHOP]: ({ map_id, shop }) => wsqzData.updateMapShop(map_id, shop),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESHOPITEMINFO]: notice => wsqzData.updateMapShopItemInfo(notice),
  [ProtoBufId.CMSG_CNOTIFYOGEXPELUPDATESPELL]: notice => wsqzData.updateMapSpell(notice),

  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE]: ({ spirits }) => {
    // Assigns the message's value as a whole, unlike the deletion below, which goes id by id.
    spiritData.spirit = spirits
  },
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITDELETE]: ({ spirit_id }) => {
    // Despite its singular name spirit_id is a list; an empty one deletes nothing.
    for (const id of spirit_id) spiritData.deleteSpirit(id)
  },
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITQUESTUPDATE]: notice => {
    // Without held quests there is nothing to merge into, so the message is dropped and no event
    // follows.
    if (!spiritData.questData) return
    // Quests are matched by quest_id, the key that the callback returns.
    mergeQuests(spiritData.questData, notice, ({ quest_id }) => quest_id)
    GameCore.emit(GameCore.NOTIFY_SPIRITQUEST_UPDATE)
  },
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITTREASURYUPDATE]: ({ treasury }) => {
    spiritData.treasuryData = treasury
  },

  // This is the answer to a request, kept in the same table as the unasked notices.
  [ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA]: reply => workshop.onUserData(reply),
  [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEBASEINFO]: ({ workshop_info }) => {
    workshop.baseInfo = workshop_info
  },
  [ProtoBufId.CMSG_CNOTIFYWORKSHOPUPDATEHERODESIGNSTATUS]: ({ hero_id, status }) =>
    workshop.updateHeroDesignStatu(hero_id, status),
}
