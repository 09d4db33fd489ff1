/*
 * Builds the spirit's card: the border lies over a picture of the same size, the name near the
 * foot, and the column of skills is added last.
 */
import { layout, node, sprite } from '#engine'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritComp } from './HeroSpiritComp'

const size = { w: 120, h: 167 }

/** A small card beside the player's own. */
export default () => {
  const spiritImg = sprite('picture', size).node.add(RuntimeImg)
  const borderImg = sprite('border', size).node.add(RuntimeImg)
  const spiritNameLabel = tileName('name', { w: 104, size: 18, y: -62 })
  // HeroSpiritComp.moveTo keeps this distance and sets only its sign, by the side on which the
  // card stands.
  const spiritSpellNode = layout('spells', { dir: 'column', gapY: 2, x: -110 }).node
  const root = node('heroSpirit', { ...size, x: -308, y: -142 }, spiritImg.node, borderImg.node, spiritNameLabel)
  root.addChild(spiritSpellNode)
  root.add(HeroSpiritComp, { spiritImg, borderImg, spiritNameLabel, spiritSpellNode })
  return root
}
