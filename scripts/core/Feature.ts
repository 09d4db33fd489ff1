import type { WarningEvent } from '#common/GameEnum'
import type { cmsg, gamedef } from '#schema/messages'
import type { LobbyButton } from './LobbyButton'
import type { UserParts } from './player/UserDataMgr'
import type { Notices } from './server/Notices'

/** What one folder under `features/` adds to the running client. Its `feature.ts` exports it. */
export interface Feature {
  /** The configuration tables have come. */
  tables?(): void
  /** Areas of the player's data. `UserDataMgr` offers each by its name, once `UserParts` has a line for it. */
  parts?: Partial<UserParts>
  /** Takes its share of the data that every login sends. */
  sync?: Partial<Record<gamedef.UserDataType, (told: cmsg.CNotifyUserData) => void>>
  /** All data of a login have arrived. */
  ready?(): void
  /** What it keeps of the server's messages. Hears them before any window does. */
  notices?: Notices
  /** When its red dots show. The parameter is a ladder, a player or a VIP level. */
  warnings?: Partial<Record<WarningEvent, (parameter: number) => boolean>>
  /** Its buttons in the lobby, by the name of what they do. */
  lobby?: Record<string, LobbyButton>
  /** Subscribes what opens windows by itself when a store tells something. */
  listen?(): void
}

/** All of them, in the order in which they were loaded. */
export const features: Feature[] = []
