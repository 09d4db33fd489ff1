import { AnswerTime } from '#battle/seats/AnswerTime'
import type { Node } from '#engine'

/** The time that somebody else has left. */
export class TimeBarSmall extends AnswerTime {
  progress!: Node

  protected override get strip(): Node {
    return this.progress
  }
}
