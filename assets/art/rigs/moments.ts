// Moments of a battle: entrances, banners, a card that lands, a duel won, the end.
import { node, Opacity, rig, Skeleton, sprite, track, view } from '#engine'
import {
  beam,
  by,
  dusk,
  edge,
  figure,
  flash,
  group,
  halo,
  type Key,
  later,
  lightning,
  type Piece,
  piece,
  rays,
  ring,
  rune,
  scrim,
  sign,
  slash,
} from './pieces'
import { landingSeconds } from './results'
import { gathering, rising, shards, smoke, sparks } from './swarms'
import { tones } from './tones'

const { white, cream, gold, ember, red, violet, blue, teal, green, ash, night } = tones

/** A card touches the table: the cloth gives light where it lies. Plays below the card. */
rig(/^battle\/light\/land$/, () =>
  figure({
    animation: [
      edge(gold, 131, 179, by([0, 1], [0.05, 1], [0.34, 0]), by([0, 1], [0.34, 1.2, 'sineOut'])),
      group(
        'ring',
        [ring(gold, 400, { seconds: 0.36 }, 'wave', true), ring(cream, 400, { seconds: 0.36 }, 'ring')],
        {},
        { scaleY: 0.75 },
      ),
      sparks({ color: gold, count: 12, reach: 190, weight: 0, seconds: 0.34, size: 0.7 }),
    ],
  }),
)

/** A card takes effect. Plays over it. */
rig(/^battle\/light\/use$/, () =>
  figure({
    animation: [
      edge(white, 131, 179, by([0, 1], [0.06, 1], [0.4, 0]), by([0, 0.98], [0.4, 1.12, 'sineOut'])),
      flash(gold, 300, { seconds: 0.3 }),
      rising({ color: gold, count: 10, width: 130, height: 190, seconds: 0.45 }),
    ],
  }),
)

/** Light between two lines: the ground of a word that crosses the table or a hero. */
function band(color: number, ground: number, w: number, h: number, seconds: number): Piece[] {
  const open: Key[] = [
    [0, 0],
    [0.12, 1.06, 'sineOut'],
    [0.18, 1],
    [seconds - 0.1, 1],
    [seconds, 0, 'sineIn'],
  ]
  const line = (y: number, way: 1 | -1) =>
    piece(
      { picture: 'fx/line', color, y, w, h: 8 },
      {
        x: by([0, -way * w * 0.4], [0.2, 0, 'sineOut'], [seconds, way * 24]),
        fade: by([0, 0], [0.06, 1], [seconds - 0.08, 1], [seconds, 0]),
      },
    )
  const gleam = piece(
    { picture: 'fx/glow', color, w: h * 3, h: h * 1.3 },
    {
      x: by([0, -w / 2], [0.1, -w / 2], [0.5, w / 2, 'sineInOut']),
      fade: by([0, 0], [0.12, 0.9], [0.4, 0.9], [0.5, 0]),
    },
  )
  return [
    piece(
      { picture: 'fx/strip', color: ground, solid: true, w, h },
      {
        scaleY: open,
        fade: by([0, 0.9], [seconds, 0.9]),
      },
    ),
    gleam,
    line(h / 2, 1),
    line(-h / 2, -1),
  ]
}

/** The name of a skill over its hero. It ends with a flash, in which the name can go. */
const called = (color: number, ground: number): Piece[] => [
  flash(color, 280, { seconds: 0.3 }),
  ...band(color, ground, 330, 58, 1),
  piece(
    { picture: 'fx/line', color: white, w: 300, h: 26 },
    {
      fade: by([0, 0], [0.9, 0], [0.96, 1], [1, 0.8]),
      scaleX: by([0, 1], [0.9, 0.3], [1, 1.1]),
    },
  ),
]
rig(/^battle\/skill_common\//, () =>
  figure({
    animation: called(blue, 0x0c1a46),
    animation2: called(teal, 0x07262e),
    animation3: called(gold, 0x2e1710),
    animation4: called(ember, 0x320b1c),
  }),
)
/** By the type of the card: duel, magic, enhance, judge, weapon, armour, treasure, skill. */
const types = [gold, gold, violet, green, ember, red, blue, gold, teal]
rig(/^battle\/buildcard_common\/card_(\d)/, ([, type]) =>
  figure({ animation: called(types[Number(type)] ?? gold, night) }),
)

/** Behind the banners that slide across the table: a battle begins, a phase, the result of an attack or a duel. */
rig(/^battle\/light\/turn$/, () =>
  figure({ animation: [...band(gold, night, 1100, 130, 1.5), rays(gold, 620, { seconds: 1.4 }, 0.35)] }),
)
rig(/^battle\/light\/phase$/, () => figure({ animation: band(blue, night, 560, 54, 0.9) }))
/** The player's own turn. It is over before he reads what he can do. */
rig(/^battle\/light\/own$/, () =>
  figure({
    animation: [
      ...band(gold, night, 900, 78, 0.8),
      rays(gold, 560, { seconds: 0.8 }, 0.5),
      flash(cream, 340, { seconds: 0.3 }),
      sparks({ color: gold, count: 14, reach: 380, toward: 90, open: 200, seconds: 0.6 }),
    ],
  }),
)
rig(/^battle\/light\/won$/, () =>
  figure({
    animation: [
      rays(gold, 760, { seconds: 1 }, 0.6),
      ...band(gold, 0x2e1710, 900, 120, 1),
      flash(cream, 460, { seconds: 0.3 }),
      sparks({ color: gold, count: 22, reach: 420, weight: 300, seconds: 0.8 }),
    ],
  }),
)
/** An attack has succeeded: the blow has been the event, and these are words about it. */
rig(/^battle\/light\/scored$/, () => figure({ animation: band(gold, 0x2e1710, 900, 96, 1) }))
rig(/^battle\/light\/lost$/, () =>
  figure({
    animation: [
      ...band(0x7f9ad8, night, 900, 120, 1),
      shards({ color: 0x5a6aa0, count: 12, reach: 260, seconds: 0.7 }),
    ],
  }),
)

/** Behind the counter of a combo; it is longer than it is high. */
rig(/^battle\/light\/combo$/, () =>
  figure({
    animation: [
      flash(gold, 330, { seconds: 0.3 }),
      group('ring', [ring(gold, 420, { seconds: 0.4 })], {}, { scaleY: 0.6 }),
      sparks({ color: gold, count: 16, reach: 230, weight: 420, at: 0.05, seconds: 0.5, size: 1.1 }),
    ],
  }),
)

/** What is left of a hero when his picture has flown apart. */
rig(/^battle\/light\/fallen$/, () =>
  figure({
    animation: [
      smoke(0x1a1030, 420, { seconds: 0.9 }, 0.8),
      flash(white, 360, { seconds: 0.2 }),
      ring(ember, 520, { seconds: 0.4 }),
      shards({ color: 0x9db0e8, count: 16, reach: 330, seconds: 0.7, seed: 3, size: 1.9 }),
      shards({ color: gold, count: 12, reach: 260, seconds: 0.6, seed: 4, size: 1.2 }),
    ],
  }),
)

/** A hero enters: light falls, a seal opens at his feet, the card is there. */
rig(/^battle\/hero_born\//, () =>
  figure({
    animation: [
      group('feet', [rune(gold, 330, { seconds: 0.9 })], {}, { y: -128, scaleY: 0.34 }),
      beam(gold, 300, 560, { at: 0.12, seconds: 0.62 }),
      flash(gold, 330, { at: 0.16, seconds: 0.34 }),
      edge(gold, 191, 266, by([0, 0], [0.16, 0], [0.2, 1], [0.9, 0]), by([0, 1], [0.2, 1], [0.9, 1.08])),
      rising({ color: cream, count: 18, width: 230, height: 330, at: 0.14, seconds: 0.76 }),
    ],
  }),
)

/** The frame of a boss's entrance: the table darkens, two bands close in; "node_boss" plays the boss himself. */
rig(/^battle\/boss\/boss$/, () => {
  const boss = node('node_boss')
  boss.add(Skeleton)
  const scrim = sprite('scrim', { picture: 'fx/strip', color: 0x0a0310, w: 3200, h: 900 }).node
  const dark = scrim.add(Opacity, { value: 0 })
  const bar = (y: number) => sprite('bar', { picture: 'fx/strip', color: 0x050208, y, w: 3200, h: 150 }).node
  const bars = [bar(560), bar(-560)]
  return {
    root: node('effect', {}, scrim, boss, ...bars),
    clips: {
      animation: {
        seconds: 1.9,
        tracks: [
          track(dark, 'value', [0, 0], [0.2, 215], [1.7, 215], [1.9, 0]),
          ...bars.map((one, i) =>
            track(
              one,
              'y',
              [0, i ? -560 : 560],
              [0.25, i ? -390 : 390, 'sineOut'],
              [1.7, i ? -390 : 390],
              [1.9, i ? -560 : 560, 'sineIn'],
            ),
          ),
        ],
      },
    },
  }
})

/** He steps out of smoke, and the ground breaks. */
rig(/^battle\/boss\/(\d+)$/, ([, id]) => {
  const figureOf: Piece = piece(
    { picture: `hero_transparent/${id}`, solid: true, w: 560, h: 747 },
    {
      scale: by([0, 1.5], [0.5, 1.5], [0.62, 0.97, 'sineIn'], [0.7, 1.02], [1.9, 1.06]),
      fade: by([0, 0], [0.46, 0], [0.6, 1], [1.7, 1], [1.9, 0]),
    },
  )
  return figure({
    animation: [
      rays(red, 1100, { at: 0.55, seconds: 1.3 }, 0.6),
      halo(red, 900, 1.9, 0, 0.5),
      gathering({ color: red, count: 26, reach: 620, seconds: 0.6, size: 1.6 }),
      figureOf,
      flash(white, 900, { at: 0.6, seconds: 0.26 }),
      ring(ember, 1200, { at: 0.62, seconds: 0.5 }),
      group('ground', [smoke(0x2a0a1c, 900, { at: 0.6, seconds: 1.1 }, 0.8)], {}, { y: -330, scaleY: 0.6 }),
      shards({ color: 0x8a4a5a, count: 20, reach: 620, at: 0.62, seconds: 0.9, size: 2 }),
    ],
  })
})

/** Great deeds: the hero's picture comes in on the bone "root/js" of "down", from the right edge. */
rig(/^battle\/(htmd|ljkc)\/(htmd|ljkc)P$/, ([, deed]) => {
  const down = node('down')
  down.add(Skeleton, { path: `battle/${deed}/${deed}` })
  return { root: node('effect', {}, down), clips: {} }
})
rig(/^battle\/(htmd|ljkc)\/(htmd|ljkc)$/, ([, deed]) => {
  const color = deed === 'htmd' ? red : gold
  // His picture ends at the lower line.
  const bone = node('root/js', { x: -230, y: 56 })
  const scene = group(
    'scene',
    [
      piece(
        { picture: 'fx/strip', color: night, solid: true, w: 1500, h: 330, x: -200 },
        { fade: by([0, 0.92], [2.3, 0.92]) },
      ),
      group('sun', [rays(color, 620, { seconds: 2.3 }, 0.8)], {}, { x: -230 }),
      piece({ picture: 'fx/line', color, w: 1500, h: 14, x: -200, y: 165 }, { fade: by([0, 1], [2.3, 1]) }),
      { node: bone, moves: [track(bone, 'x', [0, -90], [0.3, -240, 'sineOut'], [2.3, -260])] },
      piece({ picture: 'fx/line', color, w: 1500, h: 14, x: -200, y: -165 }, { fade: by([0, 1], [2.3, 1]) }),
      sparks({ color, count: 24, reach: 620, at: 0.2, toward: 180, open: 100, seconds: 0.8 }),
    ],
    {
      x: by([0, 900], [0.22, -20, 'sineOut'], [0.3, 0], [2.05, 0], [2.3, 900, 'sineIn']),
    },
  )
  const rigged = figure({ animation: [scene] })
  return { ...rigged, bones: { 'root/js': bone } }
})

/** A skin's own skill: his seal fills the table for a moment. */
rig(/^skin\/\d+_spell_/, () =>
  figure({
    animation: [
      rune(gold, 760, { seconds: 1 }),
      rays(gold, 1100, { seconds: 1 }, 0.5),
      flash(cream, 800, { seconds: 0.36 }),
      ring(gold, 1100, { at: 0.05, seconds: 0.5 }),
    ],
  }),
)

/** Judgement: lightning from heaven, and what it leaves. */
export function judgement(color: number, size = 1): Piece[] {
  return [
    dusk(0x0a1030, 430 * size, { seconds: 0.5 }, 0.95),
    beam(color, 130 * size, 620 * size, { seconds: 0.24 }),
    lightning(color, 560 * size, { seconds: 0.42 }),
    flash(color, 400 * size, { seconds: 0.34 }),
    flash(white, 130 * size, { seconds: 0.18 }),
    group('ground', [ring(color, 460 * size, { at: 0.03, seconds: 0.4 })], {}, { scaleY: 0.5, y: -40 * size }),
    sparks({ color: cream, count: 16, reach: 230 * size, weight: 620, toward: 90, open: 200, at: 0.04, seconds: 0.55 }),
    smoke(0x141a3a, 260 * size, { at: 0.2, seconds: 0.6 }, 0.5),
  ]
}
rig(/^battle\/light\/judge$/, () => figure({ animation: judgement(0x9ab8ff, 1.15) }))

/** Steel meets a shield; "spray" is turned to where the blow came from. */
rig(/^battle\/light\/parry$/, () =>
  figure({
    animation: [
      dusk(0x06122e, 360, { seconds: 0.4 }),
      piece(
        { picture: 'fx/dome', color: blue },
        {
          scale: by([0, 0.92], [0.05, 0.92], [0.14, 1.04, 'sineOut'], [0.5, 1]),
          fade: by([0, 1], [0.2, 0.8], [0.5, 0]),
        },
      ),
      sign('checked-shield', 0xe6f2ff, 130, { seconds: 0.55 }),
      group('spray', [
        flash(cream, 190, { seconds: 0.16 }),
        slash(white, 90, 260, { seconds: 0.2 }),
        sparks({ color: cream, count: 16, reach: 330, toward: 0, open: 110, weight: 420, seconds: 0.5, size: 1.3 }),
      ]),
      ring(0xbfe0ff, 420, { at: 0.04, seconds: 0.36 }),
    ],
  }),
)

/** The rim of the player's sight when a heavy blow hits himself. It lies on the whole screen. */
rig(/^battle\/light\/wound$/, () => {
  const { width, height } = view
  const rimScale = 4
  const rim = edge(
    red,
    width / rimScale,
    height / rimScale,
    by([0, 0.9], [0.1, 0.9], [0.5, 0, 'sineOut']),
    by([0, rimScale]),
  )
  return figure({ animation: [rim] })
})

rig(/^battle\/light\/victory$/, () =>
  figure({
    animation: [
      scrim(3, 0.72),
      gathering({ color: gold, count: 26, reach: 760, seconds: landingSeconds, size: 1.6 }),
      ...later(landingSeconds, [
        flash(cream, 900, { seconds: 0.3 }),
        rays(gold, 1500, { seconds: 2.7 }, 0.55),
        rays(cream, 900, { at: 0.1, seconds: 2.6 }, 0.5),
        ring(gold, 1300, { seconds: 0.7 }),
        sparks({ color: gold, count: 34, reach: 760, weight: 340, seconds: 1.3, size: 1.6 }),
        rising({ color: cream, count: 30, width: 1200, height: 760, at: 0.2, seconds: 2.4, size: 1.2 }),
      ]),
    ],
  }),
)
rig(/^battle\/light\/defeat$/, () =>
  figure({
    animation: [
      scrim(3, 0.8),
      ring(ash, 1000, { at: landingSeconds, seconds: 0.5 }),
      shards({ color: 0x9db0e8, count: 26, reach: 560, weight: 420, at: landingSeconds, seconds: 1.5, size: 1.7 }),
      smoke(0x22305e, 900, { at: landingSeconds, seconds: 2.4 }, 0.5),
      rising({ color: ash, count: 18, width: 1100, height: -620, at: 0.4, seconds: 2.4, size: 0.7 }),
    ],
  }),
)
