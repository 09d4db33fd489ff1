// Battles of the past: what was won lies in the sun, what was lost under the moon.

import {
  paintClouds,
  paintLand,
  paintNight,
  paintRays,
  paintRings,
  paintSky,
  paintSun,
} from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { clear, fadeBy, opaque } from '#assets/art/core/layers'
import { letter, serif } from '#assets/art/core/lettering'
import { type ForceName, forces, outline } from '#assets/art/core/palette'
import { dressed } from '#assets/art/costumes/skins'
import { headOf, Pose, paintFigure } from '#assets/art/figures/figure'
import { paintWreath } from '#assets/art/kit/emblems'
import { paintRim } from '#assets/art/kit/frames'
import { fixed } from '#assets/art/kit/nineSlice'
import { family, paintedPicture } from '#engine/assets/pictures'

/** A full moon with its seas. */
export function paintMoon(g: Pen, x: number, y: number, r: number): void {
  const shape = disc(x, y, r)
  // This flat fill is there to cast the halo, whose blur grows with the radius: 42 for a moon of
  // 84. The gradient then covers it without a shadow of its own.
  withShadow(g, '#A8C4FF', r * 0.5, 0, () => fill(g, shape, '#A8BCEC'))
  fill(g, shape, down(g, y - r, y + r, ['#F4F8FF', '#B4C6F2', '#6A80C4']))
  // Seas are given in shares of the radius, so they keep their places at any size. The third
  // reaches about 1.007 radii from the centre, just over the rim, and needs this clip.
  inside(g, shape, () => {
    for (const [dx, dy, size] of [
      [-0.5, -0.44, 0.26],
      [0.52, -0.5, 0.18],
      [0.62, 0.34, 0.3],
      [-0.56, 0.5, 0.2],
    ] as const) {
      fill(g, disc(x + dx * r, y + dy * r, size * r), alpha('#5468B0', 0.28))
    }
  })
  // Small moons keep a visible rim: a radius of 84 would give 1.85 and is raised to 2, while 140
  // gives about 3.1.
  stroke(g, shape, '#FFFFFF', Math.max(2, r * 0.022))
}

/** A sun in its wreath over the clouds, on the left; the rest of the page lies in the night. */
export function paintStage(g: Pen, w: number, h: number, sky: [string, string, string, string], glow: string): void {
  // The sun and the land stand at fixed pixels, whatever w and h are, so a caller needs a page of
  // about 2000 by 900 for the picture to sit as meant.
  const [x, y, r] = [436, 316, 142]
  const [top, high, middle, low] = sky
  paintSky(g, w, h, sky, 31)
  g.fillStyle = around(g, x, y, 80, 620, [alpha('#FFDF9C', 0.66), alpha(glow, 0.26), alpha(middle, 0)])
  g.fillRect(0, 0, w, h)
  paintRays(g, x, y, { from: 130, to: 1000, count: 40, color: '#FFE9B4', opacity: 0.28 })
  paintRings(g, x, y, 330, 0.4)
  // The span from -170 to 0 is measured from the foot of a building, not from the top of the page,
  // because a canvas gradient follows the transform in force when it is filled.
  const stone = down(g, -170, 0, [middle, mix(middle, low, 0.8)])
  paintLand(g, 'temple', x - 250, 700, 1.3, stone, alpha('#FFE2A6', 0.5))
  paintLand(g, 'pagoda', x + 130, 700, 1.3, stone, alpha('#FFE2A6', 0.5))
  paintSun(g, x, y, r, ['#FFFBEA', '#FFE09A', '#F2A650'])
  paintWreath(g, x, y, r + 34, 0.8)
  paintClouds(g, w, h, {
    y: 676,
    colors: [mix(low, '#FFFFFF', 0.25), mix(middle, low, 0.2), high],
    size: 0.7,
    seed: 12,
  })
  paintClouds(g, w, h, { y: 792, colors: [mix(middle, low, 0.35), high, top], size: 0.9, seed: 5 })
  // Comes last so that land and clouds sink into the night as well. It sets in at 626, right of
  // the sun and its wreath, and has its full strength from 726.
  paintNight(g, x + 190, x + 290, '#080C22', 0.88)
}

fixed('profile/victories', 2000, 900, (g, w, h) =>
  paintStage(g, w, h, ['#070B1A', '#1A2060', '#3A3C8E', '#8A6CB4'], '#B97AA0'),
)
fixed('profile/moon', 240, 240, (g, w) => paintMoon(g, w / 2, w / 2, 84))

/** By result: the light in which the god of a battle stands. */
const lights: Record<number, { sky: string[]; disc: [string, string, string]; ray: string; edge: string[] }> = {
  1: {
    sky: ['#B4672A', '#7A3A3A', '#2A2454'],
    disc: ['#FFFBEA', '#FFDF9C', '#E9A055'],
    ray: '#FFE9B4',
    edge: ['#FFF3CF', '#E0B062', '#8A5A2C'],
  },
  2: {
    sky: ['#2C4A9A', '#1C2E70', '#10193E'],
    disc: ['#E4ECFF', '#9AB0E4', '#5468B0'],
    ray: '#A8C4FF',
    edge: ['#7A90CC', '#44589C', '#2A3870'],
  },
  3: {
    sky: ['#5A4A8C', '#34306C', '#141C44'],
    disc: ['#F4E6FF', '#C0A4E0', '#7A62B0'],
    ray: '#E0CCFF',
    edge: ['#A898D4', '#6A5CA4', '#3A3470'],
  },
}
/** The row of a battle; what lies right of its light stretches. */
family(/^profile\/battle_([123])$/, match => ({
  w: 460,
  h: 136,
  slice: [300, 24, 40, 24],
  paint: (g, w, h) => {
    // The pattern admits 1, 2 and 3 and the table has just these keys, so the lookup always finds
    // a light. A further result needs a change in both places.
    const { sky, disc: colors, ray, edge } = lights[Number(match[1])]!
    const shape = plate(3, 3, w - 6, h - 6, 12)
    const [x, y] = [98, h * 0.52]
    // The colours end at 300, where the left slice ends too. Beyond it the last colour simply goes
    // on, so the part that stretches shows no drawn-out gradient.
    fill(g, shape, across(g, 0, 0, 300, 0, [alpha(sky[0]!, 0.96), alpha(sky[1]!, 0.94), alpha(sky[2]!, 0.92)]))
    inside(g, shape, () => {
      paintRays(g, x, y, { from: 44, to: 220, count: 24, color: ray, opacity: 0.36 })
      fill(g, disc(x, y, 58), down(g, y - 58, y + 58, colors))
      stroke(g, disc(x, y, 58), alpha('#FFFFFF', 0.8), 2)
      g.fillStyle = down(g, 0, h * 0.5, [alpha('#FFFFFF', 0.1), alpha('#FFFFFF', 0)])
      g.fillRect(0, 0, w, h * 0.5)
    })
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, down(g, 0, h, edge), 2.2)
    stroke(g, plate(9, 9, w - 18, h - 18, 10), alpha(edge[0]!, 0.22))
  },
}))

/** The god of a battle, cut where his row ends; horns and feathers reach over it, but not into the row above. */
family(/^profile\/fighter\/(\d+)$/, match => ({
  w: 200,
  h: 144,
  paint: (g, w, h) => {
    const [{ hero, seed, style }] = dressed(Number(match[1]))
    const { top } = headOf(hero.force, seed, style)
    // A tall head shrinks the figure within limits. A top of 100 gives 0.86; 200 would give 0.43
    // and is held at 0.56; 80 would give 1.075 and is held at 0.9.
    const scale = Math.max(0.56, Math.min(0.9, 86 / top))
    // The first 14 pixels are open over the full width, for what reaches above the row. Below them
    // the left edge steps in by 9 and ends in a rounded lower corner, following the row's own
    // frame.
    const shape = new Path2D(`M0 0H${w}V${h}H21A12 12 0 0 0 9 ${h - 12}V14H0Z`)
    // The weapon and the pose come after the spread, so they win over what the style brings: the
    // god stands upright with empty hands. His style is otherwise kept.
    inside(g, shape, () =>
      paintFigure(g, w / 2, 91, scale, hero.force, seed, { ...style, weapon: undefined, pose: Pose.upright }),
    )
    // Keeps the figure whole up to 160 and lets it run out to nothing at 200, so no hard cut shows
    // on the right. It has to follow the figure, as it works on what is already painted.
    fadeBy(g, w, h, across(g, w - 40, 0, w, 0, [opaque, clear]))
  },
}))

/** The boss of a battle in his row, before the fire in which he came; his name stands left of him. */
family(/^boss\/boss_(\d+)$/, match => ({
  w: 748,
  h: 156,
  paint: (g, w, h) => {
    const [{ hero, seed, style }] = dressed(Number(match[1]))
    const shape = plate(3, 3, w - 6, h - 6, 12)
    // Rays, fire and figure share this x, about 539, which leaves the left half free for the name.
    // The figure has its own height, 104, and unlike the fighters above it keeps weapon and pose.
    const [x, y] = [w * 0.72, h * 0.62]
    fill(g, shape, across(g, 0, 0, w, 0, ['#2A0A18', '#7A1C22', '#D4602A', '#5A1420']))
    inside(g, shape, () => {
      paintRays(g, x, y, { from: 60, to: 560, count: 36, color: '#FFD08A', opacity: 0.34 })
      fill(g, disc(x, y, 74), down(g, y - 74, y + 74, ['#FFF3CF', '#FFB45A', '#C43A1E']))
      paintFigure(
        g,
        x,
        104,
        Math.max(0.74, Math.min(0.9, 96 / headOf(hero.force, seed, style).top)),
        hero.force,
        seed,
        style,
      )
    })
    stroke(g, shape, outline.tile, 5)
    stroke(g, shape, down(g, 0, h, ['#FFE2A6', '#D4602A', '#7A1C22']), 2.4)
  },
}))

/**
 * These numbers are part of the names of the home pictures, so they must match those. The type
 * demands an entry for each force.
 */
const homes: Record<ForceName, number> = { neutral: 0, greek: 1, norse: 2, china: 3, egypt: 4 }
/** Who has won among several forces, at home. */
family(/^profile\/victor\/(\d+)$/, match => ({
  w: 748,
  h: 480,
  paint: (g, w, h) => {
    const [{ hero, seed, style }] = dressed(Number(match[1]))
    // Fetched while painting, so the home picture has to be registered by then, not before this
    // module loads.
    const home = paintedPicture(`popup/illustratedbook/mainwin/force_${homes[hero.force]}`)!
    const { top } = headOf(hero.force, seed, style)
    const scale = Math.max(1.5, Math.min(1.75, 170 / top))
    const shape = plate(5, 5, w - 10, h - 10, 18)
    withShadow(g, alpha('#FFC860', 0.8), 12, 0, () => fill(g, shape, outline.panel))
    inside(g, shape, () => {
      // Half the home's width at scale 0.6 is 0.3 of it, so this centres the picture whatever its
      // size.
      at(g, w / 2 - home.w * 0.3, -20, 0.6, () => home.paint(g, home.w, home.h))
      // The top of the head lands 24 below the upper edge at any scale: with a top of 100 the
      // scale is 1.7 and the figure is set at 194, 170 below that line.
      paintFigure(g, w / 2, 24 + top * scale, scale, hero.force, seed, style)
      paintClouds(g, w, h, {
        y: h - 92,
        colors: ['#FFE2A6', forces[hero.force].main, forces[hero.force].deep],
        size: 0.7,
        seed: 6,
      })
    })
    paintRim(g, w, h)
  },
}))

/** Whoever looks back stands on the left, in his sun; the others under the moon. */
const paintSides = (g: Pen, w: number, h: number) => {
  const c = w / 2
  // Kept for the second pass at the foot, where index 0 must be the left half and 1 the right, in
  // the order in which this loop adds them.
  const halves: Path2D[] = []
  for (const [side, sky, ray] of [
    [-1, ['#1A1440', '#5A3468', '#C4785A', '#FFD49A'], '#FFE9B4'],
    [1, ['#050A24', '#122460', '#3456A8', '#9AB8F0'], '#C4DCFF'],
  ] as const) {
    // Both halves share one slanting edge, from c + 20 at the top to c - 70 at the bottom. For
    // side -1 the outer edge is 0, for side 1 it is w. The crack below is drawn along the same two
    // points and hides the seam.
    const half = new Path2D(`M${c + side * c} 0H${c + 20}L${c - 70} ${h}H${c + side * c}Z`)
    halves.push(half)
    const x = c + side * 560
    inside(g, half, () => {
      // Adding the side gives each half its own seed, 7 on the left and 9 on the right, so the two
      // skies don't mirror each other. The clouds do the same with 13 and 15.
      paintSky(g, w, h * 0.72, [...sky], 8 + side)
      paintRays(g, x, 210, { from: 110, to: 900, count: 40, color: ray, opacity: 0.3 })
      paintRings(g, x, 210, 240, 0.4)
      if (side < 0) paintSun(g, x, 210, 150, ['#FFFBEA', '#FFDF9C', '#E9A055'])
      else paintMoon(g, x, 210, 140)
      const colors = side < 0 ? ['#F0B08A', '#7A4468', '#1C1440'] : ['#8AA8EC', '#2C4690', '#0A1438']
      paintClouds(g, w, h, { y: 350, colors: colors as [string, string, string], size: 0.7, seed: 14 + side })
    })
  }
  const crack = new Path2D(`M${c + 20} 0L${c - 70} ${h}`)
  withShadow(g, '#FFE2A6', 30, 0, () => stroke(g, crack, '#FFF3CF', 4))
  // Fades in from 300 to 520 and stays at 0.8 down to the foot. The foot clouds are painted after
  // it, so they keep their full colour.
  g.fillStyle = down(g, 300, 520, [alpha('#080C22', 0), alpha('#080C22', 0.8)])
  g.fillRect(0, 300, w, h)
  // Short battles leave the foot free.
  const feet: [far: [string, string, string], near: [string, string, string]][] = [
    [
      ['#452B50', '#241A40', '#110F2C'],
      ['#6A3E62', '#33204E', '#130F2E'],
    ],
    [
      ['#233A78', '#142254', '#0A1234'],
      ['#34539A', '#182A64', '#0A1234'],
    ],
  ]
  // Clips again to the halves, so warm clouds stay left of the crack and cold ones right of it.
  // The far bank goes first and the near one overlaps it.
  for (const [i, [far, near]] of feet.entries())
    inside(g, halves[i]!, () => {
      paintClouds(g, w, h, { y: 706, colors: far, size: 0.7, seed: 21 + i })
      paintClouds(g, w, h, { y: 790, colors: near, size: 0.9, seed: 24 + i })
    })
}
/** In higher windows the dark between the clouds grows. */
family(/^profile\/sides$/, () => ({ w: 2000, h: 900, slice: [500, 540, 500, 290], paint: paintSides }))

/** For the best of a battle. */
fixed('profile/mvp', 76, 40, (g, w, h) => {
  const shape = plate(3, 3, w - 6, h - 6, 9)
  fill(g, shape, down(g, 0, h, ['#9A5BE6', '#4C2096']))
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, 0, h), 2.2)
  letter(g, 'MVP', w / 2, h / 2 + 1, {
    size: 21,
    weight: 900,
    font: serif,
    align: 'center',
    color: ['#FFFFFF', '#FFE9A8', '#FFC24A'],
    outline: '#2A0E4A',
    outlineWidth: 2,
  })
})
