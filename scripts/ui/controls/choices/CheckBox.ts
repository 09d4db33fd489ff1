import { Component, hex, type Label, type Node, Sprite } from '#engine'

/** A mark with a value and a label; its owner decides when it is selected. */
export class CheckBox extends Component {
  boxValue = 0
  selectedNode!: Node
  labelNode: Label | null = null
  /** Colours such as "#FFFFFF"; empty leaves the label's colour alone. */
  normalLabelColor = ''
  selectedLabelColor = ''
  private isSelected = false

  get value(): number {
    return this.boxValue
  }
  set value(value: number) {
    this.boxValue = value
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    this.isSelected = selected
    this.selectedNode.active = selected
    const color = selected ? this.selectedLabelColor : this.normalLabelColor
    if (color && this.labelNode) this.labelNode.color = hex(color)
  }

  get label(): string {
    return this.labelNode?.text ?? ''
  }
  set label(text: string) {
    if (this.labelNode) this.labelNode.text = text
  }

  set interactable(on: boolean) {
    const box = this.node.child('checkbox_bg')?.get(Sprite)
    if (!box) return
    box.grey = !on
    const mark = this.selectedNode.get(Sprite)
    if (mark) mark.grey = !on
  }
}
