/** The search for opponents, as the server keeps it. */
export class UserMatchData {
  isSearching = false

  clear(): void {
    this.isSearching = false
  }
}
