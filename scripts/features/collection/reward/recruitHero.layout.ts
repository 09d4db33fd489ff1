/*
 * Builds a tile of 191 by 266 whose owned label and price share one place at y -107; both start
 * hidden, and RecruitHeroComp is handed them together with the empty container.
 */
import { node, sprite } from '#engine'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceView from '#ui/tiles/money/priceview.layout'
import { RecruitHeroComp } from './RecruitHeroComp'

export default () => {
  const container = node('tile')
  const ownLabelNode = sprite('owned', { picture: 'kit/chip', w: 180, h: 36, y: -107, active: false }).node
  const price = priceView()
  price.y = -107
  price.active = false
  const root = node('recruitHero', { w: 191, h: 266 }, container, ownLabelNode, price)
  root.add(RecruitHeroComp, { container, ownLabelNode, priceview: price.need(PriceViewComp) })
  return root
}
