import { BattleMgr } from '#battle/state/BattleMgr'

let pending: ReturnType<typeof setTimeout> | undefined

/** Declines what the player is asked. */
export function decline(): void {
  BattleMgr.answers?.cancel()
}

/** Declines for the player after that many milliseconds, unless he is asked something else before. */
export function cancelLater(milliseconds: number): void {
  dropCancel()
  pending = setTimeout(decline, milliseconds)
}

export function dropCancel(): void {
  clearTimeout(pending)
}
