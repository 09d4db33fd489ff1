// Rewards of the ladder: banners of the ranks, the way that leads past them, cards of the daily tasks.
import { paintRays } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  bead,
  diamond,
  disc,
  down,
  fill,
  inside,
  mix,
  plate,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { outline } from '#assets/art/core/palette'
import { fixed } from '#assets/art/kit/nineSlice'
import { leagues } from '#assets/art/marks/leagues'

/** A banner that hangs from its rod and ends in a point; the middle of its cloth carries the reward. */
const banner = { w: 220, h: 640 }
const cloth = (inset: number) =>
  new Path2D(
    `M${18 + inset} ${26 + inset}H${202 - inset}V${552 - inset * 0.6}L110 ${614 - inset * 1.3}L${18 + inset} ${552 - inset * 0.6}Z`,
  )
for (const [league, [, { light, main, dark, deep }]] of leagues.entries()) {
  fixed(`ladder/banner_${league}`, banner.w, banner.h, (g, w) => {
    const shape = cloth(0)
    withShadow(g, 'rgba(2,4,14,.7)', 14, 8, () => fill(g, shape, deep))
    fill(g, shape, down(g, 26, 614, [mix(dark, main, 0.55), dark, deep]))
    inside(g, shape, () => {
      paintRays(g, w / 2, 340, { from: 30, to: 330, count: 24, color: light, opacity: 0.3 })
      g.fillStyle = around(g, w / 2, 340, 0, 130, [alpha(light, 0.55), alpha(main, 0)])
      g.fillRect(0, 180, w, 300)
      // The cloth falls in folds.
      for (let x = 18; x < w; x += 46) {
        g.fillStyle = across(g, x, 0, x + 46, 0, [alpha(deep, 0.3), alpha(light, 0.1), alpha(deep, 0.3)])
        g.fillRect(x, 0, 46, 640)
      }
      g.fillStyle = down(g, 26, 70, [alpha('#05081A', 0.6), alpha('#05081A', 0)])
      g.fillRect(0, 26, w, 44)
    })
  })
}
/** The trim of a banner; that of the present rank is wide and bright. */
for (const current of [true, false]) {
  fixed(`popup/ladder/bg_dw_0${current ? 1 : 2}`, banner.w, banner.h, (g, w) => {
    g.lineJoin = 'round'
    if (current) withShadow(g, '#FFD88C', 16, 0, () => stroke(g, cloth(1), '#FFD88C', 5))
    stroke(g, cloth(0), outline.panel, current ? 11 : 7)
    stroke(
      g,
      cloth(0),
      current ? down(g, 26, 614, ['#FFF3CF', '#FFD88C', '#E0A44C', '#FFF3CF']) : wire(g, 26, 614),
      current ? 6 : 3,
    )
    stroke(g, cloth(9), alpha('#FFE7B0', current ? 0.8 : 0.35), 1.3)
    const rod = plate(6, 16, w - 12, 18, 4)
    withShadow(g, 'rgba(2,4,14,.8)', 6, 4, () => fill(g, rod, '#2A1408'))
    fill(g, rod, down(g, 16, 34, ['#FFF3CF', '#E0B062', '#7A4A20']))
    stroke(g, rod, outline.panel, 2)
    for (const x of [9, w - 9]) bead(g, x, 25, 9)
    diamond(g, w / 2, 616, 10, outline.panel)
    diamond(g, w / 2, 616, 7, current ? '#FFF3CF' : '#E0B062')
  })
}
/** Lies over a banner whose reward can be taken: the light is the reward's, names keep a dark ground. */
fixed('ladder/banner_light', banner.w, banner.h, (g, w) => {
  inside(g, cloth(4), () => {
    paintRays(g, w / 2, 340, { from: 20, to: 300, count: 20, color: '#FFE9A8', opacity: 0.6 })
    g.fillStyle = around(g, w / 2, 340, 0, 260, [
      '#FFF8E0',
      alpha('#FFCF66', 0.9),
      alpha('#E8902E', 0.4),
      alpha('#E8902E', 0),
    ])
    g.fillRect(0, 0, w, 640)
    const [night, none] = [alpha('#1C0B26', 0.82), alpha('#1C0B26', 0)]
    for (const [y, h] of [
      [186, 50],
      [418, 30],
    ] as const) {
      g.fillStyle = across(g, 18, 0, w - 18, 0, [none, night, night, night, none])
      g.fillRect(0, y, w, h)
    }
  })
})

/** The way from rank to rank: a stone with the stars that lead to it. */
for (const reached of [true, false]) {
  fixed(`ladder/step${reached ? '_reached' : ''}`, 78, 78, (g, w) => {
    const c = w / 2
    const shape = disc(c, c, 29)
    if (reached) withShadow(g, '#FFC046', 12, 0, () => fill(g, shape, '#FFC046'))
    fill(
      g,
      shape,
      around(g, c, c - 14, 0, 46, reached ? ['#FFF0B8', '#F4BC50', '#B4661C'] : ['#33488E', '#17244F', '#0B1230']),
    )
    stroke(g, shape, outline.panel, 6)
    stroke(g, shape, reached ? wire(g, 10, 68) : '#56648C', 3)
    stroke(g, disc(c, c, 23), alpha(reached ? '#7A3E10' : '#8694B6', 0.4), 1.2)
  })
}

/** The cards of the daily tasks: one to be taken, one that waits. */
for (const ready of [true, false]) {
  fixed(`popup/ladder/bg_mr_0${ready ? 1 : 2}`, 306, 612, (g, w, h) => {
    const shape = plate(10, 10, w - 20, h - 20, 18)
    if (ready) withShadow(g, '#FFC046', 18, 0, () => fill(g, shape, '#FFC046'))
    fill(g, shape, down(g, 0, h, ready ? ['#9A6A24', '#7A4A20', '#3A2230'] : ['#24356F', '#17244F', '#0B1230']))
    inside(g, shape, () => {
      const [x, y] = [w / 2, 470]
      paintRays(g, x, y, {
        from: 20,
        to: 330,
        count: 26,
        color: ready ? '#FFD25E' : '#7896FF',
        opacity: ready ? 0.5 : 0.16,
      })
      g.fillStyle = around(g, x, y, 0, 150, [
        alpha(ready ? '#FFC046' : '#5C8EE8', ready ? 0.6 : 0.28),
        alpha('#FFC046', 0),
      ])
      g.fillRect(0, 300, w, 320)
    })
    stroke(g, shape, outline.panel, 7)
    stroke(g, shape, ready ? '#FFE7B0' : wire(g, 10, h), ready ? 4 : 2.6)
    stroke(g, plate(17, 17, w - 34, h - 34, 16), alpha('#FFD88C', 0.3))
    for (const at of [15, w - 15]) for (const below of [15, h - 15]) bead(g, at, below)
  })
}
