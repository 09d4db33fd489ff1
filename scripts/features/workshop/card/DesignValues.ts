import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'

/** The numbers of a designed god; a light lies behind the one that counts most. */
export class DesignValues extends Component {
  atkLabel!: Label
  hpLabel!: Label
  /** Strength, intellect, speed. */
  stats!: Label[]
  lights!: Node[]
  /** Attack and hit points say what they are. */
  hasWords = false

  show({ atk, hp, strength, intellect, speed, main_stats }: gamedef.WorkshopHeroBaseData): void {
    this.atkLabel.text = this.hasWords ? StringUtils.Format(words_ch.herodetail_atk, atk) : String(atk)
    this.hpLabel.text = this.hasWords ? StringUtils.Format(words_ch.herodetail_hp, hp) : String(hp)
    ;[strength, intellect, speed].forEach((value, stat) => {
      this.stats[stat]!.text = String(value)
      this.lights[stat]!.active = stat === main_stats
    })
  }
}
