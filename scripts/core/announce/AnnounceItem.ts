/*
 * Fills one entry of the list from an announcement's row and shows its red mark as UserDataMgr
 * answers for the id.
 */
import type { AnnounceConfRow } from '#common/tables'
import type { Label, Node, Sprite } from '#engine'
import { CheckBox } from '#ui/controls/CheckBox'
import { UserDataMgr } from '../UserDataMgr'

/** One announcement in the list; its value is the announcement's id. */
export class AnnounceItem extends CheckBox {
  bg!: Sprite
  title!: Label
  titleSub!: Label
  red!: Node

  init({ id, tabTitle, tabSubTitle = '' }: AnnounceConfRow): void {
    this.value = id
    this.title.text = tabTitle
    this.titleSub.text = tabSubTitle
    this.titleSub.node.active = tabSubTitle !== ''
    // Comes after the value is set, because the mark is looked up by it.
    this.updateRedPoint()
  }

  updateRedPoint(): void {
    this.red.active = UserDataMgr.instance.getAnnounceRed(this.value)
  }
}
