// The best of a battle: a god before the sun, crowned with laurel.
import { paintClouds, paintRays, paintRings, paintShade, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  diamond,
  disc,
  down,
  fill,
  mirrored,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { letter, serif } from '#assets/art/core/lettering'
import { random } from '#assets/art/core/random'
import { paintLeaf } from '#assets/art/kit/emblems'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'

// Registers the pictures that make up the screen for the best player: a backdrop, layers of cloud,
// shade, laurel and gold, then letters, badges and plates. Each is painted on its own canvas and
// none calls another, so they fit together through shared colours and matching positions. The
// backdrop puts its light left of the middle, and the falling gold keeps to the left as well. The
// seeds are constants, so the scattered parts come out the same on every run.
fixed('popup/bg_mvp', 2000, 900, (g, w, h) => {
  // The light sits at x = 1000 - 300 = 700; glow, rays, sun and rings share this point and have to
  // move together.
  const [x, y] = [w / 2 - 300, 366]
  paintSky(g, w, h, ['#0A0620', '#2A1460', '#6C3AA4', '#E8A070'], 33)
  g.fillStyle = around(g, x, y, 100, 900, ['rgba(255,238,190,.95)', 'rgba(255,184,100,.42)', 'rgba(90,30,120,0)'])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 150, to: 1500, count: 44, color: '#FFF0C0', opacity: 0.4 })
  paintSun(g, x, y, 262, ['#FFFEF4', '#FFEDB4', '#F8AE54'])
  paintRings(g, x, y, 430, 0.5)
  paintClouds(g, w, h, { y: 668, colors: ['#FFD0A0', '#A45CB0', '#44206E'], size: 0.9, seed: 8 })
  paintShade(g, w, 120, 0, 0.5)
})

/** Before the god, and below him on screens that are higher. */
fixed('mvp/clouds', 2000, 520, (g, w, h) => {
  paintClouds(g, w, h, { y: 120, colors: ['#C07CC8', '#5A2C8E', '#1C0E44'], size: 1.15, seed: 31 })
  paintClouds(g, w, h, { y: 210, colors: ['#6A3C9C', '#2A1660', '#0A0620'], size: 1.2, seed: 6 })
})

/** Darkens the side on which the texts stand. */
fixed('mvp/side', 900, 16, (g, w, h) => {
  g.fillStyle = across(g, 0, 0, w, 0, ['rgba(12,6,34,0)', 'rgba(12,6,34,.78)', 'rgba(12,6,34,.9)'])
  g.fillRect(0, 0, w, h)
})

/** Two branches of gold that meet below; the top stays open. */
fixed('mvp/wreath', 980, 900, (g, w, h) => {
  const r = 376
  g.translate(w / 2, h / 2)
  mirrored(g, () => {
    const steps = 12
    for (let i = 0; i < steps; i++) {
      // Angle 0 points straight down, because x takes the sine and y the cosine. The first pair of
      // leaves sits at 0.2, about (75, 369) from the middle, and the last at 2.03, about (337,
      // -168). All x are positive, so this loop makes one branch and the mirroring gives the
      // other.
      const angle = 0.2 + (i / steps) * 2
      const [x, y] = [Math.sin(angle) * r, Math.cos(angle) * r]
      const along = Math.PI / 2 - angle
      // Leaves shrink from 116 at the bottom to 83 at the last pair, which leads over to the
      // single leaf of 78 at the tip.
      const length = 116 - i * 3
      for (const [lean, share] of [
        [0.62, 1],
        [-0.56, 0.9],
      ] as const)
        at(g, x, y, 1, () => {
          g.rotate(along + lean)
          paintLeaf(g, length * share)
        })
      // Odd steps get a berry, six to a branch. It is painted after its two leaves and so lies on
      // top of them; its fill then covers the inner half of the dark outline.
      if (i % 2) {
        const berry = disc(x, y, 8.5)
        stroke(g, berry, '#3A1808', 4)
        fill(g, berry, around(g, x - 2, y - 3, 0, 10, ['#FFE0E8', '#F0506A', '#8A1434']))
      }
    }
    // This is the angle the loop would reach at i = steps, so the closing leaf sits one step
    // beyond the last pair.
    const endAngle = 0.2 + 2
    at(g, Math.sin(endAngle) * r, Math.cos(endAngle) * r, 1, () => {
      g.rotate(Math.PI / 2 - endAngle)
      paintLeaf(g, 78)
    })
  })
})

/** Flakes of gold that rain on him. */
fixed('mvp/gold', 1600, 900, (g, w, h) => {
  // The order of the draws matters: a flake skipped near the face has used three numbers, a
  // painted one uses seven. Changing the free circle or adding a draw therefore rearranges the
  // flakes that follow.
  const next = random(57)
  for (let i = 0; i < 120; i++) {
    const [x, y] = [next() * w * 0.6, next() * h * 0.9]
    // The cube makes small flakes far more frequent: a draw of 0.5 gives 3 + 0.125 * 17, about
    // 5.1, while the largest come close to 20.
    const size = 3 + next() ** 3 * 17
    // His face stays free.
    if (Math.hypot(x - 500, y - 380) < 200) continue
    g.save()
    g.translate(x, y)
    g.rotate(next() * 6)
    // Slants the flake by up to half its height and flattens it to between 0.45 and 0.95, so that
    // it seems to tumble in space.
    g.transform(1, 0, next() - 0.5, 0.45 + next() * 0.5, 0, 0)
    g.globalAlpha = 0.6 + next() * 0.4
    const shape = new Path2D(`M${-size} 0Q0 ${-size * 0.9} ${size} 0 0 ${size * 0.9} ${-size} 0Z`)
    withShadow(g, '#FFB84A', size > 9 ? 12 : 6, 0, () =>
      fill(g, shape, across(g, -size, 0, size, 0, ['#FFFDF0', '#FFD470', '#C67E2C'])),
    )
    g.restore()
  }
})

/** The three letters, in gold, on the clouds. */
for (const text of 'MVP') {
  fixed(`mvp/letter_${text}`, 290, 250, (g, w, h) => {
    const look = { size: 206, weight: 900, font: serif, align: 'center' } as const
    // The letter is stacked from the widest outline to the narrowest, 15, 10, 8 and 3.5, so a rim
    // of each layer stays visible; the face comes last. The brown layer sits 5 lower and shows as
    // thickness under the letter. Another order would bury the thin rims.
    at(g, w / 2, h / 2, 1, () => {
      withShadow(g, '#FFC860', 40, 0, () =>
        letter(g, text, 0, 0, { ...look, color: '#2A0E2A', outline: '#2A0E2A', outlineWidth: 15 }),
      )
      letter(g, text, 0, 5, { ...look, color: '#7A4A20', outline: '#7A4A20', outlineWidth: 10 })
      letter(g, text, 0, 0, { ...look, color: '#FFE9B4', outline: '#FFE9B4', outlineWidth: 8 })
      letter(g, text, 0, 0, { ...look, color: '#4A1C1C', outline: '#4A1C1C', outlineWidth: 3.5 })
      // The origin is already in the middle of the picture, so the gradient runs from -76 to 76
      // rather than from 0.
      letter(g, text, 0, 0, {
        ...look,
        color: down(g, -76, 76, ['#FFFFFF', '#FFF0B8', '#FFC24A', '#D8782A', '#FFD070']),
      })
    })
  })
}

/** What is counted after a battle. */
const signs = ['skull-crossed-bones', 'crossed-swords', 'healing', 'sword-clash', 'lightning-trio']
// A name serves both as the glyph to draw and as the end of the picture's path, so renaming one
// changes the other too.
for (const name of signs) {
  fixed(`mvp/${name}`, 84, 84, (g, w) => {
    const c = w / 2
    const shape = disc(c, c, 36)
    withShadow(g, alpha('#FFC860', 0.5), 8, 0, () => fill(g, shape, '#2A1460'))
    fill(g, shape, around(g, c, 22, 0, 56, ['#9A5BE6', '#4C2096', '#1A0A40']))
    stroke(g, shape, '#1B0F0A', 6)
    stroke(g, shape, down(g, 6, 78, ['#FFF3CF', '#FFD88C', '#8A5A2C', '#E0B062']), 3)
    glyph(g, name, c, c, 46, { fill: ['#FFFFFF', '#FFE9A8', '#E8AE4C'], under: '#1A0A40', underWidth: 30 })
  })
}

/** Whose god it is. */
nineSlice('mvp/plate', 160, 120, 26, (g, w, h) => {
  const shape = plate(4, 4, w - 8, h - 8, 16)
  fill(g, shape, across(g, 0, 0, w, 0, ['rgba(92,48,160,.92)', 'rgba(34,16,84,.88)']))
  stroke(g, shape, '#1B0F0A', 6)
  stroke(g, shape, wire(g, 0, h), 3)
  stroke(g, plate(11, 11, w - 22, h - 22, 14), alpha('#FFD88C', 0.35))
})

/** What he is praised for. */
const praises: Record<string, string> = {
  1: '全场最佳',
  2: '输出之王',
  3: '铜墙铁壁',
  4: '妙手回春',
  5: '致命一击',
  6: '决斗大师',
}
// The keys arrive as strings and become the path, so 1 gives mvp/1.
for (const [id, text] of Object.entries(praises)) {
  fixed(`mvp/${id}`, 160, 52, (g, w, h) => {
    const shape = plate(4, 4, w - 8, h - 8, 12)
    fill(g, shape, down(g, 0, h, ['#7A3A1E', '#3A1220']))
    stroke(g, shape, '#1B0F0A', 5)
    stroke(g, shape, wire(g, 0, h), 2.2)
    for (const x of [5, w - 5]) diamond(g, x, h / 2, 4.5, '#FFD88C')
    letter(g, text, w / 2, h / 2 + 1, {
      size: 23,
      weight: 900,
      font: serif,
      align: 'center',
      color: ['#FFFBEA', '#FFD88C'],
    })
  })
}

nineSlice('mvp/well', 80, 80, 18, (g, w, h) => {
  const shape = plate(2, 2, w - 4, h - 4, 12)
  fill(g, shape, 'rgba(16,8,44,.78)')
  stroke(g, shape, alpha('#FFD88C', 0.55), 1.6)
})
