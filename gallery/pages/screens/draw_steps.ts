// Stills of a ten draw, from the reply to the last open card. The fifth of six is the page `draw`.
import { commonButton } from '#assets/prefabs/common/_look'
import { type Kid, type Node, node, opacity } from '#engine'
import { page } from '../../page'
import { cards, closedCard, ground, openCard, place } from './draw'
import { crowd, money, picture } from './recruit'

const skip = () => commonButton('skip', { text: '跳过动画', w: 240, h: 64, y: -367 })
const gate = { x: 0, y: 30 }
const seals = [
  [-1, 1, 0x6fb4ff],
  [1, 1, 0x5fe6c4],
  [-1, -1, 0xffc04a],
  [1, -1, 0xff7a5a],
] as const

/** The recruit window's sky; `turn` is how far the gate has turned. */
function sky(turn: number, sun: number, ...kids: Kid[]): Node {
  return node(
    'sky',
    {},
    picture('popup/bg_recruit_1', { w: 2000, h: 900 }),
    node(
      'gate',
      gate,
      picture('bg/rays', { w: 2200, h: 2200, angle: turn }),
      node(
        'ring',
        { angle: turn },
        picture('recruit/gate', { w: 780, h: 780 }),
        ...seals.map(([x, y, color]) => picture('fx/glow', { w: 330, h: 330, x: x * 243, y: y * 243, color })),
      ),
      picture('bg/sun', { w: 1200 * sun, h: 1200 * sun }),
    ),
    ...kids,
    picture('popup/recruit/clouds_1', { y: -287 }),
  )
}

/** The gods sink back into the clouds, the tickets fly into the sun. */
function called(): Node {
  const gods = crowd.map(([name, x, y, scale, color]) =>
    picture(`god/unarmed/${name}`, { x, y: y - 104, scale, color }),
  )
  const tickets = Array.from({ length: 10 }, (_, i) => {
    const turn = Math.PI * (1.04 - i * 0.115)
    const far = 440 - i * 40
    const at = { x: Math.cos(turn) * far, y: 150 + Math.sin(turn) * far * 0.5 }
    return node(
      'ticket',
      at,
      picture('fx/glow', { w: 170, h: 170, color: 0xc07aff }),
      picture('kit/ticket_4777779', { scale: 2 - i * 0.13 }),
    )
  })
  return node('called', {}, sky(-24, 1.05, opacity('gods', { value: 215 }, ...gods), ...tickets), skip())
}

/** All four seals burn, the sun opens. */
function opened(): Node {
  return node('opened', {}, sky(-78, 1.16, picture('fx/flare', { ...gate, w: 1240, h: 1240 })), skip())
}

/** Ten cards shoot out, the outer ones first; each leaves two fading copies on its way. */
function dealt(): Node {
  const flying = cards.flatMap((_, i) => {
    const to = place(i)
    const column = (i % 5) - 2
    const spin = column * (i < 5 ? -9 : 9)
    const way = 0.56 + Math.abs(column) * 0.15
    return [0.2, 0.1, 0].map(behind => {
      const share = way - behind
      const at = { x: gate.x + (to.x - gate.x) * share, y: gate.y + (to.y - gate.y) * share }
      const back = picture('battle/hero/back', { w: 186, h: 260, scale: 0.25 + share * 0.6, angle: spin })
      return opacity('flying', { ...at, value: behind ? 20 / behind : 255 }, back)
    })
  })
  return node('dealt', {}, ground(70, picture('fx/flare', { ...gate, w: 1900, h: 1900 })), ...flying)
}

function closed(): Node {
  return node(
    'closed',
    {},
    ground(150),
    ...cards.map((card, i) => node('slot', place(i), closedCard(card))),
    commonButton('all', { text: '一键翻牌', w: 280, h: 76, size: 30, y: -367 }),
  )
}

function finished(): Node {
  return node(
    'finished',
    {},
    ground(110),
    ...cards.map((card, i) => node('slot', place(i), openCard(card))),
    commonButton('back', { text: '返回', kind: 'second', w: 240, h: 70, x: -237, y: -367 }),
    commonButton('again', { text: '再抽十次', w: 280, h: 76, size: 30, x: 237, y: -367 }),
    money(26),
  )
}

export default Object.entries({ called, opened, dealt, closed, finished }).map(([name, build]) =>
  page(`draw_${name}`, build),
)
