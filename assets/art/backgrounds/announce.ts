// Pictures of the announcements: a god before his sun, another one for each name.

import { across, inside, plate, stroke, wire } from '#assets/art/core/brush'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { seedOf } from '#assets/art/core/random'
import { paintFigure } from '#assets/art/figures/figure'
import { gods } from '#assets/art/figures/gods'
import { family } from '#engine/assets/pictures'
import { paintClouds, paintRays, paintRings, paintSun } from './scenery'

/**
 * These three names have a fixed god; every other name finds one through its seed.
 */
const shown: Record<string, string> = { welcome: '雅典娜', season: '奥丁', gift: '孙悟空' }
const others = Object.keys(gods)

family(/^announce\/(.+)$/, match => {
  // The remainder keeps the index within the list, and the same name gets the same god each time.
  // Adding a god changes the length of the list and so may change the choice for many names.
  const name = shown[match[1]!] ?? others[seedOf(match[1]!) % others.length]!
  const god = gods[name]!
  const force = forces[god.force as ForceName]
  return {
    w: 880,
    h: 300,
    paint: (g, w, h) => {
      const shape = plate(4, 4, w - 8, h - 8, 14)
      const [x, y] = [w * 0.68, h * 0.47]
      inside(g, shape, () => {
        g.fillStyle = across(g, 0, 0, w, h, [force.deep, force.dark, force.main])
        g.fillRect(0, 0, w, h)
        paintRays(g, x, y, { from: 20, to: w, count: 30, color: '#FFE2A6', opacity: 0.24 })
        paintSun(g, x, y, 122, ['#FFFBEA', '#FFE3A0', '#F09A4E'])
        paintRings(g, x, y, 190, 0.5)
        // The seed comes from the god's name and not from the announcement's, so two announcements
        // with the same god show the same figure.
        paintFigure(g, x, y, 1.25, god.force as ForceName, seedOf(name) % 9973, god)
        paintClouds(g, w, h, { y: h - 36, colors: [force.light, force.main, force.deep], size: 0.5, seed: 4 })
      })
      stroke(g, shape, outline.tile, 6)
      stroke(g, shape, wire(g, 0, h), 3)
    },
  }
})
