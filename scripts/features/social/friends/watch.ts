/*
 * Tells whether a player's table can be watched, and asks the server for it. `watch` does not
 * check `canWatch` itself; that is left to the caller.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { FriendData } from '#features/social/data/FriendData'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Whoever waits with others himself watches nobody. */
export const canWatch = ({ watchedAt }: FriendData): boolean =>
  watchedAt > 0 && !TableDataMgr.instance.isInTable && !UserDataMgr.teamData.isInAnyTeam

export function watch({ watchedAt, userId }: FriendData): void {
  WebSocketMgr.instance.ReqTableLookon(watchedAt, '', false, userId)
}
