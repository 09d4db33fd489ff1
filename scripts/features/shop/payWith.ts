import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Asks for goods that are paid with this item. Whoever loses the line meanwhile reads afterwards that he has them. */
export function payWith(itemId: number, ask: () => void): void {
  const socket = WebSocketMgr.instance
  const owned = UserDataMgr.getItemCount(itemId)
  ask()
  const { question } = socket
  socket.whenAnswered(() => {
    if (question?.hasArrived || socket.IsConnected) return
    const listener = {}
    const tell = () => {
      GameCore.removeAll(listener)
      if (UserDataMgr.getItemCount(itemId) < owned) GameCore.addActionInfo(words_ch.purchase_unseen)
    }
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, tell, listener)
  })
}
