/*
 * Lets the host change the password, the fixed seats and the admission of spectators of the room
 * he is in. show fills the window from TableDataMgr, each change unlocks the confirm button, and
 * clickConfirm sends all three values in one request. Nothing is written to the table here.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import type { EditBox, Label } from '#engine'
import { RoomChoiceWin } from '#features/room/create/RoomChoiceWin'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'

/** The host changes his room. */
export class TableSettingWin extends RoomChoiceWin {
  override hideBanner = true
  CommonBtn!: CommonBtn
  idLabel!: Label
  editPassword!: EditBox

  override show(): void {
    super.show()
    // Locked until something is changed.
    this.CommonBtn.interactable = false
    const { tableInfo } = TableDataMgr.instance
    if (!tableInfo) {
      // Waits a frame, so that the window closes only after show has come to its end.
      this.nextFrame(() => this.handleClose())
      GameCore.addActionInfo(words_ch.TableSettingWin)
      return
    }
    this.idLabel.text = String(tableInfo.table_id)
    this.editPassword.text = TableDataMgr.instance.roomPassword
    this.editPassword.node.on('changed', this.onPassword, this)
    this.updateSettingView(tableInfo.game_mode)
  }

  private updateSettingView(modeId: number): void {
    const { isFixedSeat, tableInfo } = TableDataMgr.instance
    // A mode with an id above 0 decides for itself whether it can be watched; without one the
    // choice appears only in debug mode.
    this.allowSpectate.active = modeId > 0 ? ModeDataMgr.modeCanSetSpectator(modeId) : GameCore.isDebug
    this.showSeatChoice(isFixedSeat)
    this.showSpectatorChoice(tableInfo?.setting?.is_spectate_allowed ?? false)
  }

  override clickSeatChoice(): void {
    super.clickSeatChoice()
    this.CommonBtn.interactable = true
  }

  override clickSpectatorChoice(): void {
    super.clickSpectatorChoice()
    this.CommonBtn.interactable = true
  }

  /**
   * Spaces at either end do not count as a change; clickConfirm cuts them off too.
   */
  private onPassword(): void {
    this.CommonBtn.interactable = this.editPassword.text.trim() !== TableDataMgr.instance.roomPassword
  }

  clickConfirm(): void {
    // The button's state is also the condition for sending, however this method is called.
    if (!this.CommonBtn.interactable) return
    WebSocketMgr.instance.ReqTableModifySetting(
      this.editPassword.text.trim(),
      this.lockSeatYes.selected,
      this.lookAtYes.selected,
    )
    this.onClose()
  }
}

/**
 * Ties the window's path to the parameters of show, so callers are checked against them.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/table/tableSettingWin': Parameters<TableSettingWin['show']>
  }
}
