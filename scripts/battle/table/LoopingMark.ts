import { type Node, node, Skeleton } from '#engine'

/** A light that burns while something holds. It is made when it is first wanted, and hidden in between. */
export class LoopingMark {
  private skeleton: Skeleton | null = null

  /** `place` is its place among the parent's children; last without one. */
  constructor(
    private readonly parent: () => Node,
    private readonly path = '',
    private readonly place?: () => number,
    private readonly made: (mark: Node, parent: Node) => void = () => {},
  ) {}

  /** Once it was made. */
  get node(): Node | null {
    return this.skeleton?.node ?? null
  }

  show(animation = 'animation', path = this.path): void {
    const skeleton = this.appear(path)
    if (skeleton.playing !== animation) skeleton.play(animation, { loop: true })
  }

  playOnce(animation: string, path: string, done: () => void): void {
    this.appear(path).play(animation, { done })
  }

  hide(): void {
    if (!this.skeleton) return
    this.skeleton.node.active = false
    this.skeleton.stop()
  }

  private appear(path: string): Skeleton {
    this.skeleton ??= this.make()
    this.skeleton.node.active = true
    this.skeleton.path = path
    return this.skeleton
  }

  private make(): Skeleton {
    const parent = this.parent()
    const mark = parent.addChild(node('mark'), this.place?.())
    this.made(mark, parent)
    return mark.add(Skeleton)
  }
}
