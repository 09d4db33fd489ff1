// Cards: of paper in the shared pile, of light in the players' decks.

import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  mix,
  plate,
  rule,
  stroke,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { outline } from '#assets/art/core/palette'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { paintPublicCard, paperRim } from './publicCards'
import { paintObject, qualityHue } from './relief'
import { paintScene } from './scenes'

/**
 * The suits refer to this very object, and the painter of suits asks `suit.color === black`. A
 * copy with the same colours would be taken for red.
 */
const black = { main: '#1B2650', ink: ['#3A4E9C', '#1B2650', '#101736'] }
/** Black among words, which stand on dark ground. */
const blackOnDark = { ink: ['#FFFFFF', '#DCE6FF', '#A9BCEC'], edge: '#101736' }
const red = { main: '#C22B3A', ink: ['#E8505A', '#C22B3A', '#8C1430'] }
/** By the number of the suit: none, heart, diamond, spade, club. */
const suits = [
  { glyph: 'round-star', color: red },
  { glyph: 'hearts', color: red },
  { glyph: 'diamonds', color: red },
  { glyph: 'spades', color: black },
  { glyph: 'clubs', color: black },
]
/**
 * Both sizes have the same proportions, 308 / 154 = 420 / 210 = 2, so one factor taken from the
 * width serves both directions.
 */
const sizes = { card: [154, 210], card_big: [308, 420] } as const
family(/^(card|card_big)\/(\d+)$/, match => {
  const [w, h] = sizes[match[1] as keyof typeof sizes]
  return {
    w,
    h,
    paint: g => {
      const id = Number(match[2])
      const card = thing('card', id)
      if (card.isPublic) {
        // The public card is painted without being told a size, so the pen is scaled instead: by 1
        // for the small card and by 2 for the big one.
        g.scale(w / 154, w / 154)
        paintPublicCard(g, card, id)
        return
      }
      const hue = qualityHue(card.quality)
      const art = h * 0.7
      const k = w / 154
      // The shape of its frame.
      inside(g, plate(4 * k, 4 * k, w - 8 * k, h - 8 * k, 11 * k), () => {
        // The order makes the layers: scene, object, the fade over their lower edge, the ground
        // below, and last the rule and the diamond that cover the seam.
        paintScene(g, w, art, card.name, id)
        paintObject(g, card, id, w / 2, art * 0.49, art * 0.82)
        g.fillStyle = down(g, art * 0.8, art, [alpha(hue[3], 0), hue[3]])
        // The fade takes the last fifth of the art, from 117.6 to 147 on the small card. The extra
        // unit reaches under the ground that follows, so no gap shows between them.
        g.fillRect(0, art * 0.8, w, art * 0.2 + 1)
        g.fillStyle = down(g, art, h, [mix(hue[3], hue[2], 0.35), hue[3]])
        g.fillRect(0, art, w, h - art)
        rule(g, 12 * k, art - k, w - 24 * k, 0.9, 1.6 * k)
        diamond(g, w / 2, art, 3.6 * k, '#FFD88C')
      })
    },
  }
})

/** The art alone, on a small tile. */
family(/^card_face\/(\d+)$/, match => ({
  w: 90,
  h: 90,
  paint: (g, w) => {
    const id = Number(match[1])
    const card = thing('card', id)
    inside(g, plate(3, 3, w - 6, w - 6, 9), () => {
      paintScene(g, w, w, card.name, id)
      paintObject(g, card, id, w / 2, w / 2, w * 0.8)
    })
  },
}))

/** Only pictures on cards are named with a folder. */
const lookOf = (isBlack: boolean, folder?: string) =>
  isBlack && !folder ? blackOnDark : { ink: (isBlack ? black : red).ink, edge: '#FFF6DC' }
/** Suits as signs of their own, and numbers in the colour of their suit, under all names that screens use. */
family(/^(card\/|tips\/cardtips\/|base\/card\/)?suit_(\d)$/, match => ({
  w: 40,
  h: 40,
  paint: (g, w) => {
    // 0 is the star. A digit past the clubs, 5 to 9, falls back to hearts.
    const suit = suits[Number(match[2])] ?? suits[1]!
    // Without a folder `match[1]` is undefined: `suit_3` gets the pale ink for dark ground,
    // `card/suit_3` the dark ink with a cream edge.
    const { ink, edge } = lookOf(suit.color === black, match[1])
    glyph(g, suit.glyph, w / 2, w / 2, w * 0.92, { fill: ink, under: edge, underWidth: 30 })
  },
}))
const names: Record<string, string> = { 1: 'A', 11: 'J', 12: 'Q', 13: 'K' }
family(/^(card\/|tips\/cardtips\/|base\/card\/)?([br])_?(\d+)$/, match => ({
  w: 40,
  h: 40,
  paint: (g, w, h) => {
    const { ink, edge } = lookOf(match[2] === 'b', match[1])
    // Only four numbers have a letter and others show as they are: `card/b12` becomes Q, `r_7`
    // stays 7.
    letter(g, names[match[3]!] ?? match[3]!, w / 2, h / 2, {
      size: 34,
      weight: 900,
      font: serif,
      align: 'center',
      color: ink,
      outline: edge,
      maxWidth: w - 2,
    })
  },
}))

/** Backs: blue for the shared pile, violet for what players brought along. */
const backs = {
  shared: { ground: ['#3B56B8', '#1C2E74', '#0D1640'], disc: ['#2A3F96', '#101A48'] },
  built: { ground: ['#7A4CC0', '#3E2080', '#180C40'], disc: ['#5A34A6', '#1E1048'] },
}
family(/^(?:card\/(?:back|card_0_\d+)|card_0_\d+|kit\/card_back)$/, match => ({
  w: 154,
  h: 210,
  paint: (g, w, h) => {
    // Only a name that ends in `_2` is violet. `card_0_12` ends in `_12` and stays blue, as do
    // both names without a number.
    const look = match[0].endsWith('_2') ? backs.built : backs.shared
    const shape = plate(2, 2, w - 4, h - 4, 11)
    const x = w / 2
    const y = h / 2
    fill(g, shape, around(g, x, y, 0, 130, look.ground))
    inside(g, shape, () => {
      g.strokeStyle = alpha('#FFD88C', 0.18)
      // From each point on the top edge one line falls to the right and one to the left, both at
      // 45 degrees. The points therefore start and end well outside the card, from -180 to 342,
      // and the shape cuts off the rest.
      for (let i = -10; i < 20; i++) {
        g.beginPath()
        g.moveTo(i * 18, 0)
        g.lineTo(i * 18 + h, h)
        g.moveTo(i * 18, 0)
        g.lineTo(i * 18 - h, h)
        g.stroke()
      }
    })
    fill(g, disc(x, y, 50), around(g, x, y, 0, 50, look.disc))
    stroke(g, disc(x, y, 50), '#E0B062', 2)
    // Sixteen turns of 22.5 degrees make the full circle. Restoring the pen each time keeps the
    // turns from adding up. Long light rays alternate with short dark ones, and their feet at 24
    // touch the rim of the disc painted next.
    for (let i = 0; i < 16; i++) {
      g.save()
      g.translate(x, y)
      g.rotate((i * Math.PI) / 8)
      fill(g, new Path2D(`M-5-24L0${i % 2 ? -38 : -46}L5-24Z`), i % 2 ? '#FFD88C' : '#C08A48')
      g.restore()
    }
    fill(g, disc(x, y, 24), around(g, x, y - 6, 0, 26, ['#FFF7DC', '#F0B95C', '#9A5E26']))
    // A smaller disc in the dark of the ground, moved right and up, leaves a crescent of the
    // bright one.
    fill(g, disc(x + 7, y - 4, 17), look.disc[1]!)
    // The wide dark line goes first, and the narrower rim on the same path leaves 0.7 of it
    // showing on either side. The shape is inset by 2, half of the wide line, so nothing is cut
    // off at the edge of the picture.
    stroke(g, shape, outline.panel, 4)
    stroke(g, shape, across(g, 0, 0, w, h, paperRim), 2.6)
  },
}))
