/*
 * Builds the small tile of a god: portrait, rarity frame, name, and marks for free use, token and
 * status that start hidden. The component receives these parts and decides what they show.
 */
import { Button, label, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { LadderHeroItemComp2 } from './LadderHeroItemComp2'

const size = { w: 112, h: 140 }

export default () => {
  // No picture is given here; the RuntimeImg added to this node below is what loads the portrait.
  const head = sprite('picture', { w: 92, h: 92, y: 16 }).node
  const rareSp = sprite('rarity', { w: 104, h: 104, y: 16 })
  // This mark and the token below lie only 6 units apart, so they overlap if both are shown.
  const freeNode = sprite('free', { picture: 'base/baseui/bg_mf', x: 28, y: -18, active: false }).node
  const zslNode = sprite('token', { picture: 'item/10061', w: 40, h: 40, x: 34, y: -12, active: false }).node
  const statuSp = sprite('status', { w: 96, h: 42, y: 10, active: false })
  const heroNameLabel = label('name', { size: 20, bold: true, outline: 2, w: 110, align: 'center', y: -56 })
  const root = node('ladderHeroItem2', size, head, rareSp, freeNode, zslNode, statuSp, heroNameLabel)
  root.add(Button, { zoom: 0.97 })
  root.add(LadderHeroItemComp2, {
    rareSp,
    heroImg: head.add(RuntimeImg),
    freeNode,
    statuSp,
    heroNameLabel,
    zslNode,
  })
  return root
}
