// Where the chosen thing of the bag stands: on a capital, in its own sun, above the clouds.
import { paintClouds, paintRays, paintRings, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  disc,
  down,
  fill,
  inside,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { gold, outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'

/** The upper part of a panel that is 440 wide. */
fixed('bag/stage', 420, 340, (g, w, h) => {
  const [x, y] = [w / 2, 148]
  inside(g, plate(0, 0, w, h + 40, 16), () => {
    paintSky(g, w, h, ['#101C54', '#2B3F9C', '#6A62BE', '#B08AC8'], 12)
    paintRays(g, x, y, { from: 60, to: 420, count: 30, color: '#FFE2A6', opacity: 0.34 })
    paintRings(g, x, y, 190, 0.4)
    paintSun(g, x, y, 122, ['#FFF9E4', '#FFDF9C', '#E9A055'])
    paintClouds(g, w, h, { y: 262, colors: ['#A6A2E6', '#5A62BE', '#2A3786'], size: 0.55, seed: 5 })
    paintCapital(g, x, 238, 70)
    paintClouds(g, w, h, { y: 312, colors: ['#5568C8', '#25367E', '#141F4C'], size: 0.6, seed: 19 })
    g.fillStyle = down(g, h - 50, h, ['rgba(20,31,76,0)', '#141F4C'])
    g.fillRect(0, h - 50, w, 50)
  })
})

/** A card that is alone on its page stands on it; its foot is lost in the clouds. */
fixed('card/column', 380, 420, (g, w, h) => {
  g.scale(1.7, 1.7)
  paintCapital(g, w / 3.4, 6, 260)
  g.globalCompositeOperation = 'destination-out'
  g.fillStyle = down(g, 130, 236, ['rgba(0,0,0,0)', '#000000'])
  g.fillRect(0, 130, w, h)
})

function paintCapital(g: Pen, x: number, y: number, height: number): void {
  const steps: [number, number, number][] = [
    [98, y, 20],
    [84, y + 20, 14],
    [72, y + 34, height],
  ]
  withShadow(g, 'rgba(10,12,40,.6)', 16, 6, () => fill(g, plate(x - 98, y, 196, 20, 5), outline.panel))
  for (const [half, top, high] of steps.reverse()) {
    const shape = plate(x - half, top, half * 2, high, 5)
    fill(g, shape, across(g, x - half, 0, x + half, 0, ['#8A5A2C', gold[1], gold[0], gold[2], '#7A4A20']))
    stroke(g, shape, outline.panel, 2.4)
    stroke(g, plate(x - half + 2, top + 2, half * 2 - 4, high - 4, 4), alpha('#FFFFFF', 0.4))
  }
  for (let i = -3; i <= 3; i++) {
    fill(
      g,
      plate(x + i * 19 - 4, y + 40, 8, height - 10, 3),
      across(g, x + i * 19 - 4, 0, x + i * 19 + 4, 0, ['#7A4A20', '#C89048']),
    )
  }
  for (const side of [-1, 1]) {
    const at = x + side * 92
    fill(g, disc(at, y + 14, 15), wire(g, y - 2, y + 30))
    stroke(g, disc(at, y + 14, 15), outline.panel, 2.4)
    stroke(g, disc(at, y + 14, 8), outline.panel, 2)
    fill(g, disc(at, y + 14, 3), outline.panel)
  }
}

/** A ledge on which a row of things stands; their names are written on its front. */
fixed('bag/shelf', 1064, 46, (g, w, h) => {
  const clear = 'rgba(7,11,28,0)'
  g.fillStyle = down(g, 34, h, ['rgba(3,5,16,.5)', clear])
  g.fillRect(10, 34, w - 20, 12)
  const front = plate(4, 4, w - 8, 32, 6)
  fill(g, front, down(g, 4, 36, ['#2A3C80', '#15214F', '#0C1436']))
  stroke(g, front, outline.panel, 3)
  stroke(g, front, alpha(gold[2], 0.55), 1.2)
  g.fillStyle = across(g, 0, 0, w, 0, ['#A8763A', gold[1], gold[0], gold[1], '#A8763A'])
  g.fillRect(9, 3, w - 18, 2.6)
})

/** The wall behind a row of supplies, in the light of lanterns. */
fixed('bag/nook', 1064, 166, (g, w, h) => {
  const shape = plate(6, 6, w - 12, h - 6, 14)
  fill(g, shape, down(g, 0, h, ['#4A3468', '#2A2460', '#171C4C']))
  inside(g, shape, () => {
    for (let x = 50; x < w; x += 74) {
      g.fillStyle = alpha('#0A0D2A', 0.4)
      g.fillRect(x, 0, 2.5, h)
      g.fillStyle = alpha('#FFE2A6', 0.1)
      g.fillRect(x + 2.5, 0, 1.5, h)
    }
    for (const x of [0.17, 0.5, 0.83]) {
      g.fillStyle = around(g, w * x, 0, 0, 240, [alpha('#FFC878', 0.55), alpha('#FFC878', 0.16), alpha('#FFC878', 0)])
      g.fillRect(0, 0, w, h)
    }
  })
  stroke(g, shape, outline.panel, 4)
  stroke(g, shape, alpha(gold[2], 0.6), 1.6)
})
