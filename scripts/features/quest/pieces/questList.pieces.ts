import type { NodeProps } from '#engine'
import { listView } from '#ui/look/frames'
import { QuestList } from './QuestList'
import type { QuestRow } from './QuestRow'

/** A list of tasks: below each other, or to the right with `raw`. Each row is made when it is needed. */
export function questList(
  name: string,
  { gap = 8, raw, ...props }: NodeProps & { gap?: number; raw?: number },
  make: () => QuestRow,
): QuestList {
  const ctrl = listView(name, props, raw ? { raw, spacingx: gap } : { spacingy: gap })
  const list = ctrl.node.add(QuestList, { ctrl })
  list.make = make
  return list
}
