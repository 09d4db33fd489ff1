/*
 * Builds one row of the deck list: the deck's name over its cards, and at the right a button to
 * use it or a mark that it is in use.
 */
import { label, layout, node, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { SelectHeroDeckItemComp } from './SelectHeroDeckItemComp'

const size = { w: 760, h: 134 }

export default () => {
  const lb_deckname = label('name', {
    font: 'serif',
    bold: true,
    size: 21,
    color: color.gold,
    w: 400,
    align: 'left',
    fit: 'clamp',
    anchorX: 0,
    x: -360,
    y: 46,
  })
  // Its height scales the cards to 90.
  const cardContainer = layout('cards', { gapX: 20, anchorX: 0, x: -360, y: -20, scale: 90 / 210 }).node
  // Button and mark stand on the same spot, x 308 and y -20, so the component gets both nodes and
  // has to show one at a time.
  const btnUseNode = commonButton('use', { text: '使用', w: 110, h: 52, x: 308, y: -20 }).node
  const usedNode = sprite(
    'used',
    { picture: 'kit/chip_ready', w: 96, h: 40, x: 308, y: -20 },
    label('text', { text: '使用中', size: 18, bold: true }),
  ).node
  const root = node(
    'selectheroDeckItem',
    size,
    sprite('row', { picture: 'kit/row', ...size }),
    lb_deckname,
    cardContainer,
    btnUseNode,
    usedNode,
  )
  const item = root.add(SelectHeroDeckItemComp, { btnUseNode, usedNode, cardContainer, lb_deckname })
  btnUseNode.on('click', item.clickUse, item)
  return root
}
