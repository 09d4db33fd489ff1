// Currencies.

import { around, disc, fill, type Pen, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { family } from '#engine/assets/pictures'

type Coin = (g: Pen, x: number, y: number, r: number) => void

/**
 * Rim and ring are fractions of r wide, so the coin keeps its proportions at any size.
 */
export const goldCoin: Coin = (g, x, y, r) => {
  // The light sits 0.3 r left and 0.4 r up, which is 0.5 r from the centre. The far rim is
  // therefore 1.5 r away, just where the last colour is reached.
  fill(g, disc(x, y, r), around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.5, ['#FFF7D0', '#FFC846', '#B0641A']))
  stroke(g, disc(x, y, r), '#6A3A12', r / 12)
  stroke(g, disc(x, y, r * 0.7), '#B0641A', r / 15)
  glyph(g, 'sun', x, y, r * 1.1, { fill: '#9A5616' })
}

const gem: Coin = (g, x, y, r) => {
  g.save()
  g.translate(x, y)
  g.scale(r / 15, r / 15)
  // Drawn for a radius of 15, which the scale above fits to r. The dark outline must come first:
  // it is the largest and would hide the facets.
  const facets = [
    ['M-8-12H8L15-4 0 15-15-4Z', '#18336E'],
    ['M-8-11H0V14L-14-4Z', '#4FB8FF'],
    ['M0-11H8L14-4 0 14Z', '#2478E0'],
    ['M-8-11H8L5-4H-5Z', '#D8F4FF'],
    ['M-5-4H5L0 14Z', '#8FDCFF'],
  ] as const
  for (const [shape, color] of facets) fill(g, new Path2D(shape), color)
  g.restore()
}

const starDust: Coin = (g, x, y, r) => {
  fill(g, disc(x, y, r), around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.5, ['#F5E2FF', '#B26CF0', '#4C1E90']))
  stroke(g, disc(x, y, r), '#2A1050', r / 12)
  glyph(g, 'star-swirl', x, y, r * 1.4, { fill: '#FFF3FF' })
}

const coins: Record<string, Coin> = { gold: goldCoin, gem, star: starDust }
family(/^kit\/coin_(gold|gem|star)$/, match => ({
  w: 40,
  h: 40,
  // Half of 40 less 1.5 makes r 18.5; the outer half of the gold rim's stroke, 0.77, fits into
  // that margin.
  paint: (g, w) => coins[match[1]!]!(g, w / 2, w / 2, w / 2 - 1.5),
}))
/** Diamonds are currency 1, gold is currency 2; the others share the star. */
family(/^base\/baseui\/currency_(\d+)$/, match => ({
  w: 44,
  h: 44,
  paint: (g, w) =>
    (Number(match[1]) === 1 ? gem : Number(match[1]) === 2 ? goldCoin : starDust)(g, w / 2, w / 2, w / 2 - 1.5),
}))
