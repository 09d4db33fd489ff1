import { WarningType } from '#common/GameEnum'
import type { Sprite } from '#engine'

/** The badge of a tile that wants to be looked at. */
export const badges: Record<WarningType, string> = {
  [WarningType.None]: '',
  [WarningType.New]: 'battle/hero/icon_new',
  [WarningType.Warning]: 'battle/hero/icon_warning',
}

/** A mark without a picture is hidden. */
export function setMark(mark: Sprite, picture: string): void {
  mark.picture = picture
  mark.node.active = picture !== ''
}
