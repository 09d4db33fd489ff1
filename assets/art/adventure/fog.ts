// The fog over what nobody has seen yet.
import { alpha, around, disc, fill, inside, type Pen, stroke, withShadow } from '#assets/art/core/brush'
import { random } from '#assets/art/core/random'
import { fixed, nineSlice, soft } from '#assets/art/kit/nineSlice'

/** Banks of fog from the clear circle outwards: where they begin, how large their tops are, how thick they are. */
const fogs = [
  { from: 560, top: 40, colors: ['#A9B2EE', '#4C59B4', '#232F7A'], opacity: 0.62 },
  { from: 625, top: 54, colors: ['#6470CC', '#2A3788', '#141D56'], opacity: 0.56 },
  { from: 700, top: 66, colors: ['#323E90', '#161F58', '#0B1034'], opacity: 0.5 },
]

/**
 * The fog parts in a circle of 500 round the middle, so the sprite's scale is the range divided by 500. Beyond the
 * picture `adventure/wsqz/dark` covers the rest of the screen; it is as dark as the picture's edge.
 */
soft('adventure/wsqz/fog', 1680, 1680, (g, size) => {
  const c = size / 2
  const next = random(5)
  g.fillStyle = around(g, c, c, 430, 600, [alpha('#060817', 0), alpha('#060817', 0.4)])
  inside(g, disc(c, c, 600), () => g.fillRect(0, 0, size, size))
  for (const { from, top, colors, opacity } of fogs) {
    const layer = new OffscreenCanvas(size, size)
    const part = layer.getContext('2d') as unknown as Pen
    // Everything outside the circle, and round tops that reach into it.
    const beyond = () => {
      const path = new Path2D()
      path.rect(0, 0, size, size)
      path.arc(c, c, from, 0, Math.PI * 2, true)
      path.closePath()
      return path
    }
    const [rims, bank, curls] = [beyond(), beyond(), new Path2D()]
    for (let angle = 0; angle < Math.PI * 2 - 0.04; ) {
      const r = top * (0.7 + next() * 0.7)
      const [x, y] = [c + Math.cos(angle) * (from + r * 0.3), c + Math.sin(angle) * (from + r * 0.3)]
      for (const [path, radius] of [
        [rims, r + 2],
        [bank, r],
      ] as const) {
        path.moveTo(x + radius, y)
        path.arc(x, y, radius, 0, Math.PI * 2)
      }
      const [start, end] = [angle + Math.PI * 0.62, angle + Math.PI * 1.3]
      curls.moveTo(x + Math.cos(start) * r * 0.62, y + Math.sin(start) * r * 0.62)
      curls.arc(x, y, r * 0.62, start, end)
      angle += (r * 1.15) / from
    }
    fill(part, rims, '#FFE9BE')
    fill(part, bank, around(part, c, c, from - top, from + 130, colors))
    stroke(part, curls, alpha('#FFE9BE', 0.3), 1.4)
    g.globalAlpha = opacity
    g.drawImage(layer, 0, 0)
  }
})
nineSlice('adventure/wsqz/dark', 8, 8, 2, g => {
  for (const { colors, opacity } of fogs) {
    g.fillStyle = alpha(colors.at(-1)!, opacity)
    g.fillRect(0, 0, 8, 8)
  }
})

/** Somebody in the fog. */
fixed('adventure/wsqz/eyes', 96, 48, (g, width, height) => {
  for (const side of [-1, 1]) {
    g.save()
    g.translate(width / 2 + side * 20, height / 2)
    g.scale(side, 1)
    g.rotate(0.22)
    const eye = new Path2D('M-13 2Q0-10 14-5Q6 8-13 2Z')
    withShadow(g, '#FF5A3A', 9, 0, () => fill(g, eye, '#FF9A4A'))
    fill(g, eye, around(g, 0, 0, 0, 13, ['#FFFBEA', '#FFD070', '#FF6A3A']))
    fill(g, new Path2D('M0-6Q3 0 0 5Q-3 0 0-6Z'), '#2A0A14')
    g.restore()
  }
})
