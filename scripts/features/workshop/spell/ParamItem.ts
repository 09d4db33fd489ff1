import { Component, type Label, type Node } from '#engine'

/** One value that a word of the sentence can take. */
export class ParamItem extends Component {
  nameLabel!: Label
  mark!: Node
  value = 0
  label = ''

  setValue(value: number, label = ''): void {
    this.value = value
    this.label = label
    if (value) this.nameLabel.text = label || String(value)
  }

  set selected(selected: boolean) {
    this.mark.active = selected
  }
}
