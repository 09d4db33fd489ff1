import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Node, register } from '#engine'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { HeroItemComp } from '#ui/tiles/HeroItemComp'
import type { PriceViewComp } from '#ui/tiles/PriceViewComp'
import { composeHero } from '#ui/view/confirms'
import { WinMgr } from '#ui/windows/WinMgr'

/** A god in a collection, with what it takes to get him. */
export class CollectionHeroComp extends Component {
  hero!: HeroItemComp
  priceView!: PriceViewComp
  btnCompose!: CommonBtn
  getNode!: Node

  get heroId(): number {
    return this.hero.heroId
  }
  set heroId(id: number) {
    const { heroData } = UserDataMgr
    const record = heroData.getHeroById(id)
    this.hero.heroId = id
    this.hero.isOwn = !!record
    this.hero.expiredTime = Number(record?.expire_time ?? 0)
    const row = HeroDataMgr.getHeroCard(id)
    const isMissing = !heroData.hasHero(id)
    const cost = isMissing ? row?.ComposeReqItem?.[0] : undefined
    this.priceView.node.active = !!cost
    this.btnCompose.node.active = !!cost
    this.getNode.active = isMissing && !!row?.HowToGet
    if (!cost) return
    this.priceView.itemId = cost.Id
    this.priceView.price = cost.Count
    this.btnCompose.interactable = this.priceView.isEnough
  }

  updateView(): void {
    this.heroId = this.hero.heroId
  }

  composeClick(): void {
    composeHero(this.heroId)
  }

  getLabelClick(): void {
    const text = HeroDataMgr.getHeroCard(this.heroId)?.HowToGet
    if (text) WinMgr.showConfirm(text, { btnName: words_ch.confirm })
  }
}
register('CollectionHeroComp', CollectionHeroComp)
