// How a god arrives: a shape before a rising sun, then the light falls on him, and his name and powers follow.
import { type Clip, clamp, clip, type Node, Opacity, opacity, type Sprite, sprite, type Track, track } from '#engine'

/** The sun of the backdrop. */
const sunAt = { x: -240, y: 78 }
/** When the light falls on him. */
const seen = 0.5

function fading(part: Node, ...keys: [time: number, value: number][]): Track {
  return track(part.get(Opacity) ?? part.add(Opacity), 'value', ...keys)
}

/** Nearly black until the light comes. */
function lit(picture: Sprite, dark: number): Track {
  const end = seen + 0.12
  return {
    end,
    pose(time) {
      const share = clamp((time - seen) / (end - seen), 0, 1)
      picture.color = Math.round(255 * (dark + (1 - dark) * share)) * 0x010101
    },
  }
}

/** One after the other from the side. */
function following(part: Node, i: number): Track[] {
  const begin = seen + 0.14 + i * 0.06
  const { x } = part
  return [
    track(part, 'x', [begin, x + 70], [begin + 0.24, x, 'sineOut']),
    fading(part, [begin, 0], [begin + 0.18, 255]),
  ]
}

interface Arrival {
  backdrop: Sprite
  art: Sprite
  clouds: Sprite
  /** What shows his name from its top on. */
  written: Node
  ribbon: Node
  /** What he can do. */
  powers: Node[]
  button: Node
  body: Opacity
}

/** The clip, and what flashes over everything. */
export function advent({ backdrop, art, clouds, written, ribbon, powers, button, body }: Arrival): {
  white: Node
  clip: Clip
} {
  const sun = opacity('sun', { ...sunAt, value: 0 }, sprite('disc', { picture: 'bg/sun', w: 1388, h: 1388 }))
  backdrop.node.addChild(sun.node)
  const white = opacity(
    'white',
    { ...sunAt, value: 0 },
    sprite('light', { picture: 'fx/glow', w: 3600, h: 3600, light: true }),
  )
  const { y } = art.node
  const { height } = written
  return {
    white: white.node,
    clip: clip(
      track(body, 'value', [0, 255]),
      track(body.node, 'scale', [0, 1]),
      lit(backdrop, 0.16),
      lit(clouds, 0.1),
      lit(art, 0.07),
      track(sun.node, 'scale', [0, 0.7], [0.24, 1, 'backOut']),
      track(sun, 'value', [0, 255], [seen, 255], [seen + 0.3, 0]),
      track(art.node, 'y', [0, y - 120], [seen, y - 12, 'sineOut'], [seen + 0.3, y, 'sineOut']),
      track(art.node, 'scale', [0, 0.94], [seen, 0.98, 'sineOut'], [seen + 0.16, 1.03, 'sineOut'], [seen + 0.4, 1]),
      track(white, 'value', [0, 0], [seen - 0.05, 0], [seen, 255], [seen + 0.05, 255], [seen + 0.36, 0, 'sineOut']),
      track(written, 'height', [0, 0], [seen + 0.1, 0], [seen + 0.5, height, 'sineInOut']),
      track(ribbon, 'scaleX', [0, 0], [seen + 0.04, 0], [seen + 0.28, 1, 'backOut']),
      ...powers.flatMap(following),
      // Without a size nobody presses it before it is seen.
      track(button, 'scale', [0, 0], [seen + 0.4, 0], [seen + 0.6, 1, 'backOut']),
    ),
  }
}
