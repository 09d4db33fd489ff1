/*
 * Sends the trimmed text of an edit box as the new nickname and closes the window once the answer
 * carries no error code. Opening the window and each change of the text decide anew whether the
 * confirm button can be pressed.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Gives the player another name, for a card. */
export class RenameWin extends BaseWindow {
  override hideBanner = true
  editBox!: EditBox
  confirmBtn!: CommonBtn

  override show(): void {
    super.show()
    this.editBox.max = GameCore.globalData.UserNicknameMaxNum
    this.editBox.hint = (GameCore.myUserData.baseInfo?.nickname ?? '') + words_ch.clickModify
    this.onTextChanged()
  }

  onTextChanged(): void {
    // Spaces alone count as empty, so the button stays off for them.
    this.confirmBtn.interactable = this.editBox.text.trim() !== ''
  }

  clickConfirm(): void {
    WebSocketMgr.instance.ReqModifyNickname(this.editBox.text.trim())
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPMODIFYNICKNAME, this.onRenamed, this)
  }

  private onRenamed({ error_code }: cmsg.CRespModifyNickname): void {
    // After a refusal the window stays open with the text still in the box, so the player can
    // confirm again.
    if (error_code) return
    GameCore.addActionInfo(words_ch.modifySuccess)
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/bag/renameWin': Parameters<RenameWin['show']>
  }
}
