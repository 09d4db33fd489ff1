/*
 * Fills a row with rewards in one of two ways. With setData it shows the loot of a stage, with a
 * lock on each piece, and updateView opens or shuts the locks by whether the stage is finished.
 * With setAllChestReward it shows just the chests, without locks or a stage. Both ways build their
 * slots through addItem, which also remembers them.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite, sprite } from '#engine'
import { itemSlot } from '#features/adventure/tiles'
import { ChestItemTips } from '#features/collection/bag/ChestItemTips'
import type { gamedef } from '#schema/messages'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { chestText, isChest, opened } from './loot'

/** The loot of a zone, locked until its last guard has fallen; or all chests of the map. */
export class WsqzFinshRewardItem extends Component {
  ground!: Sprite
  mapName!: Label
  doneMark!: Node
  layout!: Node
  private itemComps: ItemComp[] = []
  private _stageInfo: gamedef.OGExpelMapStageInfo | null = null

  setData(stage: gamedef.OGExpelMapStageInfo, rewards: readonly ItemPair[]): void {
    this._stageInfo = stage
    this.mapName.text = WSQZDataMgr.getZoneOfStage(stage.stage_id)?.Name ?? ''
    // One reward may open into several packs, and each pack gets a slot of its own.
    for (const pack of rewards.flatMap(opened)) {
      // The name matters: updateItemLock looks the child up as 'lock' and relies on finding it.
      this.addItem(pack, 96).node.addChild(sprite('lock', { picture: 'popup/table/lock', w: 49, h: 49 }).node)
    }
    this.updateView()
  }

  private addItem(pack: ItemPair, size: number): ItemComp {
    const slot = itemSlot(pack, size, { isPreview: true })
    this.layout.addChild(slot)
    const item = slot.getDeep(ItemComp)!
    this.itemComps.push(item)
    return item
  }

  /** What a chest holds is told beside the pointer. */
  setAllChestReward(rewards: readonly ItemPair[]): void {
    for (const pack of rewards.filter(isChest)) {
      const item = this.addItem(pack, 132)
      // The slot's own tip gives way to the one that lists the contents.
      item.toolTip = null
      item.node.add(ChestItemTips).init(chestText(ItemDataMgr.getItemDataById(pack.Id)!))
    }
  }

  /** The server may have told of the stage anew. */
  updateView(): void {
    const told = this._stageInfo
    // A row of chests has no stage and ends here, which it must, as its slots have no lock to
    // switch.
    if (!told) return
    // Looks the stage up anew by its id, and keeps to the one from setData if it is no longer
    // found.
    const stage = UserDataMgr.wsqzData.getMapStage(told.stage_id) ?? told
    // A finish time of 0 means that the stage is not finished, so the loot stays locked.
    const isLocked = !stage.finish_time
    this.ground.picture = isLocked ? 'kit/row' : 'kit/row_ready'
    this.mapName.color = isLocked ? 0x8694b6 : 0xffd88c
    this.doneMark.active = !isLocked
    for (const item of this.itemComps) this.updateItemLock(item, isLocked)
  }

  private updateItemLock(item: ItemComp, isLocked: boolean): void {
    item.isLock = isLocked
    item.node.child('lock')!.active = isLocked
  }
}
