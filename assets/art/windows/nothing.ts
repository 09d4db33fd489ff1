// Where there is nothing yet: the moon sleeps over the clouds.
import { paintClouds } from '#assets/art/backgrounds/scenery'
import { alpha, around, at, disc, down, fill, mirrored, type Pen, stroke } from '#assets/art/core/brush'
import { clear, faded, fadeSides, opaque } from '#assets/art/core/layers'
import { fixed } from '#assets/art/kit/nineSlice'
import { paintMoon } from './records'

/** In a moon of the size 1. */
function paintSleep(g: Pen): void {
  const ink = '#2C3C7C'
  g.lineCap = 'round'
  // Only one half of the face is given; the other comes from mirroring it. Sizes are parts of the
  // moon's radius, so 0.5 is 28 pixels at radius 56.
  mirrored(g, () => {
    fill(g, disc(0.5, 0.16, 0.16), alpha('#FF9AB4', 0.5))
    stroke(g, new Path2D('M.2 .0Q.38 .2 .58 .0'), ink, 0.07)
    for (const lash of ['M.28 .08L.22 .19', 'M.39 .1L.39 .23', 'M.5 .08L.57 .18'])
      stroke(g, new Path2D(lash), ink, 0.045)
  })
  // The mouth crosses the middle line and needs no mirroring.
  stroke(g, new Path2D('M-.12 .28Q0 .4 .12 .28'), ink, 0.06)
}

fixed('kit/nothing', 330, 260, (g, w, h) => {
  const [x, y, r] = [w / 2, 85, 56]
  // Whatever lies behind.
  g.fillStyle = around(g, x, h / 2, 40, h / 2, [alpha('#0A1030', 0.7), alpha('#0A1030', 0)])
  g.fillRect(0, 0, w, h)
  paintMoon(g, x, y, r)
  at(g, x, y, r, () => paintSleep(g))
  // The clouds thin out from 165 and are gone by 245, before the lower edge at 260. They have a
  // layer of their own, so the fading of their sides leaves the moon untouched.
  faded(g, w, h, down(g, 165, 245, [opaque, clear]), part => {
    paintClouds(part, w, h, { y: 155, colors: ['#7480D2', '#2E409A', '#16235A'], size: 0.42, seed: 6 })
    fadeSides(part, w, h, 0.4)
  })
})
