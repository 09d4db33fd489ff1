/*
 * Builds a public card's tile, with number and suit one above the other at the left edge of the
 * art. Their pictures come with the data.
 */
import { node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { PubcardComp } from './PubcardComp'

const size = { w: 154, h: 210 }

export default () => {
  const art = sprite('art', size).node
  const cardNum = sprite('number', { w: 38, h: 38, x: -52, y: 72 })
  const cardSuit = sprite('suit', { w: 26, h: 26, x: -52, y: 40 })
  const root = node('pubcardview', size, art, cardNum, cardSuit)
  root.add(PubcardComp, { img: art.add(RuntimeImg), cardSuit, cardNum })
  return root
}
