import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { roleDay } from '../roleDay'

const colors = { open: 0xd6e0ff, selected: 0x4a2206, locked: 0x8694b6 }

/** The tab of a day. It is locked until the player's role is that old. */
export class ActSevenDayItem extends Component {
  bg!: Sprite
  day!: Label
  /** Lies under the name of the chosen one. */
  selectNode!: Node
  lock!: Node
  redPoint!: Node
  curDay = 0
  private onChosen: ((day: number) => void) | null = null

  init(day: number, onChosen: (day: number) => void): void {
    this.curDay = day
    this.node.name = `day${day}`
    this.day.text = `第${day}天`
    this.onChosen = onChosen
    this.selected = false
    this.node.on('click', this.onClickToggle, this)
  }

  onClickToggle(): void {
    if (!this.isLock) this.onChosen?.(this.curDay)
  }

  get isLock(): boolean {
    return roleDay() < this.curDay
  }

  get selected(): boolean {
    return this.selectNode.active
  }
  set selected(isSelected: boolean) {
    this.selectNode.active = isSelected
    this.updateView()
  }

  updateView(): void {
    const { isLock, selected } = this
    this.bg.picture = isLock ? 'quests/day_locked' : 'quests/day'
    this.day.color = isLock ? colors.locked : selected ? colors.selected : colors.open
    this.lock.active = isLock
    // Beside the lock.
    this.day.node.x = isLock ? 12 : 0
    this.redPoint.active = !isLock && UserDataMgr.activityData.isSevenDayRedByDay(this.curDay)
  }
}
