import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { EfeMgr } from '#ui/scene/EfeMgr'

/** For the battle against a boss: where the player sits, and which force he has chosen. */
export class SelectHeroInfo extends Component {
  quality!: Node
  force!: Sprite
  seatLabel!: Label

  override start(): void {
    this.seatLabel.text = (BattleMgr.selfRole?.seat ?? 0) + words_ch.seatDesc
    EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.quality)
  }

  setData(rarity = 0, force = 0): void {
    this.force.picture = `base/baseui/force_${force}`
    this.quality.active = rarity === gameconf.HeroRarityType.HRTSuperRare
  }
}
