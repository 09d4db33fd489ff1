// The first question: gods who wait for a name, one of them before the sun.
import {
  paintClouds,
  paintLand,
  paintRays,
  paintRings,
  paintShade,
  paintSky,
  paintStars,
  paintSunDisc,
} from '#assets/art/backgrounds/scenery'
import { alpha, around, down, fill, inside, type Pen, plate, stroke, wire, withShadow } from '#assets/art/core/brush'
import { layer } from '#assets/art/core/layers'
import { random } from '#assets/art/core/random'
import { Pose } from '#assets/art/figures/figure'
import { paintGod } from '#assets/art/figures/named'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

/**
 * Paints the role creation screen as separate pictures, each handed to fixed or nineSlice with a
 * path, a size and a painter: a backdrop with four darkened gods, a sun, one god in full colour, a
 * bank of clouds, a name plate and sparks. Inside a painter the order of calls is the depth, since
 * later paint covers earlier paint. The backdrop and the clouds share screenWidth, so both span
 * the same 2000 units.
 */
const screenWidth = 2000
const screenHeight = 900

/** Still in shadow: only the edge of a god is lit. */
function paintWaiting(g: Pen, name: string, x: number, y: number, scale: number): void {
  const size = 460 * scale
  // The god gets a layer of his own because the tint below must reach his pixels alone; done
  // straight on g, it would darken the sky behind him as well.
  const god = layer(g, size, size, part => {
    paintGod(part, name, 230 * scale, 190 * scale, scale, { weapon: undefined, pose: Pose.upright })
    // With source-atop the rectangle colours just what is already painted, so the empty part of
    // the layer stays transparent. The tint thickens from 0.56 at the top to 1 at the bottom,
    // where nothing of the god's own colours remains.
    part.globalCompositeOperation = 'source-atop'
    part.fillStyle = down(part, 0, size, ['rgba(30,30,112,.56)', 'rgba(26,24,100,.74)', 'rgba(24,20,90,1)'])
    part.fillRect(0, 0, size, size)
  })
  // Takes back the offset at which he was painted, so that his anchor lands on x, y. For 442, 316
  // at scale 1.24 the layer starts at 156.8, 80.4.
  g.drawImage(god, x - 230 * scale, y - 190 * scale, size, size)
}

fixed('guide/createrole_mask', screenWidth, screenHeight, (g, w, h) => {
  paintSky(g, w, h, ['#05081C', '#131A52', '#46409A', '#B98AC0'], 23)
  g.fillStyle = around(g, w / 2, 350, 60, 900, ['rgba(255,214,150,.42)', 'rgba(150,110,220,.2)', 'rgba(60,50,160,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, w / 2, 350, { from: 200, to: 1300, count: 40, color: '#FFE2A6', opacity: 0.12 })
  paintRings(g, w / 2, 350, 470, 0.5)
  // This range lies above the picture's top edge, so it relies on the land being drawn about its
  // own origin: a canvas gradient follows the transform in force when it fills.
  const stone = down(g, -200, 0, ['#2B2F7E', '#5A4FA8'])
  for (const [land, x, scale] of [
    ['temple', 130, 1.3],
    ['peaks', 300, 1],
    ['pagoda', 1540, 1.3],
    ['pyramid', 1690, 1.1],
  ] as const)
    paintLand(g, land, x, 600, scale, stone, alpha('#FFE2A6', 0.45))
  paintWaiting(g, '索尔', 442, 316, 1.24)
  paintWaiting(g, '孙悟空', 1558, 316, 1.24)
  // The outer pair is larger and comes after the inner one, so it stands in front where they
  // overlap.
  paintWaiting(g, '宙斯', 268, 362, 1.44)
  paintWaiting(g, '阿努比斯', 1734, 372, 1.44)
  paintClouds(g, w, h, { y: 580, colors: ['#8C80D2', '#4A46A4', '#231F6A'], size: 0.9, seed: 14 })
  paintShade(g, w, 130, 0, 0.55)
})

fixed('createRole/sun', 700, 700, (g, w) => {
  const c = w / 2
  // The light is gone at 310 and the rays stop at 318, both short of the 350 to the edge, so the
  // square picture shows no border.
  g.fillStyle = around(g, c, c, 140, 310, [alpha('#FFC46A', 0.8), alpha('#FFC46A', 0.24), alpha('#FFC46A', 0)])
  g.fillRect(0, 0, w, w)
  paintRays(g, c, c, { from: 170, to: 318, count: 28, color: '#FFFBEA', opacity: 0.6 })
  paintSunDisc(g, c, c, 196, ['#FFFBEA', '#FFDF9C', '#EE9A4E'])
})

/** Newcomers begin with his head. A second face beside him would look like a choice. */
fixed('createRole/god', 600, 720, (g, w) => {
  paintGod(g, '荷鲁斯', w / 2, 270, 1.72, { pose: Pose.upright, weapon: undefined })
})

/** Before him; the nearer bank is dark enough for a name. */
fixed('createRole/clouds', screenWidth, 470, (g, w, h) => {
  paintClouds(g, w, h, { y: 74, colors: ['#9C8EDC', '#5048AC', '#262270'], size: 1, seed: 33 })
  paintClouds(g, w, h, { y: 190, colors: ['#4C48A8', '#1C1C62', '#0A0C2C'], size: 1.15, seed: 5 })
  paintShade(g, w, 120, 330, 0.72)
  g.fillStyle = 'rgba(5,8,24,.72)'
  // Starts at 330, where the shade above ends, and has the same 0.72; change these numbers
  // together or a step appears.
  g.fillRect(0, 330, w, h - 330)
  paintStars(g, w, h, 60, 8)
})

/** Where the name is written. */
nineSlice('createRole/name', 300, 120, 60, (g, w, h) => {
  const shape = plate(16, 14, w - 32, h - 28, 18)
  // This fill is there for its glow; the gradient fill after it covers the flat colour.
  withShadow(g, 'rgba(255,190,90,.85)', 24, 0, () => fill(g, shape, '#0A0D1E'))
  fill(g, shape, down(g, 14, h - 14, ['#070B24', '#111A4E', '#1C2A72']))
  inside(g, shape, () => {
    g.fillStyle = around(g, w / 2, h, 0, w * 0.6, ['rgba(122,150,255,.4)', 'rgba(122,150,255,0)'])
    g.fillRect(0, 0, w, h)
  })
  // Two strokes on one outline: 8 wide in dark, then 4 wide in gold, which leaves 2 of dark on
  // either side of the wire.
  stroke(g, shape, '#1B0F0A', 8)
  stroke(g, shape, wire(g, 12, h - 12), 4)
  stroke(g, plate(25, 23, w - 50, h - 46, 14), alpha('#FFD88C', 0.5), 1.3)
})

/** What glitters round him. */
fixed('createRole/sparks', 1200, 460, (g, w, h) => {
  const next = random(61)
  for (let i = 0; i < 34; i++) {
    const x = 24 + next() * (w - 48)
    // The exponent crowds the sparks towards the top: a draw of 0.5 gives about 180, where an even
    // spread would give 230. The cube below keeps most radii small, 5 for a draw of 0.5 and never
    // 19.
    const y = 24 + next() ** 1.4 * (h - 48)
    const r = 3 + next() ** 3 * 16
    // Not before the face.
    if (y > 90 && Math.abs(x - w / 2) < 260) continue
    const star = new Path2D()
    for (let k = 0; k < 8; k++) {
      // Even points reach the full radius and odd ones 0.16 of it, which makes a star of four
      // rays, the first straight up.
      const [angle, far] = [(k * Math.PI) / 4, k % 2 ? r * 0.16 : r]
      star.lineTo(x + Math.sin(angle) * far, y - Math.cos(angle) * far)
    }
    star.closePath()
    withShadow(g, '#FFCB5B', 10, 0, () => fill(g, star, '#FFF6D8'))
  }
})
