/*
 * Shows a text under a given title with one or two buttons. `show` stores the data for both, and
 * each button hands its own to `answer`, which calls the callback and closes the window.
 */
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import type { Label, Layout, Node, RichText } from '#engine'
import { BaseWindow } from './BaseWindow'
import type { CommonBtn } from './CommonBtn'
import type { ConfirmBtnData } from './ConfirmBtnData'
import { dialogRowWidth, dialogText } from './dialogStyle'

/** A dialog with a title of its own. It can be closed without an answer only when there is nothing to cancel. */
export class PrivacyWin extends BaseWindow {
  title!: Label
  titleLine!: Node
  closeBtn!: Node
  btnLayout!: Layout
  cancel!: CommonBtn
  confirm!: CommonBtn
  content!: RichText

  override isBlur = true
  override hideBanner = true
  private confirmData: ConfirmBtnData | null = null
  private cancelData: ConfirmBtnData | null = null

  override show(
    text: string,
    confirm?: ConfirmBtnData | null,
    cancel?: ConfirmBtnData | null,
    _showClose = true,
    title = '',
  ): void {
    AudioMgr.inst.playUIOpen()
    this.content.text = dialogText(text)
    this.confirmData = confirm ?? { btnName: words_ch.confirm }
    this.cancelData = cancel ?? null
    this.title.text = title
    this.cancel.node.active = this.cancelData !== null
    // The caller's `_showClose` has no say here; the cancel data alone decides.
    this.closeBtn.active = this.cancelData === null
    this.btnLayout.node.width = dialogRowWidth(this.cancelData ? 2 : 1)
    if (this.cancelData) this.cancel.label = this.cancelData.btnName
    this.confirm.label = this.confirmData.btnName
    this.btnLayout.apply()
  }

  onConfirm(): void {
    this.answer(this.confirmData)
  }

  onCancel(): void {
    this.answer(this.cancelData)
  }

  private answer(chosen: ConfirmBtnData | null): void {
    // Both are taken out before the callback runs, so that another click during or after it finds
    // null and calls nothing twice.
    this.confirmData = null
    this.cancelData = null
    chosen?.callback?.call(chosen.thisArg)
    // The callback may already have destroyed this window.
    if (this.alive) this.onClose()
  }
}
