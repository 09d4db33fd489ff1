import { label, sprite } from '#engine'
import { CompetitionPrizeItem } from '#features/tournament/announcement/CompetitionPrizeItem'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/ItemComp'
import item from '#ui/tiles/item.layout'

const size = { w: 200, h: 150 }
const prizeY = 95

export default () => {
  const light = sprite('light', { picture: 'fx/glow', w: 250, h: 250, y: prizeY })
  const posted = sprite('posted', { w: 98, h: 98, x: -48, y: prizeY, active: false }).node
  const tile = Object.assign(item(), { x: 48, y: prizeY, scale: 0.78 })
  const descLabel = label('ranks', { size: 22, bold: true, outline: 2, y: -38 })
  const root = sprite('competitionPrizeItem', size, light, posted, tile, descLabel).node
  root.add(CompetitionPrizeItem, {
    item: tile.need(ItemComp),
    bgImg: posted.add(RuntimeImg),
    descLabel,
    prizeNode: light.node,
  })
  return root
}
