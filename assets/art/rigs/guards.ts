// What lies on a hero for a while: shields, seals and weaknesses, his main stat, equipment that is on watch.
import { rig } from '#engine'
import {
  breath,
  by,
  dusk,
  edge,
  figure,
  flash,
  group,
  halo,
  type Key,
  type Piece,
  piece,
  rays,
  ring,
  rune,
  sign,
} from './pieces'
import { gathering, rising, runners, shards, smoke, sparks } from './swarms'
import { tones } from './tones'

/**
 * Answers paths under battle/ with figures: named animations, each a list of pieces moved by keys
 * of time, value and sometimes an easing. Shields and seals are built by one function each and
 * differ only in what they are given; their entrances end at the values from which idle breathes,
 * so the two join without a jump. Stat signs take glyph and colour from a digit in the path. The
 * flames of revenge and combo end at the stretch they began with and can repeat.
 */
const { white, cream, gold, ember, red, violet, blue, teal, green, ash } = tones

/** The dome rests at this strength, so that one state goes over into the next. */
const restingStrength = 0.42

/**
 * Each animation makes its own dome with its own fade and scale. In born it stays hidden until
 * 0.18, while the sparks gather, and then opens with the flash. Both born and hit end at
 * restingStrength and scale 1, where idle starts; change one and the others must follow.
 */
function shield(color: number, light: number) {
  const dome = (fade: Key[], scale: Key[]) => piece({ picture: 'fx/dome', color }, { fade, scale })
  return figure({
    born: [
      gathering({ color: light, count: 14, reach: 240, seconds: 0.3, seed: 2 }),
      dome(
        by([0, 0], [0.18, 0], [0.24, 1], [0.5, restingStrength]),
        by([0, 0.6], [0.18, 0.7], [0.32, 1.06, 'sineOut'], [0.5, 1]),
      ),
      flash(light, 330, { at: 0.18, seconds: 0.24 }),
    ],
    idle: [dome(breath(2.4, restingStrength, 0.6), by([0, 1], [2.4, 1]))],
    hit: [
      dome(
        by([0, 1], [0.05, 1], [0.32, restingStrength]),
        by([0, 0.94], [0.05, 0.94], [0.16, 1.05, 'sineOut'], [0.32, 1]),
      ),
      flash(white, 210, { seconds: 0.18 }),
      ring(light, 330, { seconds: 0.32 }, 'ring'),
      sparks({ color: light, count: 10, reach: 200, weight: 500, at: 0.04, seconds: 0.32, seed: 6 }),
    ],
    die: [
      dome(by([0, 1], [0.06, 1], [0.16, 0]), by([0, 1], [0.06, 1.02], [0.16, 1.2])),
      flash(white, 300, { seconds: 0.2 }),
      shards({ color: light, solid: false, count: 18, reach: 260, at: 0.05, seconds: 0.55, seed: 7, size: 1.1 }),
    ],
  })
}
rig(/^battle\/shield_physical\//, () => shield(blue, 0xbfe0ff))
rig(/^battle\/shield_total\//, () => shield(gold, cream))

/**
 * The size is the width at which the sign's picture rests, in the same units as w and h. The veil
 * colours the smoke under it, and the glyph completes the picture's name after "fx/sign_".
 */
interface Seal {
  glyph: string
  color: number
  /** what it lies on */
  w: number
  h: number
  size: number
  veil: number
}

/** Falls on its owner like a stamp, stays as a quiet sign, breaks and falls off. */
function seal({ glyph, color, w, h, size, veil }: Seal) {
  // Sign pictures are 160 wide, so size / 160 is the resting scale. Idle passes no scale and
  // relies on this default.
  const mark = (fade: Key[], scale: Key[] = [[0, size / 160]]) =>
    piece({ picture: `fx/sign_${glyph}`, color }, { fade, scale })
  // The smoke is a little wider and lower than what it covers: about 210 by 239 on a seat of 191
  // by 266.
  const ground = (fade: Key[]) =>
    piece({ picture: 'fx/smoke', color: veil, solid: true, w: w * 1.1, h: h * 0.9 }, { fade })
  // For a seat this is 112 / 160 = 0.7. The sign falls from 1.54 to 0.64 at 0.12, springs to 0.74
  // and rests at 0.7 from 0.28. The edge, ring and sparks wait for that same 0.12, the moment of
  // impact, so move these times together.
  const full = size / 160
  // What enter ends with, idle begins with: 0.7 for ground and sign, 0.3 for the edge.
  return figure({
    enter: [
      ground(by([0, 0], [0.2, 0.7])),
      mark(
        by([0, 0], [0.08, 1], [0.5, 0.7]),
        by([0, full * 2.2], [0.12, full * 0.92, 'sineIn'], [0.2, full * 1.06], [0.28, full]),
      ),
      edge(color, w, h, by([0, 0], [0.12, 0], [0.13, 1], [0.5, 0.3])),
      ring(color, w * 1.7, { at: 0.12, seconds: 0.34 }),
      sparks({ color, count: 9, reach: w * 0.8, at: 0.12, seconds: 0.36, seed: 4 }),
    ],
    idle: [ground(by([0, 0.7], [2.2, 0.7])), mark(breath(2.2, 0.7, 0.95)), edge(color, w, h, breath(2.2, 0.3, 0.55))],
    exit: [
      ground(by([0, 0.7], [0.3, 0])),
      mark(by([0, 1], [0.06, 1], [0.14, 0]), by([0, full], [0.14, full * 1.25])),
      flash(white, w * 0.9, { seconds: 0.16 }),
      shards({ color, solid: false, count: 10, reach: w * 0.8, at: 0.05, seconds: 0.42, seed: 5, size: 0.8 }),
    ],
  })
}
/**
 * Shared by the three seals that cover a whole seat; the fourth lies on something smaller and
 * brings its own measures.
 */
const seat = { w: 191, h: 266, size: 112 }
// These patterns have no closing slash or end mark, so any path that begins this way matches.
rig(/^battle\/buff\/fengjin/, () => seal({ ...seat, glyph: 'padlock', color: red, veil: 0x2a0a1c }))
rig(/^battle\/buff\/wfjg/, () => seal({ ...seat, glyph: 'broken-shield', color: violet, veil: 0x1c0c3a }))
rig(/^battle\/buff\/lhzs/, () => seal({ ...seat, glyph: 'crossed-chains', color: teal, veil: 0x06262e }))
rig(/^battle\/buff\/jinzhi/, () => seal({ w: 154, h: 210, size: 84, glyph: 'cancel', color: red, veil: 0x2a0a1c }))

/**
 * The place in this list is the digit in the path, so the order matters.
 */
const stats = [
  { glyph: 'biceps', color: 0xff9a7a },
  { glyph: 'brain', color: 0x7fc4ff },
  { glyph: 'wingfoot', color: 0x8ff0b8 },
]
/**
 * A missing, unreadable or too high number gives the first entry: "2" finds the wingfoot, "7"
 * falls back to the biceps.
 */
const statOf = (n: string | undefined) => stats[Number(n)] ?? stats[0]!

/** In place of the sign of the main stat, 24 wide. */
rig(/^battle\/sxtx\/mainstat_(\d)/, ([, n]) => {
  const { glyph, color } = statOf(n)
  // 0.175 of the sign's picture. The trigger swells to 2.2 times that, about 62 wide, and comes
  // back to the scale at which the loop starts.
  const signScale = 28 / 160
  const mark = (scale: Key[]) => piece({ picture: `fx/sign_${glyph}`, color, solid: true }, { scale })
  return figure({
    animation: [halo(color, 44, 2, 0.35, 0.7), mark(breath(2, signScale, signScale * 1.08))],
    trigger: [
      flash(color, 90, { seconds: 0.4 }),
      mark(by([0, signScale], [0.1, signScale * 2.2, 'sineOut'], [0.5, signScale])),
      sparks({ color, count: 10, reach: 80, seconds: 0.45 }),
    ],
  })
})
// The pattern before this one wants a digit right after "mainstat_", so it does not catch these
// paths.
rig(/^battle\/sxtx\/mainstat_trgger_(\d)/, ([, n]) => {
  const { glyph, color } = statOf(n)
  return figure({
    animation: [
      dusk(0x070b1a, 320, { seconds: 0.7 }),
      rays(color, 560, { seconds: 0.8 }, 0.3),
      flash(color, 340, { seconds: 0.4 }),
      ring(color, 460, { seconds: 0.45 }),
      edge(color, 191, 266, by([0, 1], [0.1, 1], [0.6, 0]), by([0, 0.96], [0.6, 1.08, 'sineOut'])),
      sign(glyph, color, 150, { seconds: 0.7 }),
      rising({ color, count: 12, width: 180, height: 260, seconds: 0.7 }),
    ],
  })
})

/** What a figure's revenge looks like beside its force. */
rig(/^battle\/revenge\/revengeeffect_(\d+)/, ([, figureId]) => {
  // Odd ids are violet, 2 is gold and every other even id is red: 3 gives violet, 4 gives red.
  const color = Number(figureId) % 2 ? violet : figureId === '2' ? gold : red
  // The seconds tell when the flame stands highest, not how long it lasts; all share a loop of
  // 1.2. With different peaks the three do not flicker in step.
  const flame = (x: number, w: number, seconds: number) =>
    piece(
      { picture: 'fx/flame', color, x, w, h: w * 1.7, y: w * 0.5 },
      {
        scaleY: by([0, 0.9], [seconds, 1.15], [1.2, 0.9]),
        fade: breath(1.2, 0.6, 1),
      },
    )
  return figure({ animation: [halo(color, 90, 1.2), flame(-9, 26, 0.5), flame(9, 26, 0.7), flame(0, 36, 0.6)] })
})

/** Somebody takes up another part in the game. */
rig(/^battle\/revenge\/shenfenzhuanhuan\//, () =>
  figure({
    animation: [
      rune(gold, 130, { seconds: 0.8 }),
      flash(white, 150, { at: 0.12, seconds: 0.3 }),
      ring(gold, 170, { at: 0.12 }, 'burst'),
      sparks({ color: gold, count: 10, reach: 100, at: 0.12, seconds: 0.5 }),
    ],
  }),
)

rig(/^battle\/herospirit_spell\//, () =>
  figure({
    animation: [
      rune(green, 200, { seconds: 0.8 }),
      flash(green, 260, { seconds: 0.36 }),
      rising({ color: green, count: 12, width: 130, height: 210, seconds: 0.8 }),
    ],
  }),
)

/** Round the box of a skill that goes off by itself. */
rig(/^battle\/skill_ready\//, () => figure({ animation: [halo(teal, 70, 1.2), runners(white, 34, 34, 2, 1.2)] }))

/** Behind the combo number: the longer it is, the hotter it burns. */
rig(/^battle\/combo\/xhgx$/, () => {
  // Steps 0, 1 and 2 give 3, 5 and 7 tongues. The row is centred on x = 0, and its spacing shrinks
  // from 34 to 24 as the tongues grow. At step 2 the middle one is 66 wide and the outermost, at
  // 72 from the middle, about 44.
  const fire = (step: number): Piece[] => {
    const color = [blue, gold, ember][step]!
    const tongues = Array.from({ length: 3 + step * 2 }, (_, i) => {
      const x = (i - 1 - step) * (34 - step * 5)
      const size = 38 + step * 14 - Math.abs(x) * 0.3
      // Scatters the heights without a random source: the remainders run 0, 2, 4, 1, 3 and repeat,
      // giving peaks from 1 to 1.33.
      const high = 1 + ((i * 7) % 5) / 12
      return piece(
        { picture: 'fx/flame', color, x, y: 12 + step * 8, w: size, h: size * 1.7 },
        {
          scaleY: by([0, 0.9], [0.3, high], [0.55, 0.95], [0.85, high * 1.08], [1.2, 0.9]),
          fade: breath(1.2, 0.65, 1),
        },
      )
    })
    // Step 0 counts as false, so the shortest combo burns without rising sparks.
    return [
      halo(color, 150 + step * 50, 1.2),
      ...tongues,
      ...(step
        ? [rising({ color: cream, count: 5 + step * 4, width: 110 + step * 20, height: 120, seconds: 1.2, size: 0.6 })]
        : []),
    ]
  }
  // The names carry the steps: the plain one is the coolest, animation3 the hottest.
  return figure({ animation: fire(0), animation2: fire(1), animation3: fire(2) })
})

/** A card that is made out of nothing, or not. */
rig(/^battle\/card_generate\//, () =>
  figure({
    success: [
      gathering({ color: gold, count: 16, reach: 230, seconds: 0.36 }),
      group('seal', [rune(gold, 230, { seconds: 0.7 })]),
      edge(gold, 154, 210, by([0, 0], [0.3, 0], [0.34, 1], [0.8, 0]), by([0, 0.9], [0.34, 1.05], [0.8, 1.1])),
      flash(white, 320, { at: 0.32, seconds: 0.3 }),
      sparks({ color: gold, count: 14, reach: 200, at: 0.34, seconds: 0.46 }),
    ],
    fail: [
      gathering({ color: ash, count: 12, reach: 200, seconds: 0.36 }),
      flash(red, 220, { at: 0.32, seconds: 0.18 }),
      shards({ color: 0x9db0e8, count: 14, reach: 170, at: 0.34, seconds: 0.46 }),
      smoke(0x2a3358, 240, { at: 0.32, seconds: 0.48 }),
    ],
  }),
)
