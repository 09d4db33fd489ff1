/*
 * Asks one question and turns the way it is closed into one answer. show() sets up the frame and
 * hands over to ask() of QuestionWin, which fills in the text and calls updateView() back here.
 * Both buttons end in handleClose(), where _isClickConfirm decides whose callback runs before the
 * window goes.
 */
import type { Node } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'
import type { ConfirmBtnData, ConfirmToggleData } from './ConfirmBtnData'
import { QuestionWin } from './QuestionWin'

/** Between the frame's edges, with some room beside them. */
const subjectWidth = 560

/** The generic question. Whatever closes it without the confirm button counts as a cancel. */
export class ConfirmWin extends QuestionWin {
  checkBox!: CheckBox
  override updateCurrency = false
  private _toggleData: ConfirmToggleData | null = null
  private _isClickConfirm = false

  override show(
    text: string,
    confirm?: ConfirmBtnData | null,
    cancel?: ConfirmBtnData | null,
    showClose = true,
    showTitle = true,
    toggle?: ConfirmToggleData | null,
    leftAlign = false,
  ): void {
    this._toggleData = toggle ?? null
    this.closeBtn.active = showClose
    this.titlePlate.active = showTitle
    this.titleLine.active = showTitle
    // Has to be set before ask(): evenOut() narrows centred text alone.
    this.content.align = leftAlign ? 'left' : 'center'
    const adjuster = this.content.node.get(LabelSizeChangeComponent)
    if (adjuster) {
      adjuster.enabled = !leftAlign
      if (!leftAlign) adjuster.setFont()
    }
    this.ask(text, confirm, cancel)
  }

  override updateView(): void {
    super.updateView()
    this.checkBox.node.active = this._toggleData !== null
    if (this._toggleData) this.checkBox.label = this._toggleData.toggleDesc
  }

  /** What the question is about, above it. */
  showSubject(subject: Node): void {
    const { node } = this.content
    // Meant for one call after show(): a second one would lower the text by 54 again. A subject
    // 900 wide shrinks to 560 / 900, about 0.62; one of 300 keeps its size.
    node.y -= 54
    subject.scale = Math.min(1, subjectWidth / subject.width)
    node.parent!.addChild(Object.assign(subject, { y: node.y + 112 }))
  }

  isSetBlur(blurred: boolean): void {
    this.isBlur = blurred
  }

  onConfirm(): void {
    this._isClickConfirm = true
    this.handleClose()
  }

  onCancel(): void {
    this.handleClose()
  }

  onClickToggle(): void {
    this.checkBox.selected = !this.checkBox.selected
    this._toggleData?.callback?.call(this._toggleData.thisArg, this.checkBox.selected)
  }

  override handleClose(byUser = true): void {
    // answer() empties _confirmData, so a repeated close, or one out of the callback itself, stops
    // here.
    if (!this._confirmData) return
    this.answer(this._isClickConfirm ? this._confirmData : this._cancelData)
    // The callback may have destroyed this window already.
    if (this.alive) super.handleClose(byUser)
  }
}
