import type { Node } from '#engine'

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
