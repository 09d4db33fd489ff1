/*
 * Builds the screen that closes a run: the seal of the map in the middle, the party on the left,
 * the rewards on the right. `seal` and `party` return nodes for the tree together with the fields
 * of `RunEnd`. The seal and the sides have separate opacities, so each can appear in its own time.
 * The root begins inactive.
 */
import { Align, Blocker, label, layout, node, opacity, sprite } from '#engine'
import { hold, section } from '#ui/look/frames'
import { color, letters, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { traveller } from './party.pieces'
import { RunEnd } from './RunEnd'

/**
 * How far the side panels stand from the middle: the party at -566, the rewards at 566.
 */
const side = 566
const ground = { w: 420, h: 640, y: 12 }

function seal() {
  // The ribbon must come after the map: at y -196 it lies across the map's lower edge, 26 - 462 /
  // 2 = -205.
  const map = sprite('map', { w: 396, h: 462, y: 26 }).node
  const mapName = tileName('mapName', { w: 240, size: 29 })
  const words = label('text', { text: '外神已驱逐', ...letters, size: 62, y: 5 })
  const finishedIcon = opacity(
    'finishedIcon',
    { y: 70 },
    sprite('wreath', { picture: 'mvp/wreath', w: 690, h: 634 }),
    map,
    sprite('ribbon', { picture: 'kit/ribbon_red', w: 640, h: 116, y: -196 }, words),
    sprite('plate', { picture: 'kit/title', w: 280, h: 58, y: -284 }, mapName),
  )
  return { finishedIcon, mapName, mapImg: map.add(RuntimeImg) }
}

/**
 * The hero item brings no name, so one is set beside it. It starts at 42, to the right of the life
 * label, which begins at -112 + 1.1 * 80 = -24.
 */
function member(i: number) {
  const item = traveller(`hero${i + 1}`, { x: -112, scale: 1.1 })
  const name = tileName('name', { w: 150, size: 25, align: 'left', anchorX: 0, x: 42, y: 14 })
  return { item, name, root: node('member', { w: 330, h: 112 }, item, name) }
}

function party() {
  const head = sprite('head', { w: 92, h: 92, x: -112 }).node
  const spiritName = tileName('name', { w: 200, size: 25, align: 'left', anchorX: 0, x: -44 })
  const members = [0, 1, 2].map(member)
  const root = node(
    'party',
    { x: -side },
    well('ground', ground),
    section('title', '同行神灵', { x: -176, y: 284, w: 380 }),
    layout(
      'members',
      { dir: 'column', gapY: 16, y: -14 },
      node('spirit', { w: 330, h: 112 }, head, spiritName),
      ...members.map(each => each.root),
    ),
  )
  return { root, spiritHead: head.add(RuntimeImg), spiritName, members }
}

export function runEnd(): RunEnd {
  // What is only needed for the tree is taken out here and below, so that the rest can be spread
  // into `RunEnd`.
  const { finishedIcon, ...sealed } = seal()
  const { root: walkers, ...walked } = party()
  const rewards = layout('items', { dir: 'grid', columns: 2, gapX: 36, gapY: 28, y: -16 }).node
  const gains = node(
    'rewards',
    { x: side },
    well('ground', ground),
    section('title', '通关奖励', { x: -176, y: 284, w: 380 }),
    rewards,
  )
  const timeLabel = label('time', { size: 23, bold: true, color: color.ice, outline: 2, y: -352 })
  const hint = label('hint', { text: '点击任意处离开', size: 19, color: color.label, outline: 2, y: -404 })
  const sides = opacity('sides', {}, hold('left', walkers), hold('right', gains), timeLabel, hint)
  const veil = sprite('veil', { picture: 'adventure/runEnd/veil', w: 3200, h: 1800 })
  // The veil lies under everything, and the seal over the sides.
  const root = node('finishedNode', { active: false }, veil, sides, finishedIcon)
  sides.node.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(Blocker)
  return root.add(RunEnd, { finishedIcon, sides, ...sealed, ...walked, rewards, timeLabel })
}
