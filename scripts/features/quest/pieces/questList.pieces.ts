import type { NodeProps } from '#engine'
import { listView } from '#ui/look/frames'
import { QuestList } from './QuestList'

/** A list of tasks: below each other, or to the right with `raw`. Each row is a new node of the prefab. */
export function questList(
  name: string,
  { gap = 8, raw, ...props }: NodeProps & { gap?: number; raw?: number },
  prefab: string,
): QuestList {
  const ctrl = listView(name, props, raw ? { raw, spacingx: gap } : { spacingy: gap })
  return ctrl.node.add(QuestList, { ctrl, prefab })
}
