/*
 * Builds a duel between two players as a band across the battle table, either waiting or decided.
 * One Duellist record for each side feeds its god, name, value and card, and the outcome picks
 * pose, colours and extra pictures. Both sides run through the same functions, which mirror
 * positions by a sign taken from the side. duel fixes the depth: gods and clouds at the back, then
 * names, cards, the clash and whatever the caller adds.
 */
import { commonButton, gold } from '#assets/prefabs/common/_look'
import { words_ch } from '#common/words_ch'
import { type Kid, label, type Node, node, richText, sprite } from '#engine'
import { battleTable, publicCard } from '../../battleTable'
import { page } from '../../page'

type Side = 'left' | 'right'
type Outcome = 'won' | 'lost'

/**
 * A record without an outcome is still waiting: no value is drawn and the card takes the waiting
 * pose.
 */
interface Duellist {
  hero: number
  name: string
  /** None: still choosing, or hidden from this player. */
  card?: Kid
  /**
   * Shown only together with an outcome; if it is left out then, 0 is shown.
   */
  value?: number
  outcome?: Outcome
}

/**
 * Spread last into the value label, so these give the number its gradient and outline.
 */
const values: Record<Outcome, { gradient: number[]; outlineColor: number }> = {
  won: { gradient: gold, outlineColor: 0x3a1808 },
  lost: { gradient: [0xffffff, 0xc6cfe6, 0x7684a8], outlineColor: 0x140a1c },
}

/** How a card lies: while the players choose, and after the clash. */
const poses = {
  waiting: { x: 92, y: 22, angle: -4, scale: 0.85 },
  won: { x: 104, y: 2, angle: -7, scale: 1.16 },
  lost: { x: 122, y: -6, angle: 15, scale: 1.02 },
}

/**
 * Poses are written as distance from the middle and as the tilt on the left side. A won card at x
 * 104 and angle -7 lies at -104 with -7 on the left, and at 104 with 7 on the right.
 */
function duelCard(side: Side, { card, outcome }: Duellist): Node {
  const outwards = side === 'left' ? -1 : 1
  const { x, y, angle, scale } = poses[outcome ?? 'waiting']
  // The glow must come before the card to shine from behind it, while cracks and result come after
  // to lie on it. Null children leave those parts out.
  return node(
    'card',
    { x: x * outwards, y, angle: -angle * outwards, scale },
    outcome === 'won' ? sprite('glow', { picture: 'duel/won' }) : null,
    card ?? sprite('place', { picture: 'duel/place' }),
    outcome === 'lost' ? sprite('cracks', { picture: 'duel/lost' }) : null,
    outcome
      ? sprite('result', {
          picture: `base/card/result_${outcome === 'won' ? 1 : 2}`,
          x: 66 * outwards,
          y: -84,
          angle: -10 * outwards,
        })
      : null,
  )
}

/**
 * Kept apart from duellist so that duel can add both names after the gods, the clouds and the
 * lower edge.
 */
function nameOf(side: Side, { name }: Duellist): Kid {
  return sprite(
    'name',
    { picture: `duel/name_${side}`, w: 220, h: 48, x: side === 'left' ? -590 : 590, y: -128 },
    label('text', { text: name, font: 'serif', bold: true, size: 25, gradient: gold, outline: 2.5 }),
  )
}

/**
 * Returns a list, not a node, so its pictures become direct children of the duel and later ones
 * there can cover them.
 */
function duellist(side: Side, one: Duellist): Kid[] {
  const outwards = side === 'left' ? -1 : 1
  const { hero, value = 0, outcome } = one
  return [
    sprite('god', { picture: `duel/god_${side}/${hero}`, x: 590 * outwards, y: 41 }),
    sprite('clouds', { picture: `duel/clouds_${side}`, x: 480 * outwards, y: -84 }),
    outcome
      ? label('value', {
          text: String(value),
          font: 'serif',
          bold: true,
          size: 118,
          outline: 6,
          x: 326 * outwards,
          y: 10,
          ...values[outcome],
        })
      : null,
  ]
}

function duel(own: Duellist, other: Duellist, ...more: Kid[]): Node {
  // Read from the left side alone, so both records must be given an outcome or neither.
  const decided = own.outcome !== undefined
  return node(
    'duel',
    { y: 40 },
    sprite('shade', { picture: 'duel/shade', w: 2200, h: 400 }),
    sprite('left', { picture: 'duel/left', x: -480 }),
    sprite('right', { picture: 'duel/right', x: 480 }),
    sprite('top', { picture: 'duel/edge', w: 2200, h: 10, y: 129 }),
    sprite('light', { picture: 'duel/light' }),
    ...duellist('left', own),
    ...duellist('right', other),
    sprite('bottom', { picture: 'duel/edge', w: 2200, h: 10, y: -129 }),
    nameOf('left', own),
    nameOf('right', other),
    decided ? sprite('sparks', { picture: 'duel/sparks' }) : null,
    duelCard('right', other),
    duelCard('left', own),
    decided ? sprite('clash', { picture: 'duel/clash' }) : null,
    ...more,
  )
}

/** Stands in for the battle's own time and buttons: they stay in reach below the field. */
function operateArea(): Kid {
  // The fill is anchored at its left end, 3 inside the groove, which begins at -240. Its width
  // alone shows the time: 320 of the 474 inside is about two thirds.
  return node(
    'operate',
    { y: -108 },
    sprite('groove', { picture: 'kit/bar', w: 480, h: 16 }),
    sprite('fill', { picture: 'kit/bar_gold', w: 320, h: 10, anchorX: 0, x: -237 }),
    sprite('disc', { picture: 'battle/selectwin/time' }),
    label('seconds', { text: '17', size: 20, bold: true }),
    commonButton('confirm', { text: words_ch.confirm, w: 180, h: 56, y: -54 }),
  )
}

/**
 * Has neither card nor outcome, so it can be used as it is for a player still choosing; the
 * decided page spreads it and adds the rest.
 */
const zeus: Duellist = { hero: 62, name: '宙斯' }
const thor: Duellist = { hero: 13, name: '托尔' }

export default [
  page('duel', () =>
    node(
      'page',
      { w: 1600, h: 900 },
      battleTable(),
      duel(
        { ...zeus, card: publicCard(10, 2, 13), value: 13, outcome: 'won' },
        { ...thor, card: publicCard(79, 3, 7), value: 7, outcome: 'lost' },
      ),
    ),
  ),
  page('duel_waiting', () =>
    node(
      'page',
      { w: 1600, h: 900 },
      battleTable(),
      duel(
        zeus,
        { ...thor, card: sprite('back', { picture: 'card/back', w: 154, h: 210 }) },
        sprite('strip', { picture: 'kit/toast', w: 520, h: 40, y: -98 }),
        richText('desc', {
          text: words_ch.juedou_waiting_desc.replace('{0}', zeus.name),
          size: 20,
          bold: true,
          y: -98,
        }),
      ),
      operateArea(),
    ),
  ),
]
