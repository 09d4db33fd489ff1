const ticksPerHeartBeat = 15

/**
 * The server's time, counted on by one second per tick. It is not mended from the device's clock: in the
 * background ticks are late or missing, and the next heartbeat's answer puts the time right.
 */
export class ServerClock {
  /** Whole seconds since 1970, by the server. */
  now = 0
  /** When this login began; 0 while nobody is logged in. */
  loginTs = 0

  private timer: ReturnType<typeof setInterval> | null = null
  private ticksSinceHeartBeat = 0

  constructor(
    private readonly onTick: () => void,
    private readonly sendHeartBeat: () => void,
  ) {}

  start(serverTime: number): void {
    this.now = serverTime
    if (this.loginTs === 0) this.loginTs = serverTime
    this.timer ??= setInterval(() => this.tick(), 1000)
  }

  stop(): void {
    if (this.timer !== null) clearInterval(this.timer)
    this.timer = null
  }

  get date(): Date {
    return new Date(this.now * 1000)
  }

  get onlineSeconds(): number {
    return this.loginTs === 0 ? 0 : this.now - this.loginTs
  }

  private tick(): void {
    this.now++
    if (++this.ticksSinceHeartBeat === ticksPerHeartBeat) {
      this.ticksSinceHeartBeat = 0
      this.sendHeartBeat()
    }
    this.onTick()
  }
}
