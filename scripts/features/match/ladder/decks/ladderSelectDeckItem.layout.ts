import { Button, label, layout, node, sprite } from '#engine'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { LadderSelectDeckItemComp } from './LadderSelectDeckItemComp'

const size = { w: 620, h: 128 }

export default () => {
  const selectedNode = sprite('selected', { picture: 'kit/row_selected', ...size, active: false }).node
  const head = sprite('head', { w: 72, h: 72, x: -256, y: 14 }).node
  const buildName = label('name', {
    size: 17,
    color: color.gold,
    w: 92,
    fit: 'shrink',
    align: 'center',
    x: -256,
    y: -42,
  })
  const cards = layout('cards', { gapX: 4, anchorX: 0, x: -208, scale: 0.4 }).node
  const root = node(
    'ladderSelectDeckItem',
    size,
    sprite('ground', { picture: 'kit/row', ...size }),
    selectedNode,
    head,
    buildName,
    cards,
  )
  root.add(Button, { zoom: 0.98 })
  root.add(LadderSelectDeckItemComp, {
    selectedNode,
    heroImg: head.add(RuntimeImg),
    buildName,
    cardContainer: cards,
  })
  return root
}
