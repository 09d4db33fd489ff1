// The home of a pack's god, and he before his sun.
import { Align, Clips, clip, label, node, sprite, track } from '#engine'
import { standing } from '#ui/look/higher'
import { color, gold, layer } from '#ui/look/look'

interface Ground {
  land: 'greek' | 'norse' | 'china' | 'egypt'
  god: string
  title: string
  desc: string
}

const sun = { x: -200, y: 80 }

export function packGround({ land, god, title, desc }: Ground) {
  // Anchored at the feet, so they stay put while the breath below lifts the head.
  const figure = sprite('god', { picture: `god/${god}`, w: 600, h: 800, y: -478, anchorY: 0 }).node
  // Undoes the shift of the scene: 200 inside a scene at -200 puts the clouds at the middle of the
  // ground.
  const clouds = sprite('clouds', { picture: `shop/clouds_${land}`, x: -sun.x, y: -312 }).node
  const words = node(
    'words',
    {},
    label('name', {
      text: title,
      font: 'brush',
      size: 92,
      gradient: gold,
      outline: 4,
      outlineColor: 0x2a0a14,
      anchorX: 1,
      y: -50,
    }),
    label('desc', { text: desc, size: 19, color: color.text, outline: 2, anchorX: 1, y: -122 }),
  )
  words.add(Align, { right: 28, top: 58 })
  const ground = layer(
    'ground',
    standing('scene', sun.x, [
      sprite('home', { picture: `bg/home_${land}`, w: 2000, h: 900, y: sun.y - 90 }),
      sprite('sun', { picture: 'bg/sun', w: 940, h: 940, y: sun.y }),
      figure,
      clouds,
    ]),
    words,
  )
  // Grows to 1.01 at 2 seconds and is back at 1 after 4.
  const breath = track(figure, 'scale', [0, 1], [2, 1.01, 'sineInOut'], [4, 1, 'sineInOut'])
  // From 200 to 260 and back within 20 seconds; ending where it began, it loops without a jump.
  const drift = track(clouds, 'x', [0, -sun.x], [10, 60 - sun.x, 'sineInOut'], [20, -sun.x, 'sineInOut'])
  // Has to sit on the outermost node, where ShopRecommendPageView looks for Clips.
  ground.add(Clips, { clips: { idle: clip(breath, drift) } })
  return ground
}
