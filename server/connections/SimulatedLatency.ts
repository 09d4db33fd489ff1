import type { GameServer } from '#server/GameServer'

/** Simulated latency: the milliseconds that everything takes to a server's players, to see the game as in a train. */
export const slowness = new WeakMap<GameServer, number>()

/** Carries what a connection is told, late and in order. */
export class SimulatedLatency {
  private readonly onItsWay: { due: number; send: () => void }[] = []

  carry(milliseconds: number, send: () => void): void {
    if (!milliseconds && !this.onItsWay.length) {
      send()
      return
    }
    this.onItsWay.push({ due: performance.now() + milliseconds, send })
    if (this.onItsWay.length === 1) this.wait()
  }

  private wait(): void {
    const next = this.onItsWay[0]
    if (!next) return
    setTimeout(() => {
      next.send()
      this.onItsWay.shift()
      this.wait()
    }, next.due - performance.now())
  }
}
