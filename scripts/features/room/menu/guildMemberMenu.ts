import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { showPrivateChatWin } from '#features/social/chat/showPrivateChatWin'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { changeFriend } from '#features/social/friends/changeFriend'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const { GuildRoleRightsSetRoleType, GuildRoleRightsRemove } = gameconf.GuildRoleRightsType

export interface MemberMenuEntry {
  text: string
  isEnabled: boolean
  run(): void
}

/** What the player may do with a member of his guild. */
export function guildMemberMenu(userId: number): MemberMenuEntry[] {
  const isOther = userId !== GameCore.myUserData.userId
  const isFriend = SocialDataMgr.instance.isFriend(userId)
  const may = (right: gameconf.GuildRoleRightsType) => isOther && UserDataMgr.guildData.hasRight(right)
  return [
    { text: '查看信息', isEnabled: true, run: () => WinMgr.showWin(WinMgr.USER, WinMgr.Hide, userId) },
    { text: isFriend ? '删除好友' : '添加好友', isEnabled: isOther, run: () => changeFriend(userId, isFriend) },
    { text: '私聊', isEnabled: isOther, run: () => showPrivateChatWin(userId) },
    {
      text: '职位任命',
      isEnabled: may(GuildRoleRightsSetRoleType),
      run: () => WinMgr.showWin(WinMgr.GuildRoleSetWin, WinMgr.None, userId),
    },
    {
      text: '踢出成员',
      isEnabled: may(GuildRoleRightsRemove),
      run: () => WebSocketMgr.instance.ReqGuildRemoveMember(userId),
    },
  ]
}
