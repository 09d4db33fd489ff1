import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Node, register } from '#engine'
import { LadderHeroItemComp } from '#ui/tiles/LadderHeroItemComp'

/** A hero for whom decks are built; hero 0 stands for all. */
export class BuildHeroComp extends LadderHeroItemComp {
  /** He can be taken with the gods' token. */
  zslNode!: Node

  override setData(heroId: number, isByToken = false): void {
    super.setData(heroId)
    const isMissing = heroId > 0 && !UserDataMgr.heroData.hasHero(heroId)
    this.zslNode.active = isMissing && isByToken
    this.isOwn = !isMissing || isByToken
    this.heroImg.gray = isMissing && !isByToken
    if (heroId) return
    this.heroNameLabel.text = words_ch.common_build_name2
    this.heroImg.load('popup/buildwin/common_hero')
    this.forceSp.picture = ''
    this.rareSp.node.active = false
  }

  updateDeckCount(): void {
    const decks = this.heroId ? UserDataMgr.deckData.getHeroDeckCount(this.heroId) : 0
    this.deckCountNode.active = decks > 0
    this.deckCountLabel.text = String(decks)
  }
}
register('BuildHeroComp', BuildHeroComp)
