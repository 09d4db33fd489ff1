/*
 * Builds the match page of the stone game: logo, clashing stones, start button with punishment
 * notice, cancel button and three buttons for other windows. The stones' movement is one clip
 * whose tracks share the same moment of impact. The view gets the nodes and the clip player, and
 * the buttons are bound to it last.
 */
import { Clips, clip, label, layout, type Node, node, opacity, sprite, track } from '#engine'
import { startButton } from '#features/match/entry/startButton.pieces'
import { middle } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CaiquanMatchView } from './CaiquanMatchView'

/** Each of them beats the next, and the last one the first. */
const names = { rock: '磐石', blade: '利刃', web: '丝网' }
/**
 * Distance between neighbours: the stones rest at -318, 0 and 318.
 */
const step = 318
/** How near to the middle one the others come before they strike it. */
const near = 236
/**
 * Moment of the impact. The tracks of stones and sparks are timed around it, so they stay together
 * when it changes.
 */
const struck = 0.34

function stone([name, text]: [string, string], i: number) {
  const words = label('name', { text, font: 'serif', bold: true, size: 34, color: color.gold, outline: 2, y: -118 })
  return sprite(text, { picture: `stones/${name}`, x: (i - 1) * step }, words).node
}

/** They rush at each other, strike sparks and fall back into their places. */
function stones() {
  // Entries come in the order in which the names are written, so rock stands left, blade in the
  // middle and web right. Inside this function the name middle hides the imported helper.
  const [left, middle, right] = Object.entries(names).map(stone) as [Node, Node, Node]
  // Halfway between two resting stones, at -159 and 159.
  const arrows = [-0.5, 0.5].map(at =>
    sprite('beats', { picture: 'base/userinfo/bg_tishi_02', scale: 0.8, x: at * step }),
  )
  // Half of the distance at the impact, at -118 and 118, between the middle stone and the one that
  // strikes it.
  const sparks = [-0.5, 0.5].map(at =>
    opacity(
      'sparks',
      { value: 0, x: at * near },
      sprite('burst', { picture: 'fx/burst', color: 0xffe2a6, light: true, scale: 1.5 }),
    ),
  )
  // The side is -1 or 1 and mirrors the path. On the right x goes from 318 out to 368 to gather
  // speed, in to 236 at the impact and back to 318. Start and end agree, so a replay begins
  // without a jump.
  const rush = (each: Node, side: number) => [
    track(
      each,
      'x',
      [0, side * step],
      [0.2, side * (step + 50), 'sineOut'],
      [struck, side * near, 'sineIn'],
      [0.8, side * step, 'backOut'],
    ),
    track(each, 'angle', [0, 0], [0.2, side * -7], [struck, side * 5, 'sineIn'], [0.8, 0, 'backOut']),
  ]
  // The middle stone swells to 1.1 just after the impact, at 0.42. The sparks stay dark until
  // 0.32, are brightest at 0.38 and gone by 0.75.
  const clash = clip(
    ...rush(left, -1),
    ...rush(right, 1),
    track(middle, 'scale', [0, 1], [struck, 1], [struck + 0.08, 1.1, 'sineOut'], [0.8, 1, 'sineInOut']),
    ...sparks.map(light =>
      track(light, 'value', [0, 0], [struck - 0.02, 0], [struck + 0.04, 255], [0.75, 0, 'sineOut']),
    ),
  )
  return node('stones', { y: 34 }, ...arrows, left, right, middle, ...sparks).add(Clips, {
    clips: { clash },
    first: 'clash',
    auto: true,
  })
}

export default () => {
  const clash = stones()
  const logo = sprite('logo', { w: 420, h: 120, y: 286 }).node
  const { startBtn, punish } = startButton('开始匹配')
  const cancel = commonButton('cancel', { text: '取消匹配', kind: 'second', w: 360, h: 104, size: 38 })
  // Lies at the same height as the start button and begins hidden, as the view shows one of the
  // two at a time.
  const maskNode = node('matching', { y: -234, active: false }, cancel)
  const button = (name: string, text: string) => commonButton(name, { text, kind: 'second', w: 200, h: 66, size: 26 })
  const records = button('records', '战绩')
  const cards = button('cards', '公共牌')
  const ranking = button('ranking', '排行榜')
  const root = node(
    'caiquanMatchView',
    {},
    logo,
    clash.node,
    node('start', { y: -234 }, startBtn, punish.punishTip),
    maskNode,
    layout('functions', { gapX: 24, y: -358 }, records, cards, ranking),
  )
  middle(root, 1.2)
  // The punishment parts are spread under their own names, which must match the fields of the
  // view.
  const view = root.add(CaiquanMatchView, { logoImg: logo.add(RuntimeImg), startBtn, ...punish, maskNode, clash })
  startBtn.node.on('click', view.onStartClick, view)
  cancel.node.on('click', view.cancelMatch, view)
  records.node.on('click', view.clickGameRecord, view)
  cards.node.on('click', view.showPubcardBook, view)
  ranking.node.on('click', view.clickRankWin, view)
  return root
}
