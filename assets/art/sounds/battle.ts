// Cards on wood, blows, fire and glass: what is heard at a battle's table.
import { soundFamily } from '#engine'
import { type Note, play, rustle, soften, triangle } from './synthesis'

/** Noise: from when, how long, how loud, and how bright. */
type Breath = [at: number, seconds: number, loud: number, bright: number]

interface Heard {
  notes?: Note[]
  breaths?: Breath[]
}

/** Something heavy hits the table. */
const thud = (at: number, pitch: number, loud: number): Note => ({
  at,
  seconds: 0.2,
  pitch,
  to: pitch * 0.45,
  loud,
  attack: 0.004,
})
/** Glass and gold ring on. */
const ring = (at: number, pitch: number, loud: number, seconds = 0.4): Note[] =>
  [1, 2.76, 5.4].map((part, i) => ({ at, seconds: seconds / (i + 1), pitch: pitch * part, loud: loud / (i + 1) }))

/**
 * Weight makes a blow deeper, louder and longer at once: at 1.5 the first thud starts at pitch 100
 * instead of 150, with loudness 0.75 instead of 0.5. The first breath begins 0.05 before the
 * thuds, as the swing before the hit.
 */
function blow(weight: number): Heard {
  return {
    notes: [thud(0.05, 150 / weight, 0.5 * weight), thud(0.05, 74 / weight, 0.4 * weight)],
    breaths: [
      [0, 0.09, 0.9, 0.12],
      [0.05, 0.1 * weight, 1.6, 0.6],
    ],
  }
}

/**
 * A tone that climbs from 320 to 1300 leads in, and thud and ring fall together at 0.2, while the
 * noise starts just before them. The climb is the same for every weight; only the hit grows.
 */
function spell(weight: number): Heard {
  return {
    notes: [
      { seconds: 0.26, pitch: 320, to: 1300, loud: 0.12, attack: 0.5 },
      thud(0.2, 190 / weight, 0.36 * weight),
      ...ring(0.2, 880 / weight, 0.14 * weight),
    ],
    breaths: [[0.18, 0.2 * weight, 0.9, 0.25]],
  }
}

/** Beside the clicks of the interface. */
const volume = 0.55

/**
 * The keys go unescaped into a pattern below, so they may hold only plain letters, digits and
 * underscores. Each sound needs at least one note or breath, because its length is taken from
 * them.
 */
const sounds: Record<string, Heard> = {
  ui_draw: { breaths: [[0, 0.12, 0.8, 0.5]], notes: [{ at: 0.08, seconds: 0.05, pitch: 900, to: 500, loud: 0.1 }] },
  ui_play: { breaths: [[0, 0.16, 0.9, 0.22]] },
  ui_land: { breaths: [[0, 0.05, 1.4, 0.6]], notes: [thud(0, 170, 0.42)] },
  ui_discard: { breaths: [[0, 0.1, 0.6, 0.3]], notes: [thud(0.08, 130, 0.16)] },
  ui_equip: { notes: [...ring(0, 1240, 0.16), ...ring(0.07, 1660, 0.12), thud(0, 150, 0.3)] },
  ui_burn: {
    breaths: [
      [0, 0.9, 1.1, 0.08],
      [0.1, 0.5, 0.4, 0.7],
    ],
  },
  ui_crack: {
    breaths: [0, 0.3, 0.6].map((at): Breath => [at, 0.06, 1.6, 0.7]),
    notes: [0, 0.3, 0.6].map(at => thud(at, 240, 0.24)),
  },
  ui_shatter: {
    breaths: [[0, 0.34, 1.4, 0.8]],
    notes: [thud(0, 110, 0.5), ...[0, 0.05, 0.11, 0.2].flatMap((at, i) => ring(at, 1900 + i * 430, 0.1, 0.3))],
  },
  ui_attack: blow(1),
  ui_attack_big: blow(1.5),
  ui_magicATK: spell(1),
  ui_magicATK_big: spell(1.5),
  ui_heal: { notes: [523, 659, 784, 1047].map((pitch, i) => ({ at: i * 0.06, seconds: 0.4, pitch, loud: 0.26 })) },
  ui_win_small: { notes: [...ring(0, 784, 0.3), ...ring(0.09, 1175, 0.36, 0.7)] },
  ui_lose_small: {
    notes: [392, 311].map((pitch, i) => ({ at: i * 0.13, seconds: 0.4, pitch, loud: 0.4, wave: triangle })),
  },
}

for (const [name, { notes = [], breaths = [] }] of Object.entries(sounds)) {
  // A note without a start begins at 0. In ui_equip the second ring starts at 0.07 and lasts 0.4,
  // so the whole sound takes 0.47.
  const ends = [...notes.map(({ at = 0, seconds }) => at + seconds), ...breaths.map(([at, length]) => at + length)]
  const seconds = Math.max(...ends)
  soundFamily(new RegExp(`^base/sound/${name}$`), () => ({
    seconds,
    // Everything goes into one buffer before it is softened, and the volume comes last, so it
    // scales the finished mix. A breath is spread into the arguments, which ties the order of its
    // four numbers to that of rustle.
    samples: rate => {
      const samples = new Float32Array(Math.ceil(seconds * rate))
      for (const note of notes) play(samples, rate, note)
      for (const breath of breaths) rustle(samples, rate, ...breath)
      return soften(samples).map(sample => sample * volume)
    },
  }))
}
