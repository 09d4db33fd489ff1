// The result of ten draws of gods: five cards are open, the rarest turns, one below the pointer tells what it hides.
import { commonButton } from '#assets/prefabs/common/_look'
import recruitHero from '#assets/prefabs/win/recruit/recruitHero'
import { WarningType } from '#common/enums'
import { UserDataMgr } from '#core/UserDataMgr'
import { type Kid, type Node, node, opacity } from '#engine'
import { RecruitHeroComp } from '#features/collection/reward/RecruitHeroComp'
import { gamedef } from '#schema/messages'
import { HeroItemComp } from '#ui/tiles/HeroItemComp'
import { page } from '../../page'
import { picture } from './recruit'

const SHARDS = 4444449
const light = { rare: 0xffb92e, common: 0x3fa0ff }

export interface Card {
  god: number
  rare?: true
  /** What came in place of a god whom the player had. */
  shards?: number
}
export const cards: Card[] = [
  { god: 1 },
  { god: 3 },
  { god: 57, rare: true },
  { god: 34 },
  { god: 26 },
  { god: 27 },
  { god: 40, shards: 60 },
  { god: 17 },
  { god: 6 },
  { god: 13, rare: true },
]

/** Two rows, bent a little like a hand of cards. */
export function place(i: number): { x: number; y: number; angle: number } {
  const column = (i % 5) - 2
  return { x: column * 230, y: (i < 5 ? 184 : -104) - column ** 2 * 6, angle: -column * 1.6 }
}

export function openCard({ god, rare, shards }: Card, isNew = !shards): Node {
  // A price that the player cannot pay would be red.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: SHARDS, count: 900 })])
  const tile = recruitHero()
  tile.scale = 0.975
  const view = tile.need(RecruitHeroComp)
  view.hero = new gamedef.HeroCard({ hero_id: god })
  view.isNew = !shards
  if (shards) {
    view.convertItem({ Id: SHARDS, Count: shards })
    for (const part of [view.ownLabelNode, view.priceview.node]) part.y = -106
  }
  if (isNew) view.nodeItem?.need(HeroItemComp).setWarningType(WarningType.New, true)
  return node('open', {}, rare ? picture('fx/card_glow', { color: light.rare }) : null, tile)
}

export function closedCard({ rare }: Card, hovered = false): Node {
  const color = rare ? light.rare : light.common
  return node(
    'closed',
    hovered ? { scale: 1.1, y: 25 } : {},
    hovered && picture('fx/card_rays', { color }),
    opacity('light', { value: hovered || rare ? 255 : 170 }, picture('fx/card_glow', { color })),
    picture('battle/hero/back', { w: 186, h: 260 }),
  )
}

/** The sky of the recruit window; its gods have left, its gate stands open. */
export function ground(darkness: number, ...kids: Kid[]): Node {
  return node(
    'ground',
    {},
    picture('popup/bg_recruit_1', { w: 2000, h: 900 }),
    picture('bg/rays', { w: 2200, h: 2200, y: 30 }),
    picture('recruit/gate', { w: 900, h: 900, y: 30 }),
    picture('popup/recruit/clouds_1', { y: -287 }),
    opacity('dark', { value: darkness }, picture('kit/scrim', { w: 3200, h: 1800 })),
    ...kids,
  )
}

/** Turned round its upright axis by about 35 degrees: a slant out of two turns and a squeeze. */
function turning(card: Card): Node {
  const slant = (kid: Kid) =>
    node('slant', { angle: 76.43, scaleX: 1.019, scaleY: 0.785 }, node('back', { angle: -72.61 }, kid))
  return node(
    'turning',
    { scale: 1.5 },
    slant(picture('battle/hero/back', { w: 186, h: 260, x: -9, color: 0xc98a3c })),
    slant(node('face', {}, openCard(card, false), picture('fx/sheen'))),
  )
}

const flipping = 2
const hovered = 9
const open = new Set([0, 1, 3, 5, 6])

function draw(): Node {
  const slots = cards.map((card, i) => {
    if (i === flipping) return null
    return node(`slot${i}`, place(i), open.has(i) ? openCard(card) : closedCard(card, i === hovered))
  })
  const { x, y } = place(flipping)
  const lifted = { x, y: y + 12 }
  return node(
    'draw',
    {},
    ground(
      130,
      picture('fx/flare', { ...lifted, w: 1900, h: 1900 }),
      picture('fx/splinters', { ...lifted, scale: 1.25 }),
    ),
    ...slots,
    node('flip', lifted, picture('fx/card_rays', { w: 700, h: 700, color: 0xfff0c0 }), turning(cards[flipping]!)),
    commonButton('all', { text: '一键翻牌', w: 280, h: 76, size: 30, y: -367 }),
  )
}

export default [page('draw', draw)]
