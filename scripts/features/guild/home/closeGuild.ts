import { GameCore } from '#core/GameCore'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'

const windowsOfMembers = [
  WinMgr.GuildRoleSetWin,
  WinMgr.GuildModifyName,
  WinMgr.GuildSetting,
  WinMgr.GuildMail,
  WinMgr.GuildShopPreview,
  WinMgr.GuildLevel,
  WinMgr.GuildRank,
  WinMgr.GuildJoinWin,
  WinMgr.MyGuildWin,
] as const

/** The player belongs to no guild any more: what shows it closes, and nothing else, wherever he is. */
export function closeGuild(reason = ''): void {
  const open = windowsOfMembers.filter(key => WinMgr.getWin(key))
  // A menu of a member may lie over them, or what one of them has asked.
  if (open.length > 0) TipsMgr.hideTip()
  const question = WinMgr.getWin('confirmWin')
  if (question && open.some(key => key === WinMgr.below(question)?.prefabName)) question.handleClose(false)
  for (const key of open) WinMgr.closeTargetWin(key)
  if (reason) GameCore.tellOnArrival(reason)
}
