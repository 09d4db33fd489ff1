import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Registers a real name; stays open for another try if the server refuses it. */
export abstract class RealNameForm extends BaseWindow {
  editName!: EditBox
  editIDcode!: EditBox
  override hideBanner = true

  override init(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSETREALNAME, this.onSuccessRealName, this)
  }

  protected send(): void {
    const socket = WebSocketMgr.instance
    if (socket.IsConnected) socket.ReqReqSetRealName(this.editName.text, this.editIDcode.text)
    else {
      // The login ended with the connection and begins anew at the entry.
      GameCore.addActionInfo(words_ch.socket_error)
      this.onClose()
    }
  }

  private onSuccessRealName({ error_code }: cmsg.CRespSetRealName): void {
    if (!error_code) this.onClose()
  }
}
