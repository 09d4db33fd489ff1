// The ladder's emblems and what turns while opponents are looked for.
import { clip, opacity, rig, sprite, track } from '#engine'
import { breath, by, figure, flash, halo, type Key, type Piece, piece, rays, ring } from './pieces'
import { sparks } from './swarms'
import { tones } from './tones'

/**
 * Draws the ladder's emblems and the lights of the search for a match. The emblem is built by hand
 * from nodes and tracks, since its wings and shield move apart from each other inside one root;
 * the rest is put together from pieces by figure. Entrances come with a loop that goes on after
 * them. Turning pieces make whole turns, and the lights of the band and the chevrons are placed
 * from the same countdownY.
 */
const { white, cream, gold, teal } = tones

/** The wings open, then the shield falls before them. */
rig(/^UI\/ladder\/duanwei\/duanwei(\d)$/, ([, league]) => {
  // The nodes, the fall in enter and the swaying in loop all use these heights, so a change here
  // moves everything together.
  const rest = { wings: 52, shield: 16 }
  const wings = opacity('wings', { y: rest.wings }, sprite('picture', { picture: `ladder/wings_${league}` }))
  const shield = opacity('shield', { y: rest.shield }, sprite('picture', { picture: `ladder/shield_${league}` }))
  // The shield is given after the wings and so lies in front. The root's own opacity fades both at
  // once.
  const root = opacity('emblem', {}, wings, shield)
  // Single keys that set opacities and the wings' width to their resting values. Loop and exit
  // begin with them, so they do not depend on how far enter had come.
  const still = [
    track(root, 'value', [0, 255]),
    track(wings, 'value', [0, 255]),
    track(shield, 'value', [0, 255]),
    track(wings.node, 'scaleX', [0, 1]),
  ]
  // In enter the wings spread from a quarter of their width and overshoot. The shield stays hidden
  // until 0.24, drops from y 196 to 16 by 0.5, is pressed to 0.95 on landing and settles at 0.62.
  // Loop returns to its first heights at 3.2, so it repeats without a jump.
  return {
    root: root.node,
    clips: {
      enter: clip(
        track(root, 'value', [0, 255]),
        track(root.node, 'scale', [0, 1]),
        track(wings, 'value', [0, 0], [0.16, 255]),
        track(wings.node, 'scaleX', [0, 0.25], [0.42, 1, 'backOut']),
        track(shield, 'value', [0, 0], [0.24, 0], [0.34, 255]),
        track(shield.node, 'y', [0.24, rest.shield + 180], [0.5, rest.shield, 'sineIn']),
        track(shield.node, 'scale', [0.24, 1.25], [0.5, 0.95, 'sineIn'], [0.62, 1]),
      ),
      loop: clip(
        ...still,
        track(wings.node, 'y', [0, rest.wings], [1.6, rest.wings + 5, 'sineInOut'], [3.2, rest.wings, 'sineInOut']),
        track(shield.node, 'y', [0, rest.shield], [1.6, rest.shield + 3, 'sineInOut'], [3.2, rest.shield, 'sineInOut']),
      ),
      exit: clip(
        ...still,
        track(root.node, 'scale', [0, 1], [0.3, 1.15, 'sineIn']),
        track(root, 'value', [0, 255], [0.12, 255], [0.3, 0]),
      ),
    },
  }
})

/** Somebody has climbed: light breaks out behind his emblem. */
rig(/^UI\/ladder\/rise$/, () =>
  figure({
    animation: [
      flash(cream, 900, { seconds: 0.35 }),
      rays(gold, 1100, { seconds: 1.6 }, 0.8),
      ring(gold, 1100, { seconds: 0.6 }),
      ring(cream, 900, { at: 0.05, seconds: 0.5 }, 'burst'),
      sparks({ color: gold, count: 30, reach: 560, weight: 380, seconds: 1.1, size: 1.6 }),
    ],
  }),
)

/** The sun behind a rank, with rays that turn. */
rig(/^UI\/ladder\/flag\//, () =>
  figure({
    animation: [
      piece(
        { picture: 'fx/rays', color: gold, scale: 1.7 },
        { angle: by([0, 0], [60, 360]), fade: breath(6, 0.25, 0.4) },
      ),
      piece({ picture: 'ladder/sun', solid: true }, {}),
    ],
  }),
)

/**
 * A whole turn ends where it began, which lets the animation repeat unseen; -1 turns the other
 * way.
 */
const turning = (seconds: number, way: 1 | -1 = 1) => by([0, 0], [seconds, 360 * way])

/** Round a player who has no rank to show. */
rig(/^UI\/ladder\/ladder_ring\//, () =>
  figure({
    animation: [rays(gold, 620, { seconds: 0.8 }), ring(cream, 560, { seconds: 0.7 })],
    loop: [piece({ picture: 'fx/rune', color: gold, scale: 1.25 }, { angle: turning(40), fade: breath(4, 0.3, 0.5) })],
  }),
)

/** Where the seconds are counted, in the middle of a band. */
const countdownY = -74
/**
 * The band reaches 105 to either side of the countdown: from 31 down to -179.
 */
const edges = { upper: countdownY + 105, lower: countdownY - 105 }

/** Lights that cross the screen along the band. */
rig(/^UI\/matchReady\/pipei_line$/, () => {
  // One crossing takes 1.1 seconds from its start at "at", with fades of 0.2 at both ends. The
  // light is at zero opacity when it sets out and when it arrives, so its jump back is not seen.
  const line = (y: number, from: number, to: number, at: number) =>
    piece(
      { picture: 'fx/line', color: teal, y, scaleX: 1.6 },
      { x: by([at, from], [at + 1.1, to]), fade: by([at, 0], [at + 0.2, 0.9], [at + 0.9, 0.9], [at + 1.1, 0]) },
    )
  return figure({
    animation: [
      line(edges.upper, -1200, 1200, 0),
      line(edges.lower, 1200, -1200, 0.3),
      line(edges.upper, 1200, -1200, 1),
      line(edges.lower, -1200, 1200, 1.3),
    ],
  })
})
rig(/^UI\/matchReady\/ring_tringle$/, () => {
  const corner = (angle: number, i: number) => {
    const turn = (angle * Math.PI) / 180
    // Turns the point 200 above the countdown by the angle: 0 gives (0, 126), 90 gives (-200,
    // -74). The chevron's picture points up and turns by the same angle, so each one points
    // outward.
    const place = { x: -200 * Math.sin(turn), y: countdownY + 200 * Math.cos(turn), angle, scale: 0.5 }
    // The breaths last 1.2, 1.4, 1.6 and 1.8 seconds, so the four glow out of step.
    return piece({ picture: 'fx/chevron', color: gold, ...place }, { fade: breath(1.2 + i * 0.2, 0.3, 1) })
  }
  return figure({ animation: [0, 90, 180, 270].map(corner) })
})
rig(/^UI\/matchReady\/matchingNode\/ring_loop$/, () =>
  figure({
    animation: [
      piece({ picture: 'match/ring', solid: true }, { angle: turning(6, -1) }),
      piece({ picture: 'fx/rune', color: gold, scale: 0.78 }, { angle: turning(6), fade: breath(6, 0.4, 0.6) }),
    ],
  }),
)
/** Waves of light round the ring, like beats of a drum: two, then a pause. */
function drum(): Piece {
  // Ten pairs of beats, 1.2 seconds apart: 0 and 0.26, 1.2 and 1.46, up to 10.8 and 11.06.
  const beats = Array.from({ length: 10 }, (_, i) => [i * 1.2, i * 1.2 + 0.26]).flat()
  // A wave lasts 0.9 seconds unless the next beat cuts it short: the first ends at 0.25, the
  // second at 1.16. The gap of 0.01 keeps the keys in rising order, since one piece plays all the
  // waves.
  const wave = (at: number, next: number) => ({ at, end: Math.min(at + 0.9, next - 0.01) })
  // The last beat has no follower, so the end of the loop, 12, stands in for it.
  const waves = beats.map((at, i) => wave(at, beats[i + 1] ?? 12))
  return piece(
    { picture: 'fx/wave', color: gold },
    {
      scale: waves.flatMap(({ at, end }): Key[] => [
        [at, 1.5],
        [end, 2.05, 'sineOut'],
      ]),
      fade: waves.flatMap(({ at, end }): Key[] => [
        [at, 0.55],
        [end, 0],
      ]),
    },
  )
}
// The drum's cycle and the rune's turn both last 12 seconds and start over together; keep them
// equal.
rig(/^UI\/matchReady\/readyNode\/ring_pipei$/, () =>
  figure({
    animation: [
      flash(white, 420),
      ring(cream, 620, { seconds: 0.6 }),
      rays(gold, 760, { seconds: 0.9 }),
      sparks({ color: cream, count: 26, reach: 420, seconds: 0.8 }),
    ],
    loop: [drum(), halo(gold, 420), piece({ picture: 'fx/rune', color: gold, scale: 0.9 }, { angle: turning(12) })],
  }),
)
