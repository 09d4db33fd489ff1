/*
 * Fills the large panel of one hero from the tables: frame, name, skills, attributes and the
 * picture of the skin the player uses. The height of the skill text decides the layout, so the
 * text is set first and the backgrounds and numbers are placed from it.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { getSkinResId } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { type Attributes, showAttributes } from './heroBrief'
import { spellLines } from './spellLines'

const margin = 28

/** A hero who has been picked, large, with all he can do. */
export class SelectHeroInfoComp extends Component {
  heroImg!: RuntimeImg
  frame!: Sprite
  heroName!: Label
  spellRich!: RichText
  richTextLeftBg!: Node
  richTextRightBg!: Node
  attributes!: Attributes
  /** What they stand on; it lies below the skills. */
  values!: Node

  setData(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    // For an unknown hero the panel keeps what it showed before.
    if (!hero) return
    this.frame.picture = `kit/quality_${hero.Quality ?? 1}`
    this.heroName.text = hero.Name
    this.spellRich.text = spellLines(hero.SpellIds, true)
    // The height can be measured only once the text is set. Skills 100 high give both backgrounds
    // 128; with the right one at y 0, the numbers then stand at 0 - 128 - 12 = -140.
    this.richTextLeftBg.height = this.spellRich.node.height + margin
    this.richTextRightBg.width = 320
    this.richTextRightBg.height = this.richTextLeftBg.height
    this.values.y = this.richTextRightBg.y - this.richTextRightBg.height - 12
    showAttributes(hero, this.attributes)
    this.heroImg.load(`hero_big/${getSkinResId(UserDataMgr.heroData.getHeroSkinId(heroId))}`)
  }
}
