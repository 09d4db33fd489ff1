import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WSQZDataMgr } from '../data/WSQZDataMgr'

const grey = 0x646464
const looks = {
  chosen: { picture: 'kit/title', w: 230, h: 62, size: 32 },
  other: { picture: 'kit/tip', w: 190, h: 50, size: 26 },
}

/** A map on its land. */
export class MapItemComp extends Component {
  mapBg!: RuntimeImg
  mapHover!: RuntimeImg
  mapBorder!: RuntimeImg
  plate!: Sprite
  nameLabel!: Label
  doneMark!: Node
  lockNode!: Node
  lockLabel!: Label
  private id = 0
  private chosen = false

  get mapId(): number {
    return this.id
  }
  set mapId(id: number) {
    this.id = id
    const { Name = '' } = WSQZDataMgr.getMapData(id) ?? {}
    this.mapBg.load(`wsqz/landMap/map_bg_${id}`)
    this.nameLabel.text = Name
    this.selected = false
    this.updateLock()
  }

  get isOpen(): boolean {
    return !!WSQZDataMgr.getMapData(this.id)?.IsOpen
  }

  /** Why the map cannot be entered; empty if it can. */
  get lockInfo(): string {
    if (!this.isOpen) return words_ch.map_closed
    const { PreMapId = 0 } = WSQZDataMgr.getMapData(this.id) ?? {}
    if (!PreMapId || UserDataMgr.wsqzData.getMapFinisheTimes(PreMapId)) return ''
    return StringUtils.Format(words_ch.map_unlock_prompt, WSQZDataMgr.getMapData(PreMapId)?.Name ?? '')
  }

  updateLock(): void {
    const { lockInfo } = this
    this.lockNode.active = lockInfo !== ''
    this.lockLabel.text = lockInfo
    this.mapBg.node.need(Sprite).color = lockInfo ? grey : 0xffffff
    this.doneMark.active = UserDataMgr.wsqzData.getMapFinisheTimes(this.id) > 0
  }

  get selected(): boolean {
    return this.chosen
  }
  set selected(selected: boolean) {
    this.chosen = selected
    if (selected) this.mapBorder.load(`wsqz/landMap/map_border_${this.id}`)
    this.mapBorder.node.active = selected
    const { picture, w, h, size } = selected ? looks.chosen : looks.other
    Object.assign(this.plate, { picture })
    Object.assign(this.plate.node, { width: w, height: h })
    this.nameLabel.size = size
  }

  set isHover(hover: boolean) {
    if (hover) this.mapHover.load(`wsqz/landMap/map_hover_${this.id}`)
    this.mapHover.node.active = hover
  }
}
