export { client, cmsg, gameconf, gamedef, logicmsg } from '../generated/schema'
export type { AnyMessageType, Init, MessageType } from './Message'
export { Message } from './Message'
