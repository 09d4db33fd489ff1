import { gameconf, type gamedef } from '#schema/messages'
import { JsonUtil } from './JsonUtil'
import type { ChatStickerConfRow } from './rows'

/** Every sticker that can be sent in a chat. */
export const chatStickerConfig = (): readonly ChatStickerConfRow[] => JsonUtil.get('user')?.ChatStickerConf ?? []

export const getChatStickerData = (id: number): ChatStickerConfRow | undefined =>
  chatStickerConfig().find(row => row.Id === id)

/** Whether the line is a sticker, and its text the sticker's number. */
export const isDynamicEmoji = (line: gamedef.ChatMessage | null): boolean =>
  line?.content_type === gameconf.ChatContentType.ChatContentTypeSticker
