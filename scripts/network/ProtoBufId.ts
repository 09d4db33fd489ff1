import type { AnyMessageType } from '#schema/messages'
import { messageIds, messageTypes } from '../../generated/schema'

/** Ids of the messages that travel alone on the socket. */
export type MessageId = keyof typeof messageTypes
export type MessageOf<Id extends MessageId> = InstanceType<(typeof messageTypes)[Id]>

/** The number of every message, shared with the server, and the way back from a number to the message's type. */
export const ProtoBufId = {
  ...messageIds,

  ProtocolDict: undefined as ReadonlyMap<number, AnyMessageType> | undefined,

  Init(): void {
    ProtoBufId.ProtocolDict = new Map(
      Object.entries(messageTypes).map(([id, type]) => [Number(id), type as unknown as AnyMessageType]),
    )
  },

  GetProto(id: number): AnyMessageType | undefined {
    return ProtoBufId.ProtocolDict?.get(id)
  },

  GetProtoName(id: number): string {
    return ProtoBufId.GetProto(id)?.typeName ?? ''
  },
}
