/*
 * Draws one zone of a map as a row: its state, the heads of its monsters, and how many battles,
 * shops and events are done. Setting the zone draws it for the first time, and MapInfoWin calls
 * updateView again on later news; each time the state and the counts are read anew from the
 * player's data. A tap on a zone that is not locked sends its id out as an event and closes the
 * window.
 */
import type { OuterGodsExpelZoneConfRow } from '#common/tables/rows'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { heroHead } from '#features/adventure/tiles'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { countedKinds, countStops } from './countStops'

const { LOCKED, UNLOCKED, FINISHED } = gamedef.OGExpelMapZoneInfo.Status
/**
 * Needs an entry for every status that can arrive, as updateView takes the look apart without a
 * check.
 */
const looks = {
  [LOCKED]: { ground: 'kit/row', tint: 0x5a6288, text: 0x8694b6 },
  [UNLOCKED]: { ground: 'kit/row_ready', tint: 0xffffff, text: 0xf0dca4 },
  [FINISHED]: { ground: 'kit/row', tint: 0xffffff, text: 0xe9f2fd },
}

/** A zone of the map: who waits there, and how much of it is behind the party. */
export class MapInfoItem extends Component {
  ground!: Sprite
  view!: Sprite
  zoneName!: Label
  monsterNode!: Node
  battleLabel!: Label
  shopLabel!: Label
  eventLabel!: Label
  /** Over each of the three. */
  signs!: { icon: Sprite; done: Node }[]
  stauLabel!: RichText
  lockNode!: Node
  finishNode!: Node
  hereNode!: Node
  private _zoneData: OuterGodsExpelZoneConfRow | null = null
  private status = LOCKED

  set zone(zone: OuterGodsExpelZoneConfRow) {
    this._zoneData = zone
    this.updateView()
  }

  updateView(): void {
    if (!this._zoneData) return
    const { MapId: mapId, ZoneId: zoneId, Name, ShowMonsterIds = [] } = this._zoneData
    // A zone of which the player's data know nothing counts as locked.
    this.status = UserDataMgr.wsqzData.getMapZoneInfo(mapId, zoneId)?.status ?? LOCKED
    const { ground, tint, text } = looks[this.status]
    this.ground.picture = ground
    this.view.picture = `wsqz/mapInfo/zone_${mapId}_${zoneId}`
    this.view.color = tint
    this.zoneName.text = Name
    // The row is drawn again and again, and the heads would pile up without this.
    this.monsterNode.destroyChildren()
    for (const id of ShowMonsterIds) this.monsterNode.addChild(heroHead(id, { w: 78 }))
    const words = word(`wsqz_zone_statu_${this.status}`) ?? ''
    // Underlined like a link, under the same condition by which clickGoto responds.
    this.stauLabel.text = this.status ? `<u>${words}</u>` : words
    this.stauLabel.color = text
    this.lockNode.active = this.status === LOCKED
    this.finishNode.active = this.status === FINISHED
    this.hereNode.active = this.status === UNLOCKED
    // Labels, signs and countedKinds are matched by their index, so the three orders have to
    // agree.
    for (const [i, label] of [this.battleLabel, this.shopLabel, this.eventLabel].entries()) {
      const kind = countedKinds[i]!
      const { done, all } = countStops(mapId, zoneId, kind)
      // A zone without shops has 0/0: its icon turns grey but gets no mark. With 3/3 it gets both,
      // with 1/3 neither.
      const isOver = done === all
      label.text = `${done}/${all}`
      const sign = this.signs[i]!
      sign.icon.picture = `adventure/wsqz/stageicon_${kind}${isOver ? '_gray' : ''}`
      sign.done.active = isOver && done > 0
    }
  }

  clickGoto(): void {
    if (!this.status || !this._zoneData) return
    GameCore.emit(GameCore.WSQZ_MAPZONE_Id, this._zoneData.ZoneId)
    WinMgr.closeWin()
  }
}
