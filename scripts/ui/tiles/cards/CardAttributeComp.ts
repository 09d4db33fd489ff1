import { runningBattle } from '#core/runningBattle'
import { Component, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { NumLabel } from '#ui/controls/labels/NumLabel'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType
const fields: Partial<Record<number, 'strength' | 'intellect' | 'speed'>> = {
  [HSTStrength]: 'strength',
  [HSTIntellect]: 'intellect',
  [HSTSpeed]: 'speed',
}

/** An attribute that a card asks for; in battle it tells whether the player has enough of it. */
export class CardAttributeComp extends Component {
  icon!: Sprite
  numLabel!: NumLabel
  private stat: number = HSTStrength
  private value = 0

  init(stat: number, value: number): void {
    this.stat = stat
    this.value = value
    this.icon.picture = `base/card/attri_${stat}`
    this.updateNumLabel()
  }

  updateNumLabel(): void {
    const seat = runningBattle.current?.selfRole
    if (seat?.hero_id) this.compare(seat[fields[this.stat] ?? 'strength'])
    this.numLabel.num = this.value
  }

  /** Before a battle: with what a god has of each attribute. */
  compareWith(values: Readonly<Record<number, number>>): void {
    this.compare(values[this.stat] ?? 0)
  }

  private compare(has: number): void {
    this.numLabel.numColor = this.value > has ? NumLabel.RED : NumLabel.GREEN
  }
}
