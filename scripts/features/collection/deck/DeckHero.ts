/*
 * Draws a hero on the land of his force with three attributes, or the node for everyone if the id
 * has no hero card. Each call of show sets the whole view anew, and showHeroInfo opens the hero
 * window for the id that came last.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { type Button, Component, type Label, type Node, type Sprite } from '#engine'
import { landOf } from '#ui/describe/landOf'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

/** The god of a deck in his land; a deck for all heroes stands in nobody's. */
export class DeckHero extends Component {
  land!: Sprite
  god!: RuntimeImg
  /** Tell about him. */
  buttons!: Button[]
  /** In the god's place. */
  everyone!: Node
  attributes!: Node
  strength!: Label
  intellect!: Label
  speed!: Label
  private heroId = 0

  show(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    this.heroId = heroId
    this.everyone.active = !hero
    this.attributes.active = !!hero
    for (const button of this.buttons) button.interactable = !!hero
    this.land.picture = `deck/land_${landOf(hero?.Force)}`
    // The old picture has to go, but the attribute texts may keep their values, because their node
    // is hidden by now.
    if (!hero) {
      this.god.unLoad()
      return
    }
    this.god.loadByHeroId(heroId, true, 'hero_transparent/')
    this.strength.text = String(HeroDataMgr.getHeroStengthDefault(heroId))
    this.intellect.text = String(HeroDataMgr.getHeroIntelelctDefault(heroId))
    this.speed.text = String(HeroDataMgr.getHeroSpellDefault(heroId))
  }

  showHeroInfo(): void {
    WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, this.heroId)
  }
}
