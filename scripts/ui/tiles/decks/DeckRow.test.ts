/*
 * Lays three overlapping cards in a row and checks that each covered name ends left of the next
 * card's edge, and that emptying the row puts the name of a used card back to x 0.
 */
import { afterEach, expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { deckRow } from './deckRow.pieces'

afterEach(() => GameCore.clearCardPool())

test('where cards lie over each other, no name reaches below the next card', async () => {
  await startWidgets()
  const row = deckRow('cards', { step: 54, cardScale: 0.49 })
  scenes.root.addChild(row.node)
  row.cards = [1002, 1007, 1050]
  const ends = row.node.children.map(card => {
    const { cardName } = card.need(BuildCardComp)
    // Measures inside a card count times its scale, while its x already belongs to the row.
    const edge = (x: number) => Math.round(card.x + x * card.scale)
    return { card: edge(-card.width / 2), name: edge(cardName.node.x + cardName.node.width / 2) }
  })
  for (const [i, { name }] of ends.slice(0, -1).entries()) expect(name).toBeLessThan(ends[i + 1]!.card)
  const [used] = row.node.children
  const { cardName } = used!.need(BuildCardComp)
  row.cards = []
  expect(cardName.node.x).toBe(0)
})
