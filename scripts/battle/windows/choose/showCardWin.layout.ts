/*
 * Builds the panel for shown cards. It has no buttons, as the time bar ends the window, and its
 * row is 1020 wide, the width the cards are spread over.
 */
import { node } from '#engine'
import { windowRoot } from '#ui/look/look'
import { question } from './operate.pieces'
import { ShowCardWin } from './ShowCardWin'

export default () => {
  const { title, desc, timebar, veil, box } = question('panel', { w: 1120, h: 440 })
  const cardContainer = node('cards', { w: 1020, h: 210, y: -74 })
  const root = windowRoot('showCardWin', {}, veil, box, title, desc, timebar, cardContainer)
  root.add(ShowCardWin, { title, desc, timebar, cardContainer })
  return root
}
