import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { showRemoveFriendConfirm } from '#ui/ways/confirms'

/** Asks another player to be a friend, or whether the friendship is to end. */
export function changeFriend(userId: number, isFriend: boolean): void {
  if (userId === GameCore.myUserData.userId) GameCore.addActionInfo(words_ch.MouseViewPC6)
  else if (isFriend) showRemoveFriendConfirm(userId)
  else WebSocketMgr.instance.ReqFriendAdd(userId)
}
