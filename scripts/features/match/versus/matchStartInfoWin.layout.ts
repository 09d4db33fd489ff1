import { tableInReserve } from '#battle/scenes/tableInReserve'
import { leaveBattle } from '#battle/state/leaveBattle'
import {
  Align,
  Clips,
  clip,
  drawing,
  type Kid,
  label,
  layout,
  type Node,
  type NodeProps,
  node,
  type Opacity,
  opacity,
  sprite,
  track,
} from '#engine'
import { atFoot } from '#ui/look/higher'
import { color, gilded, layer, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { MatchStartInfoWin } from './MatchStartInfoWin'

/** From back to front: the half of the world, its gods, the clouds before them. */
function half(side: 'left' | 'right') {
  const x = side === 'left' ? -380 : 380
  return {
    world: sprite('world', { picture: `versus/${side}`, x }).node,
    gods: node('gods'),
    clouds: sprite('clouds', { picture: `versus/clouds_${side}`, x, y: -280 }).node,
    /** From where it rushes in: on a slow device the first frame stands still, and must not be empty. */
    away: side === 'left' ? -300 : 300,
  }
}

/** Higher screens see more of the sky, not of the gods. */
function sky(name: string, ...kids: Kid[]): Node {
  const made = node(name, {}, ...kids)
  made.add(Cover, { w: Number.POSITIVE_INFINITY })
  return made
}

/** Along the lower edge, and what comes next above it. */
function progress() {
  const fill = sprite('fill', { picture: 'kit/bar_gold', w: 0, h: 12, anchorX: 0 }).node
  const mark = sprite('knob', { picture: 'kit/slider_knob' }).node
  const groove = sprite('groove', { picture: 'kit/bar', h: 20 }).node
  groove.add(Align, { left: -20, right: -20 })
  fill.add(Align, { left: 0 })
  const hint = sprite(
    'hint',
    { picture: 'kit/toast', w: 260, h: 38, y: 34 },
    label('words', { text: '即将进入战场', size: 18, bold: true, color: color.gold }),
  )
  const root = node('progress', { h: 20, y: -442 }, groove, fill, mark, hint)
  root.add(Align, { left: 0, right: 0 })
  atFoot(root)
  return { progressNode: root, progressUITrans: fill, progressMark: mark }
}

/** Strikes where the halves meet. */
function lightning() {
  const part = (name: string) => opacity(name, {}, sprite('picture', { picture: `versus/${name}` }))
  return { light: part('light'), bolt: part('bolt'), shards: part('shards') }
}

const headline = { ...gilded, size: 34, outline: 3, y: 6 }

/** What is fought, and in its place what is told while one waits. */
function titles() {
  const words = label('words', { text: '诸 神 对 决', ...headline })
  const titleNode = sprite('title', { picture: 'kit/ribbon', w: 460, h: 76, y: 392 }, words).node
  return { titleNode, titleLabel: label('waiting', { ...headline, y: 392 }) }
}

function note(name: string, text: string, place: NodeProps): Node {
  const words = label('words', { text, ...gilded, size: 26, outline: 2 })
  return sprite(name, { picture: 'kit/toast', h: 44, x: -7, active: false, ...place }, words).node
}

/** In some modes, between the players: against whom they fight, or that nobody knows it yet. */
const bosses = () => ({
  bossContent: layout('bosses', { dir: 'column', gapY: 16, x: -7, y: 10, active: false }).node,
  bossInfoNode: note('bossInfo', '本局首领', { w: 300, y: 250 }),
  unknown: note('unknown', '敌友未明', { w: 220, y: 10 }),
})

const crash = 0.38

/** The halves rush in, and the emblem falls where they crash. */
function clash(
  halves: ReturnType<typeof half>[],
  { light, bolt, shards }: ReturnType<typeof lightning>,
  duel: Opacity,
) {
  const rushing = halves.flatMap(({ world, gods, clouds, away }) =>
    [world, gods, clouds].map(part => track(part, 'x', [0, part.x + away], [0.4, part.x, 'sineOut'])),
  )
  return clip(
    ...rushing,
    track(light, 'value', [0, 0], [crash, 0], [crash + 0.08, 255]),
    track(bolt, 'value', [0, 0], [crash, 0], [crash + 0.04, 255]),
    track(bolt.node, 'scaleX', [crash, 6], [crash + 0.22, 1, 'sineOut']),
    track(shards, 'value', [0, 0], [crash, 0], [crash + 0.05, 255]),
    track(shards.node, 'scale', [crash, 0.5], [crash + 0.5, 1, 'sineOut']),
    track(duel.node, 'scale', [0, 1.8], [0.16, 1.8], [crash + 0.06, 0.94, 'sineIn'], [crash + 0.16, 1]),
  )
}

export default () => {
  const left = half('left')
  const right = half('right')
  const flash = lightning()
  const sides = [
    sky('worlds', left.world, right.world, flash.light),
    left.gods,
    right.gods,
    sky('clouds', left.clouds, right.clouds),
    sky('crack', flash.bolt, flash.shards),
  ]
  const ground = sprite('ground', { w: 2000, h: 900, active: false }).node
  ground.add(Cover)
  const userContent = node('cards')
  const duel = opacity('duel', { value: 0, y: 50 }, sprite('emblem', { picture: 'versus/emblem' }))
  const between = bosses()
  const title = titles()
  const bar = progress()
  const leave = roundButton('close', 'return-arrow', { x: -740, y: 392, click: leaveBattle }).node
  const root = layer(
    'matchStartInfoWin',
    tableInReserve(),
    drawing('night').rect(-1600, -900, 3200, 1800, 0x070b1a),
    ground,
    ...sides,
    userContent,
    duel,
    ...Object.values(between),
    ...Object.values(title),
    bar.progressNode,
    leave,
  )
  root.add(Clips, { clips: { enter: clash([left, right], flash, duel) }, first: 'enter', auto: true })
  return root.add(MatchStartInfoWin, {
    sides,
    leftGods: left.gods,
    rightGods: right.gods,
    ground: ground.add(RuntimeImg),
    userContent,
    duel,
    ...between,
    ...title,
    ...bar,
    leave,
  }).node
}
