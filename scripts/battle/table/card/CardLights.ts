/*
 * Switches three looping marks on one body. The hint stands alone, while combo and main stat are
 * kept as flags and settled together, so the order in which they are set does not matter.
 */
import { LoopingMark } from '#battle/table/LoopingMark'
import type { Node } from '#engine'

/** Lights on a card that would be good to play. */
export class CardLights {
  private readonly hint: LoopingMark
  private readonly combo: LoopingMark
  private readonly mainStat: LoopingMark
  private followsCombo = false
  private hasMainStat = false

  /**
   * A function, since CardComp makes its lights in a field initializer, before its body is set.
   */
  constructor(body: () => Node) {
    this.hint = new LoopingMark(body, 'battle/card_prompt/card_prompt')
    this.combo = new LoopingMark(body, 'battle/kelianji/kelianji')
    this.mainStat = new LoopingMark(body, 'battle/zhushuxing/zhushuxing')
  }

  set isHinted(isHinted: boolean) {
    if (isHinted) this.hint.show('card')
    else this.hint.hide()
  }

  showCombo(followsCombo: boolean): void {
    this.followsCombo = followsCombo
    this.update()
  }

  showMainStat(hasMainStat: boolean): void {
    this.hasMainStat = hasMainStat
    this.update()
  }

  /** The combo matters more than the hero's stat. */
  private update(): void {
    if (this.followsCombo) this.combo.show()
    else this.combo.hide()
    // The flag stays while the combo hides this light, so showCombo(false) alone brings it back.
    if (this.hasMainStat && !this.followsCombo) this.mainStat.show()
    else this.mainStat.hide()
  }
}
