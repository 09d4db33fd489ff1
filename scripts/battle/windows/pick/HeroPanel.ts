import { HeroDataMgr } from '#common/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, register, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { updateAttriView } from '#ui/view/attributes'
import { getSkinResId } from '#ui/view/paths'
import { spellLines } from './spellLines'

interface Attribute {
  icon: Sprite
  value: NumLabel
}

/** The hero whom the player is about to choose: how he looks, his attributes and what he can do. */
export class HeroPanel extends Component {
  heroImg!: RuntimeImg
  heroName!: Label
  force!: Sprite
  strength!: Attribute
  intellect!: Attribute
  speed!: Attribute
  hpLabel!: Label
  atkLabel!: Label
  spellDesc!: RichText
  heroBg!: Node

  show(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    const { strength, speed, intellect } = this
    updateAttriView(hero, strength.icon, strength.value, speed.icon, speed.value, intellect.icon, intellect.value)
    this.showValues(hero)
    this.force.picture = `base/baseui/force_${hero.Force ?? 0}`
    this.heroName.text = hero.Name
    this.heroImg.load(`hero_transparent/${getSkinResId(UserDataMgr.heroData.getHeroSkinId(heroId))}`, true)
    this.spellDesc.text = spellLines(hero.SpellIds)
    this.heroBg.height = this.spellDesc.node.height + 36
  }

  /** On the adventure map a hero is as he stands there. */
  private showValues(hero: HeroCardConfRow): void {
    const there = TableDataMgr.isWSQZ ? UserDataMgr.wsqzData.getHeroByLastMapInfo(hero.Id)?.base_data : null
    this.strength.value.num = there?.strength ?? HeroDataMgr.getHeroStengthDefault(hero.Id)
    this.intellect.value.num = there?.intellect ?? HeroDataMgr.getHeroIntelelctDefault(hero.Id)
    this.speed.value.num = there?.speed ?? HeroDataMgr.getHeroSpellDefault(hero.Id)
    this.hpLabel.text = `${words_ch.SelectHeroWin1}：${there?.hp ?? hero.Hp ?? 0}`
    this.atkLabel.text = `${words_ch.SelectHeroWin2}：${there?.atk ?? hero.Atk ?? 0}`
  }
}
register('HeroPanel', HeroPanel)
