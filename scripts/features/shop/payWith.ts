import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Asks for what is paid with this item. Whoever loses the line meanwhile reads afterwards that he has it. */
export function payWith(itemId: number, ask: () => void, unseen = words_ch.purchase_unseen): void {
  const socket = WebSocketMgr.instance
  const { userId } = GameCore.myUserData
  const owned = UserDataMgr.getItemCount(itemId)
  ask()
  const { question } = socket
  socket.whenAnswered(() => {
    if (question?.hasArrived || socket.IsConnected) return
    const listener = {}
    const tell = () => {
      GameCore.removeAll(listener)
      // Somebody else may have logged in.
      const isBack = GameCore.myUserData.userId === userId
      if (isBack && UserDataMgr.getItemCount(itemId) < owned) GameCore.tellOnArrival(unseen)
    }
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, tell, listener)
  })
}
