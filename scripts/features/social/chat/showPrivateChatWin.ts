/*
 * Opens the private chat with a given player, unless that is the player himself or somebody he has
 * blocked. Those two cases end early with a message or the question whether to lift the block.
 */
import { ChatViewType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { SocialDataMgr, SocialDataType } from '#features/social/data/SocialDataMgr'
import { gameconf } from '#schema/messages'
import { showBlockRemoveConfirm } from '#ui/ways/confirms'
import { WinMgr } from '#ui/windows/WinMgr'

export function showPrivateChatWin(userId: number): void {
  const social = SocialDataMgr.instance
  if (userId === GameCore.myUserData.userId) {
    GameCore.addActionInfo(words_ch.ViewUtil4)
    return
  }
  if (social.isBlackUser(userId)) {
    showBlockRemoveConfirm(userId)
    return
  }
  const isFriend = social.isFriend(userId)
  // The stranger is entered before the window is asked to open on him.
  if (!isFriend) social.updateSocialDataByID(userId, null, undefined, SocialDataType.Stranger)
  const place = [
    isFriend ? ChatViewType.Friend : ChatViewType.Stranger,
    gameconf.ChatChannelType.ChatChannelPrivate,
    userId,
  ]
  WinMgr.showWin(WinMgr.CHAT, WinMgr.None, ...place)
}
