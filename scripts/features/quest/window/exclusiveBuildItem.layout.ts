/*
 * Builds the tile for one card in the exclusive list: the card picture, a glow for the chosen
 * state and a warning dot that starts hidden.
 */
import { Button, node, sprite } from '#engine'
import { chosenGlow } from '#ui/look/look'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import buildcardview from '#ui/tiles/cards/buildcardview.layout'
import { ExclusiveBuildItem } from './ExclusiveBuildItem'

/**
 * Equal to the cell size given to `initListCtrl` in `exclusiveView`; change both together.
 */
const size = { w: 154, h: 210 }

export default () => {
  const buildCard = buildcardview().need(BuildCardComp)
  const select = chosenGlow('select', size)
  const waring = sprite('warning', { picture: 'kit/dot', x: 70, y: 98, active: false }).node
  const root = node('exclusiveBuildItem', size, buildCard, select, waring)
  root.add(Button)
  root.add(ExclusiveBuildItem, { buildCard, select, waring })
  return root
}
