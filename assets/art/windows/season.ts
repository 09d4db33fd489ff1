// The seasons of the ladder: each has its sky, its sun or moon, and what stands before it.

import { paintClouds, paintLand, paintNight, paintRays, paintRings, paintSky } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, mix, type Pen, stroke, withShadow } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { paintScene } from '#assets/art/kit/openings'
import { family } from '#engine/assets/pictures'
import { paintMoon } from './records'

/**
 * Paints the pictures of a season: a wide ground, a strip of clouds and a card. The number in a
 * picture's name leads through seasonOf to an entry of the table, and the painters mix their
 * colours from that entry's sky, so a new season needs a table row and no new painter. The card
 * also draws the sign, through paintOmen, which sets it dark before a sun or moon. Each painter
 * works from back to front, so the order of its steps decides what covers what.
 */
interface Season {
  sign: string
  /** From the top of the sky to the horizon. */
  sky: [string, string, string, string]
  star: 'sun' | 'moon'
  ray: string
}
/** By number; later years begin anew. */
const seasons: Season[] = [
  { sign: 'sunrise', sky: ['#0C1844', '#2C4AA0', '#D0786A', '#FFD49A'], star: 'sun', ray: '#FFE9B4' },
  { sign: 'lightning-trio', sky: ['#0E0A30', '#3A2484', '#7A50C8', '#C8A4F4'], star: 'moon', ray: '#E0CCFF' },
  { sign: 'wolf-howl', sky: ['#041424', '#0C3C5C', '#1F7F8C', '#9FE0D8'], star: 'moon', ray: '#BFFBE6' },
  { sign: 'lotus-flower', sky: ['#240A2C', '#7A2658', '#D85E7C', '#FFC8B4'], star: 'sun', ray: '#FFE0D0' },
  { sign: 'egyptian-pyramids', sky: ['#2A140C', '#7A4418', '#D08A34', '#FFE0A0'], star: 'sun', ray: '#FFEBB0' },
  { sign: 'big-wave', sky: ['#04142E', '#0E3A7A', '#2C7CC8', '#A4E0FF'], star: 'moon', ray: '#BFE0FF' },
  { sign: 'star-swirl', sky: ['#0A0824', '#2A2070', '#6A50B8', '#C4B0F0'], star: 'moon', ray: '#DCD2FF' },
]
/**
 * Numbers count from 1 and wrap round the seven entries: 7 gives index 6, while 8 gives 7 % 7 = 0
 * and so the first again. A 0 would give -1, where no entry lies.
 */
const seasonOf = (id: string) => seasons[(Number(id) - 1) % seasons.length]!

/** A dark sign before its sun or moon. */
function paintOmen(g: Pen, x: number, y: number, r: number, { sign, sky, star, ray }: Season): void {
  paintRays(g, x, y, { from: r * 0.8, to: r * 5, count: 36, color: ray, opacity: 0.3 })
  paintRings(g, x, y, r * 1.9, 0.4)
  if (star === 'moon') paintMoon(g, x, y, r)
  else {
    // The flat disc is here for its glow. The graded disc of the same size covers it, so it must
    // come second.
    withShadow(g, '#FFD88C', r * 0.5, 0, () => fill(g, disc(x, y, r), '#FFDF9C'))
    fill(g, disc(x, y, r), down(g, y - r, y + r, ['#FFFBEA', '#FFDF9C', '#F0A050']))
    stroke(g, disc(x, y, r), '#FFF3CF', 3)
  }
  // The horizon colour is left out: it is the palest of the four, and the sign must stay dark
  // against the disc.
  const [top, high, middle] = sky
  glyph(g, sign, x, y, r * 1.6, {
    fill: [mix(high, middle, 0.5), high, top],
    under: alpha(ray, 0.9),
    underWidth: 10,
  })
}

/** The ground of the page: quiet, with the omen of the season on the left. */
family(/^season\/ground_(\d+)$/, match => ({
  w: 2000,
  h: 900,
  paint: (g, w, h) => {
    const season = seasonOf(match[1]!)
    const [top, high, middle, low] = season.sky
    paintSky(g, w, h, [top, mix(top, high, 0.7), high, middle], 11)
    paintRays(g, w / 2, 200, { from: 60, to: 1200, count: 40, color: season.ray, opacity: 0.12 })
    paintRings(g, w / 2, 420, 440, 0.25)
    paintClouds(g, w, h, { y: 720, colors: [mix(middle, low, 0.2), mix(high, top, 0.3), top], size: 0.9, seed: 7 })
    paintClouds(g, w, h, {
      y: 820,
      colors: [mix(high, middle, 0.4), mix(top, high, 0.4), '#070B1A'],
      size: 1.1,
      seed: 19,
    })
    paintNight(g, w / 2, w * 1.4, '#070B1A', 0.5)
  },
}))

/** Hides the feet of those who stand beside the cards. */
family(/^season\/clouds_(\d+)$/, match => ({
  w: 2000,
  h: 630,
  paint: (g, w, h) => {
    // The same three colours and size as the first cloud bank of the ground, so the two match when
    // laid together; the seed differs.
    const [top, high, middle, low] = seasonOf(match[1]!).sky
    const colors: [string, string, string] = [mix(middle, low, 0.2), mix(high, top, 0.3), top]
    paintClouds(g, w, h, { y: 80, colors, size: 0.9, seed: 23 })
  },
}))

/** A season's card: its sky above, room for the emblem in the middle, the night for the numbers below. */
family(/^season\/card_(\d+)$/, match => ({
  w: 456,
  h: 724,
  paint: (g, w, h) => {
    const season = seasonOf(match[1]!)
    const [top, high, middle, low] = season.sky
    paintScene(g, w, h, top, () => {
      // The seed takes the number before it wraps: cards 1 and 8 share their colours but get the
      // seeds 7 and 56.
      paintSky(g, w, 520, season.sky, Number(match[1]) * 7)
      paintOmen(g, w / 2, 212, 96, season)
      const stone = down(g, -170, 0, [mix(middle, high, 0.3), mix(middle, low, 0.4)])
      paintLand(g, 'peaks', -60, 470, 0.9, stone, alpha('#FFE2A6', 0.4))
      paintLand(g, 'peaks', 250, 470, 0.8, stone, alpha('#FFE2A6', 0.4))
      paintClouds(g, w, h, {
        y: 424,
        colors: [mix(low, middle, 0.4), middle, high],
        size: 0.6,
        seed: 4 + Number(match[1]),
      })
      paintClouds(g, w, h, { y: 536, colors: [mix(middle, high, 0.4), mix(high, top, 0.4), top], size: 0.7, seed: 9 })
      g.fillStyle = down(g, 0, 120, [alpha(top, 0.85), alpha(top, 0)])
      g.fillRect(0, 0, w, 120)
      // The gradient ends at 610 and its last colour carries on below, so the card stays dark down
      // to 724.
      g.fillStyle = down(g, 520, 610, [alpha('#080C20', 0), alpha('#080C20', 0.78)])
      g.fillRect(0, 520, w, h)
      // Comes last to lie over land and clouds. Its radius of 190 round 404 reaches from 214 to
      // 594, which the rectangle from 210 to 600 just holds.
      g.fillStyle = around(g, w / 2, 404, 30, 190, [alpha(season.ray, 0.5), alpha(season.ray, 0)])
      g.fillRect(0, 210, w, 390)
    })
  },
}))
