/*
 * Plays a hero's fall in stages and undoes it when he comes back. setDead takes away the dying
 * effect, then shakes and cracks the picture for a second, after which breakUp hides it and lets
 * ToolsSplit show the pieces, whose callback ends in onExplosionEnd with the grey picture. On a
 * reconnect the stages are skipped and the end state is set at once. All stages work on the card's
 * one picture, and isDead tells the delayed step whether it still applies.
 */
import { ToolsSplit } from '#battle/seats/split/ToolsSplit'
import { BattleMgr } from '#battle/state/BattleMgr'
import { HandlerData } from '#common/HandlerData'
import { AudioMgr } from '#core/AudioMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node, Opacity, Skeleton, type Timer } from '#engine'
import { fadeIn, type Shake, tweenShake } from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { playOnce } from '#ui/runtime/playOnce'
import { fitSeat } from './fitSeat'
import type { HeroCardComp } from './HeroCardComp'

/** Then the picture breaks. */
const crackingSeconds = 1

/** A hero who is dying, falls, and may come back. */
export class SeatDefeat {
  isDead = false
  private dying: Node | null = null
  private cracks: Skeleton | null = null
  private shake: Shake | null = null
  private split: ToolsSplit | null = null
  private breaking: Timer | null = null

  constructor(private readonly card: HeroCardComp) {}

  setDying(isDying: boolean): void {
    if (!isDying) {
      // The node is detached and kept, so the next time he is dying it is hung up again instead of
      // being built anew.
      this.dying?.detach()
      return
    }
    this.dying ??= createPrefabNode('battle/animate/dying/dying')
    if (!this.dying) return
    fitSeat(this.card.node.addChild(this.dying), this.card.node)
    this.dying.need(Skeleton).play('animation', { loop: true })
  }

  setDead(isDead: boolean): void {
    this.isDead = isDead
    if (!isDead) {
      this.stopExplosion()
      if (this.card.defeatedNode) this.card.defeatedNode.active = false
      return
    }
    this.setDying(false)
    if (TableDataMgr.gameIsReconnect) this.onExplosionEnd()
    else this.playExplosion()
  }

  /** Shakes and cracks, breaks into pieces, and leaves a grey picture behind. */
  private playExplosion(): void {
    const { card } = this
    // A running shake is ended first, which puts the picture back, so the new one starts from its
    // resting place.
    this.stopShake()
    if (!card.splitNode || !card.img.spriteFrame) return
    this.shake = tweenShake(card.img.node, 1, 0.02)
    AudioMgr.inst.playUIEffect('ui_crack')
    this.playCracks()
    // If he falls twice within the second, the earlier timer is dropped and the pieces fly once.
    this.breaking?.stop()
    this.breaking = card.after(crackingSeconds, () => {
      this.stopShake()
      this.stopBroken()
      // Coming back does not stop the timer, so this check keeps a hero who was revived in the
      // meantime whole.
      if (this.isDead) this.breakUp()
    })
  }

  private playCracks(): void {
    const { img } = this.card
    this.cracks ??= img.node.addChild(node('cracks')).add(Skeleton, { path: 'battle/broken/broken' })
    const { cracks } = this
    fitSeat(cracks.node, img.node)
    cracks.node.active = true
    cracks.play('animation', { done: () => (cracks.node.active = false) })
  }

  private stopBroken(): void {
    if (!this.cracks) return
    this.cracks.stop()
    this.cracks.node.active = false
  }

  private breakUp(): void {
    const { img, splitNode } = this.card
    AudioMgr.inst.playUIEffect('ui_shatter')
    playOnce(this.card.node, 'battle/light/fallen')
    BattleMgr.animateMgr?.quake(12)
    img.node.active = false
    const { split } = this
    const spriteFrame = img.spriteFrame
    const cb = new HandlerData(this.onExplosionEnd, this)
    // The splitter is built at the first fall and reused. It gets the current picture and a new
    // callback before reset, as the hero may look different by now.
    if (split) {
      Object.assign(split, { spriteFrame, cb })
      split.reset()
    } else this.split = splitNode!.add(ToolsSplit, { rootNode: splitNode!, spriteFrame, cb })
  }

  private onExplosionEnd(): void {
    this.stopShake()
    const { img, defeatedNode } = this.card
    img.node.active = true
    img.gray = true
    // The component is added once, before the fade; later falls find it there.
    if (!img.node.get(Opacity)) img.node.add(Opacity)
    fadeIn(img.node)
    if (defeatedNode) defeatedNode.active = true
  }

  stopExplosion(): void {
    this.stopShake()
    this.split?.clear()
    this.card.img.node.active = true
    this.card.img.gray = false
  }

  /**
   * Besides stopping the tween it restores the position noted in the shake, because a tween cut
   * short would leave the picture off its place. A second call finds null and does nothing.
   */
  stopShake(): void {
    if (!this.shake) return
    const { _tween, posx, posy } = this.shake
    _tween.stop()
    Object.assign(this.card.img.node, { x: posx, y: posy })
    this.shake = null
  }
}
