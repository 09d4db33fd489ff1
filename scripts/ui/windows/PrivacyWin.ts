import type { ConfirmBtnData } from './ConfirmBtnData'
import { QuestionWin } from './QuestionWin'

/** A dialog with a title of its own. It can be closed without an answer only when there is nothing to cancel. */
export class PrivacyWin extends QuestionWin {
  override hideBanner = true

  override show(
    text: string,
    confirm?: ConfirmBtnData | null,
    cancel?: ConfirmBtnData | null,
    _showClose = true,
    title = '',
  ): void {
    this.ask(text, confirm, cancel)
    this.title.text = title
    this.closeBtn.active = !cancel
  }

  onConfirm(): void {
    this.choose(this._confirmData)
  }

  onCancel(): void {
    this.choose(this._cancelData)
  }

  private choose(chosen: ConfirmBtnData | null): void {
    this.answer(chosen)
    if (this.alive) this.onClose()
  }
}
