/*
 * Base of the windows that list people with a decision to take on each row. A subclass supplies
 * entries and emptyText and subscribes to its own event; show and redraw do the rest.
 */
import { Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { SocialPopItem } from './SocialPopItem'

/** A short list of people to decide about. */
export abstract class PeopleWin extends BaseWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  /** Shown while the list is empty */
  noFlag!: Node
  private readonly rows = new DataRows<FriendData, SocialPopItem>({
    list: () => this.ctrl,
    prefab: 'prefabs/win/social/mobie/socialPopItem',
    type: SocialPopItem,
    // Rows are told apart by user id, so an id should occur once in entries.
    keyOf: ({ userId }) => userId,
  })
  protected abstract readonly emptyText: string
  protected abstract get entries(): readonly FriendData[]

  override show(): void {
    super.show()
    this.noFlag.getDeep(Label)!.text = this.emptyText
    this.redraw()
  }

  protected override redraw(): void {
    // The getter is read once, so that the rows and the empty note are judged by the same list.
    const { entries } = this
    this.rows.show(entries)
    this.noFlag.active = entries.length === 0
  }
}
