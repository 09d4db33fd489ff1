import { assets, type Node } from '#engine'
import { ResKeeper } from './ResKeeper'
import type { LoadRequest } from './ResLoader'

/** Ties assets to the nodes that need them. */
export class ResUtil {
  /** The node's own keeper, made where `create` asks for it; else that of the nearest node around it. */
  static getResKeeper(node: Node, create = false): ResKeeper | null {
    const own = node.get(ResKeeper)
    if (own || create) return own ?? node.add(ResKeeper)
    return node.parent && ResUtil.getResKeeper(node.parent)
  }

  static load(node: Node, ...request: LoadRequest): void {
    ResUtil.getResKeeper(node)?.load(...request)
  }

  /** Answers the asset's path, or null where nobody can hold it. */
  static assignWith(path: string, node: Node, create = false): string | null {
    const keeper = path ? ResUtil.getResKeeper(node, create) : null
    if (!keeper) {
      console.error(`assignWith ${path} to ${node.name} faile`)
      return null
    }
    keeper.cacheAsset(path)
    return path
  }

  /** A new node that holds its prefab. */
  static instantiate(path: string): Node | null {
    const node = assets.prefab(path)?.() ?? null
    if (node) ResUtil.assignWith(path, node, true)
    return node
  }

  /** Of the character's occurrence number `n`, counted from 0, or of its last one. */
  static findCharPos(text: string, char: string, n: number): number {
    let found = text.indexOf(char)
    for (let next = found; n > 0 && next >= 0; n--) {
      next = text.indexOf(char, found + 1)
      if (next >= 0) found = next
    }
    return found
  }

  /** Without its first lines. */
  static getCallStack(skippedLines: number): string {
    const stack = new Error().stack ?? ''
    const start = ResUtil.findCharPos(stack, '\n', skippedLines)
    return start > 0 ? stack.slice(start) : stack
  }
}
