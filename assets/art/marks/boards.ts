// Boards that explain a mode in three steps, and the large words at the end of a battle.

import {
  alpha,
  around,
  at,
  diamond,
  down,
  fill,
  inside,
  type Pen,
  plate,
  rule,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { forceOrder, goldText, outline } from '#assets/art/core/palette'
import { sameAs } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import { borrowed, both, forceTone, type Look, medal, pictures, strip, type Tone, tag, tones, word } from './looks'

/** Seats of a table, each with the mark of its side. */
type Seats = [picture: string, mark?: Look][]
/**
 * The first value decides how the step is drawn: a string is the name of a glyph, a list is a row
 * of seats. An empty list is allowed and draws nothing. The third value is a smaller second line
 * and may be left out.
 */
type Step = [sign: string | Seats, text: string, more?: string]
interface Board {
  /** Several modes share a board: the window writes there what the mode is called. */
  title?: string
  /**
   * Their number sets the width of the columns, so a board may have two steps or three without any
   * other change.
   */
  steps: Step[]
}

/**
 * These two are made once and shared by the seats of several boards. paintSeats draws each in a
 * square of 48.
 */
const friend = medal('友', tones.green, true)
const foe = medal('敌', tones.red, true)
/**
 * Paths of pictures registered elsewhere, which the seats borrow. The names go by position, so the
 * order on both sides must stay the same.
 */
const [thor, monkeyKing, giant, zeus] = ['hero/13', 'hero/52', 'hero/100037', 'hero/62']
const covered = 'hero/0'

/**
 * The key is the full path of the picture. The boards whose path ends in 0 carry no title and keep
 * the room at the top empty for the window's own words; the others bring theirs.
 */
const boards: Record<string, Board> = {
  'popup/playInstructions/2v2_ladder0': {
    steps: [
      ['duality', '与队友并肩', '共享胜负'],
      ['crossed-swords', '击败全部敌人', '两人都倒下才算落败'],
      ['round-star', '胜利得星', '连胜得星更多'],
    ],
  },
  'popup/playInstructions/best1v1_ladder0': {
    steps: [
      ['cancel', '禁用神灵', '双方各禁对手一位'],
      ['spartan-helmet', '每局换将', '用过的神灵不再上场'],
      ['laurels-trophy', '三局两胜', '先胜两局者获胜'],
    ],
  },
  'popup/playInstructions/bg_bossStudy0': {
    steps: [
      ['duality-mask', '暗置神灵', '势力隐藏，技能不生效'],
      ['three-friends', '找出同伴', '同一势力并肩作战'],
      ['laurels-trophy', '击败其他势力', '同伴倒下也能获胜'],
    ],
  },
  'popup/playInstructions/mode_zszb0': {
    steps: [
      ['crown', '神王与神卫', '击败全部魔阵营'],
      ['horned-skull', '魔王与魔卫', '击败全部神阵营'],
      ['ghost', '遗忘者', '继承王位，或独自获胜'],
    ],
  },
  'popup/playInstructions/caiquan0': {
    steps: [
      ['rock', '磐石', '崩断利刃'],
      ['broadsword', '利刃', '割开丝网'],
      ['spider-web', '丝网', '裹住磐石'],
    ],
  },
  'popup/playInstructions/bg_bossStudy1': {
    title: '首领',
    steps: [
      ['infinity', '无限血量', '没有谁能击败首领'],
      ['dragon-head', '进攻首领', '成功可得其一张构筑卡'],
      ['rule-book', '首领图鉴', '开战前先看它的卡组'],
    ],
  },
  'popup/playInstructions/mode_zszb1': {
    title: '身份',
    steps: [
      ['duality-mask', '隐藏身份', '只有两位王公开身份'],
      ['shield', '护住你的王', '王倒下，护卫须立刻复仇'],
      ['eye-of-horus', '观察出牌', '从行动里认出同伴'],
    ],
  },
  'popup/playInstructions/caiquan1': {
    title: '灵石猜拳',
    steps: [
      ['fist', '同时出手', '双方各选一块灵石'],
      ['crossed-swords', '克制对手', '胜者造成伤害'],
      ['laurels-trophy', '先倒下者落败', '胜场计入排行'],
    ],
  },
  'prompt/prompt_2v2': {
    title: '双人对决',
    steps: [
      [[[thor], [monkeyKing, friend]], '与队友并肩', '共享胜负'],
      [
        [
          [giant, foe],
          [zeus, foe],
        ],
        '击败全部敌人',
        '两人都倒下才算落败',
      ],
    ],
  },
  'prompt/prompt_battleboss': {
    title: '势力战',
    steps: [
      [[[thor], [covered, medal('?', tones.gold, true)]], '猜出谁是同伴', '暗置的神灵隐藏势力'],
      [
        [
          [monkeyKing, foe],
          [zeus, foe],
        ],
        '击败其他势力',
        '首领血量无限，不必击败',
      ],
    ],
  },
  'popup/treasury_intro': {
    title: '宝库简介',
    steps: [
      ['angel-wings', '派英灵守护', '稀有度越高收获越多'],
      ['hourglass', '等待收获', '满了就不再增加'],
      ['open-treasure-chest', '领取奖励', '随时都能领取'],
    ],
  },
  'workshop/workshop_help': {
    title: '创神殿',
    steps: [
      ['quill-ink', '设计神灵', '写下名字与技能'],
      ['vote', '大家投票', '积分投给喜欢的设计'],
      ['laurels-trophy', '登上神坛', '得票最多者居首'],
    ],
  },
  'competition/intro': {
    title: '全民智斗赛',
    steps: [
      ['ticket', '每日参赛', '开放时间内随时加入'],
      ['crossed-swords', '赢取积分', '胜场越多名次越高'],
      ['laurels-trophy', '赛季奖励', '名次决定奖品'],
    ],
  },
}
/** The window writes on it what the adventure or a mode without a board of its own is about. */
const shared: Board = { steps: [1, 2, 3].map(() => [[], '']) }

/**
 * Paints a row of card-shaped seats with x and y at the middle of the whole row, not at a corner.
 * On a board of 540 the height comes to 189 and each seat is 0.72 of that wide, about 136.
 */
function paintSeats(g: Pen, x: number, y: number, h: number, seats: Seats): void {
  const w = h * 0.72
  seats.forEach(([picture, mark], i) => {
    // Half the row is taken off first, then 9, half of the gap of 18, is added to centre the rest.
    // With two seats of 136 the first runs from x - 145 to x - 9 and the second starts at x + 9,
    // so the gap lies evenly around x.
    const left = x + (i - seats.length / 2) * (w + 18) + 9
    const frame = plate(left, y - h / 2, w, h, 12)
    withShadow(g, 'rgba(2,4,14,.8)', 14, 6, () => fill(g, frame, outline.tile))
    // A borrowed look paints from 0, 0, so the origin is moved to the corner of the seat first.
    // The clip keeps the picture inside the rounded corners.
    inside(g, frame, () => at(g, left, y - h / 2, 1, () => borrowed(picture)(g, w, h)))
    stroke(g, frame, outline.tile, 6)
    stroke(g, frame, wire(g, y - h / 2, y + h / 2), 3)
    // Comes last and outside the clip, because the mark sticks out by 14 above the seat and by 48
    // - 34 = 14 to its right. Inside the clip those parts would be cut off.
    if (mark) at(g, left + w - 34, y - h / 2 - 14, 1, () => mark(g, 48, 48))
  })
}

/**
 * The same painter serves the boards with fixed words and the blank one for adventures. Nearly all
 * places are shares of w and h, but the letter sizes and margins are plain pixels, so another size
 * of board would need those adjusted too.
 */
function paintBoard(g: Pen, w: number, h: number, { title, steps }: Board): void {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  fill(g, shape, down(g, 0, h, ['#24356F', '#101A3E', '#0B1230']))
  inside(g, shape, () => {
    g.fillStyle = around(g, w / 2, 0, 0, w * 0.6, ['rgba(120,150,255,.22)', 'rgba(120,150,255,0)'])
    g.fillRect(0, 0, w, h)
  })
  stroke(g, shape, outline.panel, 6)
  stroke(g, shape, wire(g, 0, h), 3)
  letter(g, title ?? '', w / 2, h * 0.13, {
    size: 36,
    weight: 900,
    font: serif,
    align: 'center',
    color: goldText,
    outline: '#140A1C',
    spacing: 6,
  })
  rule(g, w * 0.2, h * 0.21, w * 0.6, 0.7, 1.5)
  // A margin of 30 is kept at both sides. At 960 wide three steps get 300 each and two get 450. A
  // board without steps would paint no columns at all.
  const width = (w - 60) / steps.length
  steps.forEach(([sign, text, more = ''], i) => {
    // The middle of the column: 180, 480 and 780 for three steps, 255 and 705 for two. The tile,
    // the sign and both texts are centred on it.
    const x = 30 + width * (i + 0.5)
    const tile = plate(x - width / 2 + 10, h * 0.27, width - 20, h * 0.64, 14)
    fill(g, tile, 'rgba(5,9,26,.5)')
    stroke(g, tile, alpha('#E0B062', 0.5), 1.4)
    g.fillStyle = around(g, x, h * 0.5, 0, h * 0.24, ['rgba(255,216,140,.28)', 'rgba(255,216,140,0)'])
    // No clip is set here, so the rectangle itself keeps the glow within the tile: it starts 2
    // further in than the tile on each side and ends above the texts.
    g.fillRect(x - width / 2 + 12, h * 0.28, width - 24, h * 0.44)
    const gilt = { fill: ['#FFFFFF', '#FFE2A6', '#D49A4A'], under: '#1A1030', underWidth: 28 }
    if (typeof sign === 'string') glyph(g, sign, x, h * 0.5, h * 0.28, gilt)
    else paintSeats(g, x, h * 0.49, h * 0.35, sign)
    // The texts may be 40 narrower than the column, which leaves 10 free to each edge of the tile,
    // itself 20 narrower. With three steps that is 260.
    const center = { align: 'center', maxWidth: width - 40 } as const
    letter(g, text, x, h * 0.74, { ...center, size: 28, weight: 900, font: serif, color: '#FFE9A8' })
    letter(g, more, x, h * 0.835, { ...center, size: 24, color: '#ECE7D7' })
    // A diamond belongs to the border before its column, so the first column has none. Three steps
    // give diamonds at 330 and 630.
    if (i > 0) diamond(g, 30 + width * i, h * 0.59, 6, '#FFD88C')
  })
}
for (const [path, board] of Object.entries(boards)) {
  pictures({ [path]: [960, 540, (g, w, h) => paintBoard(g, w, h, board)] })
}
family(/^popup\/playInstructions\/pve_map_\d+$/, () => ({
  w: 960,
  h: 540,
  // The shared board has three steps with empty seat lists and empty texts. It comes out as three
  // framed tiles with diamonds between them, ready for the window's words.
  paint: (g, w, h) => paintBoard(g, w, h, shared),
}))

// Who has won.
const names = ['中立', '希腊', '北欧', '华夏', '埃及', '外神']
const triumph = (text: string, tone: Tone): Look => both(strip(tone), word(text, tone, 0.6))
// The number in the path is the place in forceOrder, and names is read with the same index. The
// two lists must agree in order and length: a force added only to forceOrder would have the word
// undefined in its banner.
forceOrder.forEach((force, i) => {
  pictures({ [`winforce/${i}`]: [620, 140, triumph(`${names[i]}势力获胜`, forceTone(force))] })
})
pictures({
  'zszb/zszb_1': [620, 140, triumph('神阵营获胜', tones.gold)],
  'zszb/zszb_3': [620, 140, triumph('魔阵营获胜', tones.red)],
  'zszb/zszb_100': [620, 140, triumph('遗忘者获胜', tones.teal)],
})

// Whose turn it is to bar or to choose a hero, by seat: blue for one's own side, red for the enemies.
for (let seat = 1; seat <= 4; seat++) {
  // Every seat is made for both sides, m in blue and e in red, with one banner for barring and one
  // for choosing. Four seats give sixteen pictures.
  for (const [side, tone] of Object.entries({ m: tones.blue, e: tones.red })) {
    const says = (text: string): Look => both(strip(tone), word(text, tone, 0.5))
    pictures({
      [`prompt/ban_${seat}_${side}`]: [620, 110, says(`${seat}号位 禁用神灵`)],
      [`prompt/select_${seat}_${side}`]: [620, 110, says(`${seat}号位 选择神灵`)],
    })
  }
}

// Grounds of two sides.
const side =
  (tone: Tone): Look =>
  (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 16)
    fill(g, shape, down(g, 0, h, [alpha(tone.dark, 0.9), alpha(tone.deep, 0.92)]))
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, tone.main, 2.4)
    stroke(g, plate(11, 11, w - 22, h - 22, 14), alpha(tone.light, 0.3))
  }
// side is a const and has to be set before this call. shadeSides is a function declaration and may
// stand below.
pictures({
  'adventure/wsqz/bg_guanka_diban_boss': [300, 460, side(tones.red)],
  'popup/skin_mask': [1600, 900, shadeSides],
})
sameAs('kit/panel', ['guide/bg_bgView'])
/** Behind words at both sides; the sun between them keeps its light. */
function shadeSides(g: Pen, w: number, h: number): void {
  const side = g.createLinearGradient(0, 0, w, 0)
  // Place along the width and opacity, in pairs. Between 0.22 and 0.44 nothing is darkened, which
  // on 1600 is the stretch from 352 to 704. The right side gains its darkness over a longer way
  // than the left. Inside this function side and at are local names that hide the look and the
  // brush helper of the same name.
  for (const [at, opacity] of [
    [0, 0.85],
    [0.1, 0.45],
    [0.16, 0.16],
    [0.22, 0],
    [0.44, 0],
    [0.52, 0.16],
    [0.6, 0.45],
    [1, 0.92],
  ] as const) {
    side.addColorStop(at, alpha('#070B1A', opacity))
  }
  g.fillStyle = side
  g.fillRect(0, 0, w, h)
}

// Words of the tutorial and the tabs of the workshop.
pictures({
  'guide/common_deck_title': [300, 72, word('通用卡组', tones.gold)],
  'guide/hero_intro_atk': [300, 56, tag('攻击力：进攻成功造成的伤害', tones.red)],
  'guide/hero_intro_hp': [300, 56, tag('生命值：归零时战败', tones.green)],
})
for (const [i, text] of ['创作工坊', '我的设计', '我的投票', '申请资格'].entries()) {
  pictures({ [`workshop/workshop_tab_${i + 1}`]: [420, 110, word(text, tones.gold)] })
}
/** What refining did to an attribute. */
family(/^popup\/illustratedbook\/mainwin\/(-?\d+)$/, match => {
  // The pattern lets a minus through. 3 becomes a green +3, since a plain number carries no plus
  // of its own; -2 becomes a red -2. Only values above zero are green, so 0 is shown in red
  // without a sign.
  const change = Number(match[1])
  return { w: 44, h: 30, paint: change > 0 ? tag(`+${change}`, tones.green) : tag(String(change), tones.red) }
})
