import { Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { PoolMgr } from '#ui/runtime/PoolMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { SocialPopItem } from './SocialPopItem'

/** A short list of people to decide about. */
export abstract class PeopleWin extends BaseWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  /** Shown while the list is empty */
  noFlag!: Node
  protected abstract readonly emptyText: string
  protected abstract get entries(): readonly FriendData[]

  override show(): void {
    super.show()
    this.noFlag.getDeep(Label)!.text = this.emptyText
    this.redraw()
  }

  protected override redraw(): void {
    const { entries } = this
    const rows = this.ctrl.items.map(row => row.need(SocialPopItem))
    if (rows.length > 0 && rows.map(({ userId }) => userId).join() === entries.map(({ userId }) => userId).join()) {
      rows.forEach((row, i) => row.setData(entries[i]!))
      return
    }
    this.ctrl.recoverAllItem()
    for (const entry of entries) {
      const row = PoolMgr.instance.getNode('prefabs/win/social/mobie/socialPopItem')
      if (!row) continue
      row.need(SocialPopItem).setData(entry)
      this.ctrl.addItem(row, SocialPopItem)
    }
    this.ctrl.resizeContent()
    this.noFlag.active = this.ctrl.items.length === 0
  }
}
