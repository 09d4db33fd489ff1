// One spirit goes, another comes.

import { paintRays } from '#assets/art/backgrounds/scenery'
import { alpha, around, at, down, fill, inside, stroke } from '#assets/art/core/brush'
import { layer } from '#assets/art/core/layers'
import { random } from '#assets/art/core/random'
import { paintSpirit, spiritPortrait } from '#assets/art/figures/spirits'
import { fixed } from '#assets/art/kit/nineSlice'
import { family } from '#engine/assets/pictures'
import type { Point } from '#engine/nodes/transform'
import { type Glass, paintShards } from './crystals'

/** Adds the outline of a shard, seen from x, y. */
function trace(path: Path2D, corners: readonly Point[], x = 0, y = 0): void {
  const [first, ...others] = corners
  path.moveTo(first!.x - x, first!.y - y)
  for (const corner of others) path.lineTo(corner.x - x, corner.y - y)
  path.closePath()
}

/** A spirit on his way out: his light breaks into glass, which flies to where the new one stands. */
family(/^adventure\/souls\/leaving_(\d+)$/, match => ({
  w: 900,
  h: 900,
  paint: (g, w, h) => {
    const spirit = layer(g, w, h, part => paintSpirit(part, w * 0.6, 372, 1.6, spiritPortrait(Number(match[1]))))
    const next = random(23)
    const [cell, columns] = [64, 16]
    const corners = Array.from({ length: columns * columns }, (_, i) => ({
      x: ((i % columns) - 0.5 + (next() - 0.5) * 0.8) * cell,
      y: (Math.floor(i / columns) - 0.5 + (next() - 0.5) * 0.8) * cell,
    }))
    const unbroken = new Path2D()
    for (let i = 0; i < columns * (columns - 1); i++) {
      if (i % columns === columns - 1) continue
      const [a, b, c, d] = [corners[i]!, corners[i + 1]!, corners[i + columns]!, corners[i + columns + 1]!]
      for (const shard of [
        [a, b, c],
        [b, d, c],
      ]) {
        const x = shard.reduce((sum, corner) => sum + corner.x, 0) / 3
        const y = shard.reduce((sum, corner) => sum + corner.y, 0) / 3
        const gone = Math.min(1.2, Math.max(0, 0.54 - x / w - next() * 0.1) * 2.4)
        if (gone === 0) {
          trace(unbroken, shard)
          continue
        }
        const glass = new Path2D()
        trace(glass, shard, x, y)
        g.save()
        g.globalAlpha = 1 - gone * 0.5
        g.translate(x - gone * 170 * (0.5 + next()), y + (next() - 0.5) * gone * 170)
        g.rotate((next() - 0.5) * gone * 2)
        g.scale(1 - gone * 0.25, 1 - gone * 0.25)
        g.clip(glass)
        g.drawImage(spirit, -x, -y, w, h)
        g.globalCompositeOperation = 'source-atop'
        stroke(g, glass, alpha('#FFFFFF', 0.75), 3)
        g.restore()
      }
    }
    inside(g, unbroken, () => g.drawImage(spirit, 0, 0, w, h))
  },
}))

/** Behind who was made anew. */
fixed('adventure/souls/reborn', 1500, 1100, (g, w, h) => {
  const [x, y] = [w / 2, h / 2]
  const glass: Glass = { light: '#FFF3CF', main: '#FFCE57', deep: '#A8561E' }
  g.fillStyle = around(g, x, y, 0, h / 2, [
    '#FFFFFF',
    alpha('#FFE7A0', 0.9),
    alpha('#FFB43C', 0.4),
    alpha('#FFB43C', 0),
  ])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 60, to: 740, count: 44, color: '#FFFBEA', opacity: 0.5, turn: 0.05 })
  at(g, x, y, 1, () => {
    const next = random(12)
    for (let i = 0; i < 34; i++) {
      const turn = (i / 34) * Math.PI * 2
      const [near, far, wide] = [250 + next() * 20, 350 + next() * 150, 18 + next() * 20]
      g.save()
      g.rotate(turn + (next() - 0.5) * 0.12)
      const lit = new Path2D(`M${-wide} ${-near}L${-wide * 0.8} ${-far * 0.84}L${wide * 0.2} ${-far}L0 ${-near}Z`)
      const dim = new Path2D(`M0 ${-near}L${wide * 0.2} ${-far}L${wide} ${-far * 0.8}L${wide} ${-near}Z`)
      fill(g, lit, down(g, -far, -near, ['#FFFFFF', glass.light, alpha(glass.main, 0.2)]))
      fill(g, dim, down(g, -far, -near, [glass.light, glass.main, alpha(glass.deep, 0.2)]))
      g.restore()
    }
  })
})
/** What flies towards the eye; white gold, and larger than the screen. */
fixed('adventure/souls/splinters', 1700, 1000, (g, w, h) => {
  const glass: Glass = { light: '#FFF3CF', main: '#FFCE57', deep: '#A8561E' }
  at(g, w / 2, h / 2, 1, () => {
    g.scale(1.7, 1)
    paintShards(g, { from: 310, to: 405, count: 46, size: 34 }, glass, 5)
  })
})
