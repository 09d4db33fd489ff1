// One battle of the past, here a series: both players above, game by game below, whoever won stands in the light.

import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { hex, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { fullScreen } from '#ui/look/frames'
import { color, gold, tileName } from '#ui/look/look'
import { page } from '../../page'
import { deckRow, head, onGround } from '../../parts'

/**
 * One side's part in a game. A missing `titles` leaves out the line of titles and moves the deck
 * to the middle of the row; a missing `mvp` leaves out the mark.
 */
interface Hand {
  hero: number
  cards: number[]
  titles?: number[]
  mvp?: true
}
interface Game {
  won: boolean
  own: Hand
  other: Hand
}
/**
 * In playing order, as the last entry supplies the large gods at the top. The signs between the
 * rows have numerals for three games, so a fourth would have no text.
 */
const games: Game[] = [
  {
    won: true,
    own: { hero: 13, cards: [1005, 1133, 1051, 1024, 1027, 1017, 1046, 1032], titles: [2, 5], mvp: true },
    other: { hero: 12, cards: [1134, 1015, 1020, 1036, 1048, 1040, 1047, 1054] },
  },
  {
    won: false,
    own: { hero: 4, cards: [1132, 1013, 1022, 1024, 1044, 1030, 1025, 1007] },
    other: { hero: 27, cards: [1018, 1050, 1014, 1028, 1039, 1053, 1041, 1038], titles: [3], mvp: true },
  },
  {
    won: true,
    own: { hero: 52, cards: [1114, 1130, 1123, 1018, 1012, 1033, 1053, 1030], titles: [1, 4, 6], mvp: true },
    other: { hero: 24, cards: [1010, 1019, 1021, 1029, 1042, 1026, 1043, 1009] },
  },
]
/**
 * With rowX, a row covers 28 to 776 on its side of the middle. That leaves a gap 56 wide, in which
 * the sign of each game stands.
 */
const rowW = 748
const rowX = 402

const nameLook = { size: 26, bold: true, outline: 2 } as const

/** The god stands at the inner end, opposite to the other one. */
function row({ hero, cards, titles, mvp }: Hand, side: -1 | 1, won: boolean, y: number): Node {
  // `-side` turns a position towards the middle of the screen: on the left row (side -1) the name
  // lands at 172, on the right row at -172. The hero, frame, light and result use the same trick.
  const name = tileName('heroName', { w: 130, size: 25, x: -side * 172, y: 40 })
  // The `!` expects a card for each hero id used in `games`; an unknown id would fail here on
  // reading Name.
  name.text = HeroDataMgr.getHeroCard(hero)!.Name
  // The left row has its hero at the right end, so the deck can begin 20 from the left edge at
  // -374. In the right row the hero and name fill the left part, and the deck begins at -98.
  const left = side < 0 ? -354 : -98
  // A defeat greys the hero on either side, but the blue tint over the whole row falls on the
  // player's own rows alone. `won &&` and the `!!` tests yield false for parts that are left out,
  // and `!!` keeps undefined from reaching the kids.
  return sprite(
    'battleDetailItemView',
    {
      picture: side < 0 ? 'popup/bg_battledetail_own' : 'popup/bg_battledetail',
      color: won || side > 0 ? 0xffffff : 0x9aa2cc,
      w: rowW,
      h: 156,
      x: side * rowX,
      y,
    },
    won && sprite('light', { picture: 'fx/glow', color: 0xffc860, light: true, w: 300, h: 260, x: -side * 302 }),
    sprite('hero', { picture: `hero/${hero}`, grey: !won, w: 102, h: 142, x: -side * 302 }),
    sprite('frame', { picture: won ? 'kit/quality_4' : 'kit/quality_1', w: 102, h: 142, x: -side * 302 }),
    !!mvp && sprite('mvp', { picture: 'profile/mvp', x: -side * 302, y: -56 }),
    name,
    sprite('result', { picture: `base/userinfo/gameresult_${won ? 1 : 2}`, w: 118, h: 62, x: -side * 172, y: -12 }),
    deckRow(cards, { x: left, y: titles ? 17 : 0, step: 54, scale: 0.49 }),
    !!titles &&
      layout(
        'titles',
        { gapX: 8, anchorX: 0, x: left + 2, y: -57 },
        label('text', { text: '称号', size: 15, color: color.gold }),
        ...titles.map(title => sprite('title', { picture: `mvp/${title}`, w: 98, h: 32 })),
      ),
  ).node
}

/**
 * The headings share their offsets with the rows: the name column is again at -side * 172. The
 * chip ends at 66, just above the first row, whose top edge is at 62.
 */
function headings(side: -1 | 1): Kid {
  const heading = (text: string, x: number) => label('heading', { text, size: 17, bold: true, color: 0xb9c6e6, x })
  return sprite(
    'headings',
    { picture: 'kit/chip', w: rowW, h: 32, x: side * rowX, y: 82 },
    heading('名称', -side * 172),
    heading('卡组', side * 130),
  )
}

/**
 * Moves the face it is given, so each call needs a head node of its own. The wreath comes before
 * the face and thus lies behind it.
 */
function player(name: string, tint: string, face: Node, side: -1 | 1, won: boolean): Kid {
  face.y = 14
  return node(
    'player',
    { x: side * 252, y: 252 },
    won && sprite('wreath', { picture: 'kit/laurels', w: 226, h: 226, y: 8 }),
    face,
    label('nickname', { text: name, ...nameLook, color: hex(tint), y: -84 }),
  )
}

/**
 * The player's count is gold, the opponent's a pale blue; `side` picks both the gradient and the
 * side of the colon.
 */
function score(count: number, side: -1 | 1): Kid {
  const gradient = side < 0 ? gold : [0xffffff, 0xc4dcff, 0x7a98dc]
  return label('wins', {
    text: String(count),
    font: 'serif',
    bold: true,
    size: 136,
    gradient,
    outline: 5,
    x: side * 84,
    y: 258,
  })
}

/**
 * Derives the score from `games`, so the result at the top can't differ from the rows below. Two
 * of the three games are won here, which gives 2 : 1, and the wreath goes to the player because
 * wins > 1. That test and wins < 2 are exact opposites, so one side has the wreath and never both.
 */
function battleDetailinfoWin(): Node {
  const last = games.at(-1)!
  const wins = games.filter(({ won }) => won).length
  const { root } = fullScreen(
    'BattleDetailinfoWin',
    '对局信息',
    sprite('ownGod', { picture: `duel/god_left/${last.own.hero}`, w: 405, h: 300, x: -560, y: 214 }),
    sprite('otherGod', { picture: `duel/god_right/${last.other.hero}`, w: 405, h: 300, x: 560, y: 214 }),
    player('观星者', GameStyles.hex_text_nicknameself, head(900061, 100078), -1, wins > 1),
    player('沉默的法老', GameStyles.hex_text_gender_1, head(900024, 100081), 1, wins < 2),
    score(wins, -1),
    label('colon', { text: ':', font: 'serif', bold: true, size: 92, color: color.ice, outline: 4, y: 266 }),
    score(games.length - wins, 1),
    headings(-1),
    headings(1),
    ...games.flatMap(({ own, other, won }, i) => {
      // Rows are 156 high and step down by 162, leaving 6 between them: the three games sit at
      // -16, -178 and -340. The last one ends at -418, still inside the page, whose foot is at
      // -450.
      const y = -16 - i * 162
      // Each game yields three siblings, which flatMap spreads among the children. The opponent
      // gets `!won`, so one of the two rows is lit in each game.
      return [
        row(own, -1, won, y),
        row(other, 1, !won, y),
        sprite(
          'game',
          { picture: won ? 'ladder/step_reached' : 'ladder/step', y },
          label('number', {
            text: ['I', 'II', 'III'][i]!,
            font: 'serif',
            bold: true,
            size: 26,
            color: won ? 0x4a2206 : 0xc4dcff,
          }),
        ),
      ]
    }),
    label('time', { text: '巅峰对决 2026/12/23 22:40', size: 20, color: color.text, anchorX: 1, x: 772, y: 407 }),
  )
  return onGround('profile/sides', root)
}

export default [page('record_detail', battleDetailinfoWin)]
