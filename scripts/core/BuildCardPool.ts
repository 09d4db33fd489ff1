import { assets, type Component, type Node } from '#engine'

/** The view is asked for by its registered name: importing its class would close an import circle. */
interface CardView extends Component {
  clear(): void
}

/** Build-card views are large; lists hand them back for reuse. */
export class BuildCardPool {
  private readonly nodes: Node[] = []

  take(forceNew = false): Node | null {
    const pooled = forceNew ? undefined : this.nodes.pop()
    return pooled ?? assets.prefab('prefabs/common/buildcardview')?.() ?? null
  }

  giveBack(node: Node): void {
    const view = node.getNamed('BuildCardComp') as CardView | null
    if (!view) {
      node.destroy()
      return
    }
    view.clear()
    node.detach()
    this.nodes.push(node)
  }

  clear(): void {
    for (const node of this.nodes.splice(0)) node.destroy()
  }
}
