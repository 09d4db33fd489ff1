/*
 * Fills the short view of a hero from the hero table: head, border, name, attributes, attack and
 * life. showAttributes stands apart from the component, because HeroPanel uses it too and can pass
 * current values that go before those of the table.
 */
import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { HeroCardConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { Component, type Label, register, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/NumLabel'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { updateAttriView } from '#ui/view/attributes'

interface Attribute {
  icon: Sprite
  value: NumLabel
}

/** Where the three attributes of a hero stand. */
export interface Attributes {
  strength: Attribute
  intellect: Attribute
  speed: Attribute
}

/** As in the table, unless he has changed. */
export function showAttributes(
  hero: HeroCardConfRow,
  { strength, intellect, speed }: Attributes,
  now?: { strength: number; intellect: number; speed: number } | null,
): void {
  // Takes speed before intellect, unlike the order used elsewhere here. The numbers are set after
  // it, so those below are the ones that stay.
  updateAttriView(hero, strength.icon, strength.value, speed.icon, speed.value, intellect.icon, intellect.value)
  // Only a missing value falls back to the default; a current strength of 0 is shown as 0.
  strength.value.num = now?.strength ?? HeroDataMgr.getHeroStengthDefault(hero.Id)
  intellect.value.num = now?.intellect ?? HeroDataMgr.getHeroIntelelctDefault(hero.Id)
  speed.value.num = now?.speed ?? HeroDataMgr.getHeroSpellDefault(hero.Id)
}

/** Head, name and numbers of a hero who may go into battle. */
export class HeroBrief extends Component {
  heroHeadImg!: RuntimeImg
  border!: Sprite
  lb_heroName!: Label
  attributes!: Attributes
  lb_atk!: Label
  lb_hp!: Label

  show(heroId: number): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    // An unknown id leaves the former hero in view.
    if (!hero) return
    this.heroHeadImg.loadHeroHead(heroId)
    // Rarity 3 gives head_rare_3; 0 or none clears the border.
    this.border.picture = hero.Rarity ? `base/baseui/head_rare_${hero.Rarity}` : ''
    this.lb_heroName.text = hero.Name
    showAttributes(hero, this.attributes)
    this.lb_atk.text = StringUtils.Format(words_ch.herodetail_atk, hero.Atk ?? 0)
    this.lb_hp.text = StringUtils.Format(words_ch.herodetail_hp, hero.Hp ?? 0)
  }
}
register('HeroBrief', HeroBrief)
