/*
 * Builds the skin page of a hero: force, name and quality on top, the grid of skins in the middle
 * and the actions at the foot. Which of the actions is seen is left to HeroSkinInfoView, which
 * gets their nodes; the clicks on wear and way lead back to it.
 */
import { label, node, sprite } from '#engine'
import { composeView } from '#features/collection/composeView.pieces'
import { listView } from '#ui/look/frames'
import { color, commonButton, tileName } from '#ui/look/look'
import { buyView } from './buyView.pieces'
import { HeroSkinInfoView } from './HeroSkinInfoView'

export default () => {
  const forceIcon = sprite('force', { w: 44, h: 44, x: -250, y: 294 })
  const heroName = tileName('name', { w: 380, size: 32, align: 'left', anchorX: 0, x: -216, y: 294 })
  const rareNode = sprite('quality', { x: 226, y: 294 })
  // Three columns fit: 3 × 162 + 2 × 14 = 514 of 548; a fourth would need 690.
  const ctrl = listView(
    'skins',
    { w: 548, h: 478, y: 25 },
    { itemWidth: 162, itemHeight: 260, spacingx: 14, spacingy: 14, alginHorizonCenter: true },
  )
  const notOwn = label('notOwned', { text: '未拥有', size: 20, bold: true, color: color.gold, x: -200, y: -246 }).node
  const heroLabel = label('hint', { size: 20, color: color.bad, y: -320 })
  const wear = commonButton('wear', { text: '穿戴', w: 240, h: 68, y: -320 })
  // Shares its place with the wear button and the hint, so these should not be visible together;
  // it starts hidden.
  const way = commonButton('way', { text: '获得途径', kind: 'second', w: 240, h: 68, y: -320, active: false })
  const buyViewComp = buyView({ x: 60, y: -246 })
  const composeComp = composeView({ y: -334, scale: 0.78, active: false })
  const kids = [forceIcon, heroName, rareNode, ctrl, notOwn, heroLabel, wear, way, buyViewComp, composeComp]
  const root = node('heroSkinInfoView', {}, ...kids)
  const parts = { ctrl, useSkinnode: wear.node, rareNode, heroName, forceIcon, composeComp, buyViewComp, notOwn }
  // The view must exist before the clicks below can be bound to its methods.
  const view = root.add(HeroSkinInfoView, { ...parts, wayNode: way.node, heroLabel })
  wear.node.on('click', view.useSkinClick, view)
  way.node.on('click', view.showWay, view)
  return root
}
