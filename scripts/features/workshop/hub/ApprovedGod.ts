import { UIEffectName } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { Clips, Component, type Label, type Node, type Skeleton, type Sprite, tween } from '#engine'
import { playOnce } from '#ui/runtime/playOnce'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** When the shape in the fire turns into a god. */
export const unveilSeconds = 0.5

/** A god whose design was approved rises from the fire, in the smith's place. */
export class ApprovedGod extends Component {
  /** He glows as long as he is forged. */
  shape!: RuntimeImg
  god!: RuntimeImg
  force!: Sprite
  heroName!: Label
  dawn!: Skeleton

  /** His card is born with him. */
  arrive(heroId: number, card: Node): void {
    const hero = HeroDataMgr.getHeroCard(heroId)
    this.shape.load(`workshop/glowing/${heroId}`)
    this.god.loadTransparentSkinById(hero?.OriginSkin ?? heroId)
    this.force.picture = `base/baseui/force_${hero?.Force ?? 0}`
    this.heroName.text = hero?.Name ?? ''
    AudioMgr.inst.playUIEffect(UIEffectName.open_function)
    this.dawn.play('animation', { done: () => this.dawn.play('loop', { loop: true }) })
    this.node.need(Clips).play('arrive')
    card.scale = 0
    tween(card)
      .wait(unveilSeconds)
      .call(() => playOnce(card, 'battle/hero_born/hero_born'))
      .to(0.2, { scale: 1.12 }, 'sineOut')
      .to(0.12, { scale: 1 }, 'sineIn')
      .start()
  }

  leave(): void {
    this.dawn.stop()
    this.node.need(Clips).play('away')
  }
}
