import { setImmediate as nextTurn } from 'node:timers/promises'
import type { Binary, Key } from 'lmdb'
import type { AccountsFile } from './AccountsFile'
import type { Reserve } from './Reserve'

/** What is encoded may hold the game up for so long. */
const encodeSliceMs = 10
/** Then a full disk is worth another try. */
const retryDelayMs = 3000

/**
 * Knows what has changed, and writes it. One write takes along all that has changed by then: what concerns two players is
 * kept for both or neither, and a large account is written once however much its player asks for meanwhile.
 */
export class WriteQueue {
  /** By its key all that is not written yet, with its bytes if it was encoded since it changed. */
  private readonly changed = new Map<Key, Binary | undefined>()
  /** Something was added since `flush` was called last. */
  private hasNews = false
  /** The write that is on its way, and the one that takes along whatever comes until then. */
  private writing: Promise<void> | undefined
  private next: Promise<void> | undefined
  /** The last write has failed, even with the reserve: only now and then another one is worth a try. */
  isStuck = false
  private readonly timer = setInterval(() => this.lookForRoom(), retryDelayMs).unref()

  constructor(
    private readonly file: Pick<AccountsFile, 'encoded' | 'write'>,
    private readonly reserve: Pick<Reserve, 'isGone' | 'fill' | 'giveUp'>,
  ) {}

  add(key: Key): void {
    this.changed.set(key, undefined)
    this.hasNews = true
  }

  get isFull(): boolean {
    return this.reserve.isGone
  }

  /** Answers when all is written that was added since the last time; at once if nothing was, or nothing can be. */
  flush(): Promise<void> | undefined {
    if (!this.hasNews || this.isStuck) return undefined
    this.hasNews = false
    return this.writeNext()
  }

  /** Writes for the last time. */
  close(): Promise<void> {
    clearInterval(this.timer)
    return this.writeNext()
  }

  private writeNext(): Promise<void> {
    this.next ??= this.prepare().then(() => {
      this.next = undefined
      this.writing = this.write()
      return this.writing
    })
    return this.next
  }

  /** Encodes with breaks: while hundreds have changed something, the others play on. */
  private async prepare(): Promise<void> {
    await this.writing
    let end = performance.now() + encodeSliceMs
    try {
      for (const key of this.changed.keys()) {
        this.changed.set(key, this.file.encoded(key))
        if (performance.now() < end) continue
        await nextTurn()
        end = performance.now() + encodeSliceMs
      }
    } catch {
      // What is wrong with the file is told where it is written.
    }
  }

  private async write(): Promise<void> {
    const changes = [...this.changed]
    this.changed.clear()
    try {
      await this.file.write(changes)
      this.isStuck = false
    } catch (error) {
      for (const [key] of changes) this.changed.set(key, undefined)
      // What players already know is still written, with the room that was kept for it.
      this.isStuck = !this.reserve.giveUp(error)
      if (!this.isStuck) await this.write()
    }
  }

  private async lookForRoom(): Promise<void> {
    if (!this.reserve.isGone) return
    if (this.isStuck) await this.writeNext()
    if (!this.isStuck) this.reserve.fill()
  }
}
