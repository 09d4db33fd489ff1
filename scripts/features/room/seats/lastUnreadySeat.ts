import type { TableDataMgr } from '#core/TableDataMgr'

/** In a full room, the seat of the only guest who is not ready; otherwise 0. */
export function lastUnreadySeat({ isFull, tableInfo, hostUserId }: TableDataMgr): number {
  if (!isFull || !tableInfo) return 0
  const unready = tableInfo.user_info.filter(user => !user.is_ready && user.user_info?.user_id !== hostUserId)
  return unready.length === 1 ? unready[0]!.seat : 0
}
