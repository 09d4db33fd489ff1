/*
 * Asks a question with one or two buttons and an optional check box. `show` keeps the data of the
 * possible answers and `updateView` lays the buttons out from it. Both buttons end in
 * `handleClose`, which calls at most one callback. The kept `confirmData` doubles as the sign that
 * the question is still open.
 */
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import type { Label, Layout, Node, RichText } from '#engine'
import { BaseWindow } from './BaseWindow'
import type { CheckBox } from './CheckBox'
import type { CommonBtn } from './CommonBtn'
import type { ConfirmBtnData, ConfirmToggleData } from './ConfirmBtnData'
import { dialogRowWidth, dialogText } from './dialogStyle'
import { LabelSizeChangeComponent } from './LabelSizeChangeComponent'

/** The generic question. Whatever closes it without the confirm button counts as a cancel. */
export class ConfirmWin extends BaseWindow {
  title!: Label
  titleLine!: Node
  closeBtn!: Node
  btnLayout!: Layout
  cancel!: CommonBtn
  confirm!: CommonBtn
  content!: RichText
  checkBox!: CheckBox

  override isBlur = true
  override updateCurrency = false
  private confirmData: ConfirmBtnData | null = null
  private cancelData: ConfirmBtnData | null = null
  private toggleData: ConfirmToggleData | null = null
  private isClickConfirm = false

  override show(
    text: string,
    confirm?: ConfirmBtnData | null,
    cancel?: ConfirmBtnData | null,
    showClose = true,
    showTitle = true,
    toggle?: ConfirmToggleData | null,
    leftAlign = false,
  ): void {
    AudioMgr.inst.playUIOpen()
    this.content.text = dialogText(text)
    // Without data from the caller a default label is used, so `confirmData` is set for as long as
    // the question is open.
    this.confirmData = confirm ?? { btnName: words_ch.confirm }
    this.cancelData = cancel ?? null
    this.toggleData = toggle ?? null
    this.closeBtn.active = showClose
    this.title.node.active = showTitle
    this.titleLine.active = showTitle
    this.content.align = leftAlign ? 'left' : 'center'
    const adjuster = this.content.node.get(LabelSizeChangeComponent)
    if (adjuster) {
      // Set both ways, so that a window shown again after a left-aligned text gets its adjuster
      // back.
      adjuster.enabled = !leftAlign
      if (!leftAlign) adjuster.setFont()
    }
    this.updateView()
  }

  private updateView(): void {
    this.cancel.node.active = this.cancelData !== null
    this.btnLayout.node.width = dialogRowWidth(this.cancelData ? 2 : 1)
    if (this.cancelData) this.cancel.label = this.cancelData.btnName
    this.checkBox.node.active = this.toggleData !== null
    if (this.toggleData) this.checkBox.label = this.toggleData.toggleDesc
    this.confirm.label = this.confirmData!.btnName
    // Comes last, since the row's width and the buttons' active flags must be set before they are
    // laid out.
    this.btnLayout.apply()
  }

  onConfirm(): void {
    this.isClickConfirm = true
    this.handleClose()
  }

  onCancel(): void {
    this.handleClose()
  }

  onClickToggle(): void {
    this.checkBox.selected = !this.checkBox.selected
    // The callback hears of the new state at once, whatever the question is answered with later.
    this.toggleData?.callback?.call(this.toggleData.thisArg, this.checkBox.selected)
  }

  /** The answer is taken out first: its callback may clear all windows, which closes this one again. */
  override handleClose(byUser = true): void {
    if (!this.confirmData) return
    // If there is no cancel data, closing without the confirm button calls nobody.
    const chosen = this.isClickConfirm ? this.confirmData : this.cancelData
    this.confirmData = null
    this.cancelData = null
    chosen?.callback?.call(chosen.thisArg)
    // The callback may have destroyed this window already; then there is nothing left to close.
    if (this.alive) super.handleClose(byUser)
  }
}
