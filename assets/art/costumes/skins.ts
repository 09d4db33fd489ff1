// Heroes in what they wear.

import { down, inside, type Pen, plate } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { forces } from '#assets/art/core/palette'
import { paintHalo } from '#assets/art/figures/halo'
import {
  type Portrait,
  paintAlone,
  paintFilled,
  paintHead,
  portrait,
  type Scenery,
} from '#assets/art/figures/portraits'
import { thing } from '#assets/art/world'
import { family } from '#engine/assets/pictures'
import { costumeOf } from './costumes'
import { sceneryOf } from './skies'

/** Below it a skin is the hero's own look and has his id. */
const firstSkin = 1_000_000

/** A skin keeps the god's face and character, and dresses him anew. */
export function dressed(skinId: number): [made: Portrait, scenery?: Scenery] {
  const skin = thing('skin', skinId)
  const made = portrait(skin, skinId)
  // The hero's own look comes without scenery, so the tuple has one element and painters get
  // undefined for the second.
  if (skinId < firstSkin) return [made]
  const worn = costumeOf(skin, skinId)
  // The outer spread would replace look as a whole, so it is merged on its own: what the costume
  // leaves out of look stays the hero's. The portrait is copied, not changed.
  const style = { ...made.style, ...worn, look: { ...made.style.look, ...worn.look } }
  return [{ ...made, style }, style.costume && sceneryOf(style.costume)]
}

/** Nobody knows yet who it is. */
function paintHidden(g: Pen, w: number, h: number): void {
  // Lengths are given for a tile 191 wide. At a width of 420 k is about 2.2, and the corner radius
  // of 12 becomes 26.
  const k = w / 191
  inside(g, plate(3 * k, 3 * k, w - 6 * k, h - 6 * k, 12 * k), () => {
    g.fillStyle = down(g, 0, h, ['#2A3A86', '#141E56', '#070B1C'])
    g.fillRect(0, 0, w, h)
    paintHalo(g, w / 2, h * 0.42, 70 * k, forces.neutral, 5)
    glyph(g, 'hood', w / 2, h * 0.47, 150 * k, { fill: ['#5A6AB8', '#1B2660'], under: '#070B1C', underWidth: 20 })
  })
}

type Look = (g: Pen, w: number, h: number, made: Portrait, scenery?: Scenery) => void
/** Tiles have the shape of their frames. */
const tile: Look = (g, w, h, ...worn) =>
  inside(g, plate(4, 4, w - 8, h - 8, 7 + w * 0.026), () => paintFilled(g, w, h, ...worn))
const head: Look = (g, w, _h, ...worn) => paintHead(g, w, ...worn)

/**
 * Width, height and painter by the first part of the name. The names here and in the pattern below
 * must agree, as a match without an entry fails when it is unpacked.
 */
const sizes: Record<string, [w: number, h: number, look: Look]> = {
  hero: [191, 266, tile],
  hero_skin: [162, 260, tile],
  hero_big: [420, 560, tile],
  hero_fullscreen: [900, 900, paintAlone],
  hero_transparent: [600, 800, paintAlone],
  hero_head: [110, 110, head],
}
family(/^(hero|hero_skin|hero_big|hero_fullscreen|hero_transparent|hero_head)\/(\d+)$/, match => {
  const [w, h, look] = sizes[match[1]!]!
  const id = Number(match[2])
  // Id 0 stands for the hidden hero. The others are dressed only when painted, not when the name
  // is matched.
  return { w, h, paint: g => (id ? look(g, w, h, ...dressed(id)) : paintHidden(g, w, h)) }
})

/** The face alone, on a small tile. */
family(/^hero_face\/(\d+)$/, match => ({
  w: 90,
  h: 90,
  paint: (g, w) => {
    const [tileW, tileH, scale] = [191, 266, w / 122]
    inside(g, plate(3, 3, w - 6, w - 6, 9), () => {
      // Brings the point (95.5, 113) of the hero tile to (45, 50.4) of this one. At 90 / 122 ≈
      // 0.74, about 122 units of the tile's width fill the picture. The shift has to precede the
      // scale, as it is reckoned in pixels of the small tile.
      g.translate(w / 2 - (tileW / 2) * scale, w * 0.56 - tileH * 0.425 * scale)
      g.scale(scale, scale)
      paintFilled(g, tileW, tileH, ...dressed(Number(match[1])))
    })
  },
}))
