/*
 * Slides the strip with the picked god and cards in and out, and fills it from UserArenaData.
 * Filling is put off until the strip is shown and isOutdated is set, which ArenaMatchView does on
 * each change of the arena data.
 */
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, stopTweens, tween } from '#engine'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'

const slideSeconds = 0.3

/** The deck that was picked for the run; it comes in from the right. */
export class ArenaDeckView extends Component {
  heroItem!: HeroItemComp
  cardNode!: Node
  /** Where it comes to rest. */
  restX = 0
  isOutdated = true

  show(arenaType: number): void {
    const { node, restX } = this
    // Without this, a hide that is still under way would go on to switch off the strip that was
    // just opened.
    stopTweens(node)
    node.active = true
    // Starts half a width to the right of its rest: 400 for a strip 800 wide.
    node.x = restX + node.width / 2
    tween(node).to(slideSeconds, { x: restX }, 'sineOut').start()
    if (this.isOutdated) this.fill(arenaType)
  }

  hide(): void {
    const { node, restX } = this
    stopTweens(node)
    tween(node)
      .to(slideSeconds, { x: restX + node.width / 2 }, 'sineOut')
      .call(() => {
        node.active = false
      })
      .start()
  }

  private fill(arenaType: number): void {
    this.isOutdated = false
    // Loops over a copy, since giving cards back may change the children. It comes before the
    // check for a run, so without one the strip ends up empty.
    for (const card of [...this.cardNode.children]) GameCore.returnBuildCardNode(card)
    const base = UserDataMgr.arenaData.getArenaDataByType(arenaType)?.base_data
    if (!base) return
    this.heroItem.enableTips = !GameCore.isNative
    this.heroItem.heroId = base.hero
    for (const id of base.build_cards) this.addCard(id)
  }

  private addCard(id: number): void {
    const node = GameCore.getBuildCardNode()
    if (!node) return
    const card = node.need(BuildCardComp)
    card.showOwnstatu = false
    card.cardId = id
    card.seenAt = this.cardNode.scale
    this.cardNode.addChild(node)
    if (GameCore.isNative) node.on('touch-end', () => card.showCardInfoWin(), this)
  }
}
