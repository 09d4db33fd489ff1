/*
 * Keeps a short list of the latest chat lines while it is enabled. It starts from the stored lines
 * and then adds each new one as the event brings it; trumpet messages are passed on to a view of
 * their own.
 */
import { isDynamicEmoji } from '#common/tables/chatStickers'
import { GameCore } from '#core/GameCore'
import { Component } from '#engine'
import { addTexts } from '#features/social/chat/chatList'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ChatTrumpetLobbyView } from '#features/social/trumpet/ChatTrumpetLobbyView'
import { type cmsg, gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'

const firstLines = 3

/** What was said last, whatever the channel. */
export class ChatLobbyView extends Component {
  ctrl!: ListViewCtrl
  trumpetLobbyView!: ChatTrumpetLobbyView

  override onEnable(): void {
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
    GameCore.on(GameCore.TRUMPET_MSG, this.onTrumpet, this)
    const said = SocialDataMgr.instance.getChatDatas() ?? []
    // Lines said while this was disabled were not heard, so the list is emptied and filled from
    // the store.
    this.ctrl.removeAllItems()
    // With nothing said yet, one empty message fills the list.
    addTexts(this.ctrl, said.length ? said.slice(-firstLines) : [new gamedef.ChatMessage()], true)
  }

  override onDisable(): void {
    // Drops both listeners; otherwise enabling again would add each line twice.
    GameCore.removeAll(this)
  }

  private onChat(_channel: number, _partner: number, line: gamedef.ChatMessage): void {
    if (!isDynamicEmoji(line)) addTexts(this.ctrl, [line])
  }

  private onTrumpet(notice: cmsg.CNotifyChatMessage): void {
    this.trumpetLobbyView.push(notice)
  }
}
