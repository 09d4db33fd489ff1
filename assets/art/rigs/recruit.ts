// The pools of the recruit window: who or what waits before the sun, and how the sun opens when something is drawn.
import { type Clip, clip, type Node, node, Opacity, opacity, rig, sprite, type Track, track } from '#engine'
import { by, flash, group, type Key, type Piece, piece, ring } from './pieces'
import { gathering, rising } from './swarms'
import { tones } from './tones'

const { white, cream, gold } = tones

/**
 * scene() takes picture, frame and tint out and hands all the rest to the node as its properties,
 * so a field added here lands on the node too unless it is taken out there. floating() and
 * opening() read y again as the height to which they add.
 */
interface Performer {
  picture: string
  x: number
  y: number
  scale: number
  /** Those behind are darker. */
  tint?: number
  angle?: number
  frame?: string
}

interface Pool {
  performers: Performer[]
  /** What is given for a draw flies into the sun. */
  price: string
  clouds: string
  /** How much of its time the opening takes. */
  haste: number
}

/** From far to near. */
const gods: Performer[] = [
  { picture: 'god/unarmed/宙斯', x: -352, y: -8, scale: 0.62, tint: 0xa99ce0 },
  { picture: 'god/unarmed/阿努比斯', x: 352, y: -8, scale: 0.62, tint: 0xa99ce0 },
  { picture: 'god/unarmed/伊西斯', x: -198, y: -58, scale: 0.78, tint: 0xe0d6f6 },
  { picture: 'god/unarmed/索尔', x: 198, y: -58, scale: 0.78, tint: 0xe0d6f6 },
  { picture: 'god/unarmed/哪吒', x: 0, y: -66, scale: 0.94 },
]

const blade = (id: number, x: number, y: number, angle: number, scale: number, tint: number = white): Performer => ({
  picture: `card_big/${id}`,
  frame: 'base/quality/card_quailty_4',
  x,
  y,
  angle,
  scale,
  tint,
})
/**
 * The pairs are mirrored in x and angle: 14 stands at -352 turned by 15, 167 at 352 turned by -15.
 * The middle one comes last and so lies over its neighbours.
 */
const weapons = [
  blade(14, -352, 0, 15, 0.6, 0x9ec8d8),
  blade(167, 352, 0, -15, 0.6, 0x9ec8d8),
  blade(134, -192, 26, 7, 0.72, 0xdcf0f4),
  blade(305, 192, 26, -7, 0.72, 0xdcf0f4),
  blade(77, 0, 20, 0, 0.92),
]

/**
 * A haste of 0.5 turns the opening of 1.5 s into one of 0.75 s for the gold pool.
 */
const pools: Record<'gods' | 'cards' | 'gold', Pool> = {
  gods: { performers: gods, price: 'kit/ticket_4777779', clouds: 'popup/recruit/clouds_1', haste: 1 },
  cards: { performers: weapons, price: 'kit/ticket_4666669', clouds: 'popup/recruit/clouds_3', haste: 1 },
  gold: {
    performers: [{ picture: 'recruit/hoard', x: 0, y: -36, scale: 1 }],
    price: 'kit/coin_gold',
    clouds: 'popup/recruit/clouds_5',
    haste: 0.5,
  },
}

/** Seconds of one round at rest; everything in it ends where it began. */
const roundSeconds = 12
/** How far out the seals lie, across and up. */
const sealDistance = 243
/**
 * Sign across, sign up, colour. The order counts, since struck is read by the same index, for the
 * light and for its ring: the first seal, at (-243, 243), is lit first, at 0.3 s. Both lists need
 * the same length.
 */
const seals = [
  [-1, 1, 0x6fb4ff],
  [1, 1, 0x5fe6c4],
  [1, -1, 0xff7a5a],
  [-1, -1, 0xffc04a],
] as const

/** Up and down, each in a time of its own. */
function floating(one: Node, { y }: Performer, i: number): Track {
  // Two, three or four rises in a round, so that neighbours don't move in step. A whole number of
  // rises gives an odd number of keys, and the last lies at y again, which closes the round. For i
  // = 1 there are seven keys, 2 s apart: y, y + 7, y and so on up to 12 s.
  const rounds = 2 + (i % 3)
  const keys = Array.from({ length: rounds * 2 + 1 }, (_, n): Key => {
    const time = (n / (rounds * 2)) * roundSeconds
    return [time, y + (n % 2 ? 7 : 0), 'sineInOut']
  })
  return track(one, 'y', ...keys)
}

function scene({ performers, price, clouds }: Pool) {
  const shown = performers.map(({ picture, frame, tint = white, ...place }) => {
    const { node: art } = sprite('art', { picture, color: tint })
    const made = node(
      'performer',
      place,
      art,
      frame ? sprite('frame', { picture: frame, color: tint, w: 308, h: 420 }) : null,
    )
    // The fade belongs to the whole performer, so picture and frame vanish together. Its value
    // runs from 0 to 255, while the fades of pieces in offering() run from 0 to 1.
    return { node: made, fade: made.add(Opacity) }
  })
  const rays = sprite('rays', { picture: 'bg/rays', w: 2200, h: 2200 }).node
  const lights = seals.map(([x, y, color]) =>
    opacity(
      'seal',
      { x: x * sealDistance, y: y * sealDistance },
      sprite('light', { picture: 'fx/glow', color, w: 380, h: 380, light: true }),
    ),
  )
  const gate = node('gate', {}, sprite('ring', { picture: 'recruit/gate', w: 760, h: 760 }), ...lights)
  const sun = sprite('sun', { picture: 'bg/sun', w: 1200, h: 1200 }).node
  const banks = sprite('clouds', { picture: clouds, y: -302 }).node
  return { shown, rays, lights, gate, sun, banks, price }
}

type Scene = ReturnType<typeof scene>

/**
 * The tracks with a single key look idle, but they put back what an opening leaves on the same
 * nodes: rays at scale 1.25, the gate at 1.24 and performers at opacity 0.
 */
function rest({ performers }: Pool, { shown, rays, lights, gate, sun, banks }: Scene): Track[] {
  // The rays are the one thing that doesn't come back to its first value. The round closes without
  // a jump only if their picture looks the same when turned by 33.75 degrees.
  return [
    track(rays, 'angle', [0, 0], [roundSeconds, 33.75]),
    track(rays, 'scale', [0, 1]),
    track(gate, 'angle', [0, 0], [roundSeconds / 2, 5, 'sineInOut'], [roundSeconds, 0, 'sineInOut']),
    track(gate, 'scale', [0, 1]),
    track(
      sun,
      'scale',
      [0, 1],
      [roundSeconds / 4, 1.03, 'sineInOut'],
      [roundSeconds / 2, 1, 'sineInOut'],
      [roundSeconds * 0.75, 1.03, 'sineInOut'],
      [roundSeconds, 1, 'sineInOut'],
    ),
    track(banks, 'x', [0, 0], [roundSeconds / 2, 36, 'sineInOut'], [roundSeconds, 0, 'sineInOut']),
    ...lights.map(light =>
      track(light, 'value', [0, 70], [roundSeconds / 2, 130, 'sineInOut'], [roundSeconds, 70, 'sineInOut']),
    ),
    ...shown.flatMap(({ node, fade }, i) => [floating(node, performers[i]!, i), track(fade, 'value', [0, 255])]),
  ]
}

/** When the seals of the four lands light up, one after the other. */
const struck = [0.3, 0.46, 0.6, 0.72]
const openSeconds = 1.24
const endSeconds = 1.5

/**
 * Each track sets out from the value with which a round at rest begins, such as 70 for the seals,
 * so a change there is needed here too. The times are those for a haste of 1; hastened() shortens
 * them afterwards.
 */
function opening({ performers }: Pool, { shown, rays, lights, gate, sun }: Scene): Track[] {
  // Everyone lifts by 16, then sinks to 430 below their place, each 0.03 s after the one before.
  // The last of five is late by 0.12 s: faded out at 0.82 s, it stops at 0.84 s, so nobody is seen
  // to stop.
  const sinking = shown.flatMap(({ node, fade }, i) => {
    const { y } = performers[i]!
    const late = i * 0.03
    return [
      track(node, 'y', [0, y], [0.1 + late, y + 16, 'sineOut'], [0.72 + late, y - 430, 'sineIn']),
      track(fade, 'value', [0, 255], [0.45 + late, 255], [0.7 + late, 0]),
    ]
  })
  // The key 0.02 s before a seal is struck holds it at 70; without it the light would creep up
  // from the start. The first stays at 70 until 0.28 s, is full at 0.3 s, sinks to 200 by 0.6 s
  // and is full again at 1.5 s.
  return [
    track(rays, 'angle', [0, 0], [0.3, -4, 'sineOut'], [endSeconds, 150, 'sineIn']),
    track(rays, 'scale', [0, 1], [openSeconds, 1.25, 'sineIn']),
    track(gate, 'angle', [0, 0], [0.22, 9, 'sineOut'], [openSeconds, -190, 'sineIn'], [endSeconds, -260]),
    track(gate, 'scale', [0, 1], [0.3, 0.97, 'sineInOut'], [openSeconds, 1.24, 'sineIn']),
    track(sun, 'scale', [0, 1], [0.5, 0.9, 'sineInOut'], [0.56, 1.02, 'sineOut'], [openSeconds, 1.5, 'sineIn']),
    ...lights.map((light, i) =>
      track(
        light,
        'value',
        [0, 70],
        [struck[i]! - 0.02, 70],
        [struck[i]!, 255],
        [struck[i]! + 0.3, 200],
        [endSeconds, 255],
      ),
    ),
    ...sinking,
  ]
}

/** The price rises from the button and is gone in the sun; then the light comes out of it. */
function offering(price: string): Piece[] {
  // The price fades out in the last 0.04 s before this moment, and flash, ring and flare start
  // from it. It has to lie between 0.3 and 0.8, the fixed keys around it, or the keys get out of
  // order.
  const arrivalSeconds = 0.52
  const offered = group(
    'price',
    [piece({ picture: 'fx/glow', color: gold, w: 190, h: 190 }, {}), piece({ picture: price, solid: true }, {})],
    {
      x: by([0, 160], [0.18, 250, 'sineOut'], [arrivalSeconds, 0, 'sineIn']),
      y: by([0, -390], [0.3, 60, 'sineOut'], [arrivalSeconds, 0, 'sineInOut']),
      angle: by([0, 0], [arrivalSeconds, -300, 'sineIn']),
      scale: by([0, 1.2], [0.16, 2.3, 'sineOut'], [arrivalSeconds, 0.5, 'sineIn']),
      fade: by([0, 1], [arrivalSeconds - 0.04, 1], [arrivalSeconds, 0]),
    },
  )
  const flare = piece(
    { picture: 'fx/flare', scale: 0 },
    {
      scale: by([arrivalSeconds, 0.1], [0.8, 0.42, 'sineOut'], [openSeconds, 1.5, 'sineIn'], [endSeconds, 1.8]),
      angle: by([arrivalSeconds, 0], [endSeconds, 40]),
      fade: by([arrivalSeconds, 0], [arrivalSeconds + 0.06, 0.8], [openSeconds, 1]),
    },
  )
  const dazzle = piece(
    { picture: 'fx/glow', color: cream, scale: 0 },
    { scale: by([0.9, 1], [openSeconds, 15, 'sineIn']), fade: by([0.9, 0], [openSeconds, 1]) },
  )
  return [
    offered,
    flash(cream, 520, { at: arrivalSeconds, seconds: 0.3 }),
    ring(gold, 900, { at: arrivalSeconds, seconds: 0.4 }),
    group(
      'struck',
      struck.map((at, i) => ring(seals[i]![2], 1150, { at, seconds: 0.6 }, 'ring')),
      { fade: by([0, 0.45]) },
    ),
    gathering({ color: cream, count: 46, reach: 860, at: 0.3, seconds: 0.9, size: 1.7 }),
    flare,
    dazzle,
  ]
}

/** One stage for both states: what is shown at rest is what moves when the sun opens. */
function stage(pool: Pool, names: [rest: string, open: string]) {
  const made = scene(pool)
  const dust = rising({ color: 0xffe6b0, count: 16, width: 1100, height: 640, seconds: roundSeconds / 2, size: 0.8 })
  const idle = node('idle', {}, dust.node)
  const pieces = offering(pool.price)
  const called = node('called', { active: false }, ...pieces.map(({ node }) => node))
  const { rays, gate, sun, banks, shown } = made
  // From back to front: performers sink behind the clouds, and the light of the opening lies over
  // everything.
  const root = node('stage', {}, rays, gate, sun, ...shown.map(({ node }) => node), idle, banks, called)
  // Each state sets both switches, so dust and offering are not left on together, whichever state
  // was played before.
  const seen = (isOpening: boolean) => [track(idle, 'active', [0, !isOpening]), track(called, 'active', [0, isOpening])]
  const clips: Record<string, Clip> = {
    [names[0]]: clip(...seen(false), ...rest(pool, made), ...twice(dust.moves)),
    [names[1]]: clip(
      ...seen(true),
      ...hastened(pool.haste, [...opening(pool, made), ...pieces.flatMap(({ moves }) => moves)]),
    ),
  }
  return { root, clips }
}

/**
 * With a share of 0.5, the moment 0.3 s shows what the move has at 0.6 s, and an end of 1.5
 * becomes 0.75. The share must not be 0, as time is divided by it.
 */
const hastened = (share: number, moves: readonly Track[]): Track[] =>
  moves.map(({ end, pose }) => ({ end: end * share, pose: (time: number) => pose?.(time / share) }))

/** Plays in the first half of a round and again in the second. */
function twice(moves: readonly Track[]): Track[] {
  // The dust is made for 6 s, half a round. The remainder takes 7 s back to 1 s, and 12 s to 0,
  // where the next round starts as well.
  return moves.map(({ pose }) => ({ end: roundSeconds, pose: (time: number) => pose?.(time % (roundSeconds / 2)) }))
}

/** What lies below drawn cards: the same land when everybody has left, at dusk. */
rig(/^UI\/recruit\/ground_(\d)$/, ([, pool]) => {
  const rays = sprite('rays', { picture: 'bg/rays', w: 2200, h: 2200 }).node
  const gate = sprite('gate', { picture: 'recruit/gate', w: 900, h: 900 }).node
  const banks = sprite('clouds', { picture: `popup/recruit/clouds_${pool}`, y: -317 }).node
  const root = node(
    'ground',
    {},
    sprite('sky', { picture: `popup/bg_recruit_${pool}`, w: 2200, h: 990, y: -30 }),
    rays,
    gate,
    banks,
    opacity('dusk', { value: 140 }, sprite('dark', { picture: 'kit/scrim', w: 3200, h: 1800 })),
  )
  return {
    root,
    clips: {
      animation: clip(
        track(rays, 'angle', [0, 0], [2 * roundSeconds, 33.75]),
        track(gate, 'angle', [0, 40], [roundSeconds, 50, 'sineInOut'], [2 * roundSeconds, 40, 'sineInOut']),
        track(banks, 'x', [0, 0], [roundSeconds, 40, 'sineInOut'], [2 * roundSeconds, 0, 'sineInOut']),
      ),
    },
  }
})

// The second folder is part of the pattern because other effects, such as jgdh and fanka, lie
// beside it. Of the two names the first is the state at rest; for the gold pool that is loop, and
// animation opens the sun.
rig(/^UI\/shenlingzhaomu\/slzm\//, () => stage(pools.gods, ['daiji', 'guochang']))
rig(/^UI\/gouzhuzhaomu\/gzzm\//, () => stage(pools.cards, ['daiji', 'guochang']))
rig(/^UI\/jinbizhaomu\//, () => stage(pools.gold, ['loop', 'animation']))
