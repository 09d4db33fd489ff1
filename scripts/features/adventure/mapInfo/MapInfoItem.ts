import { word } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { WSQZDataMgr } from '../data/WSQZDataMgr'
import { heroHead } from '../tiles'
import { countedKinds, countStops } from './countStops'

const { LOCKED, UNLOCKED, FINISHED } = gamedef.OGExpelMapZoneInfo.Status
const looks = {
  [LOCKED]: { ground: 'kit/row', tint: 0x5a6288, text: 0x8694b6 },
  [UNLOCKED]: { ground: 'kit/row_ready', tint: 0xffffff, text: 0xf0dca4 },
  [FINISHED]: { ground: 'kit/row', tint: 0xffffff, text: 0xe9f2fd },
}

interface Count {
  icon: Sprite
  done: Node
  label: Label
}

/** A zone of the map: who waits there, and how much of it is behind the party. */
export class MapInfoItem extends Component {
  ground!: Sprite
  view!: Sprite
  zoneName!: Label
  monsterNode!: Node
  counts!: Count[]
  stauLabel!: RichText
  lockNode!: Node
  finishNode!: Node
  hereNode!: Node
  private zoneId = 0
  private status = LOCKED

  show(mapId: number, zoneId: number): void {
    const { Name = '', ShowMonsterIds = [] } = WSQZDataMgr.getZoneData(zoneId) ?? {}
    this.zoneId = zoneId
    this.status = UserDataMgr.wsqzData.getMapZoneInfo(mapId, zoneId)?.status ?? LOCKED
    const { ground, tint, text } = looks[this.status]
    this.ground.picture = ground
    this.view.picture = `wsqz/mapInfo/zone_${mapId}_${zoneId}`
    this.view.color = tint
    this.zoneName.text = Name
    this.monsterNode.destroyChildren()
    for (const id of ShowMonsterIds) this.monsterNode.addChild(heroHead(id, { w: 78 }))
    const words = word(`wsqz_zone_statu_${this.status}`) ?? ''
    this.stauLabel.text = this.status ? `<u>${words}</u>` : words
    this.stauLabel.color = text
    this.lockNode.active = this.status === LOCKED
    this.finishNode.active = this.status === FINISHED
    this.hereNode.active = this.status === UNLOCKED
    for (const [i, kind] of countedKinds.entries()) {
      const { done, all } = countStops(mapId, zoneId, kind)
      const isOver = done === all
      const { icon, done: mark, label } = this.counts[i]!
      icon.picture = `adventure/wsqz/stageicon_${kind}${isOver ? '_gray' : ''}`
      mark.active = isOver && done > 0
      label.text = `${done}/${all}`
    }
  }

  clickGoto(): void {
    if (!this.status) return
    AudioMgr.inst.playClick()
    GameCore.emit(GameCore.WSQZ_MAPZONE_Id, this.zoneId)
    WinMgr.closeWin()
  }
}
