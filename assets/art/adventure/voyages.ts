// The voyages of the spirits, one sea for each difficulty.

import { type Land, paintClouds, paintLand, paintRays, paintStar, paintStars } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  down,
  fill,
  glint,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
} from '#assets/art/core/brush'
import { type Force, forces, outline } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { family } from '#engine/assets/pictures'
import { paintShip } from './ship'

interface Sea {
  force: Force
  sky: string[]
  /**
   * The first colour is for the rays, the second for the heart of the halo and the corona, the
   * third for the halo's outer part.
   */
  sun: [string, string, string]
  /** Where the voyage ends. */
  shore: Land
  figurehead: string
}

/** A morning, a northern day, a night with fire in the sky. */
const seas: Sea[] = [
  {
    force: forces.greek,
    sky: ['#123070', '#3A7CD8', '#BFE4FF'],
    sun: ['#FFFFFF', '#FFF3CF', '#FFD88C'],
    shore: 'temple',
    figurehead: 'horse-head',
  },
  {
    force: forces.norse,
    sky: ['#06262E', '#17707A', '#A8EBD4'],
    sun: ['#FFFFFF', '#E0FFF4', '#8FE8D0'],
    shore: 'hall',
    figurehead: 'dragon-head',
  },
  {
    force: forces.china,
    sky: ['#22082A', '#7C1F3C', '#F08A5A'],
    sun: ['#FFF3CF', '#FFB870', '#E2583F'],
    shore: 'pagoda',
    figurehead: 'spiked-dragon-head',
  },
]
/**
 * The digit in the path counts from 1. A missing one, 0, or a number beyond the list falls back to
 * the first sea, so a path that matches always gets a picture.
 */
const sea = (n: string | undefined) => seas[Number(n) - 1] ?? seas[0]!

/**
 * All places and sizes come from w and h, so the same sea fits the strip of 1040 by 232 and the
 * deck of 1160 by 350. The seed fixes stars and clouds; both callers pass 7.
 */
function paintSea(g: Pen, w: number, h: number, { force, sky, sun, shore }: Sea, seed: number): void {
  const { light, main, dark } = force
  g.fillStyle = down(g, 0, h * 0.8, sky)
  g.fillRect(0, 0, w, h)
  paintStars(g, w * 0.5, h * 0.5, 60, seed)
  const [x, y] = [w * 0.6, h * 0.5]
  paintRays(g, x, y, { from: h * 0.3, to: w * 0.6, count: 36, color: sun[0], opacity: 0.3 })
  g.fillStyle = around(g, x, y, 0, w * 0.36, [alpha(sun[1], 0.8), alpha(sun[2], 0.34), alpha(sun[2], 0)])
  g.fillRect(0, 0, w, h)
  paintStar(g, x, y, h * 0.36, { sun, corona: sun[1], glow: main })
  const stone = down(g, -200, 0, [mix(main, light, 0.35), mix(main, dark, 0.5)])
  // A height of 190 counts as scale 1: a strip 232 high gives about 1.22, the deck of 350 about
  // 1.84.
  const scale = h / 190
  paintLand(g, shore, w * 0.83, h * 0.76, scale * 0.8, stone, alpha('#FFF0C8', 0.6))
  paintLand(g, 'peaks', w * 0.9, h * 0.76, scale * 0.6, stone, alpha('#FFF0C8', 0.4))
  paintLand(g, 'peaks', w * 0.3, h * 0.76, scale * 0.36, stone, alpha('#FFF0C8', 0.3))
  // The clouds come after the lands and a little higher than the line at 0.76 h on which these
  // stand, so they cover the feet of the lands.
  paintClouds(g, w, h, { y: h * 0.7, colors: [mix(main, light, 0.6), main, dark], size: 0.5 * scale, seed })
}

/** The clouds before the ship. */
function paintSurf(g: Pen, w: number, h: number, { force }: Sea, seed: number): void {
  // Darker colours, a lower line than the clouds of the sea (0.84 h against 0.7 h) and another
  // seed set this bank apart as the nearer one.
  const { light, main, dark, deep } = force
  const colors: [string, string, string] = [mix(main, light, 0.25), mix(main, dark, 0.5), deep]
  paintClouds(g, w, h, { y: h * 0.84, colors, size: (h / 190) * 0.55, seed })
}

/** The sky of a voyage; between it and what lies before the ship the ship moves. */
family(/^adventure\/spirit_questbg_(\d)$/, match => ({
  w: 1040,
  h: 232,
  // The plate has the same inset and corners as that of the front picture, so the two lie exactly
  // over each other. Change both together.
  paint: (g, w, h) => inside(g, plate(5, 5, w - 10, h - 10, 14), () => paintSea(g, w, h, sea(match[1]), 7)),
}))
/** Dark on the left, where the words stand, and below what can be won. */
family(/^adventure\/voyage\/front_(\d)$/, match => ({
  w: 1040,
  h: 232,
  paint: (g, w, h) => {
    const made = sea(match[1])
    const night = mix(made.force.deep, '#070B1A', 0.4)
    const shape = plate(5, 5, w - 10, h - 10, 14)
    inside(g, shape, () => {
      paintSurf(g, w, h, made, 11)
      // On a width of 1040 it is dark up to about 125, clear from 437 to 686, and dark again from
      // 853. The sun, at 624, lies in the clear part. Nothing but the surf is painted there, so
      // sky and ship can show through.
      g.fillStyle = across(g, 0, 0, w, 0, [
        [0.12, alpha(night, 0.95)],
        [0.42, alpha(night, 0)],
        [0.66, alpha(night, 0)],
        [0.82, alpha(night, 0.9)],
      ])
      g.fillRect(0, 0, w, h)
    })
    stroke(g, shape, outline.panel, 7)
    stroke(g, shape, wire(g, 0, h), 3)
  },
}))

/** Where a crew comes aboard: the deck lies under the middle of the picture. */
family(/^adventure\/voyage\/deck_(\d)$/, match => ({
  w: 1160,
  h: 350,
  paint: (g, w, h) => {
    const made = sea(match[1])
    const night = mix(made.force.deep, '#070B1A', 0.4)
    const shape = plate(0, 0, w, h, 12)
    inside(g, shape, () => {
      paintSea(g, w, h, made, 7)
      // One picture holds here what the voyage keeps in separate ones. The ship must stand between
      // sea and surf, so that the surf covers its lower part; the seeds 7 and 11 are those of the
      // separate pictures.
      at(g, w / 2 - 8, 268, 1.2, () => paintShip(g, made.force, 'some', made.figurehead))
      paintSurf(g, w, h, made, 11)
      g.fillStyle = across(g, 0, 0, w, 0, [
        [0, alpha(night, 0.94)],
        [0.27, alpha(night, 0)],
        [0.73, alpha(night, 0)],
        [1, alpha(night, 0.94)],
      ])
      g.fillRect(0, 0, w, h)
    })
    stroke(g, shape, alpha('#FFE7B0', 0.6), 1.6)
  },
}))

/**
 * The place in the list is the state from the path: only state 2 carries the treasure, and 0 and 3
 * both show an empty ship.
 */
const cargoes = ['none', 'some', 'treasure', 'none'] as const

/** By difficulty, and by how far the voyage is. */
family(/^adventure\/voyage\/ship_(\d)_(\d)$/, match => ({
  w: 600,
  h: 440,
  paint: (g, w, h) => {
    const { force, figurehead } = sea(match[1])
    const state = Number(match[2])
    const [x, y] = [w / 2 - 10, 316]
    if (state === 2) {
      // Painted before the ship, so the light stands behind it. With its middle at 290, 196 and a
      // radius of 186 it stays within the picture, and no edge cuts it.
      g.fillStyle = around(g, x, y - 120, 0, 186, [alpha('#FFF3CF', 0.95), alpha('#FFC046', 0.5), alpha('#FFC046', 0)])
      g.fillRect(0, 0, w, h)
      paintRays(g, x, y - 120, { from: 60, to: 186, count: 26, color: '#FFF3CF', opacity: 0.6 })
    }
    at(g, x, y, 1, () => paintShip(g, force, cargoes[state], figurehead))
    if (state === 1)
      for (const [left, top, long] of [
        [10, 150, 90],
        [44, 190, 60],
        [0, 236, 110],
      ] as const) {
        const gust = across(g, left, 0, left + long, 0, [alpha('#FFFFFF', 0), alpha('#FFFFFF', 0.9)])
        // A gust is a thin wedge: the first one starts as a point at 10, 150 and is 4 high at x
        // 100. The gradient grows with it, from nothing at the point to nearly white at the wide
        // end.
        fill(g, new Path2D(`M${left} ${top}L${left + long} ${top - 2}V${top + 2}Z`), gust)
      }
    const next = random(state)
    if (state === 2)
      for (let i = 0; i < 12; i++) glint(g, 70 + next() * (w - 140), 40 + next() * 280, 6 + next() * 13, '#FFF3CF')
  },
}))
