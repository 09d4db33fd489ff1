import { Component, Label, register } from '#engine'

/** One line of a stack of texts. */
export class LabelItem extends Component {
  lb!: Label

  set string(text: string) {
    if (text) this.lb.text = text
  }
}

/** The agreed name of any label. */
register('BaseLabel', Label)
