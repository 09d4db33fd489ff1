/*
 * Shows one option as a row. Setting its id decides between an arrow, for a branch, and a box to
 * tick, for an option without children; selecting it changes tick and colour.
 */
import { GameStyles } from '#common/GameStyles'
import { Component, type Label, type Node } from '#engine'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'

/** An option of the tree: with further ones below it, or one to be chosen. */
export class OptionItem extends Component {
  nameLabel!: Label
  box!: Node
  tick!: Node
  arrow!: Node
  private _optionId = 0
  private _selected = false

  get optionId(): number {
    return this._optionId
  }
  set optionId(id: number) {
    this._optionId = id
    const hasChildren = !!WorkShopConfMgr.getChildOptionIds(id)
    this.nameLabel.text = WorkShopConfMgr.getOptionData(id)?.Name ?? ''
    this.arrow.active = hasChildren
    this.box.active = !hasChildren
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    // In the row's layout the tick sits inside the box, so a chosen branch shows only by its
    // colour.
    this.tick.active = selected
    this.nameLabel.color = selected ? GameStyles.color_white_pure : GameStyles.color_label_normal
  }
}
