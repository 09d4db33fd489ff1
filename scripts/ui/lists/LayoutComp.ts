import { register } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { LayoutItemComp } from './LayoutItemComp'

/** Fills the layout of its node with one item for each element, and keeps the items for the next list. */
export class LayoutComp extends BaseComponent {
  /** The prefab of an item. */
  mTemplateItem = ''
  private readonly mItemArray: LayoutItemComp[] = []

  initLayout(list: readonly unknown[]): void {
    this.reset()
    list.forEach((data, i) => {
      const item = this.mItemArray[i] ?? this.createItem()
      if (!item) return
      item.node.active = true
      item.setData(data)
    })
  }

  reset(): void {
    for (const { node } of this.mItemArray) node.active = false
  }

  private createItem(): LayoutItemComp | null {
    const item = createPrefabNode(this.mTemplateItem)?.need(LayoutItemComp)
    if (!item) return null
    this.node.addChild(item.node)
    this.mItemArray.push(item)
    return item
  }
}
register('LayoutComp', LayoutComp)
