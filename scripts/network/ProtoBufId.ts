import { type AnyMessageType, cmsg, gameconf, logicmsg } from '#schema/messages'
import { innerIds, type MessageIds, type MessageTypes } from '../../generated/schema'

/** Ids of the messages that travel alone on the socket. */
export type MessageId = keyof MessageTypes
export type MessageOf<Id extends MessageId> = MessageTypes[Id]

const constants: Record<string, number> = {}
const types = new Map<number, AnyMessageType>()
for (const [space, definitions] of Object.entries({ logicmsg, cmsg, gameconf })) {
  for (const [name, type] of Object.entries(definitions)) {
    if ('id' in type) types.set(type.id, type)
    const id = 'id' in type ? type.id : innerIds[name]
    if (id) constants[`${space}_${name}`.toUpperCase()] = id
  }
}

/** The number of every message, shared with the server, and the way back from a number to the message's type. */
export const ProtoBufId = {
  ...(constants as unknown as MessageIds),

  ProtocolDict: undefined as ReadonlyMap<number, AnyMessageType> | undefined,

  Init(): void {
    ProtoBufId.ProtocolDict = types
  },

  GetProto(id: number): AnyMessageType | undefined {
    return ProtoBufId.ProtocolDict?.get(id)
  },

  GetProtoName(id: number): string {
    return ProtoBufId.GetProto(id)?.typeName ?? ''
  },
}
