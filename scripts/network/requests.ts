import type { Init } from '#schema/messages'
import type { MessageId, MessageOf } from './ProtoBufId'

/** What requests need of the connection. */
interface Line {
  /** Without a message the frame carries the id alone. */
  SendData<Id extends MessageId>(id: Id, message?: Init<MessageOf<Id>>): void
  /**
   * For what pays, takes what is given only once, or begins what can only begin once: a second tap does not ask again
   * before the answer, and what was tapped rests until then, unless `rests` is false.
   */
  SendOnce<Id extends MessageId>(id: Id, message?: Init<MessageOf<Id>>, rests?: boolean): void
}

/** What a feature asks of the server; the connection has all of it as its own methods. */
export const requests = <All>(all: All & ThisType<Line & All>): All => all
