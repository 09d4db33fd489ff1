import type { MessageId, MessageOf } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** Message handlers: what to do with each message of one subject. */
export type Notices = { readonly [Id in MessageId]?: (told: MessageOf<Id>) => void }

export function hearNotices(notices: Notices, target: object): void {
  for (const [id, handler] of Object.entries(notices)) {
    WebSocketMgr.instance.on(Number(id) as MessageId, handler as (told: MessageOf<MessageId>) => void, target)
  }
}
