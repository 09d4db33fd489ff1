// Items and currencies.
import { family } from '#engine'
import { paintedPicture } from '#engine/pictures'
import { alpha, around, disc, down, fill, inside, mix, type Pen, plate, stroke } from '../core/brush'
import { glyph } from '../core/glyph'
import { thing } from '../world'
import { emblemOf } from './emblems'
import { qualityHue, relief } from './relief'

type Coin = (g: Pen, x: number, y: number, r: number) => void

const goldCoin: Coin = (g, x, y, r) => {
  fill(g, disc(x, y, r), around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.5, ['#FFF7D0', '#FFC846', '#B0641A']))
  stroke(g, disc(x, y, r), '#6A3A12', r / 12)
  stroke(g, disc(x, y, r * 0.7), '#B0641A', r / 15)
  glyph(g, 'sun', x, y, r * 1.1, { fill: '#9A5616' })
}

const gem: Coin = (g, x, y, r) => {
  g.save()
  g.translate(x, y)
  g.scale(r / 15, r / 15)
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
  paint: (g, w) => coins[match[1]!]!(g, w / 2, w / 2, w / 2 - 1.5),
}))
/** Diamonds are currency 1, gold is currency 2; the others share the star. */
family(/^base\/baseui\/currency_(\d+)$/, match => ({
  w: 44,
  h: 44,
  paint: (g, w) =>
    (Number(match[1]) === 1 ? gem : Number(match[1]) === 2 ? goldCoin : starDust)(g, w / 2, w / 2, w / 2 - 1.5),
}))

/** Light of the quality behind a thing that has a picture of its own. */
function onGround(g: Pen, size: number, quality: number, shown: string): void {
  const picture = paintedPicture(shown)!
  const [light, main, dark, deep] = qualityHue(quality)
  g.fillStyle = down(g, 0, size, [mix(dark, main, 0.35), dark, deep])
  g.fillRect(0, 0, size, size)
  g.fillStyle = around(g, size / 2, size / 2, 0, size * 0.7, [alpha(light, 0.5), alpha(light, 0)])
  g.fillRect(0, 0, size, size)
  // People fill the tile from their heads down, everything else stands free in it.
  const fills = /^(hero|herospirit)\//.test(shown)
  const scale = fills ? size / picture.w : (size * 0.84) / Math.max(picture.w, picture.h)
  g.translate((size - picture.w * scale) / 2, fills ? 0 : (size - picture.h * scale) / 2)
  g.scale(scale, scale)
  picture.paint(g, picture.w, picture.h)
}

/** Texts name an item by its bare number. */
family(/^(?:(?:item|banneritem)\/(\d+)|\d{5})$/, match => ({
  w: 118,
  h: 118,
  paint: (g, w, h) => {
    const id = Number(match[1] ?? match[0])
    const item = thing('item', id)
    // The shape of its frame.
    inside(g, plate(4, 4, w - 8, h - 8, 10), () => {
      if (item.shows) onGround(g, w, item.quality, item.shows)
      else relief(g, w, h, emblemOf(item, id), qualityHue(item.quality), id, { size: 0.7, ring: false })
    })
  },
}))
