import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { WinMgr } from '#ui/windows/WinMgr'

/** One of the gods who offer to come along. The node emits 'showHero' (god) when the player wants to know more. */
export class NewbieTravelItem extends Component {
  runtime!: Sprite
  heroName!: Label
  tags!: Label
  btn_select!: CommonBtn
  /** Instead of the button, for the one who was chosen. */
  statuNode!: Node
  /** Whoever stays already needs no journey. */
  ownNode!: Node
  heroId = 0

  setData(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    this.heroId = heroId
    this.runtime.picture = `newbie/${heroId}`
    this.heroName.text = hero?.Name ?? ''
    this.tags.text = hero?.HeroTypeTag?.join(' · ') ?? ''
    this.updateView()
  }

  updateView(): void {
    const isChosen = UserDataMgr.heroData.getHeroJourneyData()?.hero_id === this.heroId
    this.statuNode.active = isChosen
    this.btn_select.node.active = !isChosen
    this.ownNode.active = UserDataMgr.heroData.hasHero(this.heroId)
  }

  clickshowInfo(): void {
    this.node.emit('showHero', this.heroId)
  }

  /** The first choice is free, and may be changed once. */
  clickSelect(): void {
    const journey = UserDataMgr.heroData.getHeroJourneyData()
    const choose = (isChange: boolean) => WebSocketMgr.instance.ReqHeroJourneySetHero(this.heroId, isChange)
    if (!journey?.hero_id) choose(false)
    else if (journey.change_times === 0) {
      WinMgr.ask(words_ch.change_newbie_hero, () => choose(true))
    }
  }
}
