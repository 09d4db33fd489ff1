/*
 * Builds a zone of cards that hangs down from its upper edge: the name, a thin line below it, and
 * the strip for the cards, with CardArea controlling name and strip.
 */
import { label, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { CardArea } from './CardArea'

const width = 1000

export default () => {
  const zoneName = label('zoneName', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -width / 2, y: -6 })
  const content = node('content', { w: width, h: 210, anchorX: 0, x: -width / 2, y: -138 })
  const line = sprite('line', { picture: 'kit/rule', w: width, h: 2, y: -24 })
  const root = node('cardArea', { w: width, h: 250, anchorY: 1 }, zoneName, line, content)
  root.add(CardArea, { zoneName, content })
  return root
}
