import { type Node, register } from '#engine'
import { AnswerTime } from '../AnswerTime'

/** The time that somebody else has left. */
export class TimeBarSmall extends AnswerTime {
  progress!: Node

  protected override get strip(): Node {
    return this.progress
  }
}
register('TimeBarSmall', TimeBarSmall)
