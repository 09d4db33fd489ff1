import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import { WSQZDataMgr } from '../data/WSQZDataMgr'

const looks = {
  on: { n: '01', w: 310, h: 76, sign: -238, color: 0x4a2206, tint: 0x904010, size: 22, text: -208 },
  off: { n: '02', w: 280, h: 64, sign: -212, color: 0x82a8d8, tint: 0x82a8d8, size: 19, text: -184 },
}

/** A zone of the map at the right edge. */
export class ZoneTab extends Component {
  ground!: Sprite
  iconSp!: Sprite
  nameLabel!: Label
  private id = 0
  private chosen = false

  get zoneId(): number {
    return this.id
  }
  set zoneId(id: number) {
    this.id = id
    this.nameLabel.text = WSQZDataMgr.getZoneData(id)?.Name ?? ''
    this.updateView()
  }

  get selected(): boolean {
    return this.chosen
  }
  set selected(selected: boolean) {
    this.chosen = selected
    this.updateView()
  }

  get isOpen(): boolean {
    const { wsqzData } = UserDataMgr
    return wsqzData.getMapZoneIsUnlock(wsqzData.currentMapId, this.id)
  }

  updateView(): void {
    const { n, w, h, sign, color, tint, size, text } = this.chosen ? looks.on : looks.off
    this.ground.picture = `adventure/wsqz/bg_xuanzeditu_${n}`
    Object.assign(this.node, { width: w, height: h })
    this.iconSp.picture = this.isOpen ? 'kit/hint_compass' : 'popup/table/lock'
    this.iconSp.color = this.isOpen ? tint : 0xffffff
    this.iconSp.node.x = sign
    Object.assign(this.nameLabel, { color, size })
    this.nameLabel.node.x = text
  }
}
