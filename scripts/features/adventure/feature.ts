/*
 * Describes the adventure to the core in one object: its tables, its share of the player's data,
 * what to do with synced data, its notices and one warning.
 */
import { WarningEvent } from '#common/GameEnum'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gamedef } from '#schema/messages'
import { UserWSQZData } from './data/UserWSQZData'
import { adventureNotices } from './notices'

const { UserDataType } = gamedef

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    wsqzData: UserWSQZData
  }
}

export default {
  tables: () => WSQZDataMgr.init(),
  parts: { wsqzData: new UserWSQZData() },
  sync: {
    [UserDataType.UDTOGExpelBaseData]: ({ og_expel_base_data }) => {
      UserDataMgr.wsqzData.baseData = og_expel_base_data
    },
    [UserDataType.UDTOGExpelMap]: ({ og_expel_map_infos }) => {
      // Only the maps in the message are replaced; others keep their entry. The stories are
      // initialised after the loop, when all of these maps are in place.
      for (const map of og_expel_map_infos) UserDataMgr.wsqzData.mapInfo.set(map.base_data?.map_id ?? 0, map)
      UserDataMgr.wsqzData.initReadedStory()
    },
  },
  notices: adventureNotices,
  warnings: {
    [WarningEvent.wsqz_new_get_card]: () => UserDataMgr.wsqzData.newBuildRed,
  },
} satisfies Feature
