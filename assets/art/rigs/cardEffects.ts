// Cards and equipment with an effect of their own: battle/card/card_ID/card_ID, and what follows the number.
import { rig } from '#engine'
import { judgement } from './moments'
import {
  beam,
  breath,
  by,
  dusk,
  edge,
  figure,
  flash,
  group,
  halo,
  later,
  type Piece,
  piece,
  rays,
  ring,
  rune,
  scrim,
  sign,
  slash,
} from './pieces'
import { thrownSign } from './shots'
import { gathering, rising, runners, shards, smoke, sparks } from './swarms'
import { tones } from './tones'

const { white, cream, gold, ember, red, violet, blue, teal, green } = tones

type Manner = 'strike' | 'storm' | 'fire' | 'shadow' | 'blessing'

/**
 * `effected` uses all three fields; `equipped` ignores the manner, and `watch` reads only the
 * colour.
 */
interface Look {
  glyph: string
  color: number
  manner: Manner
}

/**
 * Keyed by the card's number as it stands in the path. A number that is not listed is still drawn,
 * with the look of `unknown`.
 */
const cards: Record<string, Look> = {
  14: { glyph: 'bow-arrow', color: gold, manner: 'strike' },
  15: { glyph: 'lightning-storm', color: 0x9ab8ff, manner: 'storm' },
  16: { glyph: 'spear-feather', color: teal, manner: 'strike' },
  17: { glyph: 'cloak-dagger', color: violet, manner: 'strike' },
  27: { glyph: 'fire-gem', color: green, manner: 'blessing' },
  28: { glyph: 'ring-box', color: violet, manner: 'shadow' },
  29: { glyph: 'scroll-unfurled', color: ember, manner: 'fire' },
  35: { glyph: 'ring', color: gold, manner: 'blessing' },
  36: { glyph: 'shiny-apple', color: gold, manner: 'blessing' },
  37: { glyph: 'enrage', color: red, manner: 'fire' },
  38: { glyph: 'lightning-storm', color: 0x9ab8ff, manner: 'storm' },
  40: { glyph: 'spider-web', color: violet, manner: 'shadow' },
  44: { glyph: 'snake-bite', color: green, manner: 'shadow' },
  45: { glyph: 'lightning-dissipation', color: 0xc8b0ff, manner: 'storm' },
  46: { glyph: 'jester-hat', color: violet, manner: 'shadow' },
  48: { glyph: 'soul', color: green, manner: 'shadow' },
  49: { glyph: 'spartan-helmet', color: gold, manner: 'blessing' },
  51: { glyph: 'anvil-impact', color: ember, manner: 'fire' },
  134: { glyph: 'telescopic-baton', color: gold, manner: 'strike' },
  167: { glyph: 'trident', color: blue, manner: 'strike' },
}
/**
 * Paths of the signs in use, one for each card, so a sign shared by two cards, such as that of 15
 * and 38, appears twice.
 */
export const signs = Object.values(cards).map(({ glyph }) => `fx/sign_${glyph}`)
const unknown: Look = { glyph: 'star-swirl', color: gold, manner: 'blessing' }

/** What the hero feels on whom it falls. The blow comes at 0.1 s: first one sees what it is. */
const manners: Record<Manner, (color: number) => Piece[]> = {
  // The white slash is shorter and ends sooner than the coloured one on the same line, so it reads
  // as the hot core of the cut. The ring and the sparks start a little later, as its result.
  strike: color => [
    slash(color, -60, 460, { at: 0.1, seconds: 0.32 }),
    slash(white, -60, 380, { at: 0.1, seconds: 0.22 }),
    flash(color, 380, { at: 0.1, seconds: 0.3 }),
    ring(color, 400, { at: 0.14 }),
    sparks({ color, count: 14, reach: 230, toward: -60, open: 80, at: 0.13 }),
  ],
  storm: color => judgement(color),
  // Five flames, highest in the middle: 300 at x 0, about 239 at 38 and 182 at 74. The middle one
  // is last in the list and gold. Their anchor is near the foot, so `scaleY` makes them grow
  // upwards. Each starts its rise slightly after the one before, and the fifth peaks at 0.36 s;
  // the delay must stay small enough for that key to come before the fixed one at 0.44.
  fire: color => [
    smoke(0x2a1410, 300, { at: 0.2, seconds: 0.7 }),
    ...[-74, 74, -38, 38, 0].map((x, i) =>
      piece(
        {
          picture: 'fx/flame',
          color: i === 4 ? gold : color,
          anchorY: 0.05,
          x,
          y: -130,
          w: 96,
          h: 300 - Math.abs(x) * 1.6,
        },
        {
          scaleY: by(
            [0, 0],
            [0.06 + i * 0.02, 0.1],
            [0.24 + i * 0.03, 1.1, 'sineOut'],
            [0.44, 0.9],
            [0.72, 0, 'sineIn'],
          ),
          fade: by([0, 0], [0.06, 0.9], [0.55, 0.9], [0.72, 0]),
        },
      ),
    ),
    flash(color, 300, { at: 0.1, seconds: 0.4 }),
    rising({ color: cream, count: 16, width: 200, height: 300, at: 0.1, seconds: 0.65 }),
  ],
  // The gathering takes 0.34 s, and the flash at 0.3 and the burst at 0.32 start just as it
  // closes, so the drawn-in sparks seem to set them off.
  shadow: color => [
    smoke(0x0e0820, 330, { seconds: 0.8 }, 0.85),
    gathering({ color, count: 16, reach: 230, seconds: 0.34 }),
    flash(color, 300, { at: 0.3, seconds: 0.3 }),
    ring(color, 330, { at: 0.32 }, 'burst'),
  ],
  // Nothing strikes here: beam, rays and rising light all begin at once, and the edge round the
  // hero has faded by 0.7 s.
  blessing: color => [
    beam(color, 250, 440, { seconds: 0.7 }),
    rays(color, 420, { seconds: 0.8 }, 0.5),
    rising({ color: cream, count: 14, width: 190, height: 280, seconds: 0.8 }),
    edge(color, 191, 266, by([0, 0], [0.12, 1], [0.7, 0])),
  ],
}

/**
 * The dusk comes first as a backdrop and the sign last; both get the same 0.75 s, so the sign does
 * not outlive the dark it stands on.
 */
const effected = ({ glyph, color, manner }: Look): Piece[] => [
  dusk(0x070b1a, 290, { seconds: 0.75 }),
  ...manners[manner](color),
  sign(glyph, cream, 130, { seconds: 0.75 }),
]

/** A weapon is taken up: its sign flies into its place. */
const equipped = ({ glyph, color }: Look): Piece[] => [
  dusk(0x070b1a, 260, { seconds: 0.7 }),
  rune(color, 240, { seconds: 0.7 }),
  flash(color, 260, { at: 0.1, seconds: 0.3 }),
  sign(glyph, cream, 120, { seconds: 0.7 }),
  sparks({ color, count: 12, reach: 170, at: 0.12 }),
]

/** A weapon is on watch: small, at the badge where it hangs. */
const watch = ({ color }: Look): Piece[] => [halo(color, 110, 1.8, 0.3, 0.7), runners(cream, 46, 46, 2, 1.8)]

/** For cards that move: the whole table sees it. What gathers first falls 0.1 s after `wait`. */
const great = (look: Look, wait: number): Piece[] => [
  scrim(wait + 1.2, 0.6),
  ...(wait
    ? [
        halo(look.color, 700, wait, 0, 0.7),
        gathering({ color: look.color, count: 40, reach: 700, seconds: wait, size: 1.6 }),
      ]
    : []),
  ...later(wait, [
    rays(look.color, 1100, { seconds: 1.2 }, 0.6),
    group('great', effected(look), {}, { scale: 2.2 }),
    ring(look.color, 1200, { at: 0.12, seconds: 0.5 }),
  ]),
]

/** Most are taken up once; these stay on watch at the badge, or do both one after the other. */
const watching = ['15', '16', '36']
/**
 * These have a clip for being taken up and another for the watch. 17 and 28 have only this pair,
 * while 36 also keeps the plain `equiped` clip, which is its watch.
 */
const twoStages = ['17', '28', '36']
/**
 * Equipment whose rig also carries the blow, as `effected`, beside the clips for wearing it.
 */
const triggered = ['14', '15', '27', '36']

// `kind` is whatever follows the second number, and it decides which clips the rig offers. The
// clip names are keys that the players of these rigs ask for, so their spelling, `equiped` and
// `suoer_hit` included, must stay.
rig(/^battle\/card\/card_(\d+)\/card_\d+(.*)$/, ([, id, kind]) => {
  const look = cards[id!] ?? unknown
  // A function, because each piece carries a node of its own: `small` needs two separate sets for
  // its two clips.
  const blow = () => effected(look)
  switch (kind) {
    case '_equiped':
      // A condition that fails spreads `false`, which adds no key. Card 14 gets `equiped` and
      // `effected`; card 17 gets `equiped1` and `equiped2` only.
      return figure({
        ...(id !== '17' && id !== '28' && { equiped: watching.includes(id!) ? watch(look) : equipped(look) }),
        ...(twoStages.includes(id!) && { equiped1: equipped(look), equiped2: watch(look) }),
        ...(triggered.includes(id!) && { effected: blow() }),
      })
    case '_effected':
    case '_2':
      return figure({ effected: blow() })
    // Only 51 waits: its light gathers for 1.7 s and the blow falls at 1.8. Card 28 plays the same
    // kind of scene at once, under the clip name `effected`.
    case '_dynamic':
      // The forge strikes when the targets' equipment shakes.
      return figure(id === '28' ? { effected: great(look, 0) } : { animation: great(look, id === '51' ? 1.7 : 0) })
    case 'big':
      return figure({ animation: great(look, 0) })
    case 'small':
      return figure({ animation: blow(), suoer_hit: blow() })
  }
  // Reached with an empty suffix or one that the switch does not know. For these three the plain
  // path is a sign in flight, not an effect on a hero.
  if (!kind && ['15', '16', '28'].includes(id!)) return thrownSign(look.glyph, look.color)
  // The web has no blow. Both fades share a period of 2.4 s, so web and edge swell together.
  if (id === '40') {
    return figure({
      animation: [
        piece({ picture: 'fx/sign_spider-web', color: violet, w: 190, h: 190 }, { fade: breath(2.4, 0.35, 0.6) }),
        edge(violet, 191, 266, breath(2.4, 0.2, 0.5)),
      ],
    })
  }
  // The common case, also for unlisted cards: one blow as `animation`. Only 44 goes on, to
  // separate clips for its user, its target and the target's card.
  if (id !== '44') return figure({ animation: blow() })
  return figure({
    self: [
      dusk(0x062a1c, 320, { seconds: 0.6 }),
      smoke(0x062a1c, 300, { seconds: 0.6 }),
      sign('snake-bite', look.color, 150, { seconds: 0.6 }),
    ],
    target: blow(),
    targetCard: [
      halo(green, 190, 0.6, 0, 1),
      smoke(0x062a1c, 230, { seconds: 0.6 }),
      shards({ color: green, solid: false, count: 8, reach: 110 }),
    ],
  })
})
