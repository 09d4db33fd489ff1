import { mergeQuests } from '#common/mergeQuests'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { UserHeroSpiritData } from './data/UserHeroSpiritData'

const { UserDataType } = gamedef

declare module '#core/UserDataMgr' {
  interface UserParts {
    spiritData: UserHeroSpiritData
  }
}

export default {
  parts: { spiritData: new UserHeroSpiritData() },
  sync: {
    [UserDataType.UDTHeroSpirit]: ({ hero_spirits }) => {
      UserDataMgr.spiritData.spirit = hero_spirits
    },
    [UserDataType.UDTHeroSpiritQuest]: ({ hero_spirit_quest_data }) => {
      UserDataMgr.spiritData.questData = hero_spirit_quest_data
    },
    [UserDataType.UDTHeroSpiritTreasury]: ({ hero_spirit_treasury }) => {
      UserDataMgr.spiritData.treasuryData = hero_spirit_treasury
    },
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE]: ({ spirits }) => {
      UserDataMgr.spiritData.spirit = spirits
    },
    [ProtoBufId.CMSG_CNOTIFYHEROSPIRITDELETE]: ({ spirit_id }) => {
      for (const id of spirit_id) UserDataMgr.spiritData.deleteSpirit(id)
    },
    [ProtoBufId.CMSG_CNOTIFYHEROSPIRITQUESTUPDATE]: notice => {
      if (!UserDataMgr.spiritData.questData) return
      mergeQuests(UserDataMgr.spiritData.questData, notice, ({ quest_id }) => quest_id)
      GameCore.emit(GameCore.NOTIFY_SPIRITQUEST_UPDATE)
    },
    [ProtoBufId.CMSG_CNOTIFYHEROSPIRITTREASURYUPDATE]: ({ treasury }) => {
      UserDataMgr.spiritData.treasuryData = treasury
    },
  },
  ready: () => UserDataMgr.spiritData.initNewGet(),
} satisfies Feature
