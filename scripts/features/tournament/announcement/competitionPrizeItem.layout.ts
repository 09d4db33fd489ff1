/*
 * Builds one prize on its plate, with light, posted picture, item tile and ranks, for
 * `CompetitionPrizeItem` to fill.
 */
import { label, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { CompetitionPrizeItem } from './CompetitionPrizeItem'

/**
 * The height is only a start: `data` sets it to 300, 236, 190 or 150 by level.
 */
const size = { w: 200, h: 300 }
/** It stands on the plate. */
const prizeY = 178

export default () => {
  const light = sprite('light', { picture: 'fx/glow', w: 300, h: 300, y: prizeY })
  const posted = sprite('posted', { w: 132, h: 132, y: prizeY, active: false }).node
  const tile = Object.assign(item(), { y: 36, scale: 0.96 })
  // It gets no y here because `data` places it from the height: 42 - 300 / 2 = -108 on the tallest
  // plate.
  const descLabel = label('ranks', { size: 27, bold: true, outline: 2.5 })
  const root = sprite('competitionPrizeItem', size, light, posted, tile, descLabel).node
  root.add(CompetitionPrizeItem, {
    item: tile.need(ItemComp),
    bgImg: posted.add(RuntimeImg),
    descLabel,
    prizeNode: light.node,
  })
  return root
}
