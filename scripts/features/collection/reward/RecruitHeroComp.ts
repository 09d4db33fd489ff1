import { WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroSkinConfRow, ItemPair } from '#common/tables/rows'
import { Component, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'

/** The tile of a received hero or skin, with what it turned into when the player had it already. */
export class RecruitHeroComp extends Component {
  ownLabelNode!: Node
  priceview!: PriceViewComp
  container!: Node
  scaleHero = 1
  nodeItem: Node | null = null

  private get tile(): HeroItemComp | HeroSkinComp | null {
    return this.nodeItem?.get(HeroItemComp) ?? this.nodeItem?.get(HeroSkinComp) ?? null
  }

  set hero(hero: gamedef.HeroCard) {
    this.place(ViewUtil.createHeroItem())
    const tile = this.nodeItem?.get(HeroItemComp)
    if (tile) tile.heroId = hero.hero_id
  }

  set skin(skin: HeroSkinConfRow) {
    this.place(ViewUtil.createHeroSkin())
    const tile = this.nodeItem?.get(HeroSkinComp)
    if (tile) tile.skinId = skin.Id
  }

  private place(tile: Node | null): void {
    if (!tile) return
    tile.scale = this.scaleHero
    this.nodeItem = this.container.addChild(tile)
  }

  convertItem({ Id, Count }: ItemPair): void {
    const { tile } = this
    tile?.setWarningType()
    // In the place of a hero's attributes, or above a skin's name.
    if (tile instanceof HeroItemComp) tile.hideAttriNode()
    else for (const part of [this.ownLabelNode, this.priceview.node]) part.y = -54
    this.ownLabelNode.active = true
    this.priceview.node.active = true
    this.priceview.itemId = Id
    // The bag knows of the new things a moment later; only then does the player have as many.
    this.nextFrame(() => {
      this.priceview.price = Count
    })
  }

  get isNew(): boolean {
    return this.tile?.isNew ?? false
  }
  set isNew(isNew: boolean) {
    const { tile } = this
    if (!tile) return
    tile.setWarningType(isNew ? WarningType.New : WarningType.None, isNew)
    tile.isNewGet(isNew)
  }

  get id(): number {
    return this.tile?.id ?? 0
  }

  /** Above the art, below everything that is written on it. */
  insertShanGuangEff(effect: Node): void {
    this.nodeItem?.addChild(effect, 2)
  }

  updateSupperRareSpine(): void {
    const tile = this.nodeItem?.get(HeroItemComp)
    if (tile) tile.isSuperRare = HeroDataMgr.isSuperRare(tile.heroId)
  }

  /** The tip ends above `floor`, where buttons lie. */
  enableTipsShow(enabled: boolean, floor?: number): void {
    const { tile } = this
    if (tile instanceof HeroItemComp && floor !== undefined) tile.tipFloor = floor
    if (tile) tile.enableTips = enabled
  }
}
