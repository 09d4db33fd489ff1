import type { Node } from '#engine'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'

/** Lays the cards of a deck into a row. */
export function showDeck(row: Node, cards: readonly number[] = []): BuildCardComp[] {
  row.destroyChildren()
  return cards.flatMap(cardId => {
    const view = createBuildcard()?.need(BuildCardComp)
    if (!view) return []
    Object.assign(view, { enableTip: true, showOwnstatu: false, cardId, seenAt: row.scale })
    row.addChild(view.node)
    return view
  })
}

/** A touch on one of them tells more of it. */
export function showTouchableDeck(row: Node, cards: readonly number[]): void {
  for (const view of showDeck(row, cards)) view.node.on('touch-end', () => view.showCardInfoWin())
}
