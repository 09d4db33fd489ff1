/** What the login does without. It comes while the player logs in, and nobody enters the game before. */
class RestOfGame {
  private waiting: (() => void)[] | null = null

  begin(): void {
    this.waiting = []
  }

  end(): void {
    const waiting = this.waiting ?? []
    this.waiting = null
    for (const then of waiting) then()
  }

  /** Now, unless it is still on its way. */
  when(then: () => void): void {
    if (this.waiting) this.waiting.push(then)
    else then()
  }
}

export const restOfGame = new RestOfGame()
