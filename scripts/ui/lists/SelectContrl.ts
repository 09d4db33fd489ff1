/*
 * Builds a row or column of toggles from a list and keeps the index of the current choice. A new
 * list rebuilds the toggles, while `updateDataList` refills those that exist. A click and
 * `selectItemByIdx` both set `selected`, but of the two only the click plays the sound and calls
 * the callback.
 */
import { AudioMgr } from '#core/AudioMgr'
import { Component, Layout, Toggle, ToggleGroup } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SelectContrlItem } from './SelectContrlItem'

export enum SelectLayoutDir {
  H = 1,
  V = 2,
}

type Chosen = (data: unknown, index: number) => void

/** Toggles in a row or column, one for each element of a list. */
export class SelectContrl extends Component {
  /** The prefab of a choice: a toggle with a `SelectContrlItem`. */
  mPrefabItem = ''
  layoutDir = SelectLayoutDir.H
  private items: SelectContrlItem[] = []
  private selected = 0
  private chosen: Chosen | null = null

  createSelectItemByData(list: readonly unknown[]): void {
    const { node } = this
    for (const item of this.items) item.node.destroy()
    const layout = node.get(Layout) ?? node.add(Layout)
    layout.dir = this.layoutDir === SelectLayoutDir.H ? 'row' : 'column'
    if (!node.get(ToggleGroup)) node.add(ToggleGroup)
    this.items = list.flatMap((data, index) => {
      const made = createPrefabNode(this.mPrefabItem)
      if (!made) {
        console.warn('请确认uiSelectControl组件的toggleprefab是否正确赋值')
        // An empty array makes `flatMap` drop this element, so `items` never holds a gap.
        return []
      }
      made.name = `SelectContrlItem${index}`
      node.addChild(made)
      made.on('click', () => this.choose(index))
      const item = made.need(SelectContrlItem)
      item.setData(data, index)
      return [item]
    })
  }

  set tabDataList(list: readonly unknown[]) {
    this.createSelectItemByData(list)
  }

  /** Hears what the player chooses, not what code selects. */
  registerToggleSelectCallBack(chosen: Chosen): void {
    this.chosen = chosen
  }

  private choose(index: number): void {
    this.playSelectAudio()
    this.selected = index
    // The data is read from the item at the moment of the click, so after `updateDataList` the
    // callback gets the new contents.
    if (this.chosen) this.chosen(this.items[index]!.getData(), index)
    else console.warn('uiselectcontrl 选中回调函数未正确赋值请检查!')
  }

  playSelectAudio(): void {
    AudioMgr.inst.playClick()
  }

  /**
   * An index without an item returns early and leaves `selected` as it was.
   */
  selectItemByIdx(index: number): void {
    const toggle = this.items[index]?.node.need(Toggle)
    if (!toggle) return
    this.selected = index
    toggle.setQuietly(false)
    toggle.checked = true
  }

  getCurSelectIdx(): number {
    return this.selected
  }

  /**
   * Undefined when `selected` lies outside the current items, as with an empty list.
   */
  getCurSelectItem(): SelectContrlItem | undefined {
    return this.items[this.selected]
  }

  /** New contents for the toggles that are there. */
  updateDataList(list: readonly unknown[]): void {
    this.items.forEach((item, index) => {
      const data = list[index]
      // Toggles beyond the end of a shorter list keep their old data; elements beyond the last
      // toggle are ignored.
      if (data !== undefined) item.setData(data, index)
    })
  }
}
