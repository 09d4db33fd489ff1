/*
 * Builds the bar with the player's gold and diamonds, each a capsule with its own add button. The
 * right end of the bar is its anchor, and `CurrencyView` gets the two count labels to fill.
 */
import { layout, type Node } from '#engine'
import { CurrencyView } from '#ui/tiles/money/CurrencyView'
import { addButton, counter } from './counter'

/** Grows to the left when a window wants more counted. */
export default function currencyBar(): Node {
  const buyGold = addButton()
  const buyDiamonds = addButton()
  const gold = counter('gold', 'kit/coin_gold', {}, buyGold)
  const diamonds = counter('diamonds', 'kit/coin_gem', {}, buyDiamonds)
  const currencyNode = layout('currencies', { gapX: 8 }, gold.root, diamonds.root).node
  const bar = layout('currencyview', { anchorX: 1, gapX: 8, reverse: true }, currencyNode).node
  // The first count is the diamonds, although gold comes first in the row.
  const view = bar.add(CurrencyView, { currencyNode, current_1_count: diamonds.count, current_2_count: gold.count })
  // Both buttons lead to the same handler.
  for (const button of [buyGold, buyDiamonds]) button.on('click', view.showRecharge, view)
  return bar
}
