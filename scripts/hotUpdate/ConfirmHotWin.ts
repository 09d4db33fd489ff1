/*
 * Puts one question or notice before the player and passes the answer on through the callbacks
 * given to `show`. `show` stores the data of both buttons before `updateView` derives labels and
 * layout from them, and all three handlers end in `answer`.
 */
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Layout, type Node, type RichText } from '#engine'
import type { ConfirmBtnData } from '#ui/windows/ConfirmBtnData'
import { dialogRowWidth, dialogText } from '#ui/windows/dialogStyle'

/** The launch scene's dialog: it runs before there is a window manager. */
export class ConfirmHotWin extends Component {
  title!: Label
  titleLine!: Node
  closeBtn!: Node
  btnLayout!: Layout
  cancel!: Node
  confirm!: Node
  cancelLabel!: Label
  confirmLabel!: Label
  content!: RichText
  private _confirmData: ConfirmBtnData | null = null
  private _cancelData: ConfirmBtnData | null = null

  show(
    text: string,
    confirm?: ConfirmBtnData | null,
    cancel?: ConfirmBtnData | null,
    showClose = true,
    showTitle = true,
  ) {
    this.node.active = true
    this.content.text = dialogText(text)
    // Without data of its own the button still gets a label, but pressing it merely closes the
    // dialog.
    this._confirmData = confirm ?? { btnName: words_ch.confirm }
    this._cancelData = cancel ?? null
    this.closeBtn.active = showClose
    this.title.node.active = showTitle
    this.titleLine.active = showTitle
    this.updateView()
  }

  private updateView(): void {
    this.cancel.active = this._cancelData !== null
    this.cancelLabel.text = this._cancelData?.btnName ?? ''
    this.confirmLabel.text = this._confirmData?.btnName ?? ''
    this.btnLayout.node.width = dialogRowWidth(this._cancelData ? 2 : 1)
    this.btnLayout.apply()
  }

  onConfirm(): void {
    this.answer(this._confirmData)
  }

  onCancel(): void {
    this.answer(this._cancelData)
  }

  /** Without a question to say no to, closing means that the player has read it. */
  onClose(): void {
    this.answer(this._cancelData ?? this._confirmData)
  }

  private answer(chosen: ConfirmBtnData | null): void {
    // Hidden before the callback runs, so that a callback may call `show` for the next question
    // without having it hidden again.
    this.node.active = false
    chosen?.callback?.call(chosen.thisArg)
  }
}
