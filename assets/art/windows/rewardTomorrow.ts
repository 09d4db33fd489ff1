// What waits for those who come back tomorrow: a deck that rises with the sun, and gods to choose from.
import { paintClouds, paintLand, paintRays, paintRings, paintSky, paintSun } from '#assets/art/backgrounds/scenery'
import { alpha, around, down, inside, type Pen, plate } from '#assets/art/core/brush'
import { paintGod } from '#assets/art/figures/named'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintScene } from '#assets/art/kit/openings'

/** The cards lie round the sun like its rays. */
function paintDawn(g: Pen, w: number, h: number, y: number, r: number): void {
  // Both scenes below share this dawn. The sky, the glow and the land follow the width and height,
  // while the caller sets the sun's height and radius, from which rays and rings take their size:
  // a radius of 186 gives rings at 279.
  const x = w / 2
  paintSky(g, w, h, ['#0C1450', '#2E3AA8', '#A85CB0', '#FFB070'], 22)
  g.fillStyle = around(g, x, y, 60, w * 0.62, [alpha('#FFD890', 0.95), alpha('#F08A80', 0.45), alpha('#F08A80', 0)])
  g.fillRect(0, 0, w, h)
  // Rays start at the rim of the sun, which is painted last and covers their inner ends.
  paintRays(g, x, y, { from: r, to: w, count: 48, color: '#FFF0C0', opacity: 0.42 })
  const stone = down(g, -150, 0, ['#5A4AA8', '#D0809A'])
  paintLand(g, 'temple', w * 0.06, h * 0.8, 0.8, stone, alpha('#FFE9B8', 0.7))
  paintLand(g, 'pagoda', w * 0.84, h * 0.8, 0.8, stone, alpha('#FFE9B8', 0.7))
  paintRings(g, x, y, r * 1.5, 0.7)
  paintSun(g, x, y, r, ['#FFFFF6', '#FFE8A8', '#F8A450'])
}

fixed('rewardTomorrow/deck', 760, 480, (g, w, h) => paintScene(g, w, h, '#02040E', () => paintDawn(g, w, h, 262, 186)))

/** Before the cards; the deck's name stands on them. */
fixed('rewardTomorrow/clouds', 744, 200, (g, w, h) => {
  // Starting 60 above the picture and ending at h - 2, the plate shows just its two lower corners
  // rounded, while the top is cut straight and the clouds there meet the edge.
  inside(g, plate(0, -60, w, h + 58, 17), () => {
    paintClouds(g, w, h, { y: 46, colors: ['#FFC8B0', '#A866B0', '#3A3490'], size: 0.5, seed: 5 })
    paintClouds(g, w, h, { y: 92, colors: ['#6A4AB0', '#2A2A80', '#10143E'], size: 0.6, seed: 19 })
  })
})

fixed('rewardTomorrow/gods', 1240, 560, (g, w, h) =>
  paintScene(g, w, h, '#02040E', () => {
    paintDawn(g, w, h, h * 0.5, 220)
    paintClouds(g, w, h, { y: h * 0.62, colors: ['#C88AC0', '#5A409C', '#161A50'], size: 0.7, seed: 9 })
    // Darkens the foot from about 370 down to 560. It follows the clouds so that they sink into it
    // too.
    g.fillStyle = down(g, h * 0.66, h, [alpha('#10143E', 0), alpha('#10143E', 0.92)])
    g.fillRect(0, h * 0.66, w, h)
  }),
)

/** A deck and the god whose way of fighting it has. */
fixed('deckIntro/ground', 1340, 660, (g, w, h) =>
  paintScene(g, w, h, '#02040E', () => {
    g.fillStyle = down(g, 0, h, ['#26367C', '#141E50', '#0A1030'])
    g.fillRect(0, 0, w, h)
    const columnWidth = 436
    // The god's column is centred on its own width, 218, not on the picture. Rays, rings, sun and
    // god all hang on this point.
    const [x, y] = [columnWidth / 2, 236]
    g.save()
    inside(g, plate(0, 0, columnWidth, h, 0), () => {
      paintSky(g, columnWidth, h, ['#3A0E30', '#8E2438', '#E8603C', '#FFC070'], 6)
      paintRays(g, x, y, { from: 90, to: 800, count: 40, color: '#FFE0A0', opacity: 0.42 })
      paintRings(g, x, y, 206, 0.6)
      paintSun(g, x, y, 142, ['#FFFDF0', '#FFE090', '#F58A3C'])
      paintGod(g, '哪吒', x, y + 6, 1.5)
      paintClouds(g, columnWidth, h, { y: 410, colors: ['#F0784A', '#8E2444', '#2A0C30'], size: 0.56, seed: 12 })
      // The dark grows quickly and is solid at the foot, so nothing of the clouds is left there.
      // The rectangle is as wide as the picture, but the clip holds it to the column.
      g.fillStyle = down(g, 430, h, [alpha('#200A2A', 0), alpha('#200A2A', 0.95), '#200A2A'])
      g.fillRect(0, 430, w, h)
    })
    g.restore()
    inside(g, plate(columnWidth, 0, w - columnWidth, h, 0), () => {
      paintRays(g, columnWidth + (w - columnWidth) / 2, h / 2, {
        from: 60,
        to: 700,
        count: 44,
        color: '#8FA6FF',
        opacity: 0.16,
      })
      paintRings(g, columnWidth + (w - columnWidth) / 2, h / 2, 310, 0.22)
    })
    // The gilt line comes last and covers the seam where the two clipped halves meet.
    g.fillStyle = down(g, 0, h, ['#FFF3CF', '#FFD88C', '#B98340', '#E0B062'])
    g.fillRect(columnWidth, 0, 3, h)
  }),
)
