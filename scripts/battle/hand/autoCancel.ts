import { BattleMgr } from '#battle/state/BattleMgr'

let pending: ReturnType<typeof setTimeout> | undefined

/** Declines for the player after that many milliseconds, unless what he was asked is over before. */
export function cancelLater(milliseconds: number): void {
  dropCancel()
  BattleMgr.on('endOperate', dropCancel)
  pending = setTimeout(() => BattleMgr.answers?.cancel(), milliseconds)
}

export function dropCancel(): void {
  clearTimeout(pending)
}
