// Short effects of light. One figure serves all paths; its colour follows from the path, its clips from their names.

import { random, seedOf } from '#assets/art/core/random'
import { type Clip, clip, hex, type Node, node, Opacity, rig, sprite, type Track, track } from '#engine'

/** Clips that go on until something else is played. */
const loops = [
  'idle',
  'loop',
  'loop2',
  'hover',
  'lock',
  'enable',
  'selected',
  'card',
  'hero',
  'skill',
  'skill2',
  'boss',
  'equiped',
  'equiped1',
  'equiped2',
  '12jieduan',
  '3jieduan',
  'huihexingxing',
  'active_0',
]
/**
 * These names play the flash once. `animation` is among them, but `effect` gives it the breath
 * instead on paths that match `lasting`.
 */
const once = [
  'animation',
  'animation2',
  'animation3',
  'animation4',
  'born',
  'hit',
  'enter',
  'trigger',
  'success',
  'self',
  'target',
  'targetCard',
  'effected',
  'used',
  'click',
  '1',
  '2',
  '3',
]
/**
 * These names only let the light go out.
 */
const endings = ['exit', 'die', 'fail']

/**
 * The first row that matches wins, so the order matters: a path with both `buff` and `skill` turns
 * green, not violet. The words match anywhere in the path and by exact case, so `soldier` would
 * count as `die`.
 */
const colors: [words: RegExp, color: string][] = [
  [/fire|huo|hurt|hit_wl|damage|die|jinzhi/, '#FF7A4A'],
  [/heal|zhiliao|cure|buff/, '#71FFB4'],
  [/shield|water|bing/, '#7FC4FF'],
  [/mf|magic|spell|skill|vip/, '#C98AFF'],
]
const gold = '#FFD88C'

/** What shines as long as it is shown must not flash. */
const lasting = /daily_reward|exclusive/

/**
 * A path that matches no row becomes gold.
 */
const colorOf = (path: string) => hex(colors.find(([words]) => words.test(path))?.[1] ?? gold)

/**
 * The sprites of one effect. `shine` and `pulse` need an Opacity on glow, ring and burst before
 * they are called.
 */
interface Parts {
  root: Node
  glow: Node
  ring: Node
  burst: Node
}

/**
 * All keys are fractions of `seconds`, so a longer flash keeps its shape.
 */
function shine({ glow, ring, burst }: Parts, seconds: number): Track[] {
  const fade = (part: Node) => part.need(Opacity)
  // In a flash of 0.5 seconds the glow is brightest at 0.075 and largest at 0.15, and the burst is
  // gone at 0.4. All three opacities end at 0, so nothing stays behind when the clip is over.
  return [
    track(glow, 'scale', [0, 0.3], [seconds * 0.3, 1.1, 'sineOut'], [seconds, 0.8]),
    track(fade(glow), 'value', [0, 0], [seconds * 0.15, 230], [seconds, 0]),
    track(ring, 'scale', [0, 0.2], [seconds, 1.25, 'circIn']),
    track(fade(ring), 'value', [0, 255], [seconds * 0.6, 180], [seconds, 0]),
    track(burst, 'scale', [0, 0.4], [seconds * 0.7, 1.2, 'sineOut']),
    track(burst, 'angle', [0, 0], [seconds, 40]),
    track(fade(burst), 'value', [0, 0], [seconds * 0.2, 255], [seconds * 0.8, 0]),
  ]
}

/** Breathes; burst and ring rest unseen. */
function pulse({ glow, ring, burst }: Parts, seconds: number): Track[] {
  const fade = (part: Node) => part.need(Opacity)
  // Each track ends on the value it began with, so the loop has no visible seam. The ring's
  // constant scale and the burst's 0 look idle, but they clear away what a flash that was broken
  // off has left.
  return [
    track(glow, 'scale', [0, 0.86], [seconds / 2, 1, 'sineInOut'], [seconds, 0.86, 'sineInOut']),
    track(fade(glow), 'value', [0, 110], [seconds / 2, 190], [seconds, 110]),
    track(ring, 'scale', [0, 0.8], [seconds, 0.8]),
    track(fade(ring), 'value', [0, 90], [seconds / 2, 150], [seconds, 90]),
    track(fade(burst), 'value', [0, 0]),
  ]
}

function effect(path: string): { root: Node; clips: Record<string, Clip>; bones: Record<string, Node> } {
  const color = colorOf(path)
  // The name serves both as the node's name and as the picture's. Opacity starts at 0, so the
  // effect is unseen until a clip plays.
  const part = (name: string) => {
    const made = sprite(name, { picture: `fx/${name}`, color })
    made.node.add(Opacity, { value: 0 })
    return made.node
  }
  const parts = { glow: part('glow'), ring: part('ring'), burst: part('burst') }
  const root = node('light', {}, parts.glow, parts.ring, parts.burst)
  const whole = { root, ...parts }
  // The seed comes from the path, so a path keeps its length each time, while different paths do
  // not all flash in step. A draw between 0 and 1 gives 0.5 to 0.8 seconds.
  const seconds = 0.5 + random(seedOf(path))() * 0.3
  const flash = clip(...shine(whole, seconds))
  const breath = clip(...pulse(whole, 1.8))
  // It starts from 190 and 150, the peaks of glow and ring in `pulse`, because it cannot know
  // where in the breath it interrupts.
  const fading = clip(
    track(parts.glow.need(Opacity), 'value', [0, 190], [0.3, 0]),
    track(parts.ring.need(Opacity), 'value', [0, 150], [0.3, 0]),
  )
  const named = (names: string[], made: Clip) => names.map((name): [string, Clip] => [name, made])
  // With equal names the later entry wins. The `lasting` line therefore has to stay behind `once`,
  // or `animation` would flash there again. Both bone names lead to the root.
  return {
    root,
    clips: Object.fromEntries([
      ...named(loops, breath),
      ...named(once, flash),
      ...named(endings, fading),
      ...named(lasting.test(path) ? ['animation'] : [], breath),
    ]),
    bones: { root, 'root/js': root },
  }
}

rig(/^UI\/click_spine\//, () => {
  const ring = sprite('ring', { picture: 'fx/ring', color: hex(gold) })
  const spark = sprite('spark', { picture: 'fx/spark', color: 0xfff3cf })
  // The order follows the array: `fade[0]` belongs to the ring, `fade[1]` to the spark.
  const fade = [ring, spark].map(({ node: part }) => part.add(Opacity))
  return {
    root: node('click', {}, ring, spark),
    clips: {
      animation: clip(
        track(ring.node, 'scale', [0, 0.08], [0.32, 0.34, 'sineOut']),
        track(fade[0]!, 'value', [0, 200], [0.32, 0]),
        track(spark.node, 'scale', [0, 0.5], [0.1, 1], [0.32, 0.3]),
        track(fade[1]!, 'value', [0, 255], [0.32, 0]),
      ),
    },
  }
})

/** A trail that something flies with. */
rig(/^base\/animate\/funOpen\//, () => {
  const glow = sprite('glow', { picture: 'fx/glow', color: hex(gold), w: 90, h: 90 })
  const spark = sprite('spark', { picture: 'fx/spark', color: 0xfff3cf })
  // Only the spark turns, half a turn in half a second. The clip does not move the trail itself;
  // that is left to whatever carries it.
  return {
    root: node('trail', {}, glow, spark),
    clips: { animation: clip(track(spark.node, 'angle', [0, 0], [0.5, 180])) },
  }
})

rig(/^base\/animate\/tab_selected\//, () => {
  const plate = sprite('plate', { picture: 'kit/tab_selected', w: 168, h: 56 })
  // `backOut` goes a little beyond 1 before it settles, which gives the tab its snap.
  return { root: plate.node, clips: { animation: clip(track(plate.node, 'scale', [0, 0.94], [0.16, 1, 'backOut'])) } }
})

/** Sparks that light up one after the other. */
function twinkles(places: readonly (readonly [x: number, y: number])[], seconds: number, size: number) {
  const sparks = places.map(([x, y], i) => {
    const spark = sprite('spark', { picture: 'fx/spark', color: 0xfff3cf, x, y, scale: 0 }).node
    // Sparks start 0.4 seconds apart and wrap round at `seconds` - 1, so that the 0.9 seconds a
    // spark needs still fit before the end and its keys stay in order. With 3 seconds the sixth
    // would start at 2, and 2 % 2 puts it at 0, together with the first. `seconds` has to be
    // greater than 1.
    const from = (i * 0.4) % (seconds - 1)
    return {
      spark,
      tracks: [
        track(spark, 'scale', [0, 0], [from, 0], [from + 0.45, size, 'sineOut'], [from + 0.9, 0], [seconds, 0]),
        track(spark, 'angle', [0, 0], [seconds, 90]),
      ],
    }
  })
  const twinkle = clip(...sparks.flatMap(({ tracks }) => tracks))
  // Both names share one clip, so it makes no difference which of them is asked for.
  return { root: node('sparks', {}, ...sparks.map(({ spark }) => spark)), clips: { animation: twinkle, loop: twinkle } }
}

/** The rarest heroes shine along the edge of their tile. */
rig(/^UI\/superrace\//, () =>
  twinkles(
    [
      [-104, 150],
      [70, 158],
      [108, 40],
      [92, -150],
      [-40, -158],
      [-112, -30],
    ],
    3,
    0.9,
  ),
)

/** A card of the best qualities among those that can be picked. */
rig(/^base\/animate\/arena\/card_shine\//, () =>
  twinkles(
    [
      [-80, 70],
      [78, 100],
      [82, -40],
      [-40, 108],
      [-82, -60],
    ],
    2.6,
    0.8,
  ),
)

/** The air of the arena, behind what can be picked. */
rig(/^UI\/arenabuild_select\//, () =>
  twinkles(
    [
      [-430, 120],
      [150, 150],
      [440, 60],
      [-160, 20],
      [170, -60],
      [-420, -40],
      [420, 150],
    ],
    4,
    0.5,
  ),
)

/** A button that has something to give; its name stays readable. */
rig(/^UI\/btn_common_/, () =>
  twinkles(
    [
      [-68, 24],
      [70, -22],
      [30, 27],
      [-34, -27],
    ],
    2.4,
    0.55,
  ),
)

/** The chest of a reward: the second one can be opened, and hops. */
rig(/^UI\/rewarditem\/rewarditem(\d)/, ([, kind]) => {
  // The digit comes out of the path as text, hence the comparison with '2'. Any other digit gets
  // the resting chest.
  const ready = kind === '2'
  const glow = sprite('glow', { picture: 'fx/glow', color: 0xfff3cf, w: 96, h: 96 }).node
  const chest = sprite('chest', { picture: ready ? 'kit/chest_ready' : 'base/baseui/reward', w: 64, h: 64 }).node
  const spark = sprite('spark', { picture: 'fx/spark', color: 0xfff3cf, x: 24, y: 22, scale: 0 }).node
  const light = glow.add(Opacity, { value: 90 })
  // The chest has finished its hop at 0.4 and holds still until 1.6; that pause separates one hop
  // from the next when the clip repeats. The spark lights up within it, from 0.5 to 1.1.
  const hop = clip(
    track(light, 'value', [0, 90], [0.8, 220, 'sineInOut'], [1.6, 90, 'sineInOut']),
    track(chest, 'angle', [0, 0], [0.1, 7], [0.2, -7], [0.3, 5], [0.4, 0], [1.6, 0]),
    track(chest, 'y', [0, 0], [0.2, 5, 'sineOut'], [0.4, 0, 'sineIn'], [1.6, 0]),
    track(spark, 'scale', [0, 0], [0.5, 0], [0.8, 0.7, 'sineOut'], [1.1, 0], [1.6, 0]),
  )
  // The closed chest does not move; its light only rises from 90 to 130, where the ready one
  // reaches 220.
  const rest = clip(track(light, 'value', [0, 90], [0.8, 130, 'sineInOut'], [1.6, 90, 'sineInOut']))
  return { root: node('reward', {}, glow, chest, spark), clips: { animation: ready ? hop : rest } }
})

/** Stickers of the chat: they breathe in the picker and leap when they are sent. */
rig(/^UI\/dynamic_emoji\/dynamic_emoji_(\d+)/, ([, n]) => {
  const picture = sprite('sticker', { picture: `sticker/${n}`, w: 122, h: 122 }).node
  // The clips move the picture inside the root, so the root's own place and scale stay untouched.
  // `idle` ends at the scale it began with and can repeat; `animation` shrinks to 0 at 2.2, so the
  // sticker is gone afterwards.
  return {
    root: node('stickerRoot', {}, picture),
    clips: {
      idle: clip(track(picture, 'scale', [0, 1], [0.8, 1.04, 'sineInOut'], [1.6, 1, 'sineInOut'])),
      animation: clip(
        track(picture, 'scale', [0, 0], [0.25, 1.25, 'sineOut'], [0.4, 1, 'sineInOut'], [2, 1], [2.2, 0, 'sineIn']),
        track(picture, 'angle', [0, 0], [0.5, -8], [0.7, 8], [0.9, -6], [1.1, 0]),
      ),
    },
  }
})

/** Everything else that glows. */
rig(/./, match => effect(match.input!))
