import { GameCore } from '#core/GameCore'
import { UserData } from '#core/player/UserData'
import { AnswerQueue } from '#core/server/AnswerQueue'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import { isDefault } from './kinds'
import { ShelfView } from './ShelfView'

const { ITGameBorder, ITChatBubble } = gameconf.ItemType

/** Borders of a card in battle, and bubbles to speak with. */
export class GameBorderView extends ShelfView {
  /** What is to be taken off. */
  private readonly takenOff = new AnswerQueue<gameconf.ItemType>(this)

  override onLoad(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPCANCELINUSEDITEM, this.onCancelUserItem, this)
  }

  showGameBorder(type: gameconf.ItemType): void {
    this.fill(type, 'gameBorderItemView')
  }

  /** The usual border is no item: whoever chooses it takes off the one that he wears. */
  useGameBorder(): void {
    const { chosen } = this
    if (!chosen?.isGet || chosen.isUsing) return
    if (isDefault(chosen.itemType, chosen.effectId)) {
      this.takenOff.asked(chosen.itemType)
      WebSocketMgr.instance.ReqInUserItem(chosen.itemType)
    } else this.putOn(chosen.itemId)
  }

  private onCancelUserItem({ error_code }: cmsg.CRespCancelInUsedItem): void {
    const type = this.takenOff.answered()
    if (error_code) return
    const { myUserData } = GameCore
    if (type === ITGameBorder) myUserData.gameBorderId = UserData.defaultGameBorder
    if (type === ITChatBubble) myUserData.curChatBubble = UserData.defaultChatBubble
    this.updateView()
  }
}
