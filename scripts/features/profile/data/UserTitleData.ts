/*
 * Holds the player's titles by id and emits one event per batch of changes, after the map is up to
 * date. Updates add or replace but never remove; only deleteTitle and clear do that.
 */
import { GameCore } from '#core/GameCore'
import type { gamedef } from '#schema/messages'

/** Titles that the player may wear. */
export class UserTitleData {
  private readonly owned = new Map<number, gamedef.Title>()

  udpateTitle(titles: readonly gamedef.Title[], notify = true): void {
    for (const title of titles) this.owned.set(title.id, title)
    if (notify) GameCore.emit(GameCore.NOTIFY_UPDATETITLE)
  }

  deleteTitle(ids: readonly number[]): void {
    for (const id of ids) this.owned.delete(id)
    GameCore.emit(GameCore.NOTIFY_UPDATETITLE)
  }

  get titles(): gamedef.Title[] {
    return [...this.owned.values()]
  }

  getTitle(id: number): gamedef.Title | undefined {
    return this.owned.get(id)
  }

  hasTitle(id: number, permanentOnly = false): boolean {
    const title = this.owned.get(id)
    // A title with an expire_time other than 0 fails when only permanent ones count.
    return !!title && !(permanentOnly && title.expire_time)
  }

  clear(): void {
    this.owned.clear()
  }
}
