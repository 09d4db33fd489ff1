/*
 * Composes the page that honours the best player of a battle, entirely from fixed sample values.
 * One function lays out the backdrop, the god on the left and the texts on the right, and calls
 * small builders for the name, the player's plate and the row of figures. The right side hangs on
 * two shared numbers, a left edge and a width, so plates, praises and button line up.
 */
import { color, commonButton, gold } from '#assets/prefabs/common/_look'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { page } from '../../page'
import { head } from '../../parts'

/** In the order of the battle's statistics. */
const figures: [caption: string, sign: string, value: number][] = [
  ['击败', 'skull-crossed-bones', 1],
  ['造成伤害', 'crossed-swords', 42],
  ['回复生命', 'healing', 11],
  ['决斗获胜', 'sword-clash', 5],
  ['最高伤害', 'lightning-trio', 9],
]
/**
 * Numbers of pictures under mvp/. Three of them at 160 with two gaps of 12 make 504, exactly the
 * shared width; a fourth would run past the plates.
 */
const praises = [2, 5, 6]

/** Everything that is written starts here. */
const left = 238
/**
 * Parts anchored at their left side start at left itself. Those placed by their middle use left +
 * width / 2, which is 238 + 252 = 490.
 */
const width = 504

function name(): Kid {
  return layout(
    'name',
    { gapX: 22, anchorX: 0, x: left, y: 330 },
    label('text', {
      text: '布伦希尔德',
      font: 'serif',
      bold: true,
      size: 84,
      gradient: gold,
      outline: 5,
      outlineColor: 0x2a0e2a,
    }),
    sprite('force', { picture: 'base/baseui/force_2', w: 68, h: 68 }),
  )
}

/**
 * Children are placed from the middle of the plate, whose edges lie at -252 and 252.
 */
function player(): Kid {
  return sprite(
    'player',
    { picture: 'mvp/plate', w: width, h: 132, x: left + width / 2, y: 112 },
    head(900061, 100078, { x: -184, scale: 1.02 }),
    layout(
      'names',
      { gapX: 14, anchorX: 0, x: -98, y: 24 },
      label('nickname', { text: '观星者', size: 30, bold: true, color: 0xffcb5b, outline: 2 }),
      label('level', { text: '等级：38', size: 18 }),
    ),
    sprite('title', { picture: 'base/title/90008', w: 165, h: 45, anchorX: 0, x: -102, y: -26 }),
    sprite('rank', { picture: 'laddericon/ladder_4', w: 112, h: 112, x: 184 }),
  )
}

/**
 * Splits the width, less 20, into equal shares and stands in the middle of its own. With five
 * figures the step is 484 / 5 = 96.8, so the first is at -193.6, the third at 0 and the last at
 * 193.6. The spacing follows the length of the list by itself.
 */
function figure([caption, sign, value]: (typeof figures)[number], i: number): Kid {
  return node(
    caption,
    { x: (width - 20) * ((i + 0.5) / figures.length - 0.5) },
    sprite('sign', { picture: `mvp/${sign}`, y: 46 }),
    label('caption', { text: caption, size: 17, color: 0xd6c8f4, y: -70 }),
    label('value', {
      text: String(value),
      font: 'serif',
      bold: true,
      size: 46,
      gradient: gold,
      outline: 3,
      outlineColor: 0x1a0a40,
      y: -28,
    }),
  )
}

/**
 * The backdrop parts come first and the texts after them, so the order of the children is part of
 * the picture. The quotation starts 10 left of the shared edge, since its opening bracket is a
 * full-width sign with blank space before the stroke.
 */
function mvp(): Node {
  return node(
    'page',
    { w: 1600, h: 900 },
    sprite('bg', { picture: 'popup/bg_mvp' }),
    sprite('god', { picture: 'hero_transparent/10', x: -300, y: -52, scale: 1.26 }),
    sprite('wreath', { picture: 'mvp/wreath', x: -300, y: 104 }),
    sprite('clouds', { picture: 'mvp/clouds', y: -300 }),
    sprite('side', { picture: 'mvp/side', w: 900, h: 900, x: 560 }),
    sprite('gold', { picture: 'mvp/gold' }),
    sprite('emblem', { picture: 'mvp/emblem', x: -300, y: -246 }),
    sprite(
      'ribbon',
      { picture: 'kit/ribbon_red', w: 460, h: 84, x: -300, y: -364 },
      label('text', { text: '全 场 最 佳', font: 'serif', bold: true, size: 32, gradient: gold, outline: 2.5, y: 5 }),
    ),
    name(),
    label('line', {
      text: '「火焰为我让路。」',
      font: 'serif',
      bold: true,
      size: 36,
      color: color.text,
      outline: 2,
      anchorX: 0,
      x: left - 10,
      y: 232,
    }),
    player(),
    layout(
      'praises',
      { gapX: 12, anchorX: 0, x: left, y: 0 },
      ...praises.map(id => sprite('praise', { picture: `mvp/${id}`, w: 160, h: 52 })),
    ),
    sprite('figures', { picture: 'mvp/well', w: width, h: 196, x: left + width / 2, y: -138 }, ...figures.map(figure)),
    commonButton('continue', { text: words_ch.continue, w: width, h: 88, size: 36, x: left + width / 2, y: -332 }),
  )
}

export default [page('mvp', mvp)]
