import { isIdentityNumber } from '#common/texts/identityNumber'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox, Node, Touch } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The real-name form with its explanation, or the notice for minors. */
export class AuthLoginWin extends BaseWindow {
  editName!: EditBox
  editIDcode!: EditBox
  viewDesc!: Node
  viewReal!: Node
  viewNoAdult!: Node
  override hideBanner = true
  private isForm = false

  override init(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSETREALNAME, this.onSuccessRealName, this)
  }

  override show(isMinor = false): void {
    super.show()
    this.isForm = !isMinor
    this.showView(isMinor ? this.viewNoAdult : this.viewDesc)
  }

  /** The form comes back after the notice. */
  override showAgain(isMinor = false): void {
    if (isMinor) this.showView(this.viewNoAdult)
  }

  private showView(view: Node): void {
    for (const one of [this.viewDesc, this.viewReal, this.viewNoAdult]) one.active = one === view
  }

  onClickChangeView(): void {
    this.showView(this.viewReal)
  }

  onClickEntryGame(): void {
    const number = this.editIDcode.text
    if (!isIdentityNumber(number)) GameCore.addActionInfo(words_ch.AuthLoginWin1)
    else if (WebSocketMgr.instance.IsConnected) WebSocketMgr.instance.ReqReqSetRealName(this.editName.text, number)
    else {
      // The login ended with the connection and begins anew at the entry.
      GameCore.addActionInfo(words_ch.socket_error)
      this.onClose()
    }
  }

  private onSuccessRealName({ error_code }: cmsg.CRespSetRealName): void {
    if (!error_code) this.onClose()
  }

  /** This channel wants nobody to stay without a registered name. */
  onclickClose(touch?: Touch): void {
    if (GameCore.isWegame) GameCore.nativeAPI.exit()
    else if (this.isForm && this.viewNoAdult.active) this.showView(this.viewReal)
    else this.onClose(touch)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/authLoginWin': Parameters<AuthLoginWin['show']>
  }
}
