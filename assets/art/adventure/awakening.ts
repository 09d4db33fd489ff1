// A crystal breaks, and the soul in it rises.
import { alpha, around, at, down, fill, mix, type Pen, stroke } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { quality } from '#assets/art/core/palette'
import { random } from '#assets/art/core/random'
import { fixed } from '#assets/art/kit/nineSlice'
import { type Glass, paintCrystal, paintShards } from './crystals'

/** The light in which a soul rises; it stands on the lower edge. */
function paintColumn(g: Pen, w: number, h: number, { light, main }: Glass): void {
  for (const [share, opacity] of [
    [1, 0.4],
    [0.66, 0.5],
    [0.4, 0.45],
  ] as const) {
    const half = (w / 2) * share
    g.save()
    g.beginPath()
    g.rect(w / 2 - half, 0, half * 2, h)
    g.clip()
    g.globalCompositeOperation = 'screen'
    const color = share < 0.5 ? light : main
    for (let x = -half; x < half; x += 4) {
      const near = 1 - (x / half) ** 2
      g.fillStyle = down(g, 0, h, [alpha(color, 0), alpha(color, opacity * near), alpha(color, 0)])
      g.fillRect(w / 2 + x, 0, 4, h)
    }
    g.restore()
  }
}

/** The rarer a spirit, the farther round its card the broken crystal reaches. */
const reach = [0, 0.62, 0.74, 1.05, Math.PI]

for (let rarity = 1; rarity <= 4; rarity++) {
  const { main, dark } = rarity > 1 ? quality(rarity) : { main: '#A9C2EA', dark: '#3C5590' }
  const glass: Glass = { light: mix(main, '#FFFFFF', 0.6), main, deep: mix(dark, '#101840', 0.3) }
  const isRarest = rarity === 4
  /** Behind a card of 194 x 304: what is left of its crystal, and the light that leaves it. */
  fixed(`adventure/souls/open_${rarity}`, 560, 700, (g, w, h) => {
    const [x, y] = [w / 2, h / 2]
    if (rarity > 2) paintColumn(g, w, h, { ...glass, main: isRarest ? '#FFB43C' : main })
    g.fillStyle = around(g, x, y, 90, 250, [alpha(main, 0.85), alpha(main, 0.3), alpha(main, 0)])
    g.fillRect(0, 0, w, h)
    const next = random(rarity * 7)
    const count = isRarest ? 25 : 13
    for (let i = 0; i < count; i++) {
      // From the sides down to the foot, and round the whole card for the rarest.
      const place = ((i * 7) % count) / (count - 1)
      const turn = Math.PI + (place * 2 - 1) * reach[rarity]! + (next() - 0.5) * 0.1
      const [sin, cos] = [Math.sin(turn), Math.cos(turn)]
      const rim = Math.min(94 / Math.max(0.001, Math.abs(sin)), 148 / Math.max(0.001, Math.abs(cos)))
      const long = (20 + next() * 46) * (0.7 + rarity * 0.15)
      const wide = 13 + next() * 13
      g.save()
      g.translate(x + sin * (rim - 24), y - cos * (rim - 24))
      g.rotate(turn + (next() - 0.5) * 0.4)
      const lit = new Path2D(`M${-wide} 10L${-wide} ${-long * 0.5}L${wide * 0.2} ${-24 - long}L0 10Z`)
      const dim = new Path2D(`M0 10L${wide * 0.2} ${-24 - long}L${wide} ${-long * 0.4}L${wide} 10Z`)
      fill(g, lit, down(g, -24 - long, 0, ['#FFFFFF', glass.light, main]))
      fill(g, dim, down(g, -24 - long, 0, [glass.light, main, glass.deep]))
      stroke(g, dim, alpha('#FFFFFF', 0.6), 1)
      g.restore()
    }
  })
  /** A crystal that has not broken yet. */
  fixed(`adventure/souls/closed_${rarity}`, 240, 360, (g, w, h) => {
    at(g, w / 2, h / 2, 1, () =>
      paintCrystal(g, 150, 264, glass, () => {
        g.fillStyle = around(g, 0, 12, 0, 120, [alpha('#FFFFFF', 0.95), alpha(glass.light, 0.6), alpha(main, 0)])
        g.fillRect(-120, -180, 240, 360)
        glyph(g, 'soul', 0, 8, 96, { fill: '#FFFFFF', glow: '#FFFFFF' })
      }),
    )
  })
  /** It breaks. */
  fixed(`adventure/souls/break_${rarity}`, 900, 900, (g, w) => {
    const c = w / 2
    g.fillStyle = around(g, c, c, 0, c, ['#FFFFFF', alpha(glass.light, 0.75), alpha(main, 0.3), alpha(main, 0)])
    g.fillRect(0, 0, w, w)
    at(g, c, c, 1, () => paintShards(g, { from: 90, to: 410, count: 70, size: 40 }, glass, rarity * 3))
  })
}
