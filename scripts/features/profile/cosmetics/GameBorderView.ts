import { GameCore } from '#core/GameCore'
import { UserData } from '#core/player/UserData'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import { ShelfView } from './ShelfView'

const { ITGameBorder, ITChatBubble } = gameconf.ItemType

/** Borders of a card in battle, and bubbles to speak with. */
export class GameBorderView extends ShelfView {
  showGameBorder(type: gameconf.ItemType): void {
    this.fill(type, 'gameBorderItemView')
  }

  /** The usual border is no item: whoever chooses it takes off the one that he wears. */
  useGameBorder(): void {
    const { chosen } = this
    if (!chosen?.isGet || chosen.isUsing) return
    if (chosen.itemId) this.putOn(chosen.itemId)
    else {
      const type = chosen.itemType
      const socket = WebSocketMgr.instance
      socket.ReqInUserItem(type)
      socket.hearAnswer(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, answer => this.onTakenOff(answer, type), this)
    }
  }

  private onTakenOff({ error_code }: cmsg.CRespCancelInUsedItem, type: gameconf.ItemType): void {
    if (error_code) return
    const { myUserData } = GameCore
    if (type === ITGameBorder) myUserData.gameBorderId = UserData.defaultGameBorder
    if (type === ITChatBubble) myUserData.curChatBubble = UserData.defaultChatBubble
    this.updateView()
  }
}
