import type { Node } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { CardAttributeComp } from './CardAttributeComp'
import { type CardModel, requirementsOf } from './cardModel'

const topY = 50

/** Fills the column with what the card asks of its player, one below the other. */
export function showRequirements(column: Node, card: CardModel): void {
  column.destroyChildren()
  let y = topY
  for (const { StatType, Value } of requirementsOf(card)) {
    const badge = createPrefabNode('prefabs/game/cardAttribute')
    if (!badge) return
    badge.need(CardAttributeComp).init(StatType, Value)
    badge.y = y
    y -= badge.height
    column.addChild(badge)
  }
}
