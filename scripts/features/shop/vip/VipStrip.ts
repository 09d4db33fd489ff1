/*
 * Shows the player's level, its progress and one way to earn experience, and repaints level and
 * progress whenever the VIP experience changes.
 */
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type RichText, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { VipExpBar } from './VipExpBar'

/** The player's VIP level in a few words. */
export class VipStrip extends Component {
  viplv!: Sprite
  expBar!: VipExpBar
  /** What brings the next level nearer. */
  way!: RichText

  override onLoad(): void {
    // Takes the first row in the map's order; an empty table leaves the text empty.
    this.way.text = [...QuestDataMgr.jumpDataMap.values()][0]?.Name ?? ''
    GameCore.on(GameCore.NOTIFY_UPDATEVIPEXP, this.updateView, this)
    this.updateView()
  }

  private updateView(): void {
    this.viplv.picture = `vip/viplv/V${Math.max(1, UserDataMgr.vipData.level)}`
    this.viplv.grey = !UserDataMgr.vipData.isActiveVip
    // Without a level the bar takes the player's own.
    this.expBar.show()
  }
}
