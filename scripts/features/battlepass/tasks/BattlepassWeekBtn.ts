import { Component, type Label, type Node } from '#engine'

/** A week of the season: lit once it has begun, framed while it runs. */
export class BattlepassWeekBtn extends Component {
  activeSp!: Node
  selectedSp!: Node
  num!: Label
  week = 0

  setData(week: number): void {
    this.week = week
    this.num.text = String(week)
  }

  set isActive(on: boolean) {
    this.activeSp.active = on
  }

  set selected(on: boolean) {
    this.selectedSp.active = on
  }
}
