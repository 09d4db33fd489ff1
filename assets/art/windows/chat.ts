// Chat: bubbles that point at their writer, stickers, and the banner of a trumpet.

import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  diamond,
  disc,
  down,
  fill,
  inside,
  type Pen,
  pixelScale,
  plate,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { gods } from '#assets/art/figures/gods'
import type { Mood } from '#assets/art/figures/Head'
import { paintGod } from '#assets/art/figures/named'
import { nineSlice } from '#assets/art/kit/nineSlice'
import { type Tone, tones } from '#assets/art/marks/looks'
import { family } from '#engine/assets/pictures'

const { blue, teal, gold, green, purple } = tones

/** The text lies 45 from the sides and 30 from top and bottom; the plate leaves room around itself for the tail. */
const bubbles: Record<string, [tone: Tone, crest?: string]> = {
  0: [teal],
  1: [blue],
  800006: [gold, 'shield'],
  800012: [blue],
  800013: [{ light: '#FFEBB0', main: '#C08A48', dark: '#5C4023', deep: '#2A1A0C' }, 'feather'],
  800014: [{ light: '#FFD2C0', main: '#E2806A', dark: '#6A2438', deep: '#2A0E1C' }, 'fluffy-cloud'],
  trumpet_nomal_bg: [green, 'megaphone'],
  trumpet_super_bg: [purple, 'megaphone'],
}
for (const [name, [{ light, main, dark, deep }, crest]] of Object.entries(bubbles)) {
  nineSlice(`chatbubble/${name}`, 140, 84, 40, (g, w, h) => {
    const shape = plate(22, 13, w - 38, h - 26, 10)
    // The tail joins the plate's own path, with its base at x 24, 2 inside the plate's edge. Both
    // outlines are stroked before the fill, which then covers the lines where tail and plate
    // overlap.
    shape.addPath(new Path2D('M24 30V48L8 34Z'))
    g.lineJoin = 'round'
    stroke(g, shape, alpha(outline.tile, 0.8), 7)
    stroke(g, shape, crest ? main : alpha(main, 0.85), 3.4)
    fill(g, shape, down(g, 10, h - 10, [dark, deep]))
    g.fillStyle = across(g, 24, 0, w - 20, 0, [alpha(light, 0), alpha(light, 0.6), alpha(light, 0)])
    g.fillRect(34, 15, w - 62, 1.4)
    // Plain bubbles end here. Those with a crest also get an inner line, and the sign on their
    // upper right corner.
    if (!crest) return
    stroke(g, plate(26, 17, w - 46, h - 34, 9), alpha(light, 0.35))
    glyph(g, crest, w - 20, 17, 26, { fill: [light, main], under: deep, underWidth: 60 })
  })
}

/**
 * The god is a key of gods, and its force decides the colours. A missing mood is passed on as
 * undefined. Mirroring turns the figure alone; words and sign stay readable.
 */
interface Sticker {
  god: string
  words: string
  sign: string
  mood?: Mood
  mirrored?: true
}
/** By the number of their animation. */
const stickers: Record<number, Sticker> = {
  1: { god: '孙悟空', words: '快准备', sign: 'crossed-swords' },
  2: { god: '宙斯', words: '给我劈', sign: 'lightning-trio', mood: 'stern' },
  3: { god: '雅典娜', words: '无语', sign: 'chat-bubble', mood: 'calm' },
  4: { god: '雅典娜', words: '打我呀', sign: 'shield', mood: 'smile', mirrored: true },
  5: { god: '雅典娜', words: '下一位', sign: 'recycle', mood: 'smirk' },
  6: { god: '雅典娜', words: '就这', sign: 'help', mood: 'smirk', mirrored: true },
  7: { god: '巴斯泰托', words: '抱歉', sign: 'droplets' },
  8: { god: '巴斯泰托', words: '救救我', sign: 'healing', mirrored: true },
  9: { god: '孙悟空', words: '给你一巴掌', sign: 'fist', mirrored: true },
  10: { god: '孙悟空', words: '快点呀', sign: 'hourglass' },
}

function paintSticker(g: Pen, { god, words, sign, mood, mirrored }: Sticker): void {
  // The name must be present in gods: the lookup is merely asserted, and the next line reads its
  // force.
  const known = gods[god]!
  const { light, main, dark, deep } = forces[known.force as ForceName]
  const coin = disc(80, 80, 58)
  fill(g, coin, around(g, 80, 66, 4, 74, [light, main, dark]))
  inside(g, coin, () => paintRays(g, 80, 70, { from: 10, to: 90, count: 14, color: '#FFFFFF', opacity: 0.5 }))
  // The head rises over the coin; below its middle the coin cuts the shoulders.
  const dome = new Path2D('M7 84A73 73 0 0 1 153 84Z')
  // Dome and coin together form the cut. Above y 84 the dome's radius of 73 leaves room for a head
  // wider and higher than the coin of 58; further down the coin alone counts.
  dome.addPath(coin)
  inside(g, dome, () => {
    // Maps x to 160 - x, so the god at 80 stays in the middle while facing the other way.
    if (mirrored) g.transform(-1, 0, 0, 1, 160, 0)
    paintGod(g, god, 80, 80, 0.74, { mood, weapon: undefined, pose: 0 })
  })
  glyph(g, sign, 130, 40, 46, { fill: ['#FFFFFF', '#FFE9A8', '#F4A93C'], under: deep, underWidth: 60, rotate: 0.2 })
  // More than four characters take the smaller size: 给你一巴掌 has five and is set at 27, the others
  // at 34.
  letter(g, words, 80, 130, {
    size: words.length > 4 ? 27 : 34,
    weight: 900,
    font: serif,
    align: 'center',
    color: ['#FFFFFF', '#FFF0B8', '#FFC046'],
    outline: deep,
    outlineWidth: 4,
    maxWidth: 146,
  })
}

/** Cut out along an ivory rim, like one that can be peeled off. */
family(/^sticker\/(\d+)$/, match => ({
  w: 160,
  h: 160,
  paint: (g, w) => {
    // Real pixels per unit of the 160 sticker. The layers are made at this resolution so that the
    // result is not blurred when it is drawn back: a scale of 2 at width 160 gives layers of 320.
    const pixels = pixelScale(g) * (w / 160)
    const canvas = new OffscreenCanvas(Math.ceil(160 * pixels), Math.ceil(160 * pixels))
    const layer = canvas.getContext('2d') as unknown as Pen
    layer.scale(pixels, pixels)
    // A number without an entry shows sticker 1 instead of failing.
    paintSticker(layer, stickers[Number(match[1])] ?? stickers[1]!)
    const rim = new OffscreenCanvas(canvas.width, canvas.height)
    const cut = rim.getContext('2d')!
    // The dark rim goes first and wider; the ivory one, 4.4 wide, covers all of it but an edge of
    // 1.6.
    for (const [color, width] of [
      ['#0A0D1E', 6],
      ['#FFF6DE', 4.4],
    ] as const) {
      const shade = new OffscreenCanvas(canvas.width, canvas.height)
      const tint = shade.getContext('2d')!
      tint.drawImage(canvas, 0, 0)
      // Keeps the colour just where the sticker has paint, which turns the copy into a flat
      // silhouette.
      tint.globalCompositeOperation = 'source-in'
      tint.fillStyle = color
      tint.fillRect(0, 0, shade.width, shade.height)
      // Twenty copies of the silhouette, shifted 18 degrees apart, thicken it evenly all round.
      // This context is not scaled, so the shift has to be multiplied by pixels.
      for (let i = 0; i < 20; i++) {
        const angle = (i * Math.PI) / 10
        cut.drawImage(shade, Math.cos(angle) * width * pixels, Math.sin(angle) * width * pixels)
      }
    }
    // The sticker itself goes on last, since the silhouettes fill its whole shape and not just the
    // rim.
    cut.drawImage(canvas, 0, 0)
    // g still counts in picture units, so the large layer is drawn back at w by w.
    g.drawImage(rim, 0, 0, w, w)
  },
}))

/** The banner of a large (2) and of a small (3) trumpet: light streams from the head at its left end. */
for (const [kind, { light, main, dark, deep }] of [
  [2, purple],
  [3, green],
] as const) {
  nineSlice(`popup/chat/msgType_${kind}`, 1008, 76, 36, (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 12)
    // The colours are the same from both ends, with the deepest in the middle.
    fill(g, shape, across(g, 0, 0, w, 0, [main, dark, deep, dark, main]))
    inside(g, shape, () => {
      paintRays(g, 56, h / 2, { from: 20, to: w, count: 56, color: light, opacity: 0.5 })
      paintRays(g, w - 70, h / 2, { from: 10, to: 320, count: 24, color: '#FFE2A6', opacity: 0.6 })
      g.fillStyle = around(g, w - 70, h / 2, 0, 150, [alpha('#FFE2A6', 0.75), alpha(main, 0)])
      g.fillRect(w - 220, 0, 220, h)
      // A dark veil over the rays from x 90 to w - 210, fading at both ends, gives the text a calm
      // ground and leaves the lights at the two ends bright. It must follow the rays and come
      // before the sparks.
      g.fillStyle = across(g, 90, 0, w - 210, 0, [alpha(deep, 0), alpha(deep, 0.75), alpha(deep, 0.6), alpha(deep, 0)])
      g.fillRect(90, 0, w - 300, h)
      // The kind is the seed, so the two banners get different sparks. Each spark uses four draws
      // in the order x, y, size and opacity.
      const next = random(kind)
      for (let i = 0; i < 26; i++)
        diamond(
          g,
          90 + next() * (w - 110),
          8 + next() * (h - 16),
          0.8 + next() * 2,
          alpha('#FFF3CF', 0.3 + next() * 0.6),
        )
    })
    // The frame is drawn outside the clipping, so its full width remains, and it covers the ragged
    // ends of the rays.
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, wire(g, 0, h), 3)
    stroke(g, plate(10, 10, w - 20, h - 20, 10), alpha(light, 0.5))
    glyph(g, 'megaphone', w - 72, h / 2, 62, {
      fill: ['#FFFFFF', '#FFE9A8', '#F4A93C'],
      under: deep,
      underWidth: 44,
      mirrored: true,
      rotate: -0.12,
    })
    for (const x of [4, w - 4]) diamond(g, x, h / 2, 5, '#FFF3CF')
  })
}
