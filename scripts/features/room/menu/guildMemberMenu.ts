/*
 * Lists the five actions on a guild member: profile, friendship, private chat, appointing and
 * expelling. An action the player may not take is disabled rather than left out, so each keeps its
 * index, and `TableMenuViewMobie` puts the entry with that index on the button with the same one.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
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
  // A right alone is not enough: on the player himself this is false even if his role holds the
  // right.
  const may = (right: gameconf.GuildRoleRightsType) => isOther && UserDataMgr.guildData.hasRight(right)
  return [
    { text: words_ch.TableMenuView1, isEnabled: true, run: () => WinMgr.showWin(WinMgr.USER, WinMgr.Hide, userId) },
    {
      text: isFriend ? words_ch.MouseViewPC1 : words_ch.MouseViewPC,
      isEnabled: isOther,
      // `isFriend` is fixed when the menu is built, so the action fits the text that was shown
      // even if the friendship changes meanwhile.
      run: () => changeFriend(userId, isFriend),
    },
    { text: words_ch.channel_2, isEnabled: isOther, run: () => showPrivateChatWin(userId) },
    {
      text: words_ch.guild_appoint,
      isEnabled: may(GuildRoleRightsSetRoleType),
      run: () => WinMgr.showWin(WinMgr.GuildRoleSetWin, WinMgr.None, userId),
    },
    {
      text: words_ch.guild_expel,
      isEnabled: may(GuildRoleRightsRemove),
      run: () => WebSocketMgr.instance.ReqGuildRemoveMember(userId),
    },
  ]
}
