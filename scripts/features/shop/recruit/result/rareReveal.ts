import { type Component, node, Skeleton } from '#engine'

const stayingShare = 0.555

/** The great light behind one of the rarest; what stays of it comes when a little more than half is over. */
export function rareReveal(card: Component, path: string, stays: () => void): void {
  const light = card.node.addChild(node('reveal'), 0)
  const skeleton = light.add(Skeleton, { path })
  skeleton.play('chaoxiyou', { done: () => light.destroy() })
  card.after(skeleton.seconds('chaoxiyou') * stayingShare, stays)
}
