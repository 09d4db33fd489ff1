/** Something to be told on a line. */
interface Letter {
  line: object
  send: () => void
}

/**
 * Write-ahead: players are told of nothing before it is saved, so that no crash takes it back. Each line hears
 * everything in order.
 */
export class Outbox {
  private letters: Letter[] | null = null
  /** Of each line the last letter that waits until something is written down. */
  private readonly held = new Map<object, Promise<void>>()

  /** `settle` writes down what has changed, and answers with nothing if nothing has. */
  constructor(private readonly settle: () => Promise<void> | undefined) {}

  /** Nobody hears of what happens here before it is written down. */
  settled(run: () => void): void {
    if (this.letters) {
      run()
      return
    }
    const letters: Letter[] = []
    this.letters = letters
    try {
      run()
    } finally {
      this.letters = null
      this.deliver(letters, this.settle())
    }
  }

  /** Sends once what happens here is written down, and in order: whatever the same line is told later waits as well. */
  whenSettled(line: object, send: () => void): void {
    if (this.letters) this.letters.push({ line, send })
    else this.deliver([{ line, send }])
  }

  private deliver(letters: readonly Letter[], isKept?: Promise<void>): void {
    for (const { line, send } of letters) {
      const earlier = this.held.get(line)
      if (!isKept && !earlier) {
        send()
        continue
      }
      const held = Promise.all([earlier, isKept]).then(() => {
        if (this.held.get(line) === held) this.held.delete(line)
        send()
      })
      this.held.set(line, held)
    }
  }
}
