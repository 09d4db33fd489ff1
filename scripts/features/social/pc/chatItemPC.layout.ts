/*
 * Hands out a factory for chat lines made with ChatItemPC.
 */
import { chatText } from '#features/social/chat/chatLobbyItem.layout'
import { ChatItemPC } from './ChatItemPC'

export default () => chatText('chatItemPC', ChatItemPC)
