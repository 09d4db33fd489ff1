import { Button, node, richText, sprite } from '#engine'
import { CardOffer } from './CardOffer'

/** Of the row's scale, so that what lies around the card keeps its own size. */
const own = 1 / 1.4

export default () => {
  const beam = sprite('beam', { y: 30, scale: own })
  const stone = sprite('stone', { y: -158, scale: own })
  const effect = richText('effect', { size: 17, lineHeight: 24, maxWidth: 366, align: 'center', y: -166, scale: own })
  const place = node('place')
  const root = node('cardOffer', { w: 154, h: 210 }, beam, stone, effect, place)
  root.add(Button, { zoom: 0.97 })
  root.add(CardOffer, { place, beam, stone, effect })
  return root
}
