import { type Node, node, Skeleton } from '#engine'

/** An effect that comes, stays for as long as its cause does, and goes: "enter", "idle", "exit". */
export class LastingEffect {
  readonly node: Node
  private readonly skeleton: Skeleton

  constructor(parent: Node, path: string) {
    this.node = parent.addChild(node('effect'))
    this.skeleton = this.node.add(Skeleton, { path })
    this.skeleton.play('enter', { done: () => this.skeleton.play('idle', { loop: true }) })
  }

  leave(gone?: () => void): void {
    if (!this.node.alive) return
    this.skeleton.play('exit', {
      done: () => {
        this.node.destroy()
        gone?.()
      },
    })
  }
}
