// Where the crystals grow. The moon stands where the gods have their sun.
import { paintAurora } from '#assets/art/backgrounds/aurora'
import { paintClouds, paintRings, paintShade, paintSky, paintStar } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, glint, mix, type Pen, stroke } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import type { Glass } from './crystals'

const ice: Glass = { light: '#DDF1FF', main: '#4E8FE6', deep: '#142C72' }

/** Crystals that grow out of the clouds, highest in the middle of the group. */
function paintGrowth(g: Pen, x: number, y: number, size: number, glass: Glass, seed: number): void {
  const next = random(seed)
  const places = Array.from({ length: 9 }, (_, i) => ((i * 5) % 9) / 8 - 0.5)
  for (const place of places) {
    const high = size * (1.1 - Math.abs(place) * 1.3) * (0.75 + next() * 0.4)
    g.save()
    g.translate(x + place * size * 0.95, y)
    g.rotate(place * 0.85)
    const w = high * (0.2 + next() * 0.06)
    const half = (side: 1 | -1) => new Path2D(`M0 ${-high}L${side * w * 0.6} ${-high * 0.8}L${side * w * 0.5} 0H0Z`)
    fill(g, half(-1), down(g, -high, 0, [glass.light, mix(glass.main, glass.light, 0.3), glass.deep]))
    fill(g, half(1), down(g, -high, 0, [glass.main, mix(glass.main, glass.deep, 0.5), glass.deep]))
    stroke(g, half(-1), alpha(glass.light, 0.5), 1.2)
    stroke(g, half(1), alpha(glass.light, 0.35), 1.2)
    g.restore()
  }
}

/** The valley where the crystals grow; the moon stands where the gods have their sun. */
export function paintSoulNight(g: Pen, w: number, h: number): void {
  const [x, y] = [w / 2, 360]
  paintSky(g, w, h, ['#040A20', '#0B2456', '#1F5C9E', '#7CC4E8'], 51)
  paintAurora(g, w, { y: 200, height: 190, wave: 4, colors: ['#48A8FF', '#7A6CFF'], opacity: 0.5 })
  paintAurora(g, w, { y: 320, height: 300, wave: 1.6, colors: ['#34D8B4', '#3F9CF0'], opacity: 0.62 })
  g.fillStyle = around(g, x, y, 120, 760, [alpha('#CFEAFF', 0.6), alpha('#4E9CE6', 0.3), alpha('#4E9CE6', 0)])
  g.fillRect(0, 0, w, h)
  paintStar(g, x, y, 300, { sun: ['#FFFFFF', '#E4F2FF', '#9CCBF4'], corona: '#CFEAFF', glow: '#4E8FE6' })
  paintRings(g, x, y, 430, 0.4)
  paintGrowth(g, 130, 680, 430, ice, 3)
  paintGrowth(g, w - 130, 680, 470, ice, 8)
  paintGrowth(g, 470, 670, 250, ice, 12)
  paintGrowth(g, w - 480, 670, 230, ice, 17)
  paintClouds(g, w, h, { y: 640, colors: ['#A8DCF4', '#4F94D0', '#1C4A94'], size: 0.8, edge: '#E8F8FF', seed: 3 })
  paintShade(g, w, 160, 0, 0.7)
}

/** Sparks on their way up. */
fixed('adventure/souls/sparks', 1600, 900, (g, w, h) => {
  const next = random(77)
  for (let i = 0; i < 60; i++) {
    const [x, y, r] = [next() * w, next() * h, 1 + next() ** 2 * 3.4]
    g.fillStyle = down(g, y, y + r * 22, [alpha('#DDF1FF', 0.7), alpha('#DDF1FF', 0)])
    g.fillRect(x - r * 0.3, y, r * 0.6, r * 22)
    g.fillStyle = around(g, x, y, 0, r * 5, ['#FFFFFF', alpha('#BFE0FF', 0.5), alpha('#BFE0FF', 0)])
    g.fillRect(x - r * 5, y - r * 5, r * 10, r * 10)
    if (r > 3.4) glint(g, x, y, r * 3, '#DDF1FF')
    else fill(g, disc(x, y, r * 0.7), '#FFFFFF')
  }
})
