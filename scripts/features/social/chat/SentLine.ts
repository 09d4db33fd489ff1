import { Component, type EditBox } from '#engine'
import { patience } from '#network/Claims'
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
    this.text = this.edit.text
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, this.onAnswer, this)
    this.stopTimers()
    this.after(patience, () => this.forget())
  }

  private forget(): void {
    this.text = ''
  }

  private onAnswer({ error_code }: cmsg.CRespSendChatMessage): void {
    if (!error_code && this.edit.text === this.text) this.edit.text = ''
    this.forget()
  }
}
