import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Sprite } from '#engine'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'

/** A hero for whom decks are built; hero 0 stands for all. */
export class BuildHeroComp extends LadderHeroItemComp {
  /** All that is seen; it has the size in which it is drawn. */
  face!: Node
  frame!: Sprite
  /** In a hero's place. */
  everyone!: Node
  /** One for each deck, as high as it is full. */
  piles!: Sprite[]
  /** He can be taken with the gods' token. */
  zslNode!: Node

  /** How large the list shows it. */
  set scale(scale: number) {
    const { face, node } = this
    node.width *= scale / face.scale
    node.height *= scale / face.scale
    face.scale = scale
  }

  protected override showHero(heroId: number): void {
    this.heroImg.loadByHeroId(heroId)
  }

  override setData(heroId: number, isByToken = false): void {
    super.setData(heroId)
    const isMissing = heroId > 0 && !UserDataMgr.heroData.hasHero(heroId)
    this.zslNode.active = isMissing && isByToken
    this.isOwn = !isMissing || isByToken
    this.heroImg.gray = isMissing && !isByToken
    this.everyone.active = !heroId
    this.frame.picture = `kit/hero_${HeroDataMgr.getHeroCard(heroId)?.Quality ?? 1}`
    this.updateDeckCount()
    if (heroId) return
    this.heroNameLabel.text = words_ch.common_build_name2
    this.heroImg.unLoad()
    this.forceSp.picture = ''
    this.rareSp.node.active = false
  }

  updateDeckCount(): void {
    const decks = UserDataMgr.deckData.getHeroDeck(this.heroId, false)
    this.deckCountNode.active = this.heroId > 0 && decks.length > 0
    this.deckCountLabel.text = String(decks.length)
    this.piles.forEach((pile, i) => {
      const cards = decks[i]?.cards.length ?? 0
      pile.node.active = i < decks.length
      pile.picture = `deck/pile_${Math.min(8, Math.floor((8 * cards) / GameCore.globalData.MaxCardCountInDeck))}`
    })
  }
}
