import { leaveBattle } from '#battle/state/leaveBattle'
import { Align, Clips, clip, drawing, type Kid, label, layout, type Node, node, opacity, sprite, track } from '#engine'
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
    /** Out of sight. */
    away: side === 'left' ? -1300 : 1300,
  }
}

/** Higher screens see more of the sky, not of the gods. */
function sky(name: string, ...kids: Kid[]): Node {
  const made = node(name, {}, ...kids)
  made.add(Cover, { w: Number.POSITIVE_INFINITY })
  return made
}

function progress() {
  const fill = sprite('fill', { picture: 'kit/bar_gold', w: 0, h: 12, anchorX: 0 }).node
  const mark = sprite('knob', { picture: 'kit/slider_knob' }).node
  const groove = sprite('groove', { picture: 'kit/bar', h: 20 }).node
  groove.add(Align, { left: -20, right: -20 })
  fill.add(Align, { left: 0 })
  const root = node('progress', { h: 20, y: -442 }, groove, fill, mark)
  root.add(Align, { left: 0, right: 0 })
  atFoot(root)
  return { root, fill, mark }
}

const headline = { ...gilded, size: 34, outline: 3, y: 6 }

export default () => {
  const left = half('left')
  const right = half('right')
  const light = opacity('light', {}, sprite('picture', { picture: 'versus/light' }))
  const bolt = opacity('bolt', {}, sprite('picture', { picture: 'versus/bolt' }))
  const shards = opacity('shards', {}, sprite('picture', { picture: 'versus/shards' }))
  const duel = opacity('duel', { value: 0, y: 50 }, sprite('emblem', { picture: 'versus/emblem' }))
  const userContent = node('cards')
  const bossContent = layout('bosses', { dir: 'column', gapY: 16, x: -7, y: 10, active: false }).node
  const bossInfoNode = sprite(
    'bossInfo',
    { picture: 'kit/toast', w: 300, h: 44, x: -7, y: 250, active: false },
    label('words', { text: '本局首领', ...gilded, size: 26, outline: 2 }),
  ).node
  const title = label('words', { text: '诸 神 对 决', ...headline })
  const titleNode = sprite('title', { picture: 'kit/ribbon', w: 460, h: 76, y: 392 }, title).node
  const unknown = sprite(
    'unknown',
    { picture: 'kit/toast', w: 220, h: 44, x: -7, y: 10, active: false },
    label('words', { text: '敌友未明', ...gilded, size: 26, outline: 2 }),
  ).node
  const titleLabel = label('waiting', { ...headline, y: 392 })
  const leave = roundButton('close', 'return-arrow', { x: -740, y: 392, click: leaveBattle })
  const bar = progress()
  const hint = sprite(
    'hint',
    { picture: 'kit/toast', w: 260, h: 38, y: 34 },
    label('words', { text: '即将进入战场', size: 18, bold: true, color: color.gold }),
  )
  bar.root.addChild(hint.node)
  const night = drawing('night').rect(-1600, -900, 3200, 1800, 0x070b1a)
  const sides = [
    sky('worlds', left.world, right.world, light),
    left.gods,
    right.gods,
    sky('clouds', left.clouds, right.clouds),
    sky('crack', bolt, shards),
  ]
  const ground = sprite('ground', { w: 2000, h: 900, active: false }).node
  ground.add(Cover)
  const root = layer(
    'matchStartInfoWin',
    night,
    ground,
    ...sides,
    userContent,
    duel,
    bossContent,
    bossInfoNode,
    unknown,
    titleNode,
    titleLabel,
    bar.root,
    leave.node,
  )
  const halves = [left, right].flatMap(({ world, gods, clouds, away }) =>
    [world, gods, clouds].map(part => track(part, 'x', [0, part.x + away], [0.4, part.x, 'sineOut'])),
  )
  const crash = 0.38
  root.add(Clips, {
    clips: {
      enter: clip(
        ...halves,
        track(light, 'value', [0, 0], [crash, 0], [crash + 0.08, 255]),
        track(bolt, 'value', [0, 0], [crash, 0], [crash + 0.04, 255]),
        track(bolt.node, 'scaleX', [crash, 6], [crash + 0.22, 1, 'sineOut']),
        track(shards, 'value', [0, 0], [crash, 0], [crash + 0.05, 255]),
        track(shards.node, 'scale', [crash, 0.5], [crash + 0.5, 1, 'sineOut']),
        track(duel.node, 'scale', [0, 1.8], [0.16, 1.8], [crash + 0.06, 0.94, 'sineIn'], [crash + 0.16, 1]),
      ),
    },
    first: 'enter',
    auto: true,
  })
  return root.add(MatchStartInfoWin, {
    duel,
    progressUITrans: bar.fill,
    progressMark: bar.mark,
    userContent,
    bossContent,
    bossInfoNode,
    progressNode: bar.root,
    titleNode,
    titleLabel,
    sides,
    ground: ground.add(RuntimeImg),
    unknown,
    leftGods: left.gods,
    rightGods: right.gods,
    leave: leave.node,
  }).node
}
