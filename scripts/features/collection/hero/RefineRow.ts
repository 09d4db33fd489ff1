/*
 * Draws one row of the refine view: its value against the maximum, its lock and the change that
 * came out. HeroRefineView decides what may be locked; the row keeps the flag and dresses the
 * button to match.
 */
import { words_ch } from '#common/texts/words_ch'
import { Component, type Sprite } from '#engine'
import type { AttributeView } from '#features/collection/AttributeView'
import { setButtonSkin } from '#ui/controls/buttons/buttonSkin'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** One attribute that can be refined, or kept out of it. */
export class RefineRow extends Component {
  attribute!: AttributeView
  lockBtn!: CommonBtn
  effect!: RuntimeSpine
  /** By how much the attribute would change. */
  result!: Sprite
  progressWidth = 326
  private locked = false

  get isLocked(): boolean {
    return this.locked
  }
  set isLocked(locked: boolean) {
    this.locked = locked
    if (locked) setButtonSkin(this.lockBtn, 5, words_ch.locked)
    else setButtonSkin(this.lockBtn, 3, words_ch.lock)
  }

  showValue(value: number, max: number): void {
    this.attribute.attributeValue.text = `${value}/${max}`
    // A width of 210 with 150/200 gives 157.5; a maximum of 0 is divided as 1, and values above
    // the maximum stop at the full bar.
    this.attribute.progress.width = this.progressWidth * Math.min(1, value / (max || 1))
  }

  showResult(change = 0, isNew = false): void {
    if (isNew) this.effect.stop()
    // A new change stays hidden until the callback of the effect uncovers it; a stored one shows
    // at once.
    this.result.node.active = change !== 0 && !isNew
    if (change === 0) return
    this.result.picture = `popup/illustratedbook/mainwin/${change}`
    if (!isNew) return
    this.effect.loadAndCrossPlay(
      'UI/xilian/xilian',
      'animation',
      false,
      true,
      () => (this.result.node.active = true),
      0.6,
    )
  }
}
