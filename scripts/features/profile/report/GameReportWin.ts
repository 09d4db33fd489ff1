/*
 * Collects a report and posts it. Every click on a reason and every change of the text leads to
 * updateBtnReportStatus, which keeps the button and the counter in step with both. Sending closes
 * the window at once, and the answer is told later through GameCore.
 */
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox, Label } from '#engine'
import { HttpMgr } from '#network/HttpMgr'
import settings from '#settings'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { BaseWindow } from '#ui/windows/BaseWindow'

const maxReasons = 3
const maxLength = 100

/**
 * Reason 1 is at index 0. The texts serve as labels and are also what is sent.
 */
export const reasons = [1, 2, 3, 4, 5, 6].map(i => word(`report_context${i}`) ?? '')

/** The player tells what somebody did: up to three reasons, and his own words. */
export class GameReportWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  override openingSound = ''
  boxes!: CheckBox[]
  editBox!: EditBox
  labelNum!: Label
  btnReport!: CommonBtn
  private reported = 0
  /** In the order of choice. */
  private checkBoxs: CheckBox[] = []

  /**
   * Takes the id of the user who is reported; it goes out unchanged with the report.
   */
  override show(userId = 0): void {
    super.show()
    this.reported = userId
    for (const box of this.boxes) box.node.on('click', () => this.clickCheckBox(box))
    this.editBox.max = maxLength
    this.editBox.hint = words_ch.report_label
    this.updateBtnReportStatus()
  }

  /**
   * Trimmed, so that blanks alone neither enable the button nor use up the count.
   */
  private get description(): string {
    return this.editBox.text.trim()
  }

  onTextChange(): void {
    this.updateBtnReportStatus()
  }

  private updateBtnReportStatus(): void {
    const { length } = this.description
    // One reason or some words are enough.
    this.btnReport.interactable = length > 0 || this.checkBoxs.length > 0
    this.labelNum.text = `${maxLength - length}/${maxLength}`
  }

  /** A fourth reason takes the place of the first. */
  private clickCheckBox(box: CheckBox): void {
    // The box still has its state from before the click here, so a selected one is being taken
    // back.
    const others = this.checkBoxs.filter(each => each !== box)
    // The slice from -2 keeps the last two others: with 1, 2 and 3 chosen, a click on 5 leaves 2,
    // 3 and 5.
    this.checkBoxs = box.selected ? others : [...others.slice(1 - maxReasons), box]
    for (const each of this.boxes) each.selected = this.checkBoxs.includes(each)
    this.updateBtnReportStatus()
  }

  onClickReport(): void {
    // Each reason ends with a comma, the last one too, since the description follows directly.
    const texts = this.checkBoxs.map(({ label }) => `${label},`).join('')
    const record = {
      userid: GameCore.myUserData.userId,
      desc: texts + (this.description || words_ch.report_no_words),
      reported: this.reported,
    }
    // A relative path is resolved against the resource host; an absolute address would replace it.
    const url = new URL(GameCore.globalData.ErrorReportUrl, settings.resourceHost).href
    HttpMgr.post(
      url,
      accepted => GameCore.tellOnArrival(accepted ? words_ch.report_success : words_ch.report_failed),
      record,
    )
    // Does not wait for the answer, so the callback above must not rely on this window.
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/setting/gameReportWin': Parameters<GameReportWin['show']>
  }
}
