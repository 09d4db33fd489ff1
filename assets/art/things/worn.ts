// What is worn is shown on somebody or something. Everything here fills a box of 100 round 0, 0.
import { alpha, around, disc, down, fill, type Pen, plate, stroke } from '#assets/art/core/brush'
import { materials, solid } from './materials'

/**
 * The keys are beginnings of picture paths, tried in the order written here. If one key ever
 * starts with another, the longer has to stand first, or the shorter would take its pictures.
 */
const wearers: Record<string, (g: Pen) => void> = {
  'avatar/': g => {
    fill(g, disc(0, 0, 31), around(g, 0, -10, 0, 40, ['#3E56A8', '#141E56']))
    fill(g, disc(0, -6, 10), '#8FA4E0')
    // The shoulders close with an arc of radius 30 that dips to about y 28, so they stay inside
    // the disc of 31.
    const bust = new Path2D('M-19 21C-18 8-8 6 0 6C8 6 18 8 19 21A30 30 0 0 1-19 21Z')
    fill(g, bust, '#8FA4E0')
  },
  'gameborder/': g => {
    const card = plate(-34, -46, 68, 93, 5)
    fill(g, card, down(g, -46, 46, ['#3B56B8', '#1C2E74', '#0D1640']))
    stroke(g, disc(0, 0, 17), '#E0B062', 2)
    fill(g, disc(0, 0, 11), around(g, -3, -4, 0, 14, ['#FFF7DC', '#F0B95C', '#9A5E26']))
  },
  'guild/emblem_': g => {
    solid(g, disc(0, 0, 48), 'gold')
    fill(g, disc(0, 0, 39), around(g, 0, -16, 0, 62, materials.sapphire.colors))
    stroke(g, disc(0, 0, 39), alpha('#081640', 0.8), 2)
  },
}

/**
 * Gives undefined when no key fits.
 */
export function wearerOf(picture: string): ((g: Pen) => void) | undefined {
  return Object.entries(wearers).find(([path]) => picture.startsWith(path))?.[1]
}
