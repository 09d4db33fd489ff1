// Spirits that rise to a new level, become others, or are called.
import { clip, type Node, node, Opacity, opacity, rig, sprite, type Track, track } from '#engine'
import { beam, breath, by, figure, flash, halo, piece, ring } from './pieces'
import { rising, shards, sparks } from './swarms'
import { tones } from './tones'

const { white, cream, gold } = tones
const iceColor = 0x7fc8ff

/** A level more. */
rig(/^UI\/ylsj\/sjgx$/, () =>
  figure({
    animation: [
      flash(gold, 260, { seconds: 0.24 }),
      ring(gold, 300, { seconds: 0.4 }, 'ring'),
      beam(cream, 90, 260, { seconds: 0.3 }),
      sparks({ color: cream, count: 14, reach: 150, seconds: 0.5, size: 0.8 }),
    ],
  }),
)

/** What was gained lands at the end of the bar. */
rig(/^UI\/ylsj\/xgx$/, () =>
  figure({
    animation: [
      flash(iceColor, 120, { seconds: 0.24 }),
      sparks({ color: white, count: 8, reach: 60, seconds: 0.34, size: 0.5 }),
    ],
  }),
)

/** Experience on its way. */
rig(/^UI\/ylsj\/tuowei$/, () =>
  figure({
    animation: [
      halo(iceColor, 110, 0.3, 0.7, 1),
      halo(white, 44, 0.3, 0.9, 1),
      sparks({ color: iceColor, count: 10, reach: 60, seconds: 0.3001, size: 0.5, weight: 0 }),
    ],
  }),
)

/** The glass of the old one flies past, and the new one stands before the sun. */
rig(/^UI\/ylcs\/ylcs$/, () =>
  figure({
    animation: [
      piece(
        { picture: 'adventure/souls/reborn', solid: true, scale: 0 },
        {
          scale: by([0, 0.2], [0.36, 1.06, 'backOut'], [1.46, 1.12]),
          fade: by([0, 0], [0.1, 1], [1.1, 1], [1.46, 0]),
        },
      ),
      flash(white, 1500, { at: 0.12, seconds: 0.5 }),
      ring(gold, 1500, { at: 0.3, seconds: 0.6 }),
      piece(
        { picture: 'adventure/souls/splinters', solid: true, scale: 0 },
        {
          scale: by([0.16, 0.2], [0.6, 1, 'expoOut'], [1.46, 1.1]),
          fade: by([0.16, 0], [0.2, 1], [0.9, 1], [1.46, 0]),
        },
      ),
      rising({ color: cream, count: 30, width: 900, height: 800, at: 0.2, seconds: 1.26, size: 1.3 }),
    ],
  }),
)

/**
 * The index is the rarity, so white merely holds place 0: the loop below runs from 1 to 4 and ends
 * on the last entry. A fifth rarity needs another colour here before the loop may go further,
 * since the lookup asserts that it finds one.
 */
const tints = [white, 0xa9c2ea, 0x35c8ff, 0xe070ff, 0xffb92e]

/** A crystal breaks and lets its spirit go; the rarer he is, the brighter. */
for (let rarity = 1; rarity <= 4; rarity++) {
  const color = tints[rarity]!
  // Gives 1, 1.2, 1.4 and 1.6 for the four rarities. It stretches the crystal, the flash, the ring
  // and the reach of the shards alike, so they keep their proportions: at rarity 4 the flash is
  // 672 wide and the shards reach 416.
  const size = 0.8 + rarity * 0.2
  // Each pass of the loop has its own rarity, color and size, so the function builds the right
  // crystal whenever it is called.
  rig(new RegExp(`^UI/zhyl/break_${rarity}$`), () =>
    figure({
      animation: [
        piece(
          { picture: `adventure/souls/break_${rarity}`, solid: true, scale: 0 },
          {
            scale: by([0, 0.2], [0.5, 0.62 * size, 'expoOut']),
            fade: by([0, 1], [0.2, 1], [0.5, 0]),
          },
        ),
        flash(white, 420 * size, { seconds: 0.34 }),
        ring(color, 520 * size, { seconds: 0.5 }),
        shards({ color, count: 8 + rarity * 4, reach: 260 * size, seconds: 0.7, size: 0.8 }),
        ...(rarity < 4 ? [] : [beam(cream, 260, 900, { seconds: 0.7 }), ring(gold, 1100, { at: 0.1, seconds: 0.7 })]),
      ],
    }),
  )
}

/** Who sleeps in the valley: the rarest in the middle. */
const sleepers = [
  { id: 7, rarity: 1, x: -490, y: 52, scale: 0.46, angle: 9 },
  { id: 5, rarity: 2, x: 490, y: 52, scale: 0.46, angle: -9 },
  { id: 4, rarity: 3, x: -300, y: 70, scale: 0.66, angle: 5 },
  { id: 2, rarity: 4, x: 300, y: 70, scale: 0.66, angle: -5 },
  { id: 1, rarity: 4, x: 0, y: 74, scale: 0.88, angle: 0 },
]
/**
 * One round of everything that floats or drifts. Each of those tracks returns to its first value
 * at this second, so a round can follow another without a jump.
 */
const roundSeconds = 12
/**
 * At this second the sleepers reach 0 and the light reaches its full scale and opacity; the
 * earlier keys are fractions of it, so the whole burst stretches with this one number.
 */
const breaksAt = 0.6

/**
 * The valley and the ground of the recruits both move by these tracks, so the two scenes drift
 * alike. Both halves of the way ease in and out, which lets the clouds turn at 40 and the sparks
 * at 18 without a jerk.
 */
const drifting = (clouds: Node, sparkling: Node): Track[] => [
  track(clouds, 'x', [0, 0], [roundSeconds / 2, 40, 'sineInOut'], [roundSeconds, 0, 'sineInOut']),
  track(sparkling, 'y', [0, -12], [roundSeconds / 2, 18, 'sineInOut'], [roundSeconds, -12, 'sineInOut']),
]

/** They float before the moon; when somebody is called, their light grows until nothing else is seen. */
rig(/^UI\/zhyl\/zhyl$/, () => {
  // What is left of a sleeper after id and rarity is just the placing of its sprite. The mark
  // hangs on the crystal, so it tilts and floats along with it.
  const ones = sleepers.map(({ id, rarity, ...place }) => {
    const mark = sprite('quality', { picture: `base/quality/rare_${rarity}`, y: 222, scale: 1.5 })
    return sprite('sleeper', { picture: `adventure/souls/crystal_${id}`, ...place }, mark).node
  })
  // One opacity above all five lets a single track put them out together.
  const asleep = opacity('asleep', {}, ...ones)
  const sparkling = sprite('sparks', { picture: 'adventure/souls/sparks', w: 2000, h: 1125 }).node
  const clouds = sprite('clouds', { picture: 'popup/recruit/clouds_4', y: -300 }).node
  const light = sprite('light', { picture: 'fx/glow', color: 0xdff0ff, light: true, scale: 0 }).node
  // Only the animation moves this value. The other two clips hide the light through its scale of 0
  // instead.
  const shine = light.add(Opacity)
  const floating = ones.map((one, i) => {
    const { y } = sleepers[i]!
    // Two, three or four bobs in a round, so neighbours do not move in step. It has to stay a
    // whole number, or a crystal would not be back at its own height when the round ends.
    const rounds = 2 + (i % 3)
    // Even keys lie at the crystal's own y and odd ones 9 above. The first crystal has 2 bobs,
    // hence 5 keys at 0, 3, 6, 9 and 12 seconds with y at 52, 61, 52, 61, 52.
    const keys = Array.from({ length: rounds * 2 + 1 }, (_, n): [number, number, 'sineInOut'] => [
      (n / (rounds * 2)) * roundSeconds,
      y + (n % 2 ? 9 : 0),
      'sineInOut',
    ])
    return track(one, 'y', ...keys)
  })
  // Sets sleepers and light outright from second 0, because the animation leaves the sleepers at 0
  // and the light at scale 11. The loop asks for 0 and so keeps the valley empty after the burst;
  // it needs no floating, as nobody is seen.
  const seen = (value: number) => [track(asleep, 'value', [0, value]), track(light, 'scale', [0, 0])]
  return {
    root: node('valley', {}, sparkling, asleep, clouds, light),
    clips: {
      rest: clip(...seen(255), ...floating, ...drifting(clouds, sparkling)),
      animation: clip(
        track(asleep, 'value', [0, 255], [breaksAt * 0.6, 255], [breaksAt, 0]),
        track(light, 'scale', [0, 0.4], [breaksAt, 11, 'sineIn']),
        track(shine, 'value', [0, 0], [breaksAt * 0.4, 200], [breaksAt, 255]),
      ),
      loop: clip(...seen(0), ...drifting(clouds, sparkling)),
    },
  }
})

/** The slogan over the water: lights rise before it as they do from the crystals. */
rig(/^UI\/zhyl\/title$/, () =>
  figure({
    animation: [
      piece({ picture: 'fx/glow', color: gold, w: 900, h: 210 }, { fade: breath(3, 0.12, 0.4) }),
      piece({ picture: 'adventure/herospirit/title_4', solid: true }, { y: breath(3, -2, 2) }),
      rising({ color: cream, count: 14, width: 660, height: 110, seconds: 3, size: 0.9 }),
    ],
  }),
)

/** Below those who came: the valley at night, when all crystals are gone. */
rig(/^UI\/recruit\/ground_4$/, () => {
  // Sparks and clouds have the same pictures, sizes and places as in the valley above; change them
  // in both, or the scene shifts when one gives way to the other.
  const sparkling = sprite('sparks', { picture: 'adventure/souls/sparks', w: 2000, h: 1125 }).node
  const clouds = sprite('clouds', { picture: 'popup/recruit/clouds_4', y: -300 }).node
  const root = node(
    'ground',
    {},
    sprite('sky', { picture: 'popup/bg_recruit_4', w: 2200, h: 990, y: -30 }),
    clouds,
    opacity('night', { value: 170 }, sprite('dark', { picture: 'kit/scrim', w: 3200, h: 1800 })),
    sparkling,
  )
  return { root, clips: { animation: clip(...drifting(clouds, sparkling)) } }
})
