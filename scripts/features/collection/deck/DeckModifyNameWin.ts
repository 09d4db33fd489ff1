/*
 * Asks for a new name for one deck and sends it to the server, unless the wait since an earlier
 * change still runs. The button follows the text through onTextChanged, and the window closes only
 * when onRenamed hears an answer without an error.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { EditBox } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Gives a deck another name. */
export class DeckModifyNameWin extends BaseWindow {
  override updateCurrency = false
  override openingSound = ''
  editBox!: EditBox
  confirmBtn!: CommonBtn
  private deckId = 0

  override show(name: string, deckId: number): void {
    super.show()
    this.deckId = deckId
    this.editBox.hint = name + words_ch.clickModify
    // Sets the button for the text that the box holds before anything is typed.
    this.onTextChanged()
  }

  onTextChanged(): void {
    this.confirmBtn.interactable = this.editBox.text.trim() !== ''
  }

  clickConfirm(): void {
    // Rounded up, so 0.2 seconds left still count as 1 and hold the request back.
    const wait = Math.ceil(UserDataMgr.deckData.nextChangeNameTime - GameCore.serverTimeStamp)
    if (wait > 0) GameCore.addActionInfo(`${words_ch.SocialDataMgr}${wait}s`)
    else {
      WebSocketMgr.instance.ReqChangeDeckName(this.editBox.text.trim(), this.deckId)
      WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPCHANGEDECKNAME, this.onRenamed, this)
    }
  }

  private onRenamed({ error_code, next_change_time }: cmsg.CRespChangeDeckName): void {
    if (error_code) return
    // Kept outside the window, so the wait also holds when it is opened again.
    if (next_change_time) UserDataMgr.deckData.nextChangeNameTime = Number(next_change_time)
    GameCore.addActionInfo(words_ch.modifySuccess)
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/deckModifyNameWin': Parameters<DeckModifyNameWin['show']>
  }
}
