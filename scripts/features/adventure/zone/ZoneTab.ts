/*
 * Draws one zone's tab: its ground, icon, name and lock. Setting either the id or the selection
 * redraws all of it, so the two may come in any order. The lock state is read anew at each redraw,
 * so a zone that opens later shows it only after another `updateView`.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'

/**
 * `sign` and `text` are below zero because the tab hangs from its right edge: a selected one grows
 * leftwards, from 280 to 310.
 */
const looks = {
  on: { n: '01', w: 310, h: 76, sign: -212, color: 0xe5ca8d, size: 22, text: -176 },
  off: { n: '02', w: 280, h: 64, sign: -190, color: 0x82a8d8, size: 19, text: -158 },
}

/** A zone of the map at the right edge. */
export class ZoneTab extends Component {
  ground!: Sprite
  iconSp!: Sprite
  nameLabel!: Label
  lockNode!: Node
  private _zoneId = 0
  private _selected = false

  get zoneId(): number {
    return this._zoneId
  }
  set zoneId(id: number) {
    this._zoneId = id
    this.updateView()
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    this.updateView()
  }

  get isOpen(): boolean {
    const { wsqzData } = UserDataMgr
    return wsqzData.getMapZoneIsUnlock(wsqzData.currentMapId, this._zoneId)
  }

  private updateSelectView(): void {
    const { n, w, h, sign, color, size, text } = this._selected ? looks.on : looks.off
    this.ground.picture = `adventure/wsqz/bg_xuanzeditu_${n}`
    Object.assign(this.node, { width: w, height: h })
    this.iconSp.picture = `adventure/wsqz/bg_xuanzeditu_tu_${n}`
    Object.assign(this.iconSp.node, { x: sign, y: 4 })
    Object.assign(this.nameLabel, { color, size })
    this.nameLabel.node.x = text
  }

  updateView(): void {
    this.updateSelectView()
    this.nameLabel.text = WSQZDataMgr.getZoneData(this._zoneId)?.Name ?? ''
    this.lockNode.active = !this.isOpen
    // Has to follow `updateSelectView`, which has just put the normal icon here.
    if (!this.isOpen) this.iconSp.picture = 'lobby/ui/bg_suozi'
  }
}

/** The agreed name. */
export { ZoneTab as zoneTab }
