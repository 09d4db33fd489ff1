/*
 * Fills one block with the skin tiles of a hero and sets the block's height to fit them. The owner
 * sets the node's width and seenAt first and then calls showHeroSkins, which builds the tiles and
 * remembers the skins that are still new. A later isInViewRect(true) hands those to consumeNewGet.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Layout, type Node } from '#engine'
import { getWarningType } from '#ui/describe/values'
import { createHeroSkin } from '#ui/prefabs/widgetFactories'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** Room for the god's name. */
const nameHeight = 80

/** The skins of one god under his name; a touch leads to where he puts them on. */
export class SkinListItem extends Component {
  heroName!: Label
  content!: Layout
  /** How small the list shows it. */
  seenAt = 1
  /**
   * Filled by showHeroSkins and read by isInViewRect, so that new skins are consumed when the
   * block is seen and not when it is built.
   */
  private newIds: number[] = []

  /** Into as many columns as the block is wide. */
  resizeLayout(): void {
    this.content.node.width = this.node.width
  }

  showHeroSkins(heroId: number, skinIds: readonly number[]): void {
    this.resizeLayout()
    const { skinData } = UserDataMgr
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    this.newIds = skinIds.filter(id => skinData.isNewget(id))
    const { node } = this.content
    node.destroyChildren()
    for (const id of skinIds) {
      const tile = this.createTile(heroId, id)
      if (tile) node.addChild(tile)
    }
    // Has to come after the tiles, as the grid's height depends on them: a grid 400 high with a
    // gapY of 14 gives 400 + 14 + 80 = 494.
    this.node.height = node.height + this.content.gapY + nameHeight
  }

  private createTile(heroId: number, skinId: number): Node | null {
    const node = createHeroSkin()
    const view = node?.need(HeroSkinComp)
    if (!node || !view) return null
    const { skinData } = UserDataMgr
    const isNew = skinData.isNewget(skinId)
    view.seenAt = this.seenAt
    view.skinId = skinId
    view.skinIsUsing = skinData.skinIsUsing(skinId, heroId)
    view.setWarningType(getWarningType(skinData.skinHasCompleteQuest(skinId), isNew), isNew)
    node.on('touch-end', () => WinMgr.showWin(WinMgr.SkinDetail, WinMgr.Hide, skinId, heroId))
    return node
  }

  isInViewRect(visible: boolean): void {
    if (visible) for (const id of this.newIds) UserDataMgr.skinData.consumeNewGet(id)
  }
}
