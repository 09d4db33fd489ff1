/*
 * Offers the values one parameter can take and writes the chosen one into the part it was opened
 * for. show() fills the list from the parameter's row, a tap goes through choose() to
 * clickComfirm(), and the listeners then hear that the part has changed.
 */
import { GameCore } from '#core/GameCore'
import type { Label } from '#engine'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import type { client } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ParamItem } from './ParamItem'

/** Chooses the value of one word of a skill's sentence. */
export class SelectParamWin extends ActivityWindow {
  override updateCurrency = false
  titleLabel!: Label
  container!: ListViewCtrl
  private _paramId = 0
  private _data: client.WorkShopECAItemData | null = null
  private _selectParam: ParamItem | null = null

  override show(paramId: number | string, part: client.WorkShopECAItemData): void {
    super.show()
    this._paramId = Number(paramId)
    this._data = part
    const row = WorkShopConfMgr.getParameterData(this._paramId)
    // Without a row there is nothing to offer: the window stays open with an empty list.
    if (!row) return
    // Named values come first, then the range. A range of 0 to 3 adds 1, 2 and 3; with both limits
    // missing it adds nothing.
    const { SpecifyValues = [], ValueRangeMin = 0, ValueRangeMax = 0 } = row
    this.titleLabel.text = row.ValueDefaultLabel ?? ''
    for (const { Value, Label } of SpecifyValues) this.add(Value, Label)
    // 0 stands for a word that is still to be chosen.
    for (let value = Math.max(1, ValueRangeMin); value <= ValueRangeMax; value++) this.add(value)
    this.container.resizeContent()
  }

  private get param(): client.WorkShopParamValue | undefined {
    // Gives the entry within the part itself, not a copy, so writing to it changes the skill.
    return this._data?.params.find(({ id }) => id === this._paramId)
  }

  private add(value: number, label?: string): void {
    const item = createPrefabNode('workshop/prefabs/paramItem')?.need(ParamItem)
    if (!item) return
    item.setValue(value, label)
    item.selected = value === this.param?.value
    item.node.on('click', () => this.choose(item))
    this.container.addItem(item.node)
  }

  /** One tap is enough. */
  private choose(item: ParamItem): void {
    this._selectParam = item
    this.clickComfirm()
  }

  clickComfirm(): void {
    const { param } = this
    // If the part has no such parameter, nothing is written and the window stays open.
    if (!this._data || !param || !this._selectParam) return
    // Written before the event goes out, because listeners redraw from the part.
    param.value = this._selectParam.value
    GameCore.emit(GameCore.UPDATE_ECA_PARAM, this._data)
    this.handleClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/selectParamWin': Parameters<SelectParamWin['show']>
  }
}
