/*
 * Ties the arena to the player's data: one UserArenaData part is registered, a sync replaces its
 * whole data, and two server notices update the run's base data and the current offers.
 */
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { UserArenaData } from './data/UserArenaData'

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    arenaData: UserArenaData
  }
}

export default {
  parts: { arenaData: new UserArenaData() },
  sync: {
    [gamedef.UserDataType.UDTArena]: ({ arena_data }) => {
      UserDataMgr.arenaData.data = arena_data
    },
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATEARENADATA]: ({ arena_base_data }) => {
      // A notice without base data leaves the stored run as it is.
      if (arena_base_data) UserDataMgr.arenaData.updateArenaBasedata(arena_base_data)
    },
    [ProtoBufId.CMSG_CNOTIFYARENASELECTDATA]: notice => UserDataMgr.arenaData.updateOffers(notice),
  },
} satisfies Feature
