/*
 * Composes the title picture from sprites and a label, sets its rays, rings and clouds drifting in
 * an endless loop, and lets Cover fit the whole to the window.
 */
import { Clips, clip, label, type Node, node, sprite, track } from '#engine'
import { Cover } from '#ui/screen/Cover'

/** Four gods before the sun, over the sea of clouds, and the name of the game. */
export function titleArt(): Node {
  const rays = sprite('rays', { picture: 'bg/rays', y: 120 }).node
  const rings = sprite('rings', { picture: 'bg/rings', y: 120 }).node
  // Shrinks a figure of 600 by 800 without distortion: 0.75 makes it 450 by 600.
  const god = (name: string, x: number, y: number, scale: number) =>
    sprite(name, { picture: `god/${name}`, w: 600 * scale, h: 800 * scale, x, y })
  const far = sprite('clouds_far', { picture: 'bg/clouds_1', y: -250 }).node
  const near = sprite('clouds_near', { picture: 'bg/clouds_2', y: -355 }).node
  const art = node(
    'titleArt',
    { w: 2000, h: 900 },
    rays,
    rings,
    sprite('sunlight', { picture: 'bg/sunlight', y: 124 }),
    sprite('sun', { picture: 'bg/sun_disc', y: 124 }),
    god('索尔', -380, -34, 0.75),
    god('阿努比斯', 376, -30, 0.75),
    god('unarmed/阿瑞斯', 162, 8, 0.91),
    god('unarmed/哪吒', -162, 8, 0.91),
    far,
    near,
    label('logo', {
      text: '四域神牌',
      font: 'brush',
      size: 148,
      gradient: [0xfffdf0, 0xffe09a, 0xe08a3a],
      outline: 8,
      outlineColor: 0x2a1430,
      y: -178,
    }),
    sprite('line', { picture: 'kit/rule', w: 660, h: 2, y: -266 }),
    sprite('diamond', { picture: 'kit/diamond', y: -266 }),
  )
  // One round of the loop. The clouds end where they began, but the angles jump back to 0, so
  // rings and rays pass the seam unseen only if they look the same after 30 and 11.25 degrees, a
  // twelfth and a thirty-second of a turn.
  const turnSeconds = 15
  art.add(Clips, {
    clips: {
      drift: clip(
        track(rings, 'angle', [0, 0], [turnSeconds, -30]),
        track(rays, 'angle', [0, 0], [turnSeconds, 11.25]),
        track(far, 'x', [0, -40], [turnSeconds / 2, 40, 'sineInOut'], [turnSeconds, -40, 'sineInOut']),
        track(near, 'x', [0, 60], [turnSeconds / 2, -60, 'sineInOut'], [turnSeconds, 60, 'sineInOut']),
      ),
    },
  })
  art.need(Clips).play('drift', { loop: true })
  art.add(Cover)
  return art
}
