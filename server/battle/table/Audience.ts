import type { MessageType } from '#schema/messages'
import type { Role } from '#server/battle/state/Role'
import { PlaybackEstimate } from './PlaybackEstimate'

/** Somebody at the table who hears and answers, or watches. */
export interface Guest {
  show(type: MessageType, message: object): void
}

/** Who hears what the battle tells a seat, and how long he still has to look at it. */
export class Audience {
  private readonly watchers = new Map<Guest, Role>()
  /** Of players, and of watched seats of computers. */
  private readonly playbacks: Map<Role, PlaybackEstimate>

  constructor(
    private readonly players: ReadonlyMap<Role, Guest>,
    private readonly isAbsent: (role: Role) => boolean,
  ) {
    this.playbacks = new Map([...players.keys()].map(role => [role, new PlaybackEstimate(role)]))
  }

  get isWatching(): boolean {
    return this.watchers.size > 0
  }

  /** Until everybody who is there has seen what happened since the last question. */
  get secondsLeft(): number {
    return Math.max(0, ...[...this.playbacks].map(([role, { seconds }]) => (this.isAbsent(role) ? 0 : seconds)))
  }

  hear(role: Role, type: MessageType, message: object): void {
    if (!this.isAbsent(role)) this.players.get(role)?.show(type, message)
    this.playbacks.get(role)?.hear(type, message)
    for (const [guest, watched] of this.watchers) if (watched === role) guest.show(type, message)
  }

  /** Everything was seen. */
  forgetPlayback(): void {
    for (const playback of this.playbacks.values()) playback.reset()
  }

  /** Somebody watches from behind a seat. */
  watch(guest: Guest, role: Role): void {
    this.unwatch(guest)
    this.watchers.set(guest, role)
    if (!this.playbacks.has(role)) this.playbacks.set(role, new PlaybackEstimate(role))
  }

  unwatch(guest: Guest): void {
    const role = this.watchers.get(guest)
    this.watchers.delete(guest)
    if (role && !this.players.has(role) && ![...this.watchers.values()].includes(role)) this.playbacks.delete(role)
  }
}
