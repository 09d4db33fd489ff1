import { Component, Label } from '#engine'

/** What a skill does, beside its name. */
export class SpellDesc extends Component {
  desc!: Label

  set spell({ spellName, desc }: { spellName: string; desc: string }) {
    this.node.need(Label).text = `${spellName}：`
    this.desc.text = desc
  }

  get textHeight(): number {
    return this.desc.node.height
  }
}
