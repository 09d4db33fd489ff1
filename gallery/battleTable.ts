// Stands in for a running battle, over which some windows open.
import { color, panel, tileName } from '#assets/prefabs/common/_look'
import pubcardview from '#assets/prefabs/common/pubcardview'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { PubcardComp } from '#ui/tiles/PubcardComp'
import { createBuildcard } from '#ui/view/widgetFactories'
import { namedButton } from './parts'

type PublicCard = [template: number, suit: number, number: number]

export function publicCard(...card: PublicCard): Node {
  const made = pubcardview()
  made.need(PubcardComp).setData(...card)
  return made
}

interface Seat {
  hero: number
  name: string
  hp: number
  full: number
  attributes: [number, number, number]
}

function seat({ hero, name, hp, full, attributes }: Seat, x: number, y: number): Kid {
  const size = { w: 190, h: 264 }
  const share = hp / full
  return node(
    name,
    { ...size, x, y },
    sprite('hero', { picture: `hero/${hero}`, ...size }),
    sprite('shade', { picture: 'kit/scrim', w: 176, h: 66, y: -94 }),
    sprite('frame', { picture: 'kit/hero_4', ...size }),
    Object.assign(tileName('name', { y: -50 }), { text: name }),
    sprite('groove', { picture: 'kit/bar', w: 166, h: 24, y: -77 }),
    sprite('fill', {
      picture: share < 0.35 ? 'kit/bar_low' : 'kit/bar_good',
      w: 160 * share,
      h: 18,
      anchorX: 0,
      x: -80,
      y: -77,
    }),
    label('hp', { text: `${hp} / ${full}`, size: 19, bold: true, outline: 2, y: -77 }),
    layout(
      'attributes',
      { gapX: 4, y: -107 },
      ...attributes.flatMap((value, i) => [
        sprite('sign', { picture: `base/card/attri_${i}`, w: 24, h: 24 }),
        label('value', { text: String(value), size: 18, bold: true, outline: 2 }),
      ]),
    ),
  )
}

function pile(name: string, count: number, x: number, card: Kid): Kid {
  return node(
    name,
    { x, y: 65 },
    node('card', { scale: 0.62 }, card),
    sprite('plate', { picture: 'kit/chip', w: 70, h: 30, y: -90 }, label('count', { text: String(count), size: 18 })),
    label('name', { text: name, size: 17, color: color.label, y: -117 }),
  )
}

const hand: PublicCard[] = [
  [78, 3, 2],
  [79, 3, 9],
  [10, 2, 13],
  [13, 1, 3],
  [39, 1, 10],
  [7, 4, 5],
  [133, 4, 1],
]

function fullHand(): Kid {
  const built = createBuildcard()!
  Object.assign(built.need(BuildCardComp), { showOwnstatu: false, cardId: 1050 })
  return layout('hand', { gapX: -38, x: -10, y: -343 }, ...hand.map(card => publicCard(...card)), built)
}

export function battleTable(held = fullHand()): Node {
  const buttons = [
    ['lightning-trio', '雷罚', 534, -242],
    ['eagle-emblem', '鹰眼', 638, -242],
    ['card-pickup', '整理', 746, -242],
    ['crown', '王权', 534, -354],
    ['whirlwind', '云遁', 638, -354],
    ['hourglass', '结束', 746, -354],
  ] as const
  return node(
    'battle',
    { w: 1600, h: 900 },
    sprite('ground', { picture: 'popup/battle_bg_0', w: 2000, h: 900 }),
    pile('牌堆', 86, -540, sprite('back', { picture: 'card/back', w: 154, h: 210 })),
    pile('弃牌', 23, 540, publicCard(9, 4, 6)),
    seat({ hero: 13, name: '托尔', hp: 9, full: 30, attributes: [7, 3, 4] }, 0, 304),
    seat({ hero: 62, name: '宙斯', hp: 24, full: 32, attributes: [6, 8, 5] }, -685, -304),
    held,
    panel(
      'round',
      { w: 220, h: 56, x: -600, y: 404 },
      label('text', { text: '第 5 回合', font: 'serif', bold: true, size: 22, color: color.gold }),
    ),
    ...buttons.map(([glyph, text, x, y]) => namedButton(text, glyph, { w: 72, x, y })),
  )
}
