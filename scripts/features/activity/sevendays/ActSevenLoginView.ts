/*
 * Pairs the login cards with the player's login quests and keeps their states, the mark on the
 * next gift and the light round the god up to date. Clicks, the light effect and the first
 * selection are set up once on load; init then binds the quests, and updateView can run again
 * whenever they change.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { fadeIn } from '#ui/motion/tweens'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { TabPageView } from '#ui/windows/TabPageView'
import type { ActSevenLoginRewardItem } from './ActSevenLoginRewardItem'

/** A gift for each of the first logins; a god comes with the last one. */
export class ActSevenLoginView extends TabPageView {
  actSevenLogin!: readonly ActSevenLoginRewardItem[]
  /** Light round the god, once he can be taken. */
  finalLight!: Node

  override onLoad(): void {
    EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.finalLight)
    for (const item of this.actSevenLogin) {
      item.node.on('click', () => this.select(item))
    }
    this.select(this.actSevenLogin[0])
  }

  /**
   * Compares by identity, so at most one card is marked; undefined clears them all.
   */
  private select(selected?: ActSevenLoginRewardItem): void {
    for (const item of this.actSevenLogin) item.select = item === selected
  }

  override init(owner: Node): void {
    super.init(owner)
    // Sorts a copy in ascending order, leaving the player's list as it was. Cards are matched by
    // position, so there must be at least as many quests as cards.
    const quests = UserDataMgr.activityData.sevenLoginQuestIds.toSorted((a, b) => a - b)
    this.actSevenLogin.forEach((item, i) => {
      item.init(quests[i]!)
      fadeIn(item.node, i * 0.03, 0.2, 0.94)
    })
    this.updateView()
  }

  override updateView(): void {
    // Every card is refreshed first, since the search for the next gift and the light both read
    // the states this sets.
    for (const item of this.actSevenLogin) item.updateQuestStatus()
    const next = this.actSevenLogin.find(({ state }) => state === 'waiting')
    if (next) next.isTomorrowReward = true
    this.finalLight.active = this.actSevenLogin.at(-1)?.state === 'claimable'
  }
}
