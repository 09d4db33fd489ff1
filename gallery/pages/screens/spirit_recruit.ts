/*
 * Draws the two stages of a summoning by hand: the valley where the player pays for a draw, and
 * the ten crystals that open afterwards. `recruit` lays the controls over `valley`. `result` gives
 * each entry of `drawn` a place and splits the row into opened and closed ones, with a `card` on
 * each opened one. The rarity from the spirit table chooses the pictures of badges, shells and
 * crystals, so every id used here must be in that table.
 */
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, opacity, richText, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import currencyBar from '#ui/look/currencyBar'
import { cover, fullScreen } from '#ui/look/frames'
import { backdrop, color, commonButton } from '#ui/look/look'
import { page } from '../../page'
import { amount, namedButton } from '../../parts'
import { spiritCard } from '../../spiritTiles'

const ticket = 'kit/ticket_10039'

/** Who sleeps in the valley: the rarest in the middle. */
const sleepers: [id: number, x: number, y: number, scale: number, angle: number][] = [
  [7, -490, 52, 0.46, 9],
  [5, 490, 52, 0.46, -9],
  [4, -300, 70, 0.66, 5],
  [2, 300, 70, 0.66, -5],
  [1, 0, 74, 0.88, 0],
]

function valley(): Node {
  // The sleepers are drawn in the order of their list, from the outer pair to the middle one, so
  // the largest lies over its neighbours. The clouds come last and cover their feet.
  return node(
    'valley',
    {},
    backdrop('bg', 'popup/bg_recruit_4'),
    sprite('sparks', { picture: 'adventure/souls/sparks', w: 2000, h: 1125 }),
    ...sleepers.map(([id, x, y, scale, angle]) =>
      sprite(
        'sleeper',
        { picture: `adventure/souls/crystal_${id}`, x, y, scale, angle },
        sprite('quality', {
          picture: `base/quality/rare_${HeroSpiritDataMgr.getHeroSpiritData(id)!.Rare}`,
          y: 222,
          scale: 1.5,
        }),
      ),
    ),
    sprite('clouds', { picture: 'popup/recruit/clouds_4', y: -270 }),
  )
}

/**
 * `priceY` is measured from the middle of the button's picture, because the price is its child,
 * and moves along with it.
 */
function draw(name: string, picture: string, price: string, props: { x: number; y: number; priceY: number }): Kid {
  return sprite(
    name,
    { picture: `adventure/herospirit/${picture}`, x: props.x, y: props.y },
    layout(
      'price',
      { gapX: 4, y: props.priceY },
      sprite('icon', { picture: ticket, w: 34, h: 34 }),
      label('count', { text: price, size: 21, bold: true, color: 0xfff3cf }),
    ),
  )
}

function recruit(): Node {
  // The glow stands at the same point as the multi draw and comes before it, so it shines from
  // behind the button.
  const frame = fullScreen(
    'spiritRecruit',
    '召唤英灵',
    sprite('headline', { picture: 'adventure/herospirit/title_4', y: -226 }),
    sprite('tab', { picture: 'adventure/herospirit/tab_selected_4', x: -680, y: 246, scale: 0.75 }),
    namedButton('图鉴', 'rule-book', { x: 720, y: 280, w: 62 }),
    namedButton('概率', 'perspective-dice-six-faces-random', { x: 720, y: 178, w: 62 }),
    draw('single', 'draw_s_4', words_ch.free, { x: -178, y: -358, priceY: -22 }),
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 450, h: 230, x: 148, y: -352 }),
    draw('multi', 'draw_m_4', 'x10', { x: 148, y: -352, priceY: -25 }),
    sprite('prompt', { picture: 'adventure/herospirit/prompt_4', x: 264, y: -292 }),
    sprite('free', { picture: 'base/baseui/bg_mf', x: -66, y: -312 }),
    sprite(
      'vip',
      { picture: 'kit/chip', w: 372, h: 44, x: -590, y: -392 },
      richText('text', { text: words_ch.vip_recurite, size: 18, color: color.ice }),
    ),
    layout('currencies', { gapX: 8, anchorX: 1, x: 776, y: 407 }, amount(ticket, 36), currencyBar()),
  )
  const sky = valley()
  // The 0 puts the valley behind everything the frame already holds; at the end it would cover the
  // buttons.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  return frame.root
}

/** Of each: who came, and into what he turned when the player had him already. */
const drawn: { id: number; converted?: number }[] = [
  { id: 7 },
  { id: 5 },
  { id: 1 },
  { id: 9, converted: 4 },
  { id: 6 },
  { id: 10 },
  { id: 3 },
  { id: 8 },
  { id: 4 },
  { id: 7, converted: 4 },
]

function card({ id, converted }: (typeof drawn)[number]): Node {
  // The test is for undefined and not for a falsy value, so a conversion into 0 would still count
  // as a twin.
  const isTwin = converted !== undefined
  const badge =
    isTwin &&
    sprite(
      'converItemLayout',
      { picture: 'kit/chip', w: 130, h: 50, y: -52 },
      sprite('itemIcon', { picture: 'item/10044', w: 36, h: 36, x: -30 }),
      label('countLabel', { text: `x${converted}`, size: 24, bold: true, color: color.gold, x: 20 }),
    )
  // A twin is masked and carries the badge, while a first copy is marked as new; a card is never
  // both.
  return spiritCard({ id, level: 0, isOwn: true, isNew: !isTwin, isMasked: isTwin }, badge)
}

/** Up to five in a row; `shown` of them have left their crystals. */
function result(shown: number): Node {
  // Columns are 266 apart around the middle: entry 0 stands at x -532, entry 2 at 0 and entry 4 at
  // 532. Entry 5 starts the lower row at -532 again. Places are given before the split, so a
  // crystal keeps its place when it opens.
  const places = drawn.map((entry, i) => ({
    ...entry,
    rarity: HeroSpiritDataMgr.getHeroSpiritData(entry.id)!.Rare,
    place: { x: ((i % 5) - 2) * 266, y: i < 5 ? 206 : -120 },
  }))
  const open = places.slice(0, shown)
  const isOver = shown === drawn.length
  // `shown` must be at least 1, or there is no last entry to read the rarity from. With 3 it is
  // the spirit 1 at x 0, y 206, and the burst is drawn there.
  const last = open.at(-1)!
  // Shells are sorted so that the rarest is drawn last and its light is not covered by others.
  // `toSorted` makes a copy, so the cards still follow the order of the draw. The buttons appear
  // only once all are open; until then the burst lies over the newest card.
  return node(
    'spiritDraw',
    {},
    backdrop('bg', 'popup/bg_recruit_4'),
    sprite('clouds', { picture: 'popup/recruit/clouds_4', y: -270 }),
    opacity('mask', { value: 170 }, sprite('night', { picture: 'kit/scrim', w: 2000, h: 900 })),
    sprite('sparks', { picture: 'adventure/souls/sparks', w: 2000, h: 1125 }),
    ...open
      .toSorted((a, b) => a.rarity - b.rarity)
      .map(({ rarity, place }) => sprite('shell', { picture: `adventure/souls/open_${rarity}`, ...place })),
    ...places
      .slice(shown)
      .map(({ rarity, place }) => sprite('crystal', { picture: `adventure/souls/closed_${rarity}`, ...place })),
    ...open.map(entry => Object.assign(card(entry), { scale: 0.9, ...entry.place })),
    !isOver && sprite('break', { picture: `adventure/souls/break_${last.rarity}`, ...last.place }),
    isOver && commonButton('btnClose', { text: words_ch.DrawCardWin, kind: 'second', w: 220, h: 70, x: -150, y: -378 }),
    isOver && commonButton('againBtn', { text: words_ch.DrawCardWin1, w: 280, h: 78, size: 30, x: 130, y: -378 }),
    amount(ticket, 36, { x: 690, y: 407 }),
  )
}

/**
 * The full count gives the finished draw with its buttons, and 3 stops it with seven crystals
 * still closed.
 */
export default [
  page('spirit_recruit', () => node('screen', { w: 1600, h: 900 }, recruit())),
  page('spirit_draw', () => node('screen', { w: 1600, h: 900 }, result(drawn.length))),
  page('spirit_draw_break', () => node('screen', { w: 1600, h: 900 }, result(3))),
]
