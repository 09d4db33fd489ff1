import type { FunctionId, WarningEvent } from '#common/GameEnum'

/** A button that a feature has in the lobby. */
export interface LobbyButton {
  /** Along the upper edge what is on for a while, the column below the player, the plates below the modes, the dock, the menu. */
  place: 'events' | 'column' | 'plates' | 'dock' | 'menu'
  /** Among those of its place: smaller ones stand first. */
  order: number
  text: string
  /** It opens at the level of this function, whose picture it has. */
  functionId?: FunctionId
  picture?: string
  warning?: WarningEvent
  /** For what comes and goes. Asked anew after `GameCore.NOTIFY_UPDATE_ACT_BTN`, and when tasks or the bag change. */
  isOn?(): boolean
  /** A word below the picture, new every second. */
  note?(): string
  /** Counts down below the picture to this second of the server's clock, then the button goes. Infinite for what stays. */
  endTime?(): number
  press(): void
  /** Leads out of the game's windows: what the lobby still has to tell goes on. */
  keepsPopups?: boolean
}
