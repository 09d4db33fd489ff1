/** The search for opponents, as the server keeps it, and what the player wants of the match. */
export class UserMatchData {
  isSearching = false
  /** The god with whom the player has said that he wants to fight next. */
  wantedHero = 0

  endSearch(): void {
    this.isSearching = false
  }

  clear(): void {
    this.endSearch()
    this.wantedHero = 0
  }
}
