import type { MessageId, MessageOf } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'

type Handler<Id extends MessageId> = (told: MessageOf<Id>) => void

/** Message handlers: what to do with each message of one subject. */
export type Notices = { readonly [Id in MessageId]?: Handler<Id> }

/** The methods that `Names` gives to messages. */
export type NamedHandlers<Names extends { readonly [Id in MessageId]?: string }> = {
  [Id in keyof Names & MessageId as Names[Id] & string]: Handler<Id>
}

/** A message that `names` knows calls that method of the target, which handles it for all subjects. */
export function hearNotices(notices: Notices, target: object, names: { readonly [id: number]: string } = {}): void {
  const methods = target as Record<string, Handler<MessageId> | undefined>
  for (const [key, handle] of Object.entries(notices) as [string, Handler<MessageId>][]) {
    const id = Number(key) as MessageId
    const name = names[id]
    if (!name) {
      WebSocketMgr.instance.on(id, handle, target)
      continue
    }
    const earlier = methods[name]
    // The class itself may have a method of that name.
    if (!Object.hasOwn(target, name)) WebSocketMgr.instance.on(id, told => methods[name]?.(told), target)
    methods[name] = told => {
      // A fault in one subject keeps the message from no other.
      try {
        earlier?.call(target, told)
      } finally {
        handle(told)
      }
    }
  }
}
