// The recruit window on the pool of gods.
import { addButton, counter } from '#assets/prefabs/common/_counter'
import { fullScreen, section } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel } from '#assets/prefabs/common/_look'
import { Button, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { page } from '../../page'

export const picture = (path: string, props: NodeProps & { color?: number } = {}, ...kids: Kid[]) =>
  sprite(path, { picture: path, ...props }, ...kids)

const ticket = 4777779

/** From far to near. */
export const crowd: [name: string, x: number, y: number, scale: number, tint: number][] = [
  ['宙斯', -352, -8, 0.62, 0xa99ce0],
  ['阿努比斯', 352, -8, 0.62, 0xa99ce0],
  ['伊西斯', -198, -58, 0.78, 0xe0d6f6],
  ['托尔', 198, -58, 0.78, 0xe0d6f6],
  ['哪吒', 0, -66, 0.94, 0xffffff],
]

function keyVisual(): Node {
  return node(
    'stage',
    { x: -14, y: 30 },
    picture('bg/rays', { w: 2000, h: 2000 }),
    picture('recruit/gate', { w: 740, h: 740 }),
    picture('bg/sun', { w: 1200, h: 1200 }),
    ...crowd.map(([name, x, y, scale, tint]) => picture(`god/unarmed/${name}`, { x, y, scale, color: tint })),
  )
}

const dust: [x: number, y: number, scale: number][] = [
  [-420, 262, 0.7],
  [-330, 60, 0.4],
  [-248, 318, 0.5],
  [-96, 330, 0.45],
  [96, 322, 0.8],
  [262, 150, 0.45],
  [330, 300, 0.6],
  [424, 180, 0.8],
  [-452, -120, 0.6],
  [-150, -150, 0.5],
  [178, -168, 0.7],
  [420, -196, 0.5],
]
function sparks(): Node {
  const all = dust.map(([x, y, scale]) => picture('fx/spark', { x, y, scale, color: 0xffe6b0 }))
  return node('sparks', {}, ...all)
}

/** One under the other at the left edge. */
function pools(): Node {
  const tabs = [1, 3, 5].map((id, i) =>
    picture(`popup/recruit/tab_${i ? 'normal' : 'selected'}_${id}`, { x: -648, y: 216 - i * 254 }),
  )
  return node('pools', {}, ...tabs)
}

function guarantee(): Node {
  const [done, needed] = [7, 10]
  return node(
    'guarantee',
    { y: 236 },
    section('title', '招募奖励', { x: -130, y: 86, w: 300 }),
    picture('kit/row_ready', { w: 264, h: 124, y: 0 }),
    picture('fx/glow', { w: 124, h: 124, x: -74, color: 0xffb84a }),
    picture('kit/quality_4', { w: 94, h: 94, x: -74 }),
    picture('popup/newBie/day_1', { w: 76, h: 76, x: -74, y: 2 }),
    label('count', { text: '1', size: 19, bold: true, outline: 2, x: -42, y: -28 }),
    label('quest', { text: '神灵招募10次', size: 18, bold: true, anchorX: 0, x: -14, y: 34 }),
    picture('kit/bar', { w: 132, h: 22, x: 52, y: 0 }),
    picture('kit/bar_gold', { w: 128 * (done / needed), h: 18, x: -12, y: 0, anchorX: 0 }),
    label('progress', { text: `${done}/${needed}`, size: 15, bold: true, outline: 2, x: 52, y: 1 }),
    label('missing', {
      text: `再招募${needed - done}次`,
      size: 16,
      bold: true,
      color: color.good,
      anchorX: 0,
      x: -14,
      y: -32,
    }),
  )
}

function rareGods(): Node {
  const heads = [62, 57, 13, 20, 52, 4, 12, 14, 33, 35, 23, 42].map(id =>
    node(
      'god',
      { w: 82, h: 82 },
      picture(`hero_face/${id}`, { w: 82, h: 82 }),
      picture('kit/quality_4', { w: 82, h: 82 }),
    ),
  )
  return node(
    'rare',
    { y: 128 },
    section('title', '超稀有神灵', { x: -130, w: 260 }),
    label('chance', { text: '30%', font: 'serif', bold: true, size: 27, gradient: gold, outline: 2, x: 100 }),
    layout('heads', { dir: 'grid', columns: 3, gapX: 9, gapY: 10, anchorY: 1, y: -28 }, ...heads),
  )
}

function side(): Node {
  return panel(
    'side',
    { x: 624, y: -38, w: 304, h: 758 },
    guarantee(),
    rareGods(),
    commonButton('pool', { text: '图鉴', kind: 'second', w: 126, h: 52, x: -69, y: -332 }),
    commonButton('rates', { text: '概率', kind: 'second', w: 126, h: 52, x: 69, y: -332 }),
  ).node
}

function draw(kind: 's' | 'm', count: number, props: NodeProps): Node {
  const { node: root } = picture(
    `popup/recruit/draw_${kind}_1`,
    props,
    layout(
      'price',
      { gapX: 4, y: kind === 's' ? -22 : -25 },
      picture(`kit/ticket_${ticket}`, { w: 34, h: 34 }),
      label('count', { text: `x${count}`, size: 21, bold: true, color: 0xfff3cf }),
    ),
  )
  root.add(Button)
  return root
}

export function money(tickets: number): Node {
  const counts: [name: string, icon: string, text: string][] = [
    ['ticket', `kit/ticket_${ticket}`, String(tickets)],
    ['gold', 'kit/coin_gold', '82000'],
    ['diamonds', 'kit/coin_gem', '6300'],
  ]
  const counters = counts.map(([name, icon, text]) => {
    const { root, count } = counter(name, icon, {}, addButton())
    count.text = text
    return root
  })
  return layout('money', { gapX: 12, anchorX: 1, x: 780, y: 407 }, ...counters).node
}

function recruit(): Node {
  const { root } = fullScreen(
    'recruit',
    '招募神灵',
    pools(),
    side(),
    picture('popup/recruit/title_1', { x: -14, y: -226 }),
    draw('s', 1, { x: -192, y: -358 }),
    picture('fx/glow', { w: 450, h: 230, x: 134, y: -352, color: 0xffb84a }),
    draw('m', 10, { x: 134, y: -352 }),
    picture('popup/recruit/prompt_1', { x: 250, y: -292 }),
    sparks(),
  )
  const back = node(
    'back',
    {},
    picture('popup/bg_recruit_1', { w: 2000, h: 900 }),
    keyVisual(),
    picture('popup/recruit/clouds_1', { y: -272 }),
  )
  root.addChild(back, 0)
  root.addChild(money(36))
  return root
}

export default [page('recruit', recruit)]
