import type { MessageId, MessageOf } from '#network/ProtoBufId'

/** Message handlers: what to do with each message of one subject. */
export type Notices = { readonly [Id in MessageId]?: (told: MessageOf<Id>) => void }
