// A good as a card for the shelf, and large for the stage beside it.

import { paintClouds, paintRays, paintSky } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  diamond,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  rule,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { borrowed, pictures, stamp, tag, tones } from '#assets/art/marks/looks'
import { paintHoard } from '#assets/art/things/hoards'
import { paintThing, qualityHue } from '#assets/art/things/relief'
import { type Thing, thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'

/** What holds several things looks like a present. */
const present: Thing = { name: '礼包', quality: 4, force: 'neutral', text: '' }
/**
 * Kept as text because two patterns below are built from it; the doubled backslash leaves a single
 * one in the pattern. Its group is the first in both, which is why they read match[1].
 */
const wares = '(\\d+|present)'
/**
 * The word is tested before the number is read, since Number('present') gives NaN.
 */
const ware = (id: string): Thing => (id === 'present' ? present : thing('item', Number(id)))

/** A god from the head down, or a thing. */
export function paintGood(g: Pen, w: number, h: number, id: string, place = { size: 0.8, middle: 0.48 }): void {
  // A good that shows a hero is painted with the hero's own picture, the large one when w is over
  // 300: the stage at 346 takes hero_big, the shelf at 228 stays with hero. Anything else goes to
  // paintThing, and place counts there alone. The seed falls back to 0 for a present, whose id is
  // no number.
  const good = ware(id)
  const seed = Number(id) || 0
  const god = good.shows?.startsWith('hero/') && good.shows.replace('hero/', w > 300 ? 'hero_big/' : 'hero/')
  if (god) borrowed(god)(g, w, h)
  else paintThing(g, w, h, good, seed, place)
}

/**
 * Splits the card: the good above, and 108 of the 300 below as a plain field. Shade, rule and
 * diamonds are set from this height, so they move with it.
 */
const shelfHeight = 192
family(new RegExp(`^shop/good/${wares}$`), match => ({
  w: 228,
  h: 300,
  paint: (g, w, h) => {
    const [, main, dark, deep] = qualityHue(ware(match[1]!).quality)
    inside(g, plate(4, 4, w - 8, h - 8, 10), () => {
      // The second clip keeps the good out of the lower field, even where its painter goes beyond
      // the height it is given.
      inside(g, plate(0, 0, w, shelfHeight, 0), () => paintGood(g, w, shelfHeight, match[1]!))
      g.fillStyle = down(g, shelfHeight - 64, shelfHeight, [alpha(deep, 0), alpha(deep, 0.85)])
      g.fillRect(0, shelfHeight - 64, w, 64)
      g.fillStyle = down(g, shelfHeight, h, [mix(dark, main, 0.12), deep])
      g.fillRect(0, shelfHeight, w, h - shelfHeight)
      rule(g, 8, shelfHeight - 1, w - 16, 0.95, 2)
      diamond(g, w / 2, shelfHeight, 5, '#2A1810')
      diamond(g, w / 2, shelfHeight, 3.6, '#FFE2A6')
    })
  },
}))

family(new RegExp(`^shop/stage/${wares}$`), match => ({
  w: 346,
  h: 384,
  paint: (g, w, h) => {
    // The plate is 40 taller than the picture, so its lower corners fall outside and the upper
    // ones alone look round.
    inside(g, plate(0, 0, w, h + 40, 16), () => paintGood(g, w, h, match[1]!))
    // It sinks into the panel.
    fadeBy(g, w, h, down(g, h - 150, h, [opaque, 'rgba(0,0,0,.2)', clear]))
  },
}))

/** The light behind the chosen card, 18 wider on every side. */
nineSlice('shop/selected', 120, 120, 44, (g, w, h) => {
  const shape = plate(19, 19, w - 38, h - 38, 12)
  // Two glows on one line add up: the blur of 16 reaches out, the blur of 9 strengthens the light
  // close to the line.
  for (const blur of [16, 9]) withShadow(g, '#FFD88C', blur, 0, () => stroke(g, shape, '#FFE9A8', 5))
})

/** A deck to choose: its god looks out of the right half. */
family(/^shop\/firstRecommend\/shop_item_(\d+)$/, match => ({
  w: 300,
  h: 104,
  paint: (g, w, h) => {
    // A good that shows nothing falls back to this god. The name starts with god/, so the swap of
    // hero/ for hero_big/ below leaves it as it is.
    const god = thing('goods', Number(match[1])).shows ?? 'god/雅典娜'
    const shape = plate(4, 4, w - 8, h - 8, 10)
    fill(g, shape, '#0B1230')
    inside(g, shape, () => {
      g.translate(70, -94)
      borrowed(god.replace('hero/', 'hero_big/'))(g, 260, h)
      // Moved back by hand, which keeps the clip and lets the gradient count from the picture's
      // own edge again: solid up to 70, gone at 210.
      g.translate(-70, 94)
      g.fillStyle = across(g, 70, 0, 210, 0, ['#0B1230', 'rgba(11,18,48,0)'])
      g.fillRect(0, 0, w, h)
    })
    stroke(g, shape, outline.tile, 6)
    stroke(g, shape, wire(g, 0, h), 2.4)
  },
}))

/** The way to the recharge list: its richest hoard. */
fixed('shop/recharge', 180, 156, (g, w, h) => {
  inside(g, plate(4, 4, w - 8, h - 8, 10), () => {
    // From here on lengths are in units of the hoard, 214 to the height of 156. The picture is
    // then about 247 units wide, so the hoard of 340 moves some 47 to the left, which centres it
    // and cuts both sides alike.
    g.scale(h / 214, h / 214)
    g.translate((w * 214) / h / 2 - 170, 0)
    paintHoard(g, 340, 214, 3280)
    g.fillStyle = down(g, 120, 214, ['rgba(16,10,40,0)', 'rgba(16,10,40,.9)'])
    g.fillRect(0, 0, 340, 214)
  })
})

/** Before the feet of the god, in the colours of his home; they drift. */
family(/^shop\/clouds_(greek|norse|china|egypt|neutral)$/, match => ({
  w: 1600,
  h: 260,
  paint: (g, w, h) => {
    // The cast holds because the pattern admits just these five names; one added there must be a
    // key of forces too.
    const { main, dark, deep } = forces[match[1] as ForceName]
    paintClouds(g, w, h, { y: 100, colors: [main, dark, deep], size: 0.9, seed: 12 })
    paintClouds(g, w, h, { y: 176, colors: [mix(main, dark, 0.6), deep, deep], size: 0.9, seed: 5 })
  },
}))

/** Before a scene that fills its panel. */
nineSlice('shop/pack_frame', 160, 160, 30, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 18)
  g.fillStyle = '#0B1230'
  g.fillRect(0, 0, w, h)
  // Cuts the inner shape out of the dark ground, so that its edge and corners remain to cover
  // those of the scene behind. The colour of this fill does not matter, its full opacity does. The
  // mode must return to source-over before the rim, or the rim would erase as well.
  g.globalCompositeOperation = 'destination-out'
  fill(g, shape, '#000000')
  g.globalCompositeOperation = 'source-over'
  paintRim(g, w, h, 4)
})

/** Where offers stand: each page has its own hour of the day. */
const hours = {
  special: { sky: ['#1A1038', '#4C2A68', '#A8486A', '#FFB070'], clouds: ['#E88A70', '#7A3A66', '#24123E'] },
  daily: { sky: ['#08143A', '#16407A', '#3A8EB8', '#C8F0E8'], clouds: ['#9ADCE0', '#2E6E9C', '#0E2450'] },
  flash: { sky: ['#140A30', '#3C1C60', '#8E2E58', '#E8583C'], clouds: ['#D8585A', '#6E2450', '#1E0E34'] },
} as const
function paintOffers(g: Pen, w: number, h: number, { sky, clouds }: (typeof hours)[keyof typeof hours], seed: number) {
  const shape = plate(4, 4, w - 8, h - 8, 14)
  // Measured from the bottom, so the clouds keep their height in a panel of another size: 372 puts
  // them at 222, 640 at 490.
  const tops = h - 150
  inside(g, shape, () => {
    paintSky(g, w, h, [...sky], seed)
    paintRays(g, w / 2, h * 0.46, { from: 40, to: h, count: 24, color: '#FFE2A6', opacity: 0.14 })
    paintClouds(g, w, h, { y: tops, colors: [...clouds], size: 0.5, seed })
    paintClouds(g, w, h, { y: tops + 56, colors: [clouds[1], clouds[2], '#0B1230'], size: 0.6, seed: seed + 3 })
  })
  paintRim(g, w, h, 4)
}
fixed('shop/deal_special', 320, 372, (g, w, h) => paintOffers(g, w, h, hours.special, 4))
fixed('shop/deal_daily', 320, 372, (g, w, h) => paintOffers(g, w, h, hours.daily, 9))
fixed('shop/flash', 326, 640, (g, w, h) => paintOffers(g, w, h, hours.flash, 6))

/** Over an offer that is gone. */
nineSlice('shop/dark', 80, 80, 24, (g, w, h) => fill(g, plate(4, 4, w - 8, h - 8, 14), 'rgba(6,8,26,.72)'))
/** For dark words. */
nineSlice('shop/paper', 60, 28, 12, (g, w, h) => {
  // Set in by 1.5, so the outer half of the line, 0.7 wide, is not cut at the edge.
  const shape = plate(1.5, 1.5, w - 3, h - 3, 6)
  fill(g, shape, down(g, 0, h, ['#FFFDF4', '#DDCBA4']))
  stroke(g, shape, '#8A5A2C', 1.4)
})

pictures({
  'shop/sold': [176, 72, stamp('已售罄', tones.red)],
  'shop/hot': [64, 30, tag('热门', tones.red)],
  'shop/discount': [92, 38, tag('', tones.red)],
  'shop/new': [64, 30, tag('新品', tones.teal)],
  'shop/advanced': [64, 30, tag('进阶', tones.purple)],
  'shop/bonus': [172, 40, tag('', tones.red)],
})
