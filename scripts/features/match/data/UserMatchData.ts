import type { cmsg } from '#schema/messages'

/** The search for opponents, as the server keeps it, and what the player wants of the match. */
export class UserMatchData {
  isSearching = false
  /** Opponents, who wait for the player's answer. */
  found: cmsg.CNotifyMatchSuccess | null = null
  /** The god with whom the player has said that he wants to fight next. */
  wantedHero = 0

  endSearch(): void {
    this.isSearching = false
    this.found = null
  }

  clear(): void {
    this.endSearch()
    this.wantedHero = 0
  }
}
