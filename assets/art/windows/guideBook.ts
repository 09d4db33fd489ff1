// The rule book: each page is one picture that explains one idea.
import { paintSun } from '#assets/art/backgrounds/scenery'
import { alpha, at, disc, down, fill, type Pen, plate, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { goldText } from '#assets/art/core/palette'
import { paintFigure } from '#assets/art/figures/figure'
import { portrait } from '#assets/art/figures/portraits'
import { fixed } from '#assets/art/kit/nineSlice'
import { borrowed, type Look, medal, type Tone, tones } from '#assets/art/marks/looks'
import { thing } from '#assets/art/world'
import {
  arrow,
  blow,
  box,
  boxName,
  caption,
  cardBack,
  coin,
  face,
  gap,
  line,
  mark,
  number,
  ownCard,
  type PageLook,
  paintPage,
  pile,
  type SharedCard,
  seat,
  sharedCard,
} from './guidePieces'

/**
 * Pages are laid out in absolute units of this size, with the middle at 684. The draw function of
 * a leaf gets no size, so other measures here would need new positions on the pages.
 */
const [width, height] = [1368, 776]
const middle = width / 2

const thor = 13
const monkeyKing = 52
const zeus = 62
const giant = 100037

/**
 * Template, suit and number, as sharedCard expects them. The numbers of attack, more, speed and
 * wreck must keep rising, because page 3_1 shows them as the climb 6, 8, J, K with ranks written
 * by hand.
 */
const attack: SharedCard = [78, 1, 6]
const secondAttack: SharedCard = [78, 4, 8]
const defence: SharedCard = [79, 3, 10]
const secondDefence: SharedCard = [79, 2, 6]
const healing: SharedCard = [13, 3, 3]
const theft: SharedCard = [11, 2, 4]
const more: SharedCard = [12, 1, 8]
const speed: SharedCard = [6, 1, 11]
const wreck: SharedCard = [7, 3, 13]
/**
 * A chosen card needs only its template, by which ownCard looks up name and quality. The demand
 * for speed 5 on page 5_2 is written there and not read from the card.
 */
const staff = 134

/**
 * `satisfies` checks that each sky has exactly four colours and still keeps the five keys known,
 * so a misspelt sky fails to compile.
 */
const skies = {
  blue: ['#071036', '#163088', '#3560C8', '#A9CCFF'],
  red: ['#14082C', '#4C1746', '#A63A4C', '#FFB68A'],
  gold: ['#10103A', '#3C2C80', '#9A5A8C', '#FFD698'],
  teal: ['#041426', '#0C4258', '#1D8C8C', '#BFFBE6'],
  violet: ['#0C0A32', '#2E2484', '#6A54C8', '#DCC8FF'],
} satisfies Record<string, PageLook['sky']>

/**
 * paintPage runs `draw` after the sky and clouds but before the title, inside a save and restore.
 * Whatever a page paints near the top therefore lies under its title, and its canvas state does
 * not leak into it.
 */
function leaf(name: string, look: PageLook, draw: (g: Pen) => void): void {
  fixed(`guidebook/book_${name}`, width, height, (g, w, h) => paintPage(g, w, h, look, () => draw(g)))
}

/** A round sign with its middle at x, y. */
function badge(g: Pen, look: Look, x: number, y: number, size: number): void {
  // A look paints from its upper left corner, hence the shift by half the size: 76 wide at 384,
  // 388 starts at 346, 350.
  at(g, x - size / 2, y - size / 2, 1, () => look(g, size, size))
}

const yes = medal('check-mark', tones.green)
const no = medal('×', tones.red, true)

/** Cards like those that a hand holds. */
function fan(count: number, step: number, draw: (i: number, x: number, y: number, angle: number) => void): void {
  // Places are counted from the middle, so the outer cards sink and tilt the most. With 4 cards
  // and a step of 66 the first has place -1.5, which gives x -99, y about 6.7 and angle -0.075.
  for (let i = 0; i < count; i++) {
    const place = i - (count - 1) / 2
    draw(i, place * step, place * place * step * 0.045, place * 0.05)
  }
}

leaf('1_1', { title: '把对手的生命值打到 0，就赢了', sky: skies.blue, light: [1000, 380], seed: 5 }, g => {
  seat(g, 360, 368, 1.46, thor, { attack: 4, life: 24, most: 24, glow: '#FFCB5B' })
  // Life 0 empties the bar and reddens its number, while `isBeaten` darkens the picture. The seat
  // does not derive one from the other, so both must be given.
  seat(g, 1008, 368, 1.46, giant, { attack: 3, life: 0, most: 7, quality: 2, glow: '#FF5A6E', isBeaten: true })
  at(g, 1008 - 130, 318, 1, () => borrowed('battle/hero/icon_defeated')(g, 260, 111))
  arrow(g, [524, 380], [850, 380], { bend: 64, width: 26 })
  glyph(g, 'crossed-swords', middle - 10, 264, 124, {
    fill: ['#FFFFFF', '#FFE2A6', '#D0802A'],
    under: '#1B0F0A',
    underWidth: 40,
  })
  // The harm repeats the attack of 4 in the first seat; change them together.
  blow(g, '-4', 868, 224, 62)
  // The rings are placed by hand over the seat's numbers and depend on its layout and scale. The
  // life bar has its middle at 130 of 191, so it lands at 1008 + 34.5 * 1.46, about 1058.
  mark(g, 282, 510, 50, 33)
  mark(g, 1060, 509, 77, 33, '#FF7A6A')
  caption(g, '|攻击力|：每次打中，造成这么多伤害', 360, 640)
  caption(g, '|生命值|：降到 0 就会落败', 1008, 640)
})

leaf('1_2', { title: '每个回合做三件事', sky: skies.blue, light: [middle, 380], seed: 11 }, g => {
  // Columns stand 400 apart and their boxes are 360 wide, which leaves gaps of 40 for the arrows
  // at 484 and 884 to cross.
  const columns = [284, middle, 1084] as const
  columns.forEach((x, i) => {
    box(g, x - 180, 172, 360, 508)
    // The name sits 16 right of the middle because the coin covers the left end of its plate.
    boxName(g, ['摸牌', '出牌', '弃牌'][i]!, x + 16, 172, 190)
    coin(g, String(i + 1), x - 84, 172, 38)
  })
  for (const x of [484, 884]) arrow(g, [x - 28, 420], [x + 32, 420], { width: 20 })
  // Two public cards and one chosen card lie beside their piles, the same counts as in the line
  // below them.
  pile(g, 168, 320, 0.6)
  sharedCard(g, 290, 320, 0.76, attack, { angle: -0.06 })
  sharedCard(g, 390, 320, 0.76, healing, { angle: 0.06 })
  pile(g, 168, 508, 0.6, true)
  ownCard(g, 340, 508, 0.8, staff, { glow: '#FFCB5B' })
  line(g, '|2| 张公共牌，|1| 张构筑牌', columns[0], 634, 25)

  // Four cards for a fan of four: `held[i]!` hides a missing entry from the compiler, so count and
  // list must stay equal. The attack being played is no longer among them.
  const held = [defence, theft, healing, secondDefence]
  fan(4, 66, (i, x, y, angle) => sharedCard(g, middle + x, 548 + y, 0.6, held[i]!, { angle }))
  arrow(g, [middle, 420], [middle, 322], { width: 16 })
  sharedCard(g, middle, 442, 0.78, attack, { glow: '#FFCB5B' })
  face(g, giant, middle, 268, 48, '#FF5A6E')
  line(g, '一张接一张，直到|结束|', columns[1], 634, 25)

  const last = columns[2]
  // Eight backs, the number over them and the limit in the text have to agree. The two darkened
  // cards further down are those thrown away.
  fan(8, 31, (_, x, y, angle) => cardBack(g, last + x, 318 + y, 0.68, false, { angle }))
  number(g, '8', last, 322, 96, goldText)
  for (const side of [-1, 1]) cardBack(g, last + side * 54, 526, 0.6, false, { angle: side * 0.26, dusk: true })
  arrow(g, [last, 404], [last, 492], { width: 16, tone: 'red' })
  line(g, '手牌多于 |8| 张，弃掉多余的', last, 634, 25)
})

leaf('1_3', { title: '手里有两种牌', sky: skies.blue, light: [middle, 400], seed: 17 }, g => {
  const [left, right] = [386, 982]
  box(g, left - 282, 172, 564, 508, '#7FB4FF')
  box(g, right - 282, 172, 564, 508)
  boxName(g, '公共牌', left, 172)
  boxName(g, '构筑牌', right, 172)
  // Turns 0, 1, 2 into -172, 0, 172. Cards are 154 wide at scale 1, so 18 stays free between them.
  const place = (i: number) => (i - 1) * 172
  for (const [i, card] of [attack, defence, healing].entries()) sharedCard(g, left + place(i), 338, 1, card)
  for (const [i, card] of [staff, 305, 38].entries()) ownCard(g, right + place(i), 338, 1, card)
  // Two arrows leave the public pile, one for each side. The pile of chosen cards has a single
  // arrow, to its owner.
  arrow(g, [left - 50, 544], [left - 124, 544], { width: 14, tone: 'blue' })
  arrow(g, [left + 50, 544], [left + 124, 544], { width: 14, tone: 'blue' })
  pile(g, left - 4, 538, 0.5)
  face(g, thor, left - 180, 544, 48)
  face(g, giant, left + 180, 544, 48)
  arrow(g, [right + 44, 544], [right - 34, 544], { width: 14 })
  pile(g, right + 90, 538, 0.5, true)
  face(g, thor, right - 92, 544, 48, '#FFCB5B')
  line(g, '|大家|从同一堆里摸', left, 642)
  line(g, '开战以前，由|你|亲手挑选', right, 642)
})

/** Two cards attack: the second defence is there, or it is missing. */
function exchange(g: Pen, x: number, isHit: boolean): void {
  box(g, x - 304, 140, 608, 572, isHit ? '#FF8A6A' : '#8CE8C0')
  face(g, giant, x - 206, 270, 56, isHit ? '#FF5A6E' : undefined)
  face(g, thor, x - 206, 512, 56, '#FFCB5B')
  glyph(g, 'broadsword', x - 228, 598, 40, {
    fill: ['#FFFBEA', '#FFD88C', '#CE9042'],
    under: '#0C1434',
    underWidth: 40,
  })
  number(g, '4', x - 190, 599, 40)
  for (const [place, card] of [attack, secondAttack].entries()) {
    // Hides the `middle` of the page: here it is the column of one attack and its answer, at x -
    // 16 and then x + 174.
    const middle = x - 16 + place * 190
    // Only the second attack can land, and only in the exchange that hits. That column shows a gap
    // in place of a card, and the first defence is darkened.
    const lands = isHit && place === 1
    sharedCard(g, middle, 532, 0.94, card)
    if (place === 0) sharedCard(g, middle, 270, 0.94, defence, { dusk: isHit })
    else if (isHit) gap(g, middle, 270, 0.94)
    else sharedCard(g, middle, 270, 0.94, secondDefence)
    // The arrow starts at the upper edge of the attack. It stops at 376, just under the defence
    // whose lower edge is near 369, or runs on to 340 into the gap.
    arrow(g, [middle, 434], [middle, lands ? 340 : 376], { width: 16, tone: lands ? 'red' : 'gold' })
  }
  badge(g, isHit ? no : yes, x - 298, 146, 64)
}

leaf('2_1', { title: '出几张进攻，对手就得出几张防守', sky: skies.red, light: [1010, 330], seed: 23 }, g => {
  exchange(g, 358, false)
  exchange(g, 1010, true)
  // Lies on the gap of the second exchange, 1010 - 16 + 190, and must be painted after it.
  blow(g, '-4', 1184, 262, 68)
  line(g, '防守够了：|没有伤害|', 358, 676)
  line(g, '少一张：受到等于|攻击力|的伤害', 1010, 676)
})

/** A step of the stairs that the cards climb; its top lies at y. */
function plinth(g: Pen, x: number, y: number, w: number, rank: string): void {
  // The body is 600 high and runs past the lower edge of the page even from the highest step, so
  // its foot is never seen.
  fill(g, plate(x - w / 2 + 8, y + 10, w - 16, 600, 4), down(g, y, 776, ['#5C46AC', '#2C1F72', '#171048']))
  stroke(g, plate(x - w / 2 + 18, y + 34, w - 36, 600, 12), alpha('#FFD88C', 0.4), 2)
  const slab = plate(x - w / 2, y, w, 24, 5)
  withShadow(g, 'rgba(10,6,40,.7)', 10, 5, () => fill(g, slab, '#1B0F0A'))
  fill(g, slab, down(g, y, y + 24, ['#FFF7DC', '#F2BE62', '#9A5E26']))
  stroke(g, slab, '#1B0F0A', 2.5)
  number(g, rank, x, y + 76, 72, goldText)
}

leaf('3_1', { title: '进攻成功后，出更大的牌就能连击', sky: skies.gold, light: [1174, 296], seed: 31 }, g => {
  // The first blow does 4 and each larger card 1 more, together the 7 that is written under the
  // giant's face. Nothing adds them up, so a changed step needs a changed total.
  const climb = [
    { card: attack, harm: '-4', rank: '6' },
    { card: more, harm: '-1', rank: '8' },
    { card: speed, harm: '-1', rank: 'J' },
    { card: wreck, harm: '-1', rank: 'K' },
  ]
  climb.forEach(({ card, harm, rank }, i) => {
    // Each step moves 232 right and 54 up. The fourth card stands at 864, 284, with its plinth 124
    // lower, just clear of the card's lower edge.
    const [x, y] = [168 + i * 232, 446 - i * 54]
    plinth(g, x, y + 124, 222, rank)
    sharedCard(g, x, y, 1.1, card, { glow: '#FFCB5B' })
    blow(g, harm, x + 62, y - 108, i ? 36 : 46)
  })
  paintSun(g, 1174, 296, 118, ['#FFFBEA', '#FFE0A0', '#F2A25A'])
  face(g, giant, 1174, 296, 94, '#FF5A6E')
  blow(g, '-7', 1240, 400, 62)
  box(g, 1018, 544, 312, 124)
  line(g, '每张更大的公共牌', 1174, 584)
  line(g, '再造成 |1| 点伤害', 1174, 628)
})

leaf('4_1', { title: '技能发亮时，点它就能用', sky: skies.teal, light: [330, 380], seed: 37 }, g => {
  paintSun(g, 330, 380, 200, ['#FFFBEA', '#D8FFE8', '#5ACFB4'])
  const { hero, seed, style } = portrait(thing('hero', monkeyKing), monkeyKing)
  paintFigure(g, 330, 350, 1.72, hero.force, seed, style)
  const [x, y] = [920, 390]
  // Only the template comes from the theft; suit and number stay those of the card on the left,
  // giving 11, 2, 6. This shows that the card changes its kind but keeps its face value.
  const changed: SharedCard = [theft[0], secondDefence[1], secondDefence[2]]
  arrow(g, [752, y], [830, y], { width: 20 })
  arrow(g, [1010, y], [1088, y], { width: 20 })
  sharedCard(g, 662, y, 1.1, secondDefence)
  sharedCard(g, 1180, y, 1.1, changed, { glow: '#7FFFE0' })
  withShadow(g, '#5AFFE0', 50, 0, () => fill(g, disc(x, y, 76), '#37DBD9'))
  badge(g, borrowed('skill/200098'), x, y, 168)
  // The tip of the hand lies at 95, 200 in its picture, so at 0.82 it touches about 914, 328,
  // inside the upper part of the round skill. Moving the skill means moving this too.
  at(g, x - 84, y - 226, 0.82, () => borrowed('guide/hand')(g, 210, 214))
  caption(g, '|七十二变|：把方片牌变成【窃取】', x, 576)
  caption(g, '每位神灵的技能都不一样', x, 660)
})

interface Awakening {
  hero: number
  name: string
  sign: string
  tone: Tone
  /** What so many points of the attribute give. */
  points: string
  /**
   * Sign for the gain, shown as a gold medal. The page itself writes +1 beside it, so an entry
   * that gives another amount needs more than a new text.
   */
  gives: string
  text: string
}
/**
 * The order is the order of the columns, at 284, 684 and 1084. A fourth entry would land at 1484,
 * beyond the page.
 */
const awakenings: Awakening[] = [
  { hero: thor, name: '力量', sign: 'biceps', tone: tones.red, points: '2', gives: 'broadsword', text: '|攻击力| +1' },
  {
    hero: zeus,
    name: '智力',
    sign: 'brain',
    tone: tones.blue,
    points: '2',
    gives: 'lightning-trio',
    text: '进攻多 1 点|法伤|',
  },
  {
    hero: monkeyKing,
    name: '速度',
    sign: 'wingfoot',
    tone: tones.green,
    points: '6',
    gives: 'card-draw',
    text: '每回合多|摸 1 张|',
  },
]
leaf('5_1', { title: '主属性越高，神灵越强', sky: skies.violet, light: [middle, 330], seed: 41 }, g => {
  awakenings.forEach(({ hero, name, sign, tone, points, gives, text }, i) => {
    const x = 284 + i * 400
    box(g, x - 180, 172, 360, 508, tone.main)
    paintSun(g, x, 320, 84, ['#FFFFFF', tone.light, tone.main])
    face(g, hero, x, 320, 84)
    boxName(g, name, x + 16, 172, 190)
    badge(g, medal(sign, tone), x - 84, 172, 84)
    badge(g, medal(sign, tone), x - 92, 500, 96)
    number(g, points, x - 58, 538, 50)
    arrow(g, [x - 30, 500], [x + 30, 500], { width: 14 })
    badge(g, medal(gives, tones.gold), x + 92, 500, 96)
    number(g, '+1', x + 122, 538, 46, goldText)
    line(g, text, x, 622, 28)
  })
})

/** An attribute in points, of which some are new or lost; the first `needed` of them are asked for. */
function points(g: Pen, x: number, y: number, has: number, { change = 0, needed = 0 } = {}): void {
  // Points past the eighth have no place in the row, so `has` and `needed` should not exceed it.
  const pointsShown = 8
  /** Those that are not there, but were or should be. */
  const absent = Math.max(needed, has - change)
  for (let i = 0; i < pointsShown; i++) {
    const place = x + (i - (pointsShown - 1) / 2) * 44
    // With 8 points and a change of 2, places 6 and 7 are new and glow. A negative change makes
    // this range empty, so a loss lights nothing.
    const isNew = i >= has - change && i < has
    const owned = isNew ? tones.green : tones.teal
    g.save()
    // Places that are neither owned nor missed are faint. The save and restore round each place
    // keep this from fading the next one.
    if (i >= absent && i >= has) g.globalAlpha = 0.35
    if (isNew) withShadow(g, '#71FFB4', 20, 0, () => fill(g, disc(place, y, 18), '#71FFB4'))
    // Between `has` and `absent` a cross is drawn. With 4 of 5 needed, or 4 after a loss of 1,
    // that is index 4; places from 5 on are grey medals.
    const isThere = i < has || i >= absent
    badge(g, isThere ? medal('wingfoot', i < has ? owned : tones.grey) : no, place, y, 40)
    g.restore()
  }
  if (!needed) return
  // Falls halfway between the last point needed and the next: for 5 it is x + 44, between the
  // medals at x + 22 and x + 66.
  const line = x + (needed - pointsShown / 2) * 44
  const limit = new Path2D(`M${line} ${y - 38}V${y + 38}`)
  stroke(g, limit, '#1B0F0A', 8)
  stroke(g, limit, '#FFD040', 4)
}

leaf('5_2', { title: '属性够了，才能打出强大的构筑牌', sky: skies.violet, light: [middle, 360], seed: 43 }, g => {
  for (const isEnough of [true, false]) {
    const x = isEnough ? 300 : 1068
    box(g, x - 200, 172, 400, 490, isEnough ? '#8CE8C0' : '#FF8A6A')
    face(g, isEnough ? monkeyKing : thor, x, 318, 96, isEnough ? '#71FFB4' : '#FF5A6E')
    badge(g, isEnough ? yes : no, x + 84, 388, 76)
    // Both rows ask for 5, as does the caption under the staff; 6 passes and 4 lacks one.
    points(g, x, 500, isEnough ? 6 : 4, { needed: 5 })
    line(g, isEnough ? '速度 |6|：可以装备' : '速度 |4|：还差 1 点', x, 600)
  }
  ownCard(g, middle, 372, 1.6, staff, { glow: '#FFCB5B' })
  caption(g, '需要 |速度 5|', middle, 606, 32)
})

leaf('5_3', { title: '属性牌：强化自己，或者削弱对手', sky: skies.violet, light: [middle, 360], seed: 47 }, g => {
  for (const isOwn of [true, false]) {
    const x = isOwn ? 300 : 1068
    box(g, x - 200, 172, 400, 490, isOwn ? '#8CE8C0' : '#FF8A6A')
    face(g, isOwn ? monkeyKing : giant, x, 318, 96, isOwn ? '#FFCB5B' : '#FF5A6E')
    // `has` is the value after the card: 8 with a change of 2 was 6, and 4 with -1 was 5.
    points(g, x, 500, isOwn ? 8 : 4, { change: isOwn ? 2 : -1 })
    line(g, isOwn ? '自己：速度 6 → |8|' : '对手：速度 5 → |4|', x, 600)
  }
  // The bend is taken relative to the arrow's direction. This one runs left, so it needs -30 to
  // curve upwards as its counterpart does with 30.
  arrow(g, [middle - 120, 360], [430, 330], { width: 24, tone: 'green', bend: -30 })
  arrow(g, [middle + 120, 360], [938, 330], { width: 24, tone: 'red', bend: 30 })
  sharedCard(g, middle, 390, 1.5, speed, { glow: '#FFCB5B' })
  blow(g, '+2', 420, 236, 54, 'gain')
  blow(g, '-1', 948, 236, 54)
})
