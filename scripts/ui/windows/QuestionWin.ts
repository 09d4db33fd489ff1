import { words_ch } from '#common/texts/words_ch'
import { input, type Label, type Layout, type Node, type RichText, report } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from './BaseWindow'
import type { ConfirmBtnData } from './ConfirmBtnData'
import { dialogRowWidth, dialogText } from './dialogStyle'

/** Between the headline and the buttons. */
const roomForText = 176

/** By so much a text becomes narrower at a time, and never narrower than that. */
const narrowerStep = 20
const minWidth = 260

/** A text with a button to confirm and, where something can be refused, one to cancel. */
export abstract class QuestionWin extends BaseWindow {
  title!: Label
  titlePlate!: Node
  titleLine!: Node
  closeBtn!: Node
  btnLayout!: Layout
  cancel!: CommonBtn
  confirm!: CommonBtn
  content!: RichText
  override isBlur = true
  override isOverLessons = true
  override asks = true
  /** What the player tapped to be asked. */
  readonly cause = input.tapped
  protected _confirmData: ConfirmBtnData | null = null
  protected _cancelData: ConfirmBtnData | null = null

  protected ask(text: string, confirm?: ConfirmBtnData | null, cancel?: ConfirmBtnData | null): void {
    this.content.text = dialogText(text)
    this._confirmData = confirm ?? { btnName: words_ch.confirm }
    this._cancelData = cancel ?? null
    this.updateView()
    this.evenOut()
    this.makeRoom()
  }

  /** Its lines become about equally long: no single letter is left for the last one. */
  private evenOut(): void {
    const { content } = this
    const { lineCount } = content
    if (lineCount < 2 || content.align !== 'center') return
    while (content.lineCount === lineCount && content.maxWidth > minWidth) content.maxWidth -= narrowerStep
    if (content.lineCount !== lineCount) content.maxWidth += narrowerStep
  }

  /** A longer text makes the dialog higher: what lies above and below it moves apart. */
  private makeRoom(): void {
    const { node: text } = this.content
    const more = Math.max(0, text.height - roomForText)
    for (const part of text.parent!.children) {
      if (part.name === 'panel') part.height += more
      else if (part !== text) part.y += part.y > text.y ? more / 2 : -more / 2
    }
  }

  updateView(): void {
    this.confirm.labelstring = this._confirmData?.btnName ?? ''
    this.cancel.node.active = this._cancelData !== null
    if (this._cancelData) this.cancel.labelstring = this._cancelData.btnName
    this.btnLayout.node.width = dialogRowWidth(this._cancelData ? 2 : 1)
    this.btnLayout.apply()
  }

  /** Taken out before they are called: a callback may clear all windows, which closes this one again. */
  protected answer(chosen: ConfirmBtnData | null): void {
    this._confirmData = null
    this._cancelData = null
    try {
      chosen?.callback?.call(chosen.thisArg)
    } catch (error) {
      report(error) // the dialog closes all the same
    }
  }

  abstract onConfirm(): void
  abstract onCancel(): void
}
