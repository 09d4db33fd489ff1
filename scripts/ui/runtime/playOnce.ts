import { type Done, finish } from '#common/HandlerData'
import { Node, Skeleton } from '#engine'

/** A skeleton that plays one animation in the middle of its parent and is gone. */
export function playOnce(parent: Node, path: string, animation = 'animation', done: Done = null): void {
  const node = parent.addChild(new Node('effect'))
  const skeleton = node.add(Skeleton, { path })
  skeleton.play(animation, {
    done: () => {
      node.destroy()
      finish(done)
    },
  })
}
