import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label, type Node, type Sprite, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { WSQZDataMgr } from '../data/WSQZDataMgr'
import { itemSlot } from '../tiles'
import { lootOfStage, opened } from './loot'

/** The loot of a zone, locked until its last guard has fallen. */
export class WsqzFinshRewardItem extends Component {
  ground!: Sprite
  mapName!: Label
  doneMark!: Node
  layout!: Node
  private stageId = 0

  setData(stageId: number): void {
    this.stageId = stageId
    this.mapName.text = WSQZDataMgr.getZoneOfStage(stageId)?.Name ?? ''
    for (const pack of lootOfStage(stageId).flatMap(opened)) {
      const slot = itemSlot(pack, 96, { isPreview: true })
      slot.addChild(sprite('lock', { picture: 'popup/table/lock', w: 40, h: 40 }).node)
      this.layout.addChild(slot)
    }
    this.updateView()
  }

  updateView(): void {
    const isLocked = !UserDataMgr.wsqzData.getMapStage(this.stageId)?.finish_time
    this.ground.picture = isLocked ? 'kit/row' : 'kit/row_ready'
    this.mapName.color = isLocked ? 0x8694b6 : 0xffd88c
    this.doneMark.active = !isLocked
    for (const slot of this.layout.children) {
      slot.getDeep(ItemComp)!.isLock = isLocked
      slot.child('lock')!.active = isLocked
    }
  }
}
