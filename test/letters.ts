import { fontFiles } from '#assets/fontFiles'
import { Label, type Node } from '#engine'

/** What is written in a node, by the font's file: 'sans-700'. */
export function lettersOf(node: Node, found: Record<string, string> = {}): Record<string, string> {
  for (const piece of node.get(Label)?.laidOut().pieces ?? []) {
    if (!('text' in piece)) continue
    const { file } = fontFiles.find(({ family, weight }) => family === piece.family && weight === piece.weight)!
    found[file] = (found[file] ?? '') + piece.text
  }
  for (const child of node.children) lettersOf(child, found)
  return found
}
