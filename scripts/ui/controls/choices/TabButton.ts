import { Component, type Label, Sprite } from '#engine'

/** One tab of a strip whose owner handles the selection itself. */
export class TabButton extends Component {
  lb_tab!: Label
  value = 0
  private isSelected = false

  set string(text: string) {
    this.lb_tab.text = text
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    if (selected === this.isSelected) return
    this.isSelected = selected
    this.node.need(Sprite).picture = selected ? 'base/baseui/tab_selected' : 'base/baseui/tab_bg'
  }
}
