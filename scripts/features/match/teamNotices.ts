/*
 * Maps the server's team messages to changes in the shared team data. Most handlers pass the
 * message straight on, while those for another member joining and for changed user info also emit
 * UPDATE_TEAM_DATA, after the data is written, so that listeners read the new state.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Notices } from '#core/server/Notices'
import { onInvite } from '#features/room/join/onInvite'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf } from '#schema/messages'

const { ChatChannelTeam } = gameconf.ChatChannelType

/** The player's team of two. */
export const teamNotices: Notices = {
  [ProtoBufId.CMSG_CNOTIFYTEAMINVITE]: notice => onInvite(notice, false),
  [ProtoBufId.CMSG_CRESPTEAMSENDINVITE]: ({ nickname, is_lapsed }) => {
    // Other answers to an invitation pass without a word here. The nickname comes from the
    // message, so the inviter need not have the invited player in a list.
    if (is_lapsed) GameCore.tellOnArrival(StringUtils.Format(words_ch.invite_lapsed, nickname))
  },
  [ProtoBufId.CMSG_CNOTIFYTEAMJOIN]: notice => {
    SocialDataMgr.instance.enterPlace(ChatChannelTeam, notice.team_id)
    UserDataMgr.teamData.initTeam(notice)
  },
  [ProtoBufId.CMSG_CNOTIFYTEAMOTHERJOIN]: ({ info }) => {
    // A message without info changes nothing and emits no event.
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
