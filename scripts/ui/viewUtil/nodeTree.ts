import { GameCore } from '#core/GameCore'
import { Blocker, type Node, type RichText } from '#engine'

/** All nodes below one by their names; the later of two namesakes counts, and names with a blank are left out. */
export function nodeTreeInfoLite(node: Node, map = new Map<string, Node>()): Map<string, Node> {
  for (const child of node.children) {
    if (!child.name.includes(' ')) map.set(child.name, child)
    nodeTreeInfoLite(child, map)
  }
  return map
}

/** All nodes below one whose names match, from the top down. */
export function findNodes(pattern: RegExp, node: Node, found: Node[] = []): Node[] {
  for (const child of node.children) {
    if (child.name.search(pattern) >= 0) found.push(child)
    findNodes(pattern, child, found)
  }
  return found
}

/** Its size can be read at once, also while it is hidden. */
export function updateRichText(richText: RichText | null): void {
  richText?.measure()
}

/** While an animation tells something, nobody touches what lies below the prompt lines. */
export function enableAnimationShild(enabled: boolean): void {
  const shield = GameCore.actionInfo?.node.get(Blocker)
  if (shield) shield.enabled = enabled
}
