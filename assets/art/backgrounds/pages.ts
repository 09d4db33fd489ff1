// Backgrounds of full-screen windows: quiet enough for everything that stands before them.

import { alpha, mix, type Pen } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { type ForceName, forces } from '#assets/art/core/palette'
import { seedOf } from '#assets/art/core/random'
import { family } from '#engine/assets/pictures'
import { paintClouds, paintRays, paintRings, paintSky, paintSun, paintVignette } from './scenery'

/** By the name of the page: its sign, its colours, and whether a sun stands in it. */
const pages: Record<string, [sign: string, force: ForceName, sunny?: true]> = {
  match: ['crossed-swords', 'neutral', true],
  mail: ['envelope', 'greek'],
  book: ['rule-book', 'neutral'],
  skinbook: ['rule-book', 'norse'],
  buildcardview: ['poker-hand', 'neutral', true],
  dynamiccard: ['star-swirl', 'neutral', true],
  shopFirst: ['shop', 'egypt'],
  newbie: ['spartan-helmet', 'greek', true],
  kaifu: ['sunrise', 'china', true],
  faction: ['dragon-head', 'china', true],
  competition: ['brain', 'neutral', true],
  caiquan: ['fist', 'egypt', true],
  map_bg: ['treasure-map', 'greek'],
}

/**
 * Layers go on from back to front, so each call may cover the ones before it: sky, rays, sun,
 * rings, sign, two cloud banks, and last the dark rim over everything.
 */
function paintPage(g: Pen, w: number, h: number, name: string): void {
  const seed = seedOf(name) % 997
  // A name without an entry gets the star-swirl in neutral colours, and `sunny` stays undefined.
  const [sign, force, sunny] = pages[name] ?? ['star-swirl', 'neutral']
  const { light, main, dark, deep } = forces[force]
  // All pages are of one night; the force only tints it.
  const sky = ['#070B1A', mix('#101C46', deep, 0.4), mix('#22336A', dark, 0.45), mix('#33489C', main, 0.35)] as const
  // The spread makes a mutable copy, since `as const` leaves a readonly tuple that paintSky's
  // parameter does not accept.
  paintSky(g, w, h, [...sky], seed)
  const [x, y] = [w / 2, h * 0.44]
  paintRays(g, x, y, { from: 100, to: w * 0.7, count: 32, color: light, opacity: sunny ? 0.14 : 0.06 })
  if (sunny) {
    g.save()
    // Halves the light and the disc together; the restore ends this before the rings are painted.
    g.globalAlpha = 0.5
    paintSun(g, x, y, 220, [mix(light, '#FFFFFF', 0.5), light, main])
    g.restore()
  }
  paintRings(g, x, y, 400, 0.3)
  glyph(g, sign, x, y, sunny ? 280 : 460, { fill: alpha(sunny ? dark : light, sunny ? 0.28 : 0.06) })
  paintClouds(g, w, h, { y: h * 0.86, colors: [mix(sky[3], light, 0.2), sky[2], sky[1]], size: 0.9, seed })
  // The next seed gives this nearer bank tops of its own, so it does not echo the bank behind.
  paintClouds(g, w, h, { y: h * 0.95, colors: [sky[3], sky[1], '#070B1A'], seed: seed + 1 })
  paintVignette(g, w, h, 0.55)
}

// The lookaheads consume nothing, so those words stay in the captured name: `popup/bg_mail` gives
// `mail`, but `wsqz/map_bg` gives `map_bg`, as the table spells it.
family(/^(?:popup\/bg_|popup\/(?=gameresult_bg)|competition\/bg_|wsqz\/(?=map_bg))(\w+)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => paintPage(g, w, h, match[1]!),
}))
