import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Asks for what is paid with this item. Whoever loses the line meanwhile reads afterwards that he has it. */
export function payWith<T>(itemId: number, ask: () => T, unseen = words_ch.purchase_unseen): T {
  const socket = WebSocketMgr.instance
  const owned = UserDataMgr.getItemCount(itemId)
  const asked = ask()
  const { question } = socket
  socket.whenAnswered(() => {
    if (question?.hasArrived || socket.IsConnected) return
    const listener = {}
    const tell = () => {
      GameCore.removeAll(listener)
      if (UserDataMgr.getItemCount(itemId) < owned) GameCore.addActionInfo(unseen)
    }
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, tell, listener)
  })
  return asked
}
