import { BaseComponent } from '#ui/controls/BaseComponent'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { LayoutItemComp } from './LayoutItemComp'

/** Fills the layout of its node with one item for each element, and keeps the items for the next list. */
export class LayoutComp extends BaseComponent {
  /** The prefab of an item. */
  mTemplateItem = ''
  mData: readonly unknown[] = []
  private readonly mItemArray: LayoutItemComp[] = []

  initLayout(list: readonly unknown[]): void {
    this.reset()
    this.mData = list
    list.forEach((data, i) => {
      const item = this.mItemArray[i]
      if (item) item.setData(data)
      else this.createItem(data)
    })
    this.initItemAction()
  }

  reset(): void {
    this.mData = []
    this.initItemAction()
  }

  /** Stays hidden until all items are filled. */
  createItem(data: unknown): void {
    const item = createPrefabNode(this.mTemplateItem)?.need(LayoutItemComp)
    if (!item) return
    item.node.active = false
    this.node.addChild(item.node)
    item.setData(data)
    this.mItemArray.push(item)
  }

  /** Shows as many items as there are data. */
  initItemAction(): void {
    this.mItemArray.forEach(({ node }, i) => {
      node.active = i < this.mData.length
    })
  }
}
