import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { Component, Effect, type Label, type Opacity, type Skeleton, type Sprite, tween } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const seconds = {
  /** The old picture burns away and the new one comes through. */
  change: 0.36,
  /** Then rarity and name strike in. */
  naming: 0.2,
  /** So long the new one is admired. */
  standing: 0.9,
  parting: 0.3,
}
const leaving = { from: 90, to: 350 }
const lights = ['adventure/souls/reborn', 'adventure/souls/splinters']

/** The moment in which one spirit becomes another. */
export class SpiritRebirth extends Component {
  /** The new spirit, until the window's own picture shows him. */
  heroNewImg!: RuntimeImg
  arriving!: Effect
  /** The old one in pieces. */
  former!: Sprite
  formerFade!: Opacity
  runTimeSpine!: Skeleton
  quality!: Sprite
  newName!: Label
  /** Large pictures take a moment to be painted: they are kept here, unseen. */
  stock!: Sprite[]
  isShowing = false

  /** The spirit may be reshaped soon. */
  prepare(kind: number): void {
    this.former.picture = `adventure/souls/leaving_${kind}`
    this.stock.forEach((sprite, i) => {
      sprite.picture = lights[i]!
    })
  }

  play(picture: RuntimeImg, former: number, kind: number, over: () => void): void {
    const conf = HeroSpiritDataMgr.getHeroSpiritData(kind)
    this.isShowing = true
    this.prepare(former)
    this.heroNewImg.loadByHeroSpiritFullSkin(kind)
    this.former.node.x = leaving.from
    this.formerFade.value = 0
    this.quality.node.scale = 0
    this.newName.text = ''
    this.runTimeSpine.node.active = true
    this.runTimeSpine.play('animation')
    const burning = picture.node.get(Effect) ?? picture.node.add(Effect, { kind: 'burn' })
    tween(burning).to(seconds.change, { amount: 1 }).start()
    this.arriving.amount = 0
    tween(this.arriving).to(seconds.change, { amount: 1 }).start()
    tween(this.former.node)
      .to(seconds.change * 2, { x: leaving.to }, 'expoOut')
      .start()
    tween(this.formerFade)
      .to(0.1, { value: 255 })
      .wait(seconds.change + seconds.naming)
      .to(seconds.standing, { value: 0 })
      .start()
    tween(this.quality.node)
      .wait(seconds.change)
      .call(() => {
        this.quality.picture = `base/quality/rare_${conf?.Rare}`
        this.quality.node.scale = 3.4
        this.newName.text = conf?.Name ?? ''
      })
      .to(seconds.naming, { scale: 2.2 }, 'backOut')
      .wait(seconds.standing)
      .call(() => {
        burning.amount = 0
        this.isShowing = false
        this.runTimeSpine.node.active = false
        this.heroNewImg.unLoad()
        this.quality.picture = ''
        this.newName.text = ''
        over()
      })
      .start()
  }
}
