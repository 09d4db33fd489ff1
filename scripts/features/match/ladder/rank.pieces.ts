// How the ladder shows a rank: its emblem, and the stars round it.
import { label, layout, type Node, type NodeProps, node, Skeleton, sprite } from '#engine'
import { gilded } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { LadderStars } from './LadderStars'
import { LadderWinStreak } from './LadderWinStreak'

/**
 * The component sits on the outer node and the stars go into the inner one, so `showStars` can
 * switch `container` off without switching off the component's own node.
 */
function starArc(radius: number, starSize: number): LadderStars {
  const container = node('stars')
  return node('starArc', {}, container).add(LadderStars, { radius, starSize, container })
}

/** `plate` lies over the emblem and below the stars. */
export function rankView(name: string, size: number, plate: Node, props: NodeProps = {}) {
  const emblem = node('emblem', { scale: size })
  // The Skeleton is put on the node before the RuntimeSpine, which is added in the returned
  // object.
  emblem.add(Skeleton)
  // The radius follows the size, the stars only its root, so small ranks keep readable stars: at
  // size 0.25 the radius is 58, but a star is 42 wide and not 21.
  const ladderStars = starArc(232 * size, 84 * Math.sqrt(size))
  // `updateStars` looks this label up by the name `count`, so the two must change together.
  const count = label('count', { ...gilded, size: 44, outline: 3, anchorX: 0, x: 46 })
  const topStar = node(
    'topStar',
    { x: -34, y: -212 * size, scale: Math.sqrt(size), active: false },
    sprite('star', { picture: 'popup/ladder/start', w: 88, h: 88 }),
    count,
  )
  return {
    root: node(name, props, emblem, plate, ladderStars, topStar),
    emblem: emblem.add(RuntimeSpine),
    ladderStars,
    topStar,
  }
}

/** Wins in a row, from two on. */
export function winStreak(name: string, props: NodeProps = {}): LadderWinStreak {
  const digits = layout('digits', { gapX: -4, y: -16 }).node
  const words = label('text', { text: '连胜', ...gilded, size: 20, outline: 3, y: -58 })
  const root = sprite(name, { picture: 'ladder/streak', ...props }, digits, words).node
  return root.add(LadderWinStreak, { layout: digits })
}
