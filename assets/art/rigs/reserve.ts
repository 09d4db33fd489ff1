import { frames } from '#assets/art/kit/nineSlice'
import { type Node, node, Opacity, sprite } from '#engine'
import { signs } from './cardEffects'

const others = [
  'glowing-hands',
  'padlock',
  'broken-shield',
  'crossed-chains',
  'cancel',
  'biceps',
  'brain',
  'wingfoot',
  'checked-shield',
]

const numbered = (path: string, last: number) => Array.from({ length: last }, (_, i) => `${path}${i + 1}`)

/** What runs across the table, and what is laid on its cards. */
const sudden = [
  'battle/ui/battle_bg',
  'battle/ui/battle_start',
  'battle/selectwin/glow',
  'battle/operate/btn_recast',
  'battle/ui/pk_0',
  ...numbered('battle/ui/pk_', 4),
  ...['battle/ui/duel_result_', 'battle/ui/bg_combo_', 'base/card/result_', 'base/card/duel_'].flatMap(path =>
    numbered(path, 3),
  ),
  ...numbered('base/card/judge_', 2),
  ...numbered('card/cardui_mask_', 8),
  ...[...'0123456789'].flatMap(digit => [`battle/ui/y_${digit}`, `battle/ui/b_${digit}`]),
  ...numbered('battle/ui/hurt_type_', 2),
]

/** What every battle shows within its first turns. */
const usual = [
  ...['shadow', 'toast', 'glyph_plain-arrow', 'glyph_hourglass', 'button_danger'].map(name => `kit/${name}`),
  ...['timebar_blue', 'seconds', 'button_off'].map(name => `battle/operate/${name}`),
  'battle/seat/spotlight',
  // Of the awakened attributes.
  ...numbered('battle/hero/buff_7', 3),
  ...[0, 1, 2].map(stat => `skill/20010${stat}_alone`),
]

const digits = ['', '0_', '1_', '2_'].flatMap(kind => [...'0123456789-'].map(sign => `battle/ui/hurt_${kind}${sign}`))

/** Cards come face down, and their numbers lie over pictures that are there already. */
const cards = [
  ...numbered('card/card_0_', 2),
  ...numbered('card/suit_', 4),
  ...numbered('card/b_', 13),
  ...numbered('card/r_', 13),
]

/**
 * Pictures are painted when they are first asked for, and by then a blow is over. Put this below the ground of a scene
 * with effects, and they are there from the first one on.
 */
export function lightsInReserve(): Node {
  const lights = [...frames.keys()].filter(path => path.startsWith('fx/'))
  const hidden = node(
    'lights',
    {},
    ...[...cards, ...lights, ...signs, ...others.map(name => `fx/sign_${name}`), ...sudden, ...usual].map(picture =>
      sprite(picture, { picture }),
    ),
  )
  // Numbers come large.
  for (const picture of digits) hidden.addChild(sprite(picture, { picture, scale: 3 }).node)
  hidden.add(Opacity, { value: 0 })
  return hidden
}
