/*
 * Asks the player before he leaves his team; confirming sends the request and then runs the
 * optional callback without waiting for an answer.
 */
import { words_ch } from '#common/texts/words_ch'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'

export function askToLeaveTeam(text: string, then?: () => void): void {
  const leave = () => {
    WebSocketMgr.instance.ReqTeamLeave()
    then?.()
  }
  WinMgr.showConfirm(text, { btnName: words_ch.confirm, callback: leave }, { btnName: words_ch.cancel }, false)
}
