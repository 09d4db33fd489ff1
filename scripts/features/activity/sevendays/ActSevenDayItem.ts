/*
 * Draws one day's tab from its lock, its selection and its red point. A click changes nothing
 * here: it reports the day to the callback given to init, and the owner then sets `selected` on
 * the tabs.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, type Label, type Node, type Sprite } from '#engine'
import { RoleDayTab } from '#features/quest/pieces/RoleDayTab'

const colors = { open: 0xd6e0ff, selected: 0x4a2206, locked: 0x8694b6 }

/** The tab of one of the seven days. */
export class ActSevenDayItem extends RoleDayTab {
  bg!: Sprite
  day!: Label
  lock!: Node
  redPoint!: Node
  private onChosen: ((day: number) => void) | null = null

  init(day: number, onChosen: (day: number) => void): void {
    this.curDay = day
    this.node.name = `day${day}`
    this.day.text = StringUtils.Format(words_ch.act_seven_day, day)
    this.onChosen = onChosen
    this.selected = false
    this.node.on('click', this.onClickToggle, this)
  }

  onClickToggle(): void {
    this.onChosen?.(this.curDay)
  }

  /**
   * The lock outranks the selection, so a locked tab keeps the locked colour even when selected,
   * and it cannot be clicked.
   */
  override updateView(): void {
    const { isLock, selected } = this
    this.bg.picture = isLock ? 'quests/day_locked' : 'quests/day'
    this.day.color = isLock ? colors.locked : selected ? colors.selected : colors.open
    this.lock.active = isLock
    this.node.need(Button).interactable = !isLock
    // Beside the lock.
    this.day.node.x = isLock ? 12 : 0
    // A locked day shows no red point, whatever its tasks say; the player's data is not even
    // asked.
    this.redPoint.active = !isLock && UserDataMgr.activityData.isSevenDayRedByDay(this.curDay)
  }
}
