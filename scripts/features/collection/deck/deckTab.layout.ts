/*
 * Builds one tab of the deck row, a tappable sprite whose plus sign and name are handed to
 * DeckTabComp.
 */
import { Button, label, sprite } from '#engine'
import { DeckTabComp, deckTabHeight } from './DeckTabComp'

export default () => {
  // The height comes from DeckTabComp's module, where the window also takes it to place the row.
  const size = { w: 124, h: deckTabHeight() }
  const addNode = sprite('add', { picture: 'base/baseui/invite', w: 28, h: 28 }).node
  const deckNameLabel = label('name', { w: 116, y: 2, size: 18, bold: true, outline: 2, align: 'center' })
  const bgSp = sprite('deckTab', { picture: 'popup/buildwin/deck_tab_normal', ...size }, addNode, deckNameLabel)
  bgSp.node.add(Button, { zoom: 1 })
  bgSp.node.add(DeckTabComp, { addNode, bgSp, deckNameLabel })
  return bgSp.node
}
