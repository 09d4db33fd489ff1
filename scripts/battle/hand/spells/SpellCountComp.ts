import { Component, Sprite } from '#engine'

/** How often a skill can still be used: one pip for each time, the spent ones last. */
export class SpellCountComp extends Component {
  private _maxCount = 0
  private _usedCount = 0
  private _isdirty = false

  set max(count: number) {
    this._maxCount = count
    this._isdirty = true
  }

  set usedCount(count: number) {
    this._usedCount = count
    this._isdirty = true
  }

  override update(): void {
    if (!this._isdirty) return
    this._isdirty = false
    for (let i = 0; i < this._maxCount; i++) {
      const pip = this.node.child(`count_${i}`)
      if (!pip) continue
      pip.active = true
      const isSpent = i >= this._maxCount - this._usedCount
      pip.need(Sprite).picture = isSpent ? 'battle/operate/icon_usecount_bg' : 'battle/operate/icon_usecount'
    }
  }
}
