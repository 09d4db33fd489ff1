/*
 * Keeps the look of one map in step with its state: ground, name, border, hover and lock. The
 * owner gives it an id first, since the pictures are loaded by that id, and then sets whether it
 * is open, locked or chosen.
 */
import { GameStyles } from '#common/GameStyles'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { Button, Component, type Label, type Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const looks = {
  chosen: { picture: 'kit/title', w: 230, h: 62, size: 32 },
  other: { picture: 'kit/tip', w: 190, h: 50, size: 26 },
}

/** The land shows its maps smaller. */
export const mapScale = 0.8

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
  private _mapId = 0
  private _selected = false
  private _isOpen = false
  /**
   * The only record of the lock: empty means free, and isLock is derived from it.
   */
  private lockInfo = ''

  get mapId(): number {
    return this._mapId
  }
  set mapId(id: number) {
    this._mapId = id
    const { Name = '' } = WSQZDataMgr.getMapData(id) ?? {}
    this.mapBg.load(`wsqz/landMap/map_bg_${id}`)
    this.nameLabel.text = Name
    // Goes through the setter to give the plate its size and picture for a map that is not chosen.
    this.selected = false
  }

  /** Maps that are not open yet can be seen, no more. */
  get isOpen(): boolean {
    return this._isOpen
  }
  set isOpen(isOpen: boolean) {
    this._isOpen = isOpen
    // Only a closed map loses its button. One that waits for its predecessor stays tappable, so
    // its description and the reason can be read.
    this.node.need(Button).interactable = isOpen
    this.setLockInfo(isOpen ? '' : words_ch.map_closed)
  }

  get isLock(): boolean {
    return this.lockInfo !== ''
  }

  getLockInfo(): string {
    return this.lockInfo
  }

  /** Why the map cannot be entered; nothing if it can. */
  setLockInfo(info: string): void {
    this.lockInfo = info
    this.lockNode.active = this.isLock
    this.lockLabel.text = info
    // White restores the plain colours of the picture once the lock is gone.
    this.mapBg.node.need(Sprite).color = this.isLock ? GameStyles.disableColor : 0xffffff
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    // Loaded only when needed; a map that is never chosen loads no border.
    if (selected) this.mapBorder.load(`wsqz/landMap/map_border_${this._mapId}`)
    this.mapBorder.node.active = selected
    const { picture, w, h, size } = selected ? looks.chosen : looks.other
    Object.assign(this.plate, { picture })
    Object.assign(this.plate.node, { width: w, height: h })
    this.nameLabel.size = size
  }

  get isHover(): boolean {
    return this.mapHover.node.active
  }
  set isHover(hover: boolean) {
    if (hover) this.mapHover.load(`wsqz/landMap/map_hover_${this._mapId}`)
    this.mapHover.node.active = hover
  }
}
