/*
 * Shows the hero of a seat with his values, or a notice that he is hidden. The caller picks
 * showHero or hideHero. The three stats are handled through one list, which pairs each stat with
 * its ground and label, and updateMainStat uses it to find where the mark of the main stat
 * belongs. That mark is a single animation, moved from ground to ground.
 */
import type { RoleData } from '#battle/state/roles/RoleData'
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { createSpineNode } from '#ui/prefabs/widgetFactories'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { EfeMgr } from '#ui/scene/EfeMgr'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/** The hero of a seat as he stands now; of a hidden one only that he is hidden. */
export class BattlingHeroInfoComp extends Component {
  hero!: RuntimeImg
  heroName!: Label
  forceBg!: Sprite
  attriNode!: Node
  atk!: Label
  hp!: Label
  quality!: Node
  stengthBg!: Sprite
  speedBg!: Sprite
  intellectBg!: Sprite
  strengthLabel!: Label
  speedLabel!: Label
  intellectLabel!: Label
  hideHeroNode!: Node
  private _mainstatSpine: RuntimeSpine | null = null

  /**
   * Put together on each read from the parts as they are then. stat is what a hero's MainStat is
   * compared with.
   */
  private get stats() {
    return [
      { stat: HSTStrength, ground: this.stengthBg, label: this.strengthLabel },
      { stat: HSTIntellect, ground: this.intellectBg, label: this.intellectLabel },
      { stat: HSTSpeed, ground: this.speedBg, label: this.speedLabel },
    ]
  }

  hideHero(): void {
    this.hideHeroNode.active = true
    this.attriNode.active = false
    for (const { ground, label } of this.stats) {
      ground.node.active = false
      label.node.active = false
    }
    this.heroName.text = words_ch.facedown_prompt
    this.forceBg.picture = ''
  }

  showHero(role: RoleData): void {
    this.hideHeroNode.active = false
    // A boss is shown without the attributes; his hp and atk are still written.
    this.attriNode.active = !role.isBoss
    this.hp.text = String(role.hp)
    this.atk.text = String(role.atk)
    const hero = HeroDataMgr.getHeroCard(role.hero_id)
    // For an id that the hero table does not know, only hp, atk and the two switches above have
    // changed.
    if (!hero) return
    // The effect of the last hero goes first, or effects would pile up and a lesser hero would
    // keep the glow of a rare one.
    this.quality.destroyChildren()
    if (hero.Rarity === gameconf.HeroRarityType.HRTSuperRare) {
      EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.quality)
    }
    this.hero.loadTipsSkinById(UserDataMgr.heroData.getHeroSkinId(hero.Id))
    this.heroName.text = hero.Name
    this.forceBg.picture = `base/baseui/force_${hero.Force ?? 0}`
    // The numbers come from the role and not from the hero's table row, so they show him as he
    // stands now.
    this.strengthLabel.text = String(role.strength)
    this.intellectLabel.text = String(role.intellect)
    this.speedLabel.text = String(role.speed)
    // Without hero data -1 is passed, which matches none of the three stats and so leaves no mark.
    this.updateMainStat(role.heroData?.MainStat ?? -1)
  }

  private updateMainStat(mainStat: number): void {
    const chosen = this.stats.find(({ stat }) => stat === mainStat)
    // Done before the return, so that a hero without a main stat does not keep the mark of the one
    // before.
    if (this._mainstatSpine) this._mainstatSpine.node.active = !!chosen
    if (!chosen) return
    // Created when first needed and kept. It may fail to be made; the label is coloured even so,
    // and the next call tries again.
    this._mainstatSpine ??= createSpineNode()?.need(RuntimeSpine) ?? null
    chosen.label.color = GameStyles.color_green2
    if (!this._mainstatSpine) return
    const { node } = this._mainstatSpine
    Object.assign(node, { x: 8, y: 0, scale: 1.5 })
    // Adding the node here takes it away from the ground where it was.
    chosen.ground.node.addChild(node)
    this._mainstatSpine.loadAndPlay(`battle/sxtx/mainstat_${mainStat}`, 'animation', true)
  }
}
