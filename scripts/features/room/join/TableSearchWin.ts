/*
 * Sends the request to join or watch a room, by a number that is either typed in or given by the
 * opener. The buttons follow the number field through onRoomId. The answers of the server come
 * back to onJoined and onWatching, and the window stays open until one of them reports success.
 */
import { TableJoinErrCode } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import type { EditBox, Label } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Nobody else tells them while this window is open. */
const wrongPassword = new Set<number>([TableJoinErrCode.passwordErrCode, TableJoinErrCode.passwordErrCode2])

/** Joins a room by its number, or asks for the password of a known one. */
export class TableSearchWin extends BaseWindow {
  override hideBanner = true
  editRoomId!: EditBox
  editPassword!: EditBox
  btnJoin!: CommonBtn
  btnView!: CommonBtn
  title!: Label

  /**
   * A number above 0 is shown and locked, so that just the password is left to enter; 0 or no
   * argument leaves the field free.
   */
  override show(roomId = 0): void {
    super.show()
    const isKnown = roomId > 0
    this.btnView.node.active = GameCore.isDebug
    this.editRoomId.text = isKnown ? String(roomId) : ''
    this.editRoomId.readOnly = isKnown
    this.title.text = isKnown ? words_ch.TableSearchWin : words_ch.TableSearchWin1
    // Called once by hand, since the text was set before the listener below is attached and the
    // buttons must match it from the start.
    this.onRoomId()
    this.editRoomId.node.on('changed', this.onRoomId, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPTABLEJOIN, this.onJoined, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPTABLESPECTATE, this.onWatching, this)
  }

  private onRoomId(): void {
    const isNamed = this.editRoomId.text !== ''
    this.btnJoin.interactable = isNamed
    this.btnView.interactable = isNamed
  }

  onClickJoin(): void {
    const password = this.editPassword.text
    // Kept before the request goes out, so that it is in place when the answer arrives.
    TableDataMgr.instance.searchPass = password
    WebSocketMgr.instance.ReqJoinTable(Number(this.editRoomId.text), password)
  }

  clickView(): void {
    WebSocketMgr.instance.ReqTableLookon(Number(this.editRoomId.text), '')
  }

  /**
   * Code 0 closes the window. A wrong password is reported and leaves it open for another try;
   * other codes change nothing here.
   */
  private onJoined({ error_code }: cmsg.CRespTableJoin): void {
    if (!error_code) this.onClose()
    else if (wrongPassword.has(error_code)) GameCore.showErrorMsg(error_code)
  }

  /** No seat was free. */
  private onWatching({ error_code }: cmsg.CRespTableSpectate): void {
    if (!error_code) this.onClose()
  }
}

/**
 * Ties the path of the prefab to the parameters of show, so an opener may pass a room number or
 * leave it out.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/table/tableSearchWin': Parameters<TableSearchWin['show']>
  }
}
