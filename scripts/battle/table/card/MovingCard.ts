import { GameCore } from '#core/GameCore'
import { Clips, type Node } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'

export type Gesture = 'lift' | 'drop' | 'fly' | 'land' | 'nudge' | 'draw' | 'refuse'

const flightFrames = 10

/** Slides to its place in counted frames and takes its new size on the way. Its node gets 'arrived' at the end. */
export abstract class MovingCard extends BaseComponent {
  static readonly size = { width: 154, height: 210 }
  static readonly PC_SCALE = 0.86
  static readonly MOBILE_SCALE = 1

  /** All that is drawn; gestures move it within the node, which the table moves. */
  body!: Node
  /** Keeps the size of its prefab on every device. */
  fixedScale = false
  startX = 0
  startY = 0
  tarX = 0
  tarY = 0
  startScale = 1
  tarScale = 1
  /** The node's scale: that of the device times the factor last set. */
  scale = 1
  isMoving = false
  currentFrame = 0
  private originScale = 1

  override onLoad(): void {
    super.onLoad()
    if (this.fixedScale) this.originScale = this.node.scale
    else this.originScale = GameCore.isNative ? MovingCard.MOBILE_SCALE : MovingCard.PC_SCALE
    this.setScale(1)
  }

  setScale(factor: number): void {
    this.scale = this.originScale * factor
    this.node.scale = this.scale
  }

  get width(): number {
    return this.node.width * this.scale
  }
  get height(): number {
    return this.node.height * this.scale
  }

  /** As wide as it will be at its place. */
  get finalWidth(): number {
    return this.node.width * this.originScale * this.tarScale
  }

  setLayout(x: number, y: number): void {
    const { node } = this
    if (x === this.tarX && y === this.tarY && x === node.x && y === node.y) return
    this.startX = node.x
    this.startY = node.y
    this.tarX = x
    this.tarY = y
    this.currentFrame = 0
    this.isMoving = true
  }

  override update(): void {
    if (!this.isMoving) return
    const { node, startX, startY, startScale } = this
    if (this.currentFrame >= flightFrames) {
      this.lastMoveComplete()
      return
    }
    const share = this.currentFrame / flightFrames
    node.x = startX + (this.tarX - startX) * share
    node.y = startY + (this.tarY - startY) * share
    this.currentFrame++
    this.setScale(startScale + ((this.tarScale - startScale) * this.currentFrame) / flightFrames)
  }

  lastMoveComplete(): void {
    this.isMoving = false
    this.startX = this.node.x = this.tarX
    this.startY = this.node.y = this.tarY
    this.startScale = this.tarScale
    this.setScale(this.tarScale)
    this.node.emit('arrived')
  }

  /** A gesture that breaks off another leaves the card as that one had it. */
  get isAtRest(): boolean {
    return this.alive && !this.isMoving && !this.node.need(Clips).playing
  }

  play(gesture: Gesture): void {
    this.node.need(Clips).play(gesture)
  }
}
