/*
 * Holds one row of the surrender list; setting isSatisfy also swaps the picture, so the stored
 * state and the mark stay in step.
 */
import { Component, type Label, type Sprite } from '#engine'

/** A condition with its tick or cross. */
export class SurrenderConditionItem extends Component {
  descLabel!: Label
  sp!: Sprite
  private _isSatisfy = false

  set desc(text: string) {
    this.descLabel.text = text
  }

  get isSatisfy(): boolean {
    return this._isSatisfy
  }
  set isSatisfy(isMet: boolean) {
    this._isSatisfy = isMet
    this.sp.picture = `base/baseui/icon_${isMet ? 'yes' : 'no'}`
  }
}
