import { randomBytes } from 'node:crypto'
import { existsSync, mkdirSync, rmSync, statfsSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const size = 4 * 1024 * 1024

/** Room on the disk that is given up when there is no other: what players were already told can still be written. */
export class Reserve {
  constructor(private readonly file: string) {}

  /** Whether there is room for it. */
  fill(): boolean {
    try {
      mkdirSync(dirname(this.file), { recursive: true })
      const { bavail, bsize } = statfsSync(dirname(this.file))
      if (bavail * bsize < 2 * size) return false
      // Zeros might take no room.
      writeFileSync(this.file, randomBytes(size))
      return true
    } catch {
      this.giveUp()
      return false
    }
  }

  /** Whether that made room. */
  giveUp(): boolean {
    if (!existsSync(this.file)) return false
    rmSync(this.file)
    return true
  }
}
