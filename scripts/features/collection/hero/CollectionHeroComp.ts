/*
 * Shows one hero or one skin as a tile and, while it is missing, the price of crafting it and a
 * hint on how to get it. Setting heroId or skinId fills the tile and passes the table row to
 * showWays, which decides what is visible. Once a skin has been set, it replaces the hero, and the
 * later calls for updating, crafting and hints follow the skin.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow, HeroSkinConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { createHeroSkin } from '#ui/prefabs/widgetFactories'
import type { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { HeroSkinComp } from '#ui/tiles/heroes/HeroSkinComp'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { composeHero, composeSkin } from '#ui/ways/confirms'
import { WinMgr } from '#ui/windows/WinMgr'

/** A god or a skin in a collection, with what it takes to get it. */
export class CollectionHeroComp extends Component {
  hero!: HeroItemComp
  priceView!: PriceViewComp
  btnCompose!: CommonBtn
  getNode!: Node
  private skin: HeroSkinComp | null = null

  override onLoad(): void {
    GameCore.listenOwned(this.updateCompose, this)
  }

  /** Pieces may come while the collection is looked at. */
  private updateCompose(): void {
    // Only the button depends on what the player owns here; the price itself stays as showWays set
    // it.
    this.btnCompose.interactable = this.priceView.isEnough
  }

  get heroId(): number {
    return this.hero.heroId
  }
  /**
   * Two questions are asked of heroData: a record marks the tile as owned and gives its expiry,
   * while hasHero decides whether crafting is still offered. A hero held for a time only has a
   * record and can be crafted all the same.
   */
  set heroId(id: number) {
    const { heroData } = UserDataMgr
    const record = heroData.getHeroById(id)
    this.hero.heroId = id
    this.hero.isOwn = !!record
    this.hero.expiredTime = Number(record?.expire_time ?? 0)
    this.showWays(HeroDataMgr.getHeroCard(id), !heroData.hasHero(id))
  }

  get skinId(): number {
    return this.skin?.skinId ?? 0
  }
  /** Takes the god's place. */
  set skinId(id: number) {
    const { skinData } = UserDataMgr
    // The skin's node is made once and reused when another id is set. If it can't be made, the
    // hero stays in place.
    this.skin ??= this.makeSkin()
    if (!this.skin) return
    this.skin.skinId = id
    this.skin.skinIsUsing = skinData.skinIsUsing(id)
    this.showWays(HeroDataMgr.getHeroSkinData(id), !skinData.isOwnSkin(id))
  }

  /** What is touched to learn more. */
  get face(): Node {
    return (this.skin ?? this.hero).node
  }

  get selected(): boolean {
    return this.skin?.selected ?? false
  }
  set selected(selected: boolean) {
    if (this.skin) this.skin.selected = selected
  }

  private makeSkin(): HeroSkinComp | null {
    const node = createHeroSkin()
    if (!node) return null
    const place = this.hero.node
    place.active = false
    // Makes the skin as tall as the hero it covers: a place 200 high at scale 0.5 and a skin 400
    // high give 100 / 400 = 0.25.
    Object.assign(node, { x: place.x, y: place.y, scale: (place.height * place.scale) / node.height })
    // Takes the hero's index among the children, so that whatever was drawn over the hero is drawn
    // over the skin too.
    this.node.addChild(node, place.index)
    return node.need(HeroSkinComp)
  }

  private get row(): HeroCardConfRow | HeroSkinConfRow | undefined {
    return this.skin ? HeroDataMgr.getHeroSkinData(this.skinId) : HeroDataMgr.getHeroCard(this.heroId)
  }

  private showWays(row: HeroCardConfRow | HeroSkinConfRow | undefined, isMissing: boolean): void {
    // Only the first required item counts as the cost. Something already owned has no cost, which
    // hides both price and button.
    const cost = isMissing ? row?.ComposeReqItem?.[0] : undefined
    this.priceView.node.active = !!cost
    this.btnCompose.node.active = !!cost
    // Independent of the cost: a missing row may show the hint and the price together.
    this.getNode.active = isMissing && !!row?.HowToGet
    // Without a cost the price view is hidden and keeps its old values, so the button needs no
    // update.
    if (!cost) return
    this.priceView.itemId = cost.Id
    this.priceView.price = cost.Count
    this.updateCompose()
  }

  /**
   * Assigning the id to itself runs the setter again, which reads ownership, expiry and cost anew.
   */
  updateView(): void {
    if (this.skin) this.skinId = this.skin.skinId
    else this.heroId = this.hero.heroId
  }

  composeClick(): void {
    if (this.skin) composeSkin(this.skinId)
    else composeHero(this.heroId)
  }

  getLabelClick(): void {
    const text = this.row?.HowToGet
    if (text) WinMgr.showConfirm(text, { btnName: words_ch.confirm })
  }
}
