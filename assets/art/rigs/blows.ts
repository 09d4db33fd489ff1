// What happens to a hero: hits, healing, stronger and weaker stats, and the numbers that say how much.
import { clip, label, node, Opacity, rig, sprite, track } from '#engine'
import {
  beam,
  by,
  dusk,
  edge,
  figure,
  flash,
  group,
  type Key,
  type Piece,
  piece,
  rays,
  ring,
  rune,
  slash,
} from './pieces'
import { gathering, rising, shards, smoke, sparks } from './swarms'
import { tones } from './tones'

const { white, cream, gold, ember, red, violet, teal, green, blood } = tones

/** One cut through the hero: everything stands still for three frames, then the sparks fly where the blade went. */
function cut(angle: number, size: number, seed: number): Piece[] {
  return [
    dusk(0x1c0610, 400 * size, { seconds: 0.34 }),
    shards({ color: 0xd9a066, count: 8, reach: 170 * size, at: 0.05, seconds: 0.5, seed, size }),
    ring(ember, 400 * size, { at: 0.05, seconds: 0.3 }),
    flash(red, 360 * size, { seconds: 0.24 }),
    slash(ember, angle, 470 * size, { seconds: 0.34 }),
    slash(white, angle, 400 * size, { seconds: 0.22 }),
    sparks({
      color: gold,
      count: 12,
      reach: 270 * size,
      toward: angle,
      open: 60,
      at: 0.05,
      seconds: 0.42,
      seed,
      size: 1.2,
    }),
    sparks({
      color: ember,
      count: 8,
      reach: 190 * size,
      toward: angle + 180,
      open: 80,
      at: 0.05,
      seconds: 0.36,
      seed: seed + 1,
    }),
  ]
}

rig(/^battle\/card_hit\/hit_wl$/, () =>
  figure({
    1: cut(-34, 1, 1),
    2: cut(214, 1, 2),
    3: [
      ...cut(-48, 0.92, 3),
      slash(white, 230, 380, { at: 0.06, seconds: 0.26 }),
      ring(cream, 430, { at: 0.1, seconds: 0.3 }, 'burst'),
    ],
  }),
)

/** Magic bursts from within: a seal opens and is torn apart. */
function spell(size: number, turn: number): Piece[] {
  return [
    dusk(0x10062a, 420 * size, { seconds: 0.42 }),
    flash(violet, 400 * size, { seconds: 0.36 }),
    group('seal', [rune(0xe0b8ff, 300 * size, { seconds: 0.46 })], {}, { angle: turn }),
    flash(white, 120 * size, { seconds: 0.16 }),
    ring(0xe9c8ff, 400 * size, { at: 0.05, seconds: 0.34 }, 'burst'),
    ring(violet, 400 * size, { at: 0.08, seconds: 0.32 }),
    sparks({
      color: 0xe9c8ff,
      picture: 'fx/spark',
      count: 14,
      reach: 200 * size,
      weight: -60,
      at: 0.05,
      seconds: 0.5,
      seed: 5,
      size: 1.2,
    }),
  ]
}

rig(/^battle\/card_hit\/hit_mf$/, () => figure({ animation: spell(1, 0), animation2: spell(1.12, 45) }))

/** The "+" and its amount belong to whoever plays it. */
function healing(color: number, pieces: Piece[]) {
  const words = label('+', {
    text: '+',
    font: 'serif',
    bold: true,
    size: 64,
    gradient: [0xf4fff0, 0x71ffb4, 0x1fa86a],
    outline: 4,
    outlineColor: 0x04201a,
  }).node
  const fade = words.add(Opacity)
  const amount: Piece = {
    // As large as the number of a blow.
    node: node('amount', {}, words),
    moves: [
      track(words, 'scale', [0, 0.3], [0.14, 1.75, 'sineOut'], [0.24, 1.4]),
      track(words, 'y', [0, -34], [0.24, -10, 'sineOut'], [0.7, 26, 'sineIn']),
      track(fade, 'value', [0, 255], [0.5, 255], [0.7, 0]),
    ],
  }
  return figure({
    animation: [
      dusk(0x032418, 400, { seconds: 0.7 }, 0.75),
      beam(color, 210, 420, { seconds: 0.6 }),
      group('circle', [ring(color, 330, { seconds: 0.5 }, 'ring')], {}, { y: -110, scaleY: 0.32 }),
      ...pieces,
      amount,
    ],
  })
}

rig(/^battle\/blood_add\//, () =>
  healing(green, [
    rising({ color: green, picture: 'fx/plus', count: 9, width: 190, height: 260, seconds: 0.7, seed: 3, size: 1.3 }),
    rising({ color: cream, count: 8, width: 180, height: 260, seconds: 0.66, seed: 4, size: 0.8 }),
  ]),
)

/** Life that was somebody else's. */
rig(/^battle\/blood_add2\//, () =>
  healing(green, [
    gathering({ color: violet, count: 14, reach: 210, seconds: 0.42, seed: 8 }),
    rising({ color: green, picture: 'fx/plus', count: 8, width: 170, height: 240, seconds: 0.7, seed: 3, size: 1.3 }),
  ]),
)

/** Beside the sign of a stat, 24 wide. */
function change(color: number, way: 1 | -1) {
  const arrow = (at: number) =>
    piece(
      { picture: 'fx/chevron', color, angle: way > 0 ? 0 : 180, scale: 0.5 },
      {
        y: by([at, -way * 20], [at + 0.36, way * 22, 'sineOut']),
        fade: by([0, 0], [at, 0], [at + 0.1, 1], [at + 0.22, 1], [at + 0.36, 0]),
      },
    )
  return figure({ animation: [flash(color, 90, { seconds: 0.3 }), arrow(0), arrow(0.1), arrow(0.2)] })
}
rig(/^battle\/shuxing_add\//, () => change(green, 1))
rig(/^battle\/shuxing_reduce\//, () => change(red, -1))

/** "numLabel" takes the digits, "hurttype" the sign of the damage. The second clip is for more than 5. */
rig(/^battle\/animate\/hit_num\/hit_number$/, () => {
  const digits = node('numLabel')
  const kind = sprite('hurttype', { x: -64, w: 40, h: 40 }).node
  const glow = sprite('glow', { picture: 'fx/glow', color: red, light: true }).node
  const shine = glow.add(Opacity, { value: 0 })
  const number = node('number', {}, digits, kind)
  const fade = number.add(Opacity)
  const fall = (size: number, hold: number, end: number) =>
    clip(
      track(
        number,
        'scale',
        [0, size * 1.9],
        [0.07, size * 0.9, 'sineIn'],
        [0.12, size * 1.12],
        [0.18, size],
        [end, size],
      ),
      track(number, 'angle', [0, size > 2 ? -9 : 0], [0.07, 0], [end, 0]),
      track(number, 'y', [0, 14], [0.07, 0], [hold, 6], [end, 60, 'sineIn']),
      track(fade, 'value', [0, 120], [0.05, 255], [hold + (end - hold) * 0.3, 255], [end, 0]),
      track(glow, 'scale', [0, 0.2], [0.07, size * 0.75], [end, size * 0.9]),
      track(shine, 'value', [0, 0], [0.07, size > 2 ? 230 : 150], [hold, 0]),
    )
  return { root: node('hit', {}, glow, number), clips: { animation: fall(1.5, 0.36, 0.6), big: fall(2.3, 0.44, 0.7) } }
})

/** The last strength of a dying hero beats like a heart; between two beats it grows dark round him. */
rig(/^battle\/animate\/dying\//, () => {
  const beat = (low: number, first: number, second: number) =>
    by([0, low], [0.04, low, 'sineIn'], [0.13, first, 'sineOut'], [0.26, low], [0.35, second, 'sineOut'], [1.1, low])
  return figure({
    animation: [
      piece({ picture: 'fx/wane', color: blood, solid: true, w: 180, h: 194, y: 34 }, { fade: beat(0.95, 0.5, 0.66) }),
      // Whose turn it is does not matter now: no gold shines through.
      piece({ picture: 'fx/edge', color: blood, solid: true, w: 259, h: 334 }, { fade: by([0, 0.85], [1.1, 0.85]) }),
      piece({ picture: 'fx/glow', color: red, w: 300, h: 380 }, { fade: beat(0.08, 0.5, 0.36) }),
      edge(red, 191, 266, beat(0.5, 1, 0.85), beat(1, 1.035, 1.02)),
      // Each beat runs out from the seat.
      ...[0.08, 0.3].map(at =>
        edge(red, 191, 266, by([at, 0], [at + 0.02, 0.8], [at + 0.55, 0]), by([at, 1], [at + 0.55, 1.22, 'sineOut'])),
      ),
    ],
  })
})

/** Cracks run out in three blows; light breaks through them before the picture falls apart, after one second. */
rig(/^battle\/broken\/broken$/, () => {
  const crack = (color: number, solid: boolean, fade: Key[]) =>
    piece(
      { picture: 'fx/crack', color, solid },
      {
        scale: by([0, 0.35], [0.05, 0.5], [0.3, 0.52], [0.35, 0.8], [0.6, 0.82], [0.65, 1], [1, 1]),
        fade,
      },
    )
  return figure({
    animation: [
      crack(0x12081a, true, by([0, 0.9], [1, 0.9])),
      crack(ember, false, by([0, 0.2], [0.6, 0.3], [0.94, 1], [1, 1])),
      ...[0, 0.3, 0.6].flatMap((at, i) => [
        flash(cream, 90 + i * 40, { at, seconds: 0.1 }),
        shards({ color: 0x9db0e8, count: 5 + i, reach: 110 + i * 30, at, seconds: 0.36, seed: 30 + i, size: 0.7 }),
      ]),
      flash(white, 460, { at: 0.9, seconds: 0.1 }),
    ],
  })
})

/** What a hero's own pictures do not show yet: his entrance, his attack, his pain, his skills. */
rig(/^battle\/hero\/[^/]+\/(start|attack|hurt|spell)/, match =>
  figure({
    animation: {
      start: [rays(gold, 420, { seconds: 0.8 }), flash(cream, 300, { seconds: 0.3 })],
      attack: [
        slash(cream, 90, 300, { seconds: 0.26 }),
        sparks({ color: gold, count: 9, reach: 170, toward: 90, open: 90, seconds: 0.4 }),
      ],
      hurt: [flash(red, 280, { seconds: 0.24 }), smoke(0x3a1024, 220, { seconds: 0.5 }, 0.4)],
      spell: [rune(teal, 270, { seconds: 0.7 }), flash(teal, 300, { seconds: 0.3 })],
    }[match[1] as 'start'],
  }),
)
