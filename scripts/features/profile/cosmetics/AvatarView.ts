/*
 * Fills the shelf with heads or rings and puts on the chosen one.
 */
import type { gameconf } from '#schema/messages'
import { ShelfView } from './ShelfView'

/** Heads and the rings round them. */
export class AvatarView extends ShelfView {
  showAvatar(type: gameconf.ItemType): void {
    this.fill(type, 'avatarItemView')
  }

  /**
   * Owned but not worn means an item id above 0, so `putOn` gets a real item.
   */
  useAvatar(): void {
    const { chosen } = this
    if (chosen?.isGet && !chosen.isUsing) this.putOn(chosen.itemId)
  }
}
