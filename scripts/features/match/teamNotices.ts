import { GameCore } from '#core/GameCore'
import type { Notices } from '#core/Notices'
import { UserDataMgr } from '#core/UserDataMgr'
import { onInvite } from '#features/room/join/invitations'
import { ProtoBufId } from '#network/ProtoBufId'

/** The player's team of two. */
export const teamNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYTEAMINVITE]: notice => onInvite(notice, false),
  [ProtoBufId.CMSG_CNOTIFYTEAMJOIN]: notice => UserDataMgr.teamData.initTeam(notice),
  [ProtoBufId.CMSG_CNOTIFYTEAMOTHERJOIN]: ({ info }) => {
    if (!info) return
    UserDataMgr.teamData.addMember(info)
    GameCore.emit(GameCore.UPDATE_TEAM_DATA)
  },
  [ProtoBufId.CMSG_CNOTIFYTEAMPREPARE]: ({ data }) => UserDataMgr.teamData.setPrepared(data),
  [ProtoBufId.CMSG_CNOTIFYTEAMLEAVE]: notice => UserDataMgr.teamData.teamLeave(notice),
  [ProtoBufId.CMSG_CNOTIFYTEAMUPDATEUSERBASEINFO]: ({ info }) => {
    if (!info) return
    UserDataMgr.teamData.updateTeamUserInfo(info)
    GameCore.emit(GameCore.UPDATE_TEAM_DATA)
  },
}
