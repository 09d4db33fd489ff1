// Signs on the battle's table: at the seats, on the cards, and the banners that run across.

import { alpha, at, diamond, fill, inside, plate, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { brush } from '#assets/art/core/lettering'
import { sameAs } from '#assets/art/kit/nineSlice'
import { paintThing } from '#assets/art/things/relief'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import {
  both,
  chip,
  type Look,
  medal,
  numbered,
  pictures,
  rim,
  shade,
  sign,
  stamp,
  strip,
  type Tone,
  tag,
  tones,
  word,
} from './looks'

const { gold, blue, red, green, purple, grey, teal } = tones
/**
 * One look shared by the face-down card and the failed judgement, so both darken a card equally.
 */
const veil = shade(0.66)

/** The sign of a skill stands at the end of its button, to the right of where this picture has its middle. */
function overSkillSign(look: Look): Look {
  // The look gets a square of h by h, pushed to the right edge. At 88 by 62 it starts at x = 88 -
  // 62 = 26, so its middle is at 57 and not at 44.
  return (g, w, h) => at(g, w - h, 0, 1, () => look(g, h, h))
}

// Each row is a path with its width, height and look. In this file a medal given true holds
// written characters, and one without it holds the name of a glyph. The slot rows call a function
// declared near the end of the file, which works because function declarations are hoisted; a
// const such as veil has to stand above the table.
pictures({
  'battle/hero/bg_zhenying_01': [44, 44, medal('敌', red, true)],
  'battle/hero/bg_zhenying_02': [44, 44, medal('友', green, true)],
  'battle/hero/btn_cksp': [44, 44, medal('eye-target', blue)],
  'battle/hero/btn_shoupai': [44, 44, medal('poker-hand', blue)],
  'battle/hero/icon_spectate': [44, 44, medal('eye-of-horus', purple)],
  'battle/hero/spectate_card': [44, 44, medal('poker-hand', purple)],
  'battle/hero/bg_anzhi': [191, 266, both(veil, sign('hood', grey, 0.5))],
  'battle/hero/icon_winner': [150, 64, stamp('胜利', gold)],
  'battle/hero/icon_defeated': [150, 64, stamp('落败', grey)],
  'battle/hero/bg_jy': [150, 64, stamp('已禁用', red)],
  'battle/hero/bg_shioyngzhong': [120, 44, tag('使用中', green)],
  'battle/hero/icon_notown': [56, 56, sign('padlock', grey)],
  'battle/hero/used_inladder': [110, 48, stamp('已上阵', gold)],
  'battle/select2v2/preselect': [191, 266, rim(blue)],
  'battle/select2v2/select': [191, 266, rim(gold)],
  'battle/select2v2/recommend': [84, 32, tag('已推荐', green)],
  'battle/select2v2/recommendFriend': [100, 32, tag('队友推荐', blue)],
  'battle/battlingInfo/combo_enable': [64, 64, medal('crossed-swords', gold)],
  'battle/battlingInfo/combo_disable': [64, 64, medal('broken-shield', grey)],
  'battle/equip/empty_bg': [58, 58, slot(false)],
  'battle/equip/equiped_bg': [58, 58, slot(true)],
  'battle/operate/icon_usecount': [16, 16, (g, w, h) => diamond(g, w / 2, h / 2, 5, '#FFD88C')],
  'battle/operate/bg_mingzhi_01': [88, 62, overSkillSign(medal('domino-mask', teal))],
  'battle/operate/bg_mingzhi_02': [88, 62, overSkillSign(medal('domino-mask', gold))],
})
// The key is joined to the prefix, so 2 becomes battle/hero/playerstate_2.
numbered('battle/hero/playerstate_', 44, 44, {
  // States 0 and 1 have nothing to show. They are registered with a look that paints nothing, so
  // that their names have an empty picture instead of none.
  0: () => {},
  1: () => {},
  2: medal('unplugged', red),
  3: medal('exit-door', red),
  4: medal('exit-door', grey),
  5: medal('night-sleep', grey),
  6: medal('vintage-robot', blue),
})

// The numbers of the seats, and the sides that speak.
for (let n = 1; n <= 8; n++) {
  // The spread keeps the light and deep of blue and swaps in a darker main and dark, which sets
  // the seat numbers apart from the ordinary blue medals.
  const number = medal(String(n), { ...blue, main: '#2A3F96', dark: '#16235A' }, true)
  pictures({ [`battle/hero/seat_${n}`]: [40, 40, number] })
}
numbered('battle/ui/icon_side_', 36, 36, { 1: medal('友', green, true), 2: medal('敌', red, true) })

/** Identities: the two kings, their guards, and the forgotten one. */
const figures: Record<number, [letter: string, name: string, tone: Tone]> = {
  0: ['?', '未知', grey],
  1: ['神', '神王', gold],
  2: ['卫', '神卫', blue],
  3: ['魔', '魔王', red],
  4: ['卫', '魔卫', purple],
  100: ['忘', '遗忘者', teal],
}
// Each identity gets five pictures from one row: three medals of different sizes with the single
// character, then the name as large words and as a tag. Object.entries turns the keys into
// strings, which is enough here as they only end a path, as in battle/zszb/f_100.
for (const [figure, [letter, name, tone]] of Object.entries(figures)) {
  pictures({
    [`battle/hero/hero_figure_${figure}`]: [48, 48, medal(letter, tone, true)],
    [`base/userinfo/f_${figure}`]: [44, 44, medal(letter, tone, true)],
    [`battle/zszb/f_${figure}`]: [110, 110, medal(letter, tone, true)],
    [`battle/zszb/f_text_${figure}`]: [240, 80, word(name, tone)],
    [`battle/zszb/f_label_${figure}`]: [110, 40, tag(name, tone)],
  })
}
// The 2 and 4 of the revenge pictures are the guards' numbers in figures, but the tones are those
// of their kings: gold as for 1 and red as for 3, not the blue and purple of the guards
// themselves.
pictures({
  'battle/zszb/prompt_win': [260, 40, word('击败全部敌对阵营', gold, 0.74)],
  'battle/zszb/prompt_100': [260, 40, word('继位或独自获胜', teal, 0.74)],
  'battle/zszb/revenge_2': [120, 48, stamp('复仇', gold)],
  'battle/zszb/revenge_4': [120, 48, stamp('复仇', red)],
  'animate/battle/revenge/revenge_2': [640, 200, both(strip(gold), word('神卫复仇', gold, 0.5))],
  'animate/battle/revenge/revenge_4': [640, 200, both(strip(red), word('魔卫复仇', red, 0.5))],
})

// What a duel and a judgement leave on the cards.
const card = [154, 210] as const
// card is declared as const, which makes it a pair of exactly two numbers. Without that it would
// be a number array of unknown length, and TypeScript would refuse to spread it into the width and
// height.
numbered('base/card/duel_', ...card, { 1: rim(gold), 2: shade(0.4), 3: rim(grey) })
numbered('base/card/judge_', ...card, {
  1: both(rim(green), sign('check-mark', green, 0.6)),
  2: both(veil, sign('cancel', red, 0.5)),
})

/**
 * Lettering for the results of a duel, which stand larger at 0.6 and in another font than the 0.5
 * of the banners below.
 */
const big = { font: brush, outlineWidth: 4 }
/**
 * The strip is passed first and the words second, the same order as ground and sign in the other
 * uses of both. The tone goes to both halves, so a banner is of one colour.
 */
const banner = (text: string, tone: Tone): Look => both(strip(tone), word(text, tone, 0.5))
numbered('battle/ui/duel_result_', 620, 130, {
  1: both(strip(gold), word('对决胜利', gold, 0.6, big)),
  2: both(strip(blue), word('对决失败', blue, 0.6, big)),
  3: both(strip(grey), word('对决平局', grey, 0.6, big)),
})
numbered('battle/ui/pk_', 620, 130, {
  // Who won stands on it in words.
  0: strip(blue),
  1: banner('进攻成功', gold),
  2: banner('进攻失败', grey),
  3: banner('防守成功', green),
  4: banner('防守失败', red),
})
pictures({
  'battle/ui/battle_bg': [900, 150, strip(blue)],
  'battle/ui/battle_start': [420, 110, word('对局开始', gold)],
})
// Spreading the string gives one character a round. The index starts at 0 and the paths at 1, so
// battle_1 reads 第一局 and battle_7 reads 第七局. A longer series needs only more characters, as long
// as each number is a single one.
for (const [i, text] of [...'一二三四五六七'].entries()) {
  pictures({ [`battle/ui/battle_${i + 1}`]: [420, 110, word(`第${text}局`, gold)] })
}
numbered('battle/ui/bg_combo_', 240, 96, { 1: strip(gold), 2: strip(blue), 3: strip(blue) })
// The numbers and their colours run parallel to the damage inks in digits.ts: 0 gold, 1 red, 2
// purple, 3 green. Change both together, or a sign and its figures will no longer match.
numbered('battle/ui/hurt_type_', 40, 40, {
  0: sign('droplets', gold),
  1: sign('crossed-swords', red),
  2: sign('magic-swirl', purple),
  3: sign('healing', green),
})
// The same three signs as card types 5 to 7 below, but faint and without a medal.
numbered('battle/equip/equiptype_', 44, 44, {
  5: hint('broadsword'),
  6: hint('breastplate'),
  7: hint('gem-pendant'),
})
/** On tips, and under the short name between the words of a text. */
for (const path of ['tips/cardtips/cardtype_', 'cardtype_']) {
  // Both prefixes get the same eight medals from one table, so a card type looks alike on a tip
  // and inside a text.
  numbered(path, 40, 40, {
    1: medal('crossed-swords', red),
    2: medal('magic-swirl', purple),
    3: medal('upgrade', green),
    4: medal('scales', gold),
    5: medal('broadsword', red),
    6: medal('breastplate', blue),
    7: medal('gem-pendant', gold),
    8: medal('star-swirl', teal),
  })
}

/** A worn thing is asked for by its skill; skills have no picture of their own. */
family(/^battle\/(?:equip|hero\/judge)[/_](\d+)$/, match => ({
  w: 58,
  h: 58,
  // The thing is looked up when the picture is painted, not when the family is registered. The
  // pattern takes a slash or an underscore before the number, so battle/equip/12 and
  // battle/hero/judge_12 show the same thing.
  paint: (g, w, h) => {
    const id = Number(match[1])
    const worn = thing('spell', id)
    // This plate has the inset, corner and size of the one in slot, both at 58 by 58. The clipped
    // picture therefore fills the frame of a slot exactly; change the two together.
    inside(g, plate(2, 2, w - 4, h - 4, 7), () => paintThing(g, w, h, worn, id, { size: 0.9 }))
  },
}))
// Quality 0 has no frame of its own and borrows the first: Math.max(1, 0) gives kit/quality_1,
// just as n = 1 does. From 2 to 5 the number goes through unchanged. Each round names two paths
// for the one frame.
for (let n = 0; n <= 5; n++) {
  sameAs(`kit/quality_${Math.max(1, n)}`, [`battle/equip/quality_${n}`, `battle/battlingInfo/bg_pj_0${n}`], 64)
}

/** Effects that help are green, the others red. */
const effects: Record<number, [name: string, helps?: true]> = {
  1: ['padlock'],
  2: ['mailed-fist', true],
  3: ['broken-axe'],
  4: ['crown-of-thorns'],
  18: ['brain'],
  22: ['thor-hammer', true],
  25: ['biceps'],
  26: ['shield', true],
  29: ['broken-heart'],
  30: ['crossed-chains'],
  36: ['breastplate', true],
  40: ['silence'],
  44: ['lightning-storm', true],
  51: ['flame', true],
  53: ['mountains', true],
  64: ['feathered-wing', true],
  67: ['skull-crossed-bones'],
  71: ['biceps', true],
  72: ['brain', true],
  73: ['wingfoot', true],
  77: ['stone-wall'],
  85: ['trail', true],
  90: ['poison-bottle'],
  91: ['health-decrease'],
  92: ['stone-bust'],
  103: ['cancel'],
  108: ['queen-crown', true],
  120: ['sun', true],
  137: ['glowing-hands', true],
  138: ['silenced'],
  143: ['magic-swirl', true],
  // Lasting skills
  201: ['card-draw', true],
  202: ['energy-shield', true],
  203: ['poison-bottle'],
  211: ['viking-shield', true],
  212: ['greek-temple', true],
  213: ['river', true],
  214: ['cold-heart', true],
  215: ['laurel-crown', true],
  221: ['coins-pile', true],
  155: ['sword-clash', true],
}
family(/^battle\/hero\/buff_(\d+)$/, match => {
  // An effect without a row counts as helpful and shows a green star-swirl. A row without the
  // second value leaves helps undefined, which turns the chip red: buff_1 is a red padlock, buff_2
  // a green mailed fist. A harmful effect therefore needs a row to be seen as one.
  const [name, helps] = effects[Number(match[1])] ?? ['star-swirl', true]
  return { w: 34, h: 34, paint: chip(name, helps ? green : red) }
})

/** A place for equipment. */
function slot(worn: boolean): Look {
  // Only the opacity of the border and the fill depend on worn; the shape stays the same, so a
  // slot does not jump when something is put on.
  return (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 7)
    fill(g, shape, worn ? 'rgba(22,34,78,.9)' : 'rgba(5,9,26,.6)')
    stroke(g, shape, alpha('#E0B062', worn ? 0.9 : 0.45), 1.4)
  }
}

function hint(name: string): Look {
  // Drawn in a pale grey at 60%, so that it reads as a hint of what belongs in the place and not
  // as a thing already there.
  return (g, w, h) => glyph(g, name, w / 2, h / 2, w * 0.8, { fill: alpha('#8694B6', 0.6) })
}
