/*
 * Gives each page of the book a boss's head as its mark, taken from mData by index.
 */
import type { Node } from '#engine'
import { PageComp } from '#ui/lists/PageComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BossHeadItem } from './BossHeadItem'

/** Pages that are marked by the heads of bosses. */
export class PageBossComp extends PageComp {
  mData: readonly number[] = []

  protected override createNode(isCurrent: boolean, index: number): Node {
    const item = createPrefabNode('prefabs/win/battle/bossInfoItem')
    if (!item) return super.createNode(isCurrent, index)
    const head = item.need(BossHeadItem)
    head.setData(this.mData[index] ?? 0)
    // Set after the data, because refreshUi of the head unchecks it.
    head.isChecked = isCurrent
    return item
  }

  protected override mark(item: Node, isCurrent: boolean): void {
    // Marks made by the parent, for want of the prefab, have no head and are left alone.
    const head = item.get(BossHeadItem)
    if (head) head.isChecked = isCurrent
  }
}
