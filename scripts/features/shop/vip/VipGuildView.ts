/*
 * Fills a window with a line for each row of the jump table that is not hidden, passing over a
 * line whose prefab could not be made.
 */
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { VipGuildComp } from './VipGuildComp'

/** All ways to earn VIP experience. */
export class VipGuildView extends BaseWindow {
  ctrl!: ListViewCtrl

  override show(): void {
    super.show()
    for (const row of QuestDataMgr.jumpDataMap.values()) {
      const line = row.isHiden ? null : createPrefabNode('prefabs/win/recharge/vipGuilditem')
      if (!line) continue
      // The text goes in before the line joins the list, because it can make the line higher.
      line.need(VipGuildComp).setData(row)
      this.ctrl.addItem(line, null, true)
    }
    this.ctrl.resizeContent()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recharge/vipGuildView': Parameters<VipGuildView['show']>
  }
}
