interface Delivery {
  /** A connection, or whatever else hears things in order. */
  to: object
  send: () => void
}

/**
 * Write-ahead: players are told of nothing before it is saved, so that no crash takes it back. Each connection hears
 * everything in order.
 */
export class Outbox {
  private deliveries: Delivery[] | null = null
  /** Of each connection the last delivery that waits until something is written down. */
  private readonly held = new Map<object, Promise<void>>()

  /** `flush` writes down what has changed, and answers with nothing if nothing has. */
  constructor(private readonly flush: () => Promise<void> | undefined) {}

  /** Nobody hears of what happens here before it is written down. */
  saveThenSend(run: () => void): void {
    if (this.deliveries) {
      run()
      return
    }
    const deliveries: Delivery[] = []
    this.deliveries = deliveries
    try {
      run()
    } finally {
      this.deliveries = null
      this.deliver(deliveries, this.flush())
    }
  }

  /** Sends once what happens here is written down, and in order: what the same connection is told later waits as well. */
  sendWhenSaved(to: object, send: () => void): void {
    if (this.deliveries) this.deliveries.push({ to, send })
    else this.deliver([{ to, send }])
  }

  private deliver(deliveries: readonly Delivery[], isKept?: Promise<void>): void {
    for (const { to, send } of deliveries) {
      const earlier = this.held.get(to)
      if (!isKept && !earlier) {
        send()
        continue
      }
      const held = Promise.all([earlier, isKept]).then(() => {
        if (this.held.get(to) === held) this.held.delete(to)
        send()
      })
      this.held.set(to, held)
    }
  }
}
