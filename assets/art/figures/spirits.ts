// Heroes' spirits: mortals who became light. They burn in their own soul's fire and end in mist.

import {
  homes,
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintSky,
  paintStars,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { clear, fadeBy, layer, opaque } from '#assets/art/core/layers'
import { type Force, forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { qualityFrame } from '#assets/art/kit/frames'
import { fixed } from '#assets/art/kit/nineSlice'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { paintFigure } from './figure'
import { type Portrait, portrait } from './portraits'

/** One wide and one high; it stands on 0, 0. */
const flame =
  'M0 0C-.62-.04-.66-.36-.34-.56C-.12-.7-.26-.84 0-1C.08-.84.3-.72.22-.5C.32-.54.38-.62.38-.7C.66-.42.58-.06 0 0Z'

/** Soul fire in a row; in the middle it is higher. */
function paintFire(g: Pen, span: number, height: number, count: number, { light, main }: Force, seed: number): void {
  // The fire has its own random row, so the same seed gives the same flames each time.
  const next = random(seed)
  const shape = new Path2D(flame)
  // The tall, faint flames come first and the smaller, stronger ones over them. Both rounds draw
  // from the same random row, so the inner flames don't simply repeat the heights of the outer
  // ones.
  for (const [size, opacity] of [
    [1, 0.5],
    [0.66, 0.75],
  ] as const) {
    for (let i = 0; i < count; i++) {
      // This runs from just above -1 to just below 1. With 9 flames the first is at -0.89, the
      // fifth at 0 and the last at 0.89, where the next line lowers the flame to about two thirds
      // of a middle one.
      const place = ((i + 0.5) / count) * 2 - 1
      const high = height * (0.7 + next() * 0.3) * (1 - place * place * 0.42) * size
      g.save()
      // The order matters: the flame's foot at 0,0 is moved to its place first, and the lean and
      // the size then work around that foot. Flames lean outwards by up to 0.2, and every second
      // one is flipped so that the shared shape is less obvious.
      g.translate(place * span, 0)
      g.rotate(place * 0.2)
      g.scale((i % 2 ? -1 : 1) * high * 0.52, high)
      // Set between save and restore, so the blending ends with this flame and doesn't reach what
      // is painted later.
      g.globalCompositeOperation = 'screen'
      fill(
        g,
        shape,
        down(g, -1, 0, [
          [0, alpha(light, opacity)],
          [0.45, alpha(mix(main, light, 0.3), opacity * 0.75)],
          [1, alpha(main, 0)],
        ]),
      )
      g.restore()
    }
  }
}

/** Light that hangs in the air, and mist in which the figure ends. */
function paintMist(g: Pen, { light, main }: Force, seed: number): void {
  const next = random(seed)
  for (let i = 0; i < 16; i++) {
    // Sixteen puffs stand evenly from -144 to 144; just their height and size vary. Each gradient
    // reaches zero at r, so the square painted below shows no corners.
    const [x, y, r] = [(i / 15 - 0.5) * 288, 8 - next() * 34, 46 + next() * 28]
    g.fillStyle = around(g, x, y, 0, r, [alpha(mix(light, main, 0.35), 0.5), alpha(main, 0.22), alpha(main, 0)])
    g.fillRect(x - r, y - r, 2 * r, 2 * r)
  }
  for (let i = 0; i < 9; i++) {
    const [x, y, size] = [(i / 8 - 0.5) * 310, 6 - next() * 30, 16 + next() * 14]
    const curl = new Path2D(
      `M${x - size * 1.6} ${y}Q${x - size} ${y - size} ${x} ${y - size * 0.9}Q${x + size} ${y - size * 0.6} ${x + size * 0.5} ${y}Q${x} ${y + size * 0.2} ${x} ${y - size * 0.3}`,
    )
    stroke(g, curl, alpha('#FFFFFF', 0.5), 1.6)
  }
}

/** The middle of the head is at x, y; at scale 1 the face is 62 wide. */
export function paintSpirit(g: Pen, x: number, y: number, scale: number, { hero, seed, style }: Portrait): void {
  // From the back to the front come the glow, the fire, the sparks, the body and the mist. The
  // first three share the coordinates of the head; the body needs a layer of its own.
  const force = forces[hero.force]
  const { light, main } = force
  at(g, x, y, scale, () => {
    g.fillStyle = around(g, 0, 30, 0, 230, [alpha(light, 0.7), alpha(main, 0.32), alpha(main, 0)])
    // This square fits the glow exactly: its centre lies 30 below the head, so it reaches from
    // -200 to 260.
    g.fillRect(-230, -200, 460, 460)
    // The fire stands 190 below the middle of the head and may be 330 high, so its tallest flames
    // end about 140 above that middle.
    at(g, 0, 190, 1, () => paintFire(g, 150, 330, 9, force, seed))
    // The sparks have their own random row, so another number of flames wouldn't move them.
    const next = random(seed + 5)
    for (let i = 0; i < 26; i++) {
      // Squaring favours small sparks: a draw of 0.5 gives a radius of 1.3, while the largest come
      // close to 2.8. The glow around each reaches five times as far.
      const [left, top, r] = [(next() - 0.5) * 380, 200 - next() * 380, 0.8 + next() ** 2 * 2]
      g.fillStyle = around(g, left, top, 0, r * 5, ['#FFFFFF', alpha(light, 0.5), alpha(light, 0)])
      g.fillRect(left - r * 5, top - r * 5, r * 10, r * 10)
    }
  })

  // The layer has the middle of the head at 220,185. These two numbers return where the layer is
  // placed, so they must be changed together.
  const [w, h] = [440, 450]
  const paintBody = (part: Pen) => {
    paintFigure(part, 220, 185, 1, hero.force, seed, style)
    // From here on colour lands just where the figure already is. Painted straight onto g, the
    // same rectangle would tint the fire and the glow as well, which is why the body has its own
    // layer.
    part.globalCompositeOperation = 'source-atop'
    part.fillStyle = down(part, 120, 400, [alpha(light, 0.08), alpha(light, 0.16), alpha(mix(main, light, 0.4), 0.85)])
    part.fillRect(0, 0, w, h)
    // The fade ends at 412, before the layer does at 450, so the figure dissolves and is not cut
    // off by the lower edge.
    fadeBy(part, w, h, down(part, 250, 412, [opaque, 'rgba(0,0,0,.7)', clear]))
  }
  const body = layer(g, w, h, paintBody, scale)
  // The finished body is drawn as one picture, so the shadow in the light colour glows around its
  // whole outline and not around each limb. The offsets bring 220,185 of the layer back to x, y:
  // at scale 0.86 they are 189.2 and 159.1.
  withShadow(g, light, 16 * scale, 0, () => g.drawImage(body, x - 220 * scale, y - 185 * scale, w * scale, h * scale))
  // The mist comes last, 212 below the head, where the body has almost faded out.
  at(g, x, y + 212 * scale, scale, () => paintMist(g, force, seed + 1))
}

/** The night of its land, with a constellation. */
function paintNight(g: Pen, w: number, h: number, { hero, seed }: Portrait): void {
  const { light, main, dark, deep } = forces[hero.force]
  g.fillStyle = down(g, 0, h, [mix(deep, '#0A0F30', 0.4), mix(dark, '#1A2258', 0.35), mix(dark, main, 0.4), deep])
  g.fillRect(0, 0, w, h)
  paintStars(g, w, h * 0.8, Math.round(w / 5), seed)
  paintRings(g, w / 2, h * 0.4, w * 0.46, 0.5)
  const next = random(seed + 9)
  const line = new Path2D()
  for (let i = 0; i < 7; i++) {
    // The seven stars stand evenly from 8% to 92% of the width; their height varies between 5% and
    // 25%, which keeps them in the upper sky.
    const [x, y] = [w * (0.08 + (i / 6) * 0.84), h * (0.05 + next() * 0.2)]
    if (i) line.lineTo(x, y)
    else line.moveTo(x, y)
    fill(g, disc(x, y, 2.2), '#FFFFFF')
  }
  // The line is stroked once after the loop, because its points are still being gathered while the
  // stars are painted.
  stroke(g, line, alpha(light, 0.5), 1)
}

/**
 * One id always leads to the same portrait, so card, large picture, head, night and home of a
 * spirit agree in force and seed.
 */
export const spiritPortrait = (id: number): Portrait => portrait(thing('spirit', id), id)
/**
 * Card, mask and borders share this size so that they fit over one another.
 */
const card = { w: 216, h: 338 }

family(/^herospirit\/(\d+)$/, match => ({
  ...card,
  paint: (g, w, h) => {
    const spirit = spiritPortrait(Number(match[1]))
    const { deep } = forces[spirit.hero.force]
    inside(g, plate(4, 4, w - 8, h - 8, 12), () => {
      paintNight(g, w, h, spirit)
      paintSpirit(g, w / 2, 142, 0.86, spirit)
      // The lowest 30% sinks into the deep colour. The rectangle below is taller than the space
      // left, but the plate cuts it off.
      g.fillStyle = down(g, h * 0.7, h, [alpha(deep, 0), alpha(deep, 0.9), alpha(deep, 0.98)])
      g.fillRect(0, h * 0.7, w, h)
    })
  },
}))
family(/^herospirit_big\/(\d+)$/, match => ({
  w: 420,
  h: 560,
  paint: (g, w, h) => {
    const spirit = spiritPortrait(Number(match[1]))
    inside(g, plate(4, 4, w - 8, h - 8, 16), () => {
      paintNight(g, w, h, spirit)
      paintSpirit(g, w / 2, 230, 1.4, spirit)
    })
  },
}))
family(/^herospirit_full\/(\d+)$/, match => ({
  w: 900,
  h: 900,
  // No night and no plate here: the spirit stands on clear ground and can be laid over another
  // picture.
  paint: (g, w) => paintSpirit(g, w / 2, 372, 2.02, spiritPortrait(Number(match[1]))),
}))
family(/^herospirit_head\/(\d+)$/, match => ({
  w: 110,
  h: 110,
  paint: (g, w) => {
    const spirit = spiritPortrait(Number(match[1]))
    inside(g, disc(w / 2, w / 2, w / 2), () => {
      paintNight(g, w, w, spirit)
      paintSpirit(g, w / 2, w * 0.56, w / 136, spirit)
    })
  },
}))

/** The night behind a spirit that is seen large; the figure stands 260 left of the middle. */
family(/^herospirit_night\/(\d+)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    const { hero, seed } = spiritPortrait(Number(match[1]))
    const { light, main, dark, deep } = forces[hero.force]
    // This is the middle of the light at 740,400; rays, glow and rings all share it and would come
    // apart if one of them moved alone.
    const [x, y] = [w / 2 - 260, 400]
    paintSky(g, w, h, [mix(deep, '#050818', 0.5), mix(dark, '#141C50', 0.45), mix(dark, main, 0.35), main], seed)
    paintRays(g, x, y, { from: 120, to: 1300, count: 40, color: light, opacity: 0.16 })
    g.fillStyle = around(g, x, y, 0, 620, [alpha(light, 0.55), alpha(main, 0.28), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    paintRings(g, x, y, 404, 0.75)
    paintClouds(g, w, h, { y: 690, colors: [mix(main, light, 0.3), mix(main, dark, 0.5), dark], size: 0.8, seed })
    paintClouds(g, w, h, { y: 800, colors: [mix(main, dark, 0.4), mix(dark, deep, 0.4), deep], seed: seed + 1 })
    // The shade grows from 1060 to 1420 and keeps its last strength from there to the right edge,
    // away from the figure.
    g.fillStyle = across(g, w / 2 + 60, 0, w / 2 + 420, 0, [alpha(deep, 0), alpha('#070B1A', 0.6)])
    g.fillRect(w / 2 + 60, 0, w, h)
  },
}))

/** The evening over the land where a spirit once lived; his sign stands in the sun. */
family(/^herospirit_home\/(\d+)$/, match => ({
  w: 540,
  h: 400,
  paint: (g, w, h) => {
    const { hero, seed, style } = spiritPortrait(Number(match[1]))
    const { light, main, dark, deep } = forces[hero.force]
    const [x, y, r] = [w / 2, 176, 104]
    const far = down(g, 150, 330, [mix(main, light, 0.35), mix(main, dark, 0.5)])
    const near = down(g, 170, 350, [mix(dark, main, 0.3), mix(dark, deep, 0.6)])
    inside(g, plate(3, 3, w - 6, h - 6, 14), () => {
      paintSky(g, w, h, [mix(deep, '#0A1030', 0.5), mix(dark, '#141C50', 0.3), mix(dark, main, 0.6), light], seed)
      // The rays begin at the radius of the sun, so its disc stays free for the sign.
      paintRays(g, x, y, { from: r, to: 460, count: 32, color: light, opacity: 0.2 })
      paintSun(g, x, y, r, ['#FFF9E4', '#FFDF9C', '#E9A055'])
      paintRings(g, x, y, 158, 0.7)
      // A known hero's style may name no emblem, and the sun then takes its place. A stranger has
      // been given one by portrait.
      glyph(g, style.emblem ?? 'sun', x, y - 12, 118, {
        fill: [mix(main, dark, 0.25), dark],
        under: '#FFF3CF',
        underWidth: 22,
      })
      // The land goes from far to near: pale peaks first, then the home of the force on both
      // sides, smaller on the right. The clouds come last and cover its foot.
      paintLand(g, 'peaks', -60, 330, 0.9, far, alpha('#FFE2A6', 0.5))
      paintLand(g, 'peaks', 280, 336, 0.8, far, alpha('#FFE2A6', 0.5))
      const home = homes[hero.force]
      paintLand(g, home, 34, 338, 1, near, '#FFE2A6')
      paintLand(g, home, w - 150, 344, 0.86, near, '#FFE2A6')
      paintClouds(g, w, h, { y: 340, colors: [mix(main, light, 0.3), mix(main, dark, 0.5), dark], size: 0.5, seed })
      paintClouds(g, w, h, {
        y: 376,
        colors: [mix(main, dark, 0.4), mix(dark, deep, 0.4), deep],
        size: 0.6,
        seed: seed + 1,
      })
    })
    // The frame is stroked after the clipping has ended; inside it the outer half of both lines
    // would be lost. The second line is narrower and leaves about 1.3 of the first visible on each
    // side.
    stroke(g, plate(3, 3, w - 6, h - 6, 14), outline.panel, 5)
    stroke(g, plate(3, 3, w - 6, h - 6, 14), wire(g, 0, h), 2.4)
  },
}))

/** Over a card whose spirit is away, or nobody's yet. */
fixed('adventure/herospirit/mask', card.w, card.h, (g, w, h) => {
  // The mask is inset by 7 and the card's picture by 4, so a rim of 3 keeps its full brightness.
  // At 0.4 the spirit still shows through.
  fill(g, plate(7, 7, w - 14, h - 14, 11), 'rgba(6,9,28,.4)')
})

// Each round has its own n, so a border painted later still gets the quality it was registered
// with.
for (let n = 1; n <= 5; n++) {
  fixed(`adventure/spiritborder_${n}`, card.w, card.h, (g, w, h) => qualityFrame(g, w, h, n, 12))
}
