import { ClickAnimateType, ClickAreaType, DirectionType } from '#common/GameEnum'
import type { GuideConfRow } from '#common/tables/rows'
import { Component, type Node, type Skeleton, view } from '#engine'
import type { Box } from './boxOf'

const ring = 'UI/ydts/ydts'
const frame = 'battle/card_prompt/card_prompt'
/** Between the target and the hand. */
const gap = 20
/** So far below its middle the finger lies on a card: above the hand are the buttons. */
const ontoCard = 20
/** From the target to the outer edge of its frame, with the glow. */
const glowWidth = 26

const turns: Partial<Record<number, { x: number; y: number; angle: number }>> = {
  [DirectionType.left]: { x: 1, y: 0, angle: -90 },
  [DirectionType.right]: { x: -1, y: 0, angle: 90 },
  [DirectionType.top]: { x: 0, y: -1, angle: 180 },
  [DirectionType.bottom]: { x: 0, y: 1, angle: 0 },
}

/** The light round what is to be touched, and the hand beside it. */
export class GuidePointer extends Component {
  light!: Skeleton
  /** As large as the target, so that nobody takes its neighbour for it. */
  frame!: Node
  hand!: Node
  private direction = 0
  private isCard = false

  startPlayFocus({ clickAreaType, clickAnimateType, animateScale, arrowDirection = 0 }: GuideConfRow): void {
    this.node.active = true
    this.light.node.active = true
    this.light.node.scale = (animateScale || 100) / 100
    const isCard = clickAnimateType === ClickAnimateType.CARD
    this.isCard = isCard
    this.shine(isCard)
    this.frame.active = !isCard && clickAreaType !== ClickAreaType.circle
    this.direction = arrowDirection
    this.hand.active = arrowDirection in turns
  }

  private shine(isCard: boolean): void {
    this.light.path = isCard ? frame : ring
    this.light.play(isCard ? 'card' : 'animation', { loop: true })
  }

  hide(): void {
    this.node.active = false
    this.light.stop()
  }

  /** Somebody touched something else. */
  insist(): void {
    this.light.path = ring
    this.light.play('animation2', { done: () => this.shine(false) })
  }

  /** The hand stands beside the target and points at it. */
  layoutArrow({ x, y, w, h }: Box, [dx = 0, dy = 0]: readonly number[] = []): void {
    const { node, frame, hand } = this
    node.x = x + dx
    node.y = y + dy
    Object.assign(frame, { x: -dx, y: -dy, width: w + glowWidth * 2, height: h + glowWidth * 2 })
    const above = y + h / 2 + gap + hand.height
    const isCut = this.direction === DirectionType.bottom && above > view.height / 2
    const turn = turns[isCut ? DirectionType.top : this.direction]
    if (!turn) return
    hand.angle = turn.angle
    const liesOnCard = this.isCard && turn.y === 1
    hand.x = turn.x * ((w + hand.height) / 2 + gap)
    hand.y = liesOnCard ? hand.height / 2 - ontoCard : turn.y * ((h + hand.height) / 2 + gap)
  }
}
