// The grounds of a room: a piece of sky for each side, and what stands where nobody sits.
import { paintClouds, paintLand, paintRays, paintSky, paintStar } from '#assets/art/backgrounds/scenery'
import { alpha, around, disc, down, fill, inside, type Pen, plate, stroke, wire } from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { outline } from '#assets/art/core/palette'
import { paintRim } from '#assets/art/kit/frames'
import { fixed, nineSlice } from '#assets/art/kit/nineSlice'
import { type Side, sides } from './sides'

/**
 * Paints the grounds of a room and the pictures laid on them: cloud fronts, suns, seats, state
 * plates and small signs. The function below builds a ground from the colours of one side, clipped
 * to a plate, and adds the rim after the clip so that it is not cut. The fronts repeat the same
 * plate and height and draw the lower rim again, so ground and front line up only while both keep
 * these measures. Seeds are fixed by side; the ground uses its seed and the next two for sky, far
 * clouds and near clouds.
 */
function paintSide(g: Pen, w: number, h: number, side: Side, seed: number): void {
  const shape = plate(5, 5, w - 10, h - 10, 18)
  const [x, y] = [w / 2, h * 0.36]
  inside(g, shape, () => {
    paintSky(g, w, h, side.sky, seed)
    g.fillStyle = around(g, x, y, 0, w * 0.75, [alpha(side.glow, 0.7), alpha(side.glow, 0.2), alpha(side.glow, 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 30, to: w, count: 30, color: side.ray, opacity: 0.26 })
    // Land, far clouds and near clouds follow from back to front. At a height of 604 their lines
    // lie at about 435, 399 and 483, so the clouds hide the foot of the mountains.
    paintLand(g, 'peaks', w / 2 - 190, h * 0.72, 0.95, down(g, -170, 0, side.stone), alpha('#FFE2A6', 0.4))
    paintClouds(g, w, h, { y: h * 0.66, colors: side.far, size: 0.75, seed: seed + 1 })
    paintClouds(g, w, h, { y: h * 0.8, colors: side.near, size: 0.9, seed: seed + 2 })
    g.fillStyle = down(g, 0, 120, [alpha(side.sky[0], 0.7), alpha(side.sky[0], 0)])
    g.fillRect(0, 0, w, 120)
  })
  paintRim(g, w, h)
}

/** Lies over the players: they stand in clouds and behind the lower frame, and reach over the upper one. */
const fronts = [
  ['front_left', 608, sides.left],
  ['front_right', 608, sides.right],
  ['front_left_one', 420, sides.left],
  ['front_right_one', 420, sides.right],
  ['front_all', 1236, sides.left],
] as const
for (const [name, width, side] of fronts) {
  fixed(`room/${name}`, width, 604, (g, w, h) => {
    const shape = plate(5, 5, w - 10, h - 10, 18)
    const { near } = side
    // The side is recognised by identity, which works because the list above holds the very
    // objects of sides; a copy would get the seed of the right side.
    inside(g, shape, () =>
      paintClouds(g, w, h, { y: h * 0.73, colors: near, size: 0.8, seed: side === sides.left ? 14 : 5 }),
    )
    // From here on only what lies below 604 * 0.46, about 278, is painted, so the upper rim is
    // missing from the front and cannot cross the players. The clip has to follow the clouds, or
    // it would limit them as well.
    g.beginPath()
    g.rect(0, h * 0.46, w, h)
    g.clip()
    paintRim(g, w, h)
  })
}
// One seat a side, and two; then everybody on one side.
fixed('table/bg_duizhan_diban_02', 420, 604, (g, w, h) => paintSide(g, w, h, sides.left, 3))
// Both widths of a side use the same seed. With 3 and 8 the derived seeds are 3 to 5 and 8 to 10,
// so the two sides share none.
fixed('table/bg_duizhan_diban_01', 420, 604, (g, w, h) => paintSide(g, w, h, sides.right, 8))
fixed('table/bg_duiwu_zhuangshi_02', 608, 604, (g, w, h) => paintSide(g, w, h, sides.left, 3))
fixed('table/bg_duiwu_zhuangshi_01', 608, 604, (g, w, h) => paintSide(g, w, h, sides.right, 8))
fixed('room/ground_all', 1236, 604, (g, w, h) => paintSide(g, w, h, sides.left, 3))

for (const name of ['left', 'right'] as const) {
  fixed(`room/sun_${name}`, 300, 300, g => paintStar(g, 150, 150, 112, sides[name]))
}

/** A seat that waits for somebody, and one that is closed. */
for (const open of [true, false]) {
  fixed(`room/seat_${open ? 'open' : 'closed'}`, 260, 260, (g, w) => {
    const c = w / 2
    fill(
      g,
      disc(c, c, 106),
      around(
        g,
        c,
        c,
        10,
        106,
        open ? ['rgba(10,18,54,.35)', 'rgba(8,14,44,.72)'] : ['rgba(8,6,20,.72)', 'rgba(8,6,20,.86)'],
      ),
    )
    // The chains are drawn at 228, larger than the disc's diameter of 212, and the clip trims them
    // to its round edge.
    if (!open)
      inside(g, disc(c, c, 106), () =>
        glyph(g, 'crossed-chains', c, c, 228, { fill: ['#7A809A', '#343950'], under: '#0A0D1E', underWidth: 18 }),
      )
    if (open) fill(g, disc(c, c, 106), around(g, c, c, 0, 100, [alpha('#FFD88C', 0.42), alpha('#FFD88C', 0)]))
    // A dash and its gap take 33.3, and the circle is 2π * 106, about 666, round: exactly 20
    // dashes with no broken one at the seam. Another radius needs other dash lengths.
    g.setLineDash(open ? [22, 11.3] : [])
    stroke(g, disc(c, c, 106), outline.tile, 7)
    stroke(g, disc(c, c, 106), open ? wire(g, c - 106, c + 106) : '#69748F', 3.4)
    // Without this reset the thin inner ring of an open seat would be dashed as well.
    g.setLineDash([])
    stroke(g, disc(c, c, 92), alpha(open ? '#FFE2A6' : '#8694B6', 0.4), 1.2)
  })
}

/** What a seat says of its player, below the name. */
const states = {
  host: { colors: ['#6A4A1E', '#3A2412'], line: '#FFD88C' },
  ready: { colors: ['#0F5A46', '#0A3430'], line: '#31F797' },
  open: { colors: ['#6E92EE', '#365BB8', '#1E3680'], line: '#E0B062' },
  closed: { colors: ['#30374F', '#1C2234'], line: '#69748F' },
}
for (const [name, { colors, line }] of Object.entries(states)) {
  nineSlice(`room/state_${name}`, 120, 40, 14, (g, w, h) => {
    const shape = plate(2, 2, w - 4, h - 4, 8)
    fill(g, shape, down(g, 0, h, colors))
    stroke(g, shape, outline.tile, 3)
    stroke(g, shape, alpha(line, 0.75), 1.4)
  })
}
/**
 * The keys are glyph names and also end the picture's path.
 */
const signs = { crown: '#FFD88C', 'check-mark': '#31F797', padlock: '#A6AFC8', hourglass: '#A6AFC8' }
for (const [name, color] of Object.entries(signs)) {
  fixed(`room/sign_${name}`, 24, 24, (g, w) => glyph(g, name, w / 2, w / 2, 23, { fill: color }))
}
// Two bars of 18 by 4 cross at the centre; both are opaque, so their overlap does not show.
fixed('room/sign_plus', 24, 24, (g, w) => {
  g.fillStyle = '#FFFFFF'
  g.fillRect(w / 2 - 9, w / 2 - 2, 18, 4)
  g.fillRect(w / 2 - 2, w / 2 - 9, 4, 18)
})
