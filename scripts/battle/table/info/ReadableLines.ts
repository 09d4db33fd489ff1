import { loop } from '#engine'
import type { GameActionInfo } from '#ui/scene/GameActionInfo'

/** In seconds. Whom something concerns wants to think about it. */
const readingTime = { own: 3, others: 1.8 }
/** The next one pushes the oldest away. */
const maxLines = 2

/** The prompt lines of a battle: what others do waits for nobody, so with many players only some of it can be read. */
export class ReadableLines {
  /** Until when each of the last lines is read, oldest first. */
  private readUntil: number[] = []

  /** What happens among others, or is light, takes no line away that is being read. The record tells all of it. */
  add(lines: GameActionInfo, text: string, isOwn: boolean, isLight = false): void {
    const [oldest = 0] = this.readUntil.length < maxLines ? [] : this.readUntil
    if ((!isOwn || isLight) && oldest > loop.time) return
    lines.addInfo(text)
    const until = loop.time + (isOwn ? readingTime.own : readingTime.others)
    this.readUntil = [...this.readUntil, until].slice(-maxLines)
  }

  /** Unless somebody still reads them. */
  clear(lines: GameActionInfo): void {
    if (this.readUntil.some(until => until > loop.time)) return
    lines.clearAllBubble()
    this.readUntil = []
  }
}
