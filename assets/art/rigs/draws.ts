// Cards that were drawn: how they come out of the sun, what leaks from below them, how they turn and what they leave.
import { rig } from '#engine'
import { beam, breath, by, dusk, edge, figure, group, halo, type Piece, piece, rays, ring } from './pieces'
import { rising, runners, shards, sparks } from './swarms'
import { tones } from './tones'

const { cream, gold, night } = tones

/** The light of a quality, from common to legend. */
export const lights = [0xa9bfe8, 0xa9bfe8, 0x2fb4ff, 0xe070ff, 0xffb92e]
const god = { w: 186, h: 260 }
const bigCard = { w: 308, h: 420 }

/** The sun closes behind the cards; its last light is the quiet one that they all share. */
rig(/^UI\/shenlingzhaomu\/jgdh\//, () =>
  figure({
    jieguo: [
      piece(
        { picture: 'fx/glow', color: 0x4a7ad8, w: 1500, h: 900 },
        { fade: by([0, 0], [0.5, 0], [1, 0.5, 'sineOut']) },
      ),
      piece(
        { picture: 'fx/flare', scale: 1.1 },
        {
          angle: by([0, 40], [1, 80, 'sineOut']),
          scale: by([0, 1.1], [0.7, 1.5, 'sineOut']),
          fade: by([0, 0.9], [0.2, 0.55], [0.7, 0, 'sineOut']),
        },
      ),
      ring(gold, 1700, { seconds: 0.5 }, 'ring'),
      ring(gold, 1500, { at: 0.2, seconds: 0.6 }, 'burst'),
      sparks({ color: cream, count: 44, reach: 900, weight: 240, at: 0.12, seconds: 0.8, size: 2 }),
      shards({ color: gold, count: 26, reach: 760, weight: 500, at: 0.16, seconds: 0.8, size: 1.1 }),
    ],
  }),
)

/** Everybody has come: the sun returns behind them, gold flies from below, and a warm light stays. */
rig(/^UI\/recruit\/feast/, () => {
  // `sun` and `glow` share these two pictures, so the change from one clip to the other shows no
  // change of size or colour.
  const light = { picture: 'fx/glow', color: 0xffb45a, w: 1900, h: 1050 }
  const wheel = { picture: 'fx/rays', color: gold, w: 2300, h: 2300 }
  // `turned` is how many degrees the wheel still has to go when the sun appears; `round` is the
  // length in seconds of one breath of the light that stays.
  const [turned, round] = [14, 8]
  // `sun` ends at the numbers from which `glow` breathes: light 0.6, wheel 0.3, angle 0. Change
  // one end without the other and the picture jumps at the handover. The confetti comes from two
  // places, 560 to either side, four colours each; `toward` is 66 on the left and 114 on the
  // right, so both lean inwards. The seed differs by colour but is the same on both sides.
  return figure({
    sun: [
      piece(light, { fade: by([0, 0], [0.3, 0.95, 'sineOut'], [1.2, 0.6]) }),
      piece(wheel, { angle: by([0, -turned], [1.2, 0, 'sineOut']), fade: by([0, 0], [0.25, 0.7], [1.2, 0.3]) }),
      ring(gold, 2000, { seconds: 0.7 }, 'ring'),
      ring(cream, 1700, { at: 0.1, seconds: 0.7 }, 'burst'),
    ],
    glow: [
      piece(light, { fade: breath(round, 0.6, 0.45) }),
      piece(wheel, { angle: breath(round, 0, 10), fade: breath(round, 0.3, 0.2) }),
      rising({ color: cream, count: 26, width: 1500, height: 800, seconds: round, size: 1.2 }),
    ],
    confetti: [-1, 1].flatMap(side =>
      [gold, cream, 0xff7a5a, 0x6fb4ff].map((color, i) =>
        group(
          'cannon',
          [
            shards({
              color,
              count: 16,
              reach: 1150,
              toward: 90 + side * 24,
              open: 56,
              weight: 900,
              seconds: 1.9,
              size: 1.3,
              seed: i + 3,
            }),
          ],
          {},
          { x: side * 560, y: -330 },
        ),
      ),
    ),
  })
})

/** What leaks from below a closed card: the rarer it is, the more. */
function leak(quality: number): Piece[] {
  // `quality` is an index into `lights`, so it has to be a whole number from 0 to 4; the `!` only
  // quiets the type checker.
  const color = lights[quality]!
  const leakSeconds = 2
  const glow = piece(
    { picture: 'fx/card_glow', color },
    { fade: breath(leakSeconds, 0.8, 1), scale: breath(leakSeconds, 1, 1.04) },
  )
  // Qualities 0 and 1 stop at the glow, so what follows can count on at least 2.
  if (quality < 2) return [glow]
  // The wheels grow with the quality: 540 for 2, 610 for 3, 680 for 4. The second wheel is drawn
  // at 0.94 of that.
  const size = 400 + quality * 70
  const leaking = (angle: number, to: number, scale = 1) =>
    piece(
      { picture: 'fx/card_rays', color, w: size * scale, h: size * scale },
      { angle: by([0, angle], [leakSeconds, to]), fade: breath(leakSeconds, 0.55, 0.9) },
    )
  // Two wheels of rays that end where the other one began.
  const wheels = [leaking(0, 8), leaking(-20, -28, 0.94)]
  const dust = { color: cream, width: 230, height: 330, seconds: leakSeconds }
  // Quality 2 gets 8 grains of dust and quality 3 gets 12. Only quality 4 goes on to the halo and
  // the 26 larger grains.
  if (quality < 4) return [...wheels, glow, rising({ ...dust, count: quality * 4 })]
  return [halo(color, 760, leakSeconds, 0.5, 0.8), ...wheels, glow, rising({ ...dust, count: 26, size: 1.4 })]
}

/**
 * The numbers are qualities as `leak` takes them. The paths stand without `UI/` in front and the
 * slash behind, which the loop below adds.
 */
const backs: Record<string, number> = {
  'gouzhuzhaomu/putongkabei': 1,
  'gouzhuzhaomu/xiyoukabei': 2,
  'gouzhuzhaomu/shishikabei': 3,
  'gouzhuzhaomu/ssrkabei': 4,
  'shenlingzhaomu/ptkb': 2,
  'shenlingzhaomu/cxykb': 4,
}
for (const [path, quality] of Object.entries(backs)) {
  // The closing slash keeps a path from also matching a longer name that begins the same way.
  rig(new RegExp(`^UI/${path}/`), () => figure({ animation: leak(quality) }))
}

/** The back rises, turns until only its edge is seen, and bursts into the light from which the face comes. */
function turning(picture: string, w: number, h: number): Piece[] {
  // The moment of the turn, on which the pieces below meet: the back goes out, the rim is
  // brightest, the blaze opens, and ring, sparks and shards start.
  const turnSeconds = 0.3
  // The back narrows to 0.02 of its width while it still grows in height. Its opacity holds at 1
  // until a thousandth of a second before the turn and then drops to 0; without that key it would
  // fade during the whole turn.
  const back = piece(
    { picture, solid: true, w, h },
    {
      scaleX: by([0, 1], [0.05, 0.96], [0.14, 1.08, 'sineOut'], [turnSeconds, 0.02, 'sineIn']),
      scaleY: by([0, 1], [0.05, 0.96], [0.16, 1.12, 'sineOut'], [turnSeconds, 1.18]),
      angle: by([0, 0], [0.08, -2.5], [turnSeconds, 3, 'sineIn']),
      fade: by([0, 1], [turnSeconds - 0.001, 1], [turnSeconds, 0]),
    },
  )
  // Turned by 90 degrees, the line stands upright, so its `scaleX` changes its height: from 184 to
  // 506. It stays unseen until 0.16.
  const rim = piece(
    { picture: 'fx/line', color: cream, angle: 90, w: 460, h: 30 },
    {
      fade: by([0, 0], [0.16, 0], [turnSeconds, 1], [turnSeconds + 0.12, 0]),
      scaleX: by([0.16, 0.4], [turnSeconds, 1.1, 'sineOut']),
    },
  )
  // It waits as a strip a tenth of its width, in place of the card's edge, and opens in 0.12
  // seconds. The last key, 0.78, is a plain number that equals the end of the sheen, `turnSeconds`
  // + 0.48; whoever changes `turnSeconds` has to move it too.
  const blaze = piece(
    { picture: 'fx/card_glow', color: cream },
    {
      scaleX: by([0, 0.1], [turnSeconds, 0.1], [turnSeconds + 0.12, 1.06, 'sineOut']),
      scaleY: by([0, 1.1], [turnSeconds + 0.12, 1.06]),
      fade: by([0, 0], [turnSeconds - 0.04, 0], [turnSeconds, 1], [turnSeconds + 0.1, 0.95], [0.78, 0, 'sineOut']),
    },
  )
  // Only the back and the sheen follow `w` and `h`; halo, rim, blaze and ring have fixed sizes for
  // both kinds of card. The face is not among the pieces.
  return [
    halo(gold, 420, 0.9, 0, 0.7),
    back,
    rim,
    blaze,
    piece(
      { picture: 'fx/sheen', w, h },
      { fade: by([turnSeconds + 0.14, 0], [turnSeconds + 0.24, 1, 'sineOut'], [turnSeconds + 0.48, 0, 'sineIn']) },
    ),
    ring(cream, 520, { at: turnSeconds, seconds: 0.4 }),
    sparks({ color: gold, count: 20, reach: 250, weight: 520, at: turnSeconds, seconds: 0.6 }),
    shards({ color: gold, count: 9, reach: 230, weight: 800, at: turnSeconds, seconds: 0.6, size: 0.7 }),
  ]
}
rig(/^UI\/shenlingzhaomu\/fanka\//, () => figure({ fanka: turning('battle/hero/back', god.w, god.h) }))
rig(/^UI\/gouzhuzhaomu\/gouzhufanka\//, () => figure({ fanka: turning('base/card/bg_tongyongcard', 183, 246) }))

/** One of the rarest: the sky goes dark, then it is day. `k` is the card's size against a god's. */
function rarest(k: number): Piece[] {
  // The longest pieces last this long. The dust starts at 0.2 and gets the remaining 1.1 seconds,
  // so it ends with them.
  const seconds = 1.3
  // `k` changes sizes and never times, so both kinds of card keep the same rhythm.
  return [
    dusk(night, 1500 * k, { seconds: 0.9 }, 0.9),
    piece(
      { picture: 'fx/flare', scale: 0 },
      {
        scale: by([0, 0.1], [0.14, 0.62 * k, 'backOut'], [seconds, 0.76 * k]),
        angle: by([0, 0], [seconds, 26]),
        fade: by([0, 0.7], [0.5, 0.8], [seconds, 0]),
      },
    ),
    rays(gold, 1100 * k, { seconds }, 0.8),
    beam(cream, 300 * k, 1200 * k, { seconds: 0.7 }),
    ring(gold, 1300 * k, { at: 0.04, seconds: 0.6 }, 'ring'),
    ring(gold, 900 * k, { at: 0.14, seconds: 0.6 }, 'burst'),
    piece(
      { picture: 'fx/splinters', solid: true, scale: 0 },
      {
        scale: by([0, 0.2], [seconds, 1.1 * k, 'expoOut']),
        fade: by([0, 1], [0.5, 1], [seconds, 0]),
        angle: by([0, 0], [seconds, 9]),
      },
    ),
    rising({
      color: cream,
      count: 30,
      width: 420 * k,
      height: 620 * k,
      at: 0.2,
      seconds: seconds - 0.2,
      size: 1.3 * k,
    }),
  ]
}
rig(/^UI\/shenlingzhaomu\/cxycx\//, () => figure({ chaoxiyou: rarest(1) }))
// 1.66 is about the width of a big card against a god's: 308 / 186.
rig(/^UI\/gouzhuzhaomu\/ssrcx\//, () => figure({ chaoxiyou: rarest(1.66) }))

/** What stays round an open card. */
function framed({ w, h }: typeof god, quality: number): Piece[] {
  const color = lights[quality]!
  const round = 3
  // The upper end of the breath rises with the quality: 0.64 for 2, 0.81 for 3, 0.98 for 4. A
  // quality above 4 would pass 1.
  const rim = edge(color, w, h, breath(round, 0.35, 0.3 + quality * 0.17))
  // Lamps begin at quality 3, in its own colour; at 4 they are cream, which stands out from the
  // golden rim.
  const lamps = quality < 3 ? [] : [runners(quality < 4 ? color : cream, w - 8, h - 8, quality - 1, round)]
  // Dust is for quality 4 alone. Its grains follow the card's width: 1.54 for a big card, 0.93 for
  // a god's.
  const dust =
    quality < 4
      ? []
      : [rising({ color: cream, count: 12, width: w * 1.1, height: h * 1.1, seconds: round, size: w / 200 })]
  return [rim, ...lamps, ...dust]
}
/**
 * Each entry also names its clip, because the rarest frame is played as `biankuang` and the others
 * as `animation`.
 */
const frames: Record<string, [animation: string, quality: number]> = {
  'gouzhuzhaomu/xiyoupz/xypz': ['animation', 2],
  'gouzhuzhaomu/shishipz/sspz': ['animation', 3],
  'gouzhuzhaomu/ssrpz/cxypz': ['biankuang', 4],
}
for (const [path, [animation, quality]] of Object.entries(frames)) {
  rig(new RegExp(`^UI/${path}$`), () => figure({ [animation]: framed(bigCard, quality) }))
}
rig(/^UI\/shenlingzhaomu\/cxypz\//, () => figure({ biankuang: framed(god, 4) }))

/** Something is dealt: light falls into its cell and leaves a pane on which the thing stands. */
const panes: Record<string, number> = { ptyl: 0x6f96e8, xyyl: 0x35c8ff, ssyl: 0xe070ff, csyl: 0xffb92e }
for (const [name, color] of Object.entries(panes)) {
  // The pattern has no end, so whatever begins with the name gets this figure; no name here may
  // therefore be the beginning of another. Pane and glow end at 0.45 and 0.35 instead of 0, which
  // is the light that stays under the thing.
  rig(new RegExp(`^UI/zhyl/${name}`), () =>
    figure({
      animation: [
        group('pane', [edge(color, 204, 300, by([0, 0], [0.1, 1], [0.6, 0.45]))], {
          scale: by([0, 0.7], [0.16, 1.06, 'sineOut'], [0.3, 1]),
        }),
        piece({ picture: 'fx/glow', color, w: 330, h: 430 }, { fade: by([0, 0], [0.08, 1], [0.6, 0.35, 'sineOut']) }),
        beam(color, 240, 620, { seconds: 0.4 }),
        ring(color, 340, { at: 0.06, seconds: 0.36 }, 'ring'),
        sparks({ color: cream, count: 12, reach: 190, weight: 380, at: 0.08, seconds: 0.5 }),
      ],
    }),
  )
}
