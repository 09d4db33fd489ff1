/*
 * Shows the hero under consideration with picture, force, attributes, life, attack and the lines
 * of his skills. Numbers come from the adventure's record of him where there is one, and otherwise
 * from the hero table.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, register, type Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { getSkinResId } from '#ui/view/paths'
import { type Attributes, showAttributes } from './HeroBrief'
import { spellLines } from './spellLines'

/** The hero whom the player is about to choose: how he looks, his attributes and what he can do. */
export class HeroPanel extends Component {
  heroImg!: RuntimeImg
  heroName!: Label
  force!: Sprite
  attributes!: Attributes
  hpLabel!: Label
  atkLabel!: Label
  spellDesc!: RichText
  heroBg!: Node

  updateHeroAttributeView(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    this.showValues(hero)
    this.force.picture = `base/baseui/force_${hero.Force ?? 0}`
    this.heroName.text = hero.Name
    this.heroImg.load(`hero_transparent/${getSkinResId(UserDataMgr.heroData.getHeroSkinId(heroId))}`, true)
    this.spellDesc.text = spellLines(hero.SpellIds)
    // Read after the text is set, since the ground follows its height: a text 164 high gives 200.
    this.heroBg.height = this.spellDesc.node.height + 36
  }

  /** On the adventure map a hero is as he stands there. */
  private showValues(hero: HeroCardConfRow): void {
    // Null off the adventure, undefined for a hero without a record there; both lead to the
    // table's values.
    const there = TableDataMgr.isWSQZ ? UserDataMgr.wsqzData.getHeroByLastMapInfo(hero.Id)?.base_data : null
    showAttributes(hero, this.attributes, there)
    // Life and attack fall back separately: a recorded 0 is shown, a missing value takes the
    // table's, and failing that 0.
    this.hpLabel.text = `${words_ch.SelectHeroWin1}：${there?.hp ?? hero.Hp ?? 0}`
    this.atkLabel.text = `${words_ch.SelectHeroWin2}：${there?.atk ?? hero.Atk ?? 0}`
  }
}
register('HeroPanel', HeroPanel)
