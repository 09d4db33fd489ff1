import { WarningEvent } from '#common/enums'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/UserDataMgr'
import { gamedef } from '#schema/messages'
import { UserHeroSpiritData } from './data/UserHeroSpiritData'
import { UserWSQZData } from './data/UserWSQZData'
import { adventureNotices } from './notices'

const { UserDataType } = gamedef

declare module '#core/UserDataMgr' {
  interface UserParts {
    wsqzData: UserWSQZData
    spiritData: UserHeroSpiritData
  }
}

export default {
  parts: {
    wsqzData: new UserWSQZData(),
    spiritData: new UserHeroSpiritData(),
  },
  sync: {
    [UserDataType.UDTOGExpelBaseData]: ({ og_expel_base_data }) => {
      UserDataMgr.wsqzData.baseData = og_expel_base_data
    },
    [UserDataType.UDTOGExpelMap]: ({ og_expel_map_infos }) => {
      for (const map of og_expel_map_infos) UserDataMgr.wsqzData.mapInfo.set(map.base_data?.map_id ?? 0, map)
      UserDataMgr.wsqzData.initReadedStory()
    },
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
  notices: adventureNotices,
  warnings: {
    [WarningEvent.wsqz_new_get_card]: () => UserDataMgr.wsqzData.newBuildRed,
  },
  ready: () => UserDataMgr.spiritData.initNewGet(),
} satisfies Feature
