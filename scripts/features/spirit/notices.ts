import { mergeQuests } from '#common/mergeQuests'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { ProtoBufId } from '#network/ProtoBufId'

/** The player has sent him away, or lost him in a reshape. */
function remove(spiritId: number): void {
  UserDataMgr.spiritData.deleteSpirit(spiritId)
  GameCore.emit(GameCore.NOTIFY_DELETESPIRIT, spiritId)
}

export const spiritNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE]: ({ spirits }) => {
    UserDataMgr.spiritData.spirit = spirits
  },
  // Tells nobody: the reply that says what became of them is on its way.
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITDELETE]: ({ spirit_id }) => {
    for (const id of spirit_id) UserDataMgr.spiritData.deleteSpirit(id)
  },
  // Replies count even when the window that asked is closed by now.
  [ProtoBufId.CMSG_CRESPHEROSPIRITDISBAND]: ({ error_code, spirit_id }) => {
    if (!error_code) remove(spirit_id)
  },
  [ProtoBufId.CMSG_CRESPHEROSPIRITRESHAPE]: ({ error_code, spirit_id, new_spirit }) => {
    if (error_code || !new_spirit) return
    const { is_decompose, spirit } = new_spirit
    if (is_decompose || !spirit) {
      remove(spirit_id)
      return
    }
    UserDataMgr.spiritData.spirit = [spirit]
    GameCore.emit(GameCore.NOTIFY_UPDATENEWSPIRIT, spirit, spirit_id)
  },
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITQUESTUPDATE]: notice => {
    const { questData } = UserDataMgr.spiritData
    if (!questData) return
    mergeQuests(questData, notice, ({ quest_id }) => quest_id)
    GameCore.emit(GameCore.NOTIFY_SPIRITQUEST_UPDATE)
  },
  [ProtoBufId.CMSG_CNOTIFYHEROSPIRITTREASURYUPDATE]: ({ treasury }) => {
    UserDataMgr.spiritData.treasuryData = treasury
  },
}
