/*
 * Fills the hero tip either from a seat of a running battle or, given only a heroId, from the hero
 * table. The seat's data takes precedence wherever both exist, and only a seat brings present
 * attribute values and skill use counts. The tip's node is reused, so show overwrites or empties
 * what the last hero left, and it sets the height last because that depends on the finished skill
 * text.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroCardConfRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { showStats } from '#ui/describe/attributes'
import { describeSpell } from '#ui/describe/describeSpell'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'

/** A seat of a running battle, as far as its tip reads it. */
export interface HeroSeat {
  heroData:
    | (Pick<HeroCardConfRow, 'Id' | 'Name' | 'Force' | 'MainStat' | 'Rarity'> & {
        Strength: number
        Speed: number
        Intellect: number
      })
    | null
  spellIds: readonly number[]
  /** 0 for the hero's own look */
  skinId: number
  getSpellUseData(spellId: number): { max_used_times_in_game?: number; used_times_in_game?: number } | null | undefined
}

const emptyHeight = 352

/** A hero's picture, attributes and skills. */
export class HeroTips extends Component {
  heroImg!: RuntimeImg
  frame!: Sprite
  force!: Sprite
  bg!: Sprite
  stengthBg!: Sprite
  speedBg!: Sprite
  intellectBg!: Sprite
  stengthLabel!: NumLabel
  speedLabel!: NumLabel
  intellectLabel!: NumLabel
  spellDesc!: RichText
  heroName!: Label
  quilty!: Node

  show({ role, heroId = 0 }: { role?: HeroSeat; heroId?: number }): void {
    const row = HeroDataMgr.getHeroCard(heroId)
    // With neither seat data nor a table row, show returns before it touches anything.
    const hero = role?.heroData ?? row
    if (!hero) return
    // With || a skinId of 0 also falls through to the skin looked up for the hero; ?? would load
    // picture 0.
    this.heroImg.load(`hero_big/${role?.skinId || UserDataMgr.heroData.getHeroSkinId(hero.Id, true)}`)
    const { stengthBg, stengthLabel, speedBg, speedLabel, intellectBg, intellectLabel } = this
    // Without seat data all three are undefined, so showStats gets no present numbers.
    const { Strength: strength, Speed: speed, Intellect: intellect } = role?.heroData ?? {}
    const now = { strength, speed, intellect }
    showStats(hero, [stengthBg, stengthLabel], [speedBg, speedLabel], [intellectBg, intellectLabel], now)
    this.bg.picture = `tips/herotips/hero_bg_${hero.Force ?? 0}`
    this.force.picture = `base/baseui/force_${hero.Force ?? 0}`
    this.heroName.text = hero.Name
    // Quality is read from the table even for a seat, whose heroData does not carry it.
    this.frame.picture = `kit/quality_${HeroDataMgr.getHeroCard(hero.Id)?.Quality ?? 1}`
    // Removes the effect of a super rare hero shown before; otherwise it would stay on the next
    // one.
    this.quilty.destroyChildren()
    if (HeroDataMgr.isSuperRare(hero.Id)) EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.quilty)
    const spells = role?.spellIds ?? row?.SpellIds ?? []
    const listed = spells.filter(id => !SpellDataMgr.isSpiritSpell(id))
    this.spellDesc.text = listed.map(id => describeSpell(id, role?.getSpellUseData(id))).join('')
    // The text starts at y = -122, so 300 of text gives 300 + 122 + 16 = 438, while 200 gives 338
    // and is raised to 352.
    this.node.height = Math.max(emptyHeight, this.spellDesc.node.height - this.spellDesc.node.y + 16)
  }
}
