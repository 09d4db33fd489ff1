import type { Init } from '#schema/messages'
import type { MessageId, MessageOf } from '../ProtoBufId'

/**
 * Base of the request builders. They form one chain of classes, because features call them all on the connection
 * manager; each file holds the requests of some features.
 */
export abstract class Requests {
  /** Without a message the frame carries the id alone. */
  abstract SendData<Id extends MessageId>(id: Id, message?: Init<MessageOf<Id>>): void
}
