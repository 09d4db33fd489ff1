import { GameCore } from '#core/GameCore'
import { Component, type Node, node, Opacity, Skeleton, type Sprite, stopTweens, type Touch, tween } from '#engine'
import type { Drawing, DrawnCard } from './Drawing'

const lifted = { scale: 1.1, y: 25 }
const atRest = { scale: 1, y: 0 }
const near = { scale: 1.36 }
/** Of a face that is turned up. */
const arriving = 1.14

/** Strength of the light that closed cards share, and while another one is looked at. */
const quietAlpha = 170
const dimAlpha = 40

/**
 * A place on the table. Its card lies face down until somebody takes it: 'taken' on its node. Pointer or finger make it
 * rise, and light tells what it hides: 'looked-at' (on).
 */
export class DrawSlot extends Component {
  /** What rises; the place itself stays where the pointer is. */
  body!: Node
  /** The light that all closed cards have. */
  quiet!: Opacity
  leak!: Skeleton
  back!: Sprite
  face!: Node
  fade!: Opacity
  card: DrawnCard | null = null
  /** Its face is seen. */
  isOpen = false
  /** It can be taken. */
  isWaiting = false
  private isLookedAt = false

  close({ back }: Drawing): void {
    this.back.picture = back.picture
    for (const { node } of [this, this.back]) {
      node.width = back.w
      node.height = back.h
    }
  }

  /** Its card is there, and is not seen yet: it is painted while the player looks at the backs. */
  put(card: DrawnCard): void {
    this.card = card
    this.face.active = true
    this.face.need(Opacity).value = 0
    this.face.scale = this.node.width / card.node.width
    card.node.scale = arriving
    this.face.addChild(card.node)
  }

  // Onto the table

  /** A single card just stands there. */
  appear(): void {
    Object.assign(this.node, { x: 0, y: 0, angle: 0, scale: 1, active: true })
    this.fade.value = 0
    tween(this.fade).to(0.2, { value: 255 }, 'sineOut').start()
    this.land(1.3, 0.26)
  }

  /** Out of the sun to its place; the outer cards leave first. */
  flyIn(after: number): void {
    const { node, fade } = this
    const { x, y, angle } = node
    const late = after + 0.1 * (1 - Math.min(1, Math.abs(x) / 460))
    Object.assign(node, { x: 0, y: 30, angle: angle - x * 0.16, scale: 0.2, active: true })
    fade.value = 0
    tween(fade).wait(late).to(0.05, { value: 255 }).start()
    tween(node).wait(late).to(0.42, { x, y, angle }, 'expoOut').start()
    tween(node)
      .wait(late)
      .to(0.2, { scale: 1.24 }, 'sineOut')
      .to(0.14, { scale: 1 }, 'sineIn')
      .call(() => this.land(0.95, 0.16))
      .start()
  }

  private land(from: number, seconds: number): void {
    const { body, quiet } = this
    body.scale = from
    tween(body).to(seconds, { scale: 1 }, 'backOut').start()
    quiet.value = 255
    tween(quiet).to(0.5, { value: quietAlpha }).start()
  }

  wait(): void {
    this.isWaiting = true
    if (GameCore.isNative) {
      this.node.on('touch-start', this.look, this)
      this.node.on('touch-move', this.follow, this)
      this.node.on('touch-cancel', this.leave, this)
    } else {
      this.node.on('mouse-enter', this.look, this)
      this.node.on('mouse-leave', this.leave, this)
    }
    this.node.on('touch-end', this.release, this)
  }

  /** Nobody takes it any more. */
  hold(): void {
    this.isWaiting = false
  }

  /** Another card is looked at. */
  set isDim(isDim: boolean) {
    if (!this.back.node.active) return
    stopTweens(this.quiet)
    tween(this.quiet)
      .to(0.12, { value: isDim ? dimAlpha : quietAlpha })
      .start()
  }

  private look(): void {
    if (!this.isWaiting || this.isLookedAt) return
    this.isLookedAt = true
    this.leak.path = this.card?.leak ?? ''
    this.leak.play('animation', { loop: true })
    this.rise(lifted)
    this.node.emit('looked-at', true)
  }

  private leave(): void {
    if (!this.isLookedAt) return
    this.isLookedAt = false
    this.leak.clear()
    this.rise(atRest)
    this.node.emit('looked-at', false)
  }

  private rise(to: typeof atRest): void {
    stopTweens(this.body)
    tween(this.body).to(0.12, to, 'sineOut').start()
  }

  private follow({ x, y }: Touch): void {
    const at = this.node.toLocal(x, y)
    if (this.node.contains(at.x, at.y)) this.look()
    else this.leave()
  }

  private release(): void {
    if (this.isWaiting) this.node.emit('taken')
    else this.leave()
  }

  /** Turns the card over; `shown` when its face comes. */
  turn({ flip, appears }: Drawing, shown: (card: DrawnCard) => void): void {
    this.hold()
    this.leave()
    // Its light falls on the neighbours.
    this.node.index = this.node.parent!.children.length - 1
    this.back.node.active = false
    stopTweens(this.quiet)
    tween(this.quiet).to(0.2, { value: 0 }).start()
    const light = this.body.addChild(node('flip'))
    const skeleton = light.add(Skeleton, { path: flip })
    skeleton.play('fanka', { done: () => light.destroy() })
    this.after(skeleton.seconds('fanka') / 3, () => this.reveal(appears, shown))
  }

  /** Comes towards the player, and goes back among the others. */
  come(isNear: boolean): void {
    stopTweens(this.body)
    const way = tween(this.body)
    if (isNear) way.to(0.12, near, 'sineOut').start()
    else way.to(0.3, atRest, 'backOut').start()
  }

  /** The cards bow one after another once all are there; `i` is this one's turn. */
  bow(i: number): void {
    stopTweens(this.body)
    tween(this.body)
      .to(i * 0.035, atRest)
      .to(0.1, { scale: 1.09, y: 16 }, 'sineOut')
      .to(0.22, atRest, 'backOut')
      .start()
  }

  private reveal(seconds: number, shown: (card: DrawnCard) => void): void {
    const { card, face } = this
    if (!card) return
    this.isOpen = true
    const full = face.scale
    face.scaleX = full * 0.1
    tween(face).to(0.12, { scaleX: full }, 'backOut').start()
    tween(card.node).wait(0.1).to(0.1, { scale: 1 }).start()
    tween(face.need(Opacity)).to(seconds, { value: 255 }).start()
    shown(card)
  }
}
