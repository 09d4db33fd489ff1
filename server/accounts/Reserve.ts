import { randomBytes } from 'node:crypto'
import { mkdirSync, rmSync, statfsSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'

const reserveBytes = 4 * 1024 * 1024

/**
 * Disk space that is given up when there is no other: what players were already told can still be written. Without it
 * the disk counts as full, and nothing new may be promised.
 */
export class Reserve {
  isGone = false
  private readonly reserve: string

  constructor(private readonly file: string) {
    this.reserve = `${file}.reserve`
  }

  fill(): void {
    try {
      const folder = dirname(this.reserve)
      mkdirSync(folder, { recursive: true })
      const { bavail, bsize } = statfsSync(folder)
      if (bavail * bsize < 2 * reserveBytes) throw new Error('there is no room')
      // Zeros might take no room.
      writeFileSync(this.reserve, randomBytes(reserveBytes))
    } catch (error) {
      this.giveUp(error)
      return
    }
    if (this.isGone) console.error('There is room for the accounts again.')
    this.isGone = false
  }

  /** Answers whether that made room. */
  giveUp(reason: unknown): boolean {
    if (!this.isGone) {
      console.error(`Nothing can be saved in ${this.file}. Until there is room, players can only look around:`, reason)
    }
    this.isGone = true
    try {
      rmSync(this.reserve)
      return true
    } catch {
      return false
    }
  }
}
