// Items.
import { family } from '#engine'
import { paintedPicture } from '#engine/pictures'
import { alpha, around, down, inside, mix, type Pen, plate } from '../core/brush'
import { thing } from '../world'
import { emblemOf } from './emblems'
import { qualityHue, relief } from './relief'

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
