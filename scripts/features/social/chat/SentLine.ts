import { Component, type EditBox } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'

/** Empties the text field once the server has accepted the line, unless the player has typed on since. */
export class SentLine extends Component {
  edit!: EditBox
  private text = ''

  /** A second tap, or a key held down, does not send the line again. */
  get isOnItsWay(): boolean {
    return this.text !== '' && this.edit.text === this.text
  }

  /** What the box holds was sent. */
  wait(): void {
    const { text } = this.edit
    this.text = text
    const socket = WebSocketMgr.instance
    const empty = ({ error_code }: cmsg.CRespSendChatMessage) => {
      if (!error_code && this.edit.text === text) this.edit.text = ''
    }
    socket.hearAnswer(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, empty, this)
    socket.whenAnswered(() => {
      if (this.text === text) this.text = ''
    }, this)
  }
}
