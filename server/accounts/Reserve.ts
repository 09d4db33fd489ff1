import { randomBytes } from 'node:crypto'
import { mkdirSync, rmSync, statfsSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const size = 4 * 1024 * 1024

/** Disk space that is given up when there is no other: what players were already told can still be written. */
export class Reserve {
  constructor(private readonly file: string) {}

  /** Why it cannot be kept, or nothing. */
  fill(): string | undefined {
    try {
      mkdirSync(dirname(this.file), { recursive: true })
      const { bavail, bsize } = statfsSync(dirname(this.file))
      if (bavail * bsize < 2 * size) return 'there is no room'
      // Zeros might take no room.
      writeFileSync(this.file, randomBytes(size))
      return undefined
    } catch (error) {
      this.giveUp()
      return (error as Error).message
    }
  }

  /** Whether that made room. */
  giveUp(): boolean {
    try {
      rmSync(this.file)
      return true
    } catch {
      return false
    }
  }
}
