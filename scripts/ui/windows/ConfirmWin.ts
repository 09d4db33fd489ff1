import type { Node } from '#engine'
import type { CheckBox } from '#ui/controls/CheckBox'
import { LabelSizeChangeComponent } from '#ui/controls/LabelSizeChangeComponent'
import type { ConfirmBtnData, ConfirmToggleData } from './ConfirmBtnData'
import { QuestionWin } from './QuestionWin'

/** The generic question. Whatever closes it without the confirm button counts as a cancel. */
export class ConfirmWin extends QuestionWin {
  checkBox!: CheckBox
  override updateCurrency = false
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
    this.ask(text, confirm, cancel)
    this.closeBtn.active = showClose
    this.titlePlate.active = showTitle
    this.titleLine.active = showTitle
    this.content.align = leftAlign ? 'left' : 'center'
    const adjuster = this.content.node.get(LabelSizeChangeComponent)
    if (adjuster) {
      adjuster.enabled = !leftAlign
      if (!leftAlign) adjuster.setFont()
    }
    this.toggleData = toggle ?? null
    this.checkBox.node.active = this.toggleData !== null
    if (this.toggleData) this.checkBox.label = this.toggleData.toggleDesc
  }

  /** What the question is about, above it. */
  showSubject(subject: Node): void {
    const { node } = this.content
    node.y -= 54
    node.parent!.addChild(Object.assign(subject, { y: node.y + 112 }))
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
    this.toggleData?.callback?.call(this.toggleData.thisArg, this.checkBox.selected)
  }

  override handleClose(byUser = true): void {
    if (!this.confirmData) return
    this.answer(this.isClickConfirm ? this.confirmData : this.cancelData)
    if (this.alive) super.handleClose(byUser)
  }
}
