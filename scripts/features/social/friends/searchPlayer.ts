import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'

const { USER_ID, NICKNAME } = cmsg.CReqFriendSearch.SearchType

/** By number or by name. Whether the server was asked. */
export function searchPlayer(text: string): boolean {
  if (text) return WebSocketMgr.instance.ReqFriendSearch(text, Number.isNaN(Number(text)) ? NICKNAME : USER_ID)
  GameCore.addActionInfo(words_ch.FriendWin6)
  return false
}
