import { type Ease, type Node, sprite, tween } from '#engine'

const trail = { w: 300, seconds: 0.3 }
const eases: Ease[] = ['sineIn', 'sineOut', 'sineInOut', 'sineOutIn']

/** A piece of the way that was walked. Those before it, `earlier` of them, are drawn first. */
export function trailLine(from: Node, to: Node, earlier: number): Node {
  const [dx, dy] = [to.x - from.x, to.y - from.y]
  const line = sprite('line', {
    picture: 'adventure/wsqz/trail',
    anchorX: 0,
    x: from.x,
    y: from.y,
    angle: (Math.atan2(dy, dx) * 180) / Math.PI,
    scale: 0,
  }).node
  const ease = eases[Math.floor(Math.random() * eases.length)]
  const scale = Math.hypot(dx, dy) / trail.w
  tween(line)
    .wait(earlier * trail.seconds)
    .to(trail.seconds, { scaleX: scale, scaleY: scale }, ease)
    .start()
  return line
}
