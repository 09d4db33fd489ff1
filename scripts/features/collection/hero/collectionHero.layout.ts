/*
 * Builds one cell of the collection: the god's tile, a price and the buttons for crafting and for
 * ways to get him. The ready-made tile and price layouts are placed and scaled here, and
 * CollectionHeroComp receives their components and the clicks.
 */
import { layout, node } from '#engine'
import { commonButton } from '#ui/look/look'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { CollectionHeroComp } from './CollectionHeroComp'

export default () => {
  const hero = heroItem()
  Object.assign(hero, { y: 42, scale: 0.84 })
  const price = Object.assign(priceview(), { y: -90, scale: 0.9 })
  const compose = commonButton('compose', { text: '合成', kind: 'second', w: 78, h: 42 })
  const way = commonButton('way', { text: '途径', kind: 'second', w: 78, h: 42 })
  // Two buttons of 78 and a gap of 6 make 162, just within the cell's 164.
  const buttons = layout('buttons', { gapX: 6, y: -126 }, compose, way)
  const root = node('collectionHero', { w: 164, h: 304 }, hero, price, buttons)
  const parts = { hero: hero.need(HeroItemComp), priceView: price.need(PriceViewComp), btnCompose: compose }
  const view = root.add(CollectionHeroComp, { ...parts, getNode: way.node })
  view.priceView.showOwnCount = true
  compose.node.on('click', view.composeClick, view)
  way.node.on('click', view.getLabelClick, view)
  return root
}
