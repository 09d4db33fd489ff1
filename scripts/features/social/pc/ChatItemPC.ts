import { ChatLobbytem } from '#features/social/chat/ChatLobbytem'

/** A line of the chat at the mouse. */
export class ChatItemPC extends ChatLobbytem {}
