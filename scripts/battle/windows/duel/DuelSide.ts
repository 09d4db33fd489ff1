import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { CardComp } from '#battle/table/card/CardComp'
import { Component, type Label, type Node, type RichText, type Sprite, tween } from '#engine'
import { gameconf } from '#schema/messages'

const { DRTWin, DRTLose } = gameconf.DuelResultType
const clashSeconds = 0.22

interface Pose {
  x: number
  y: number
  angle: number
  scale: number
}

/** How a card of the left side lies after the clash; on the right it is the other way round. */
const poses: Record<number, Pose> = {
  [DRTWin]: { x: -104, y: 2, angle: -7, scale: 1.16 },
  [DRTLose]: { x: -122, y: -6, angle: 15, scale: 1.02 },
}
const even: Pose = { x: -112, y: 2, angle: -6, scale: 1.05 }

/** One of the two who duel: his god, his name, and the card he puts down. */
export class DuelSide extends Component {
  isRight = false
  god!: Sprite
  nameText!: RichText
  /** Marks where the card will lie. */
  place!: Node
  cardNode!: Node
  card!: CardComp
  value!: Label
  glow!: Node
  cracks!: Node

  setRole({ heroNameDesc, hero_id }: RoleData): void {
    this.nameText.text = heroNameDesc
    this.god.picture = `duel/god_${this.isRight ? 'right' : 'left'}/${hero_id}`
  }

  /** Without a card its back is shown: the player may not know it yet. */
  putDown(card: Card | null): void {
    this.card.init(card, false, !!card)
    this.card.node.active = true
    this.place.active = false
  }

  showResult(result: number, value: number): void {
    this.card.duelResult = result
    this.value.text = String(value)
    this.glow.active = result === DRTWin
    this.cracks.active = result === DRTLose
    // The seal lies over the cracks.
    const { body, duel } = this.card
    body.addChild(this.cracks, duel.node.index)
    const { x, angle, ...pose } = poses[result] ?? even
    const side = this.isRight ? -1 : 1
    tween(this.cardNode)
      .to(clashSeconds, { ...pose, x: x * side, angle: angle * side }, 'backOut')
      .start()
  }
}
