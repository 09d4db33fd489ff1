/*
 * Builds the questions that stand between a tap and a request to the server, and turns refused
 * table joins into a message or a next step. The request sits in the callback of the confirming
 * button, so nothing is sent while the question is merely open. Refusals are sorted by their error
 * code: a wrong password leads to the search window, taken seats to an offer to watch.
 */
import { TableJoinErrCode } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { HeroCardConfRow, HeroSkinConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

// Questions that several screens ask before they send a request.

const { FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType

/**
 * The cancel button gets no callback, so declining sends nothing. With null for its name the
 * question has a single button.
 */
function ask(text: string, confirm: string, cancel: string | null, send: () => void): Node | null {
  return WinMgr.showConfirm(text, { btnName: confirm, callback: send }, cancel === null ? null : { btnName: cancel })
}

/** What it asks does not hold any more. Tells whether it was still open. */
export function closeQuestion(question: Node | null): boolean {
  // Callers may keep the node they got and pass it at any time: null and a window that has already
  // gone both give false.
  if (!question?.alive) return false
  // Goes straight to the close of code, without the exit clip that a button would play first.
  question.need(BaseWindow).handleClose(false)
  return true
}

export function composeHero(heroId: number): void {
  askToCompose(HeroDataMgr.getHeroCard(heroId), () => WebSocketMgr.instance.ReqComposeHeroCard(heroId))
}

/**
 * While the plain skin is lacking, no question comes up; the player reads how to get the skin
 * instead.
 */
export function composeSkin(skinId: number): void {
  const skin = HeroDataMgr.getHeroSkinData(skinId)
  if (UserDataMgr.skinData.lacksPlainOf(skinId)) GameCore.addActionInfo(skin?.HowToGet ?? '')
  else askToCompose(skin, () => WebSocketMgr.instance.ReqComposeHeroSkin(skinId))
}

/**
 * The row is looked up by the caller and may be undefined for an unknown id.
 */
function askToCompose(made: HeroCardConfRow | HeroSkinConfRow | undefined, compose: () => void): void {
  // Only the first required item is named in the question; further entries of the list would not
  // show up there.
  const cost = made?.ComposeReqItem?.[0]
  // Without a row or a cost it ends silently: no question and no request.
  if (!made || !cost) return
  const item = ItemDataMgr.getItemDataById(cost.Id)?.Name ?? ''
  const text = StringUtils.Format(words_ch.compose_confirm, cost.Count, item, made.Name)
  WinMgr.ask(text, compose)
}

export function showBlockRemoveConfirm(userId: number): void {
  ask(words_ch.ViewUtil7, words_ch.ViewUtil5, words_ch.ViewUtil6, () =>
    WebSocketMgr.instance.ReqSocialListRemove(userId, FRIEND_GROUP_TYPE_BLACKLIST),
  )
}

export function showAddBlackConfirm(userId: number): void {
  ask(words_ch.ViewUtil10, words_ch.ViewUtil8, words_ch.ViewUtil6, () =>
    WebSocketMgr.instance.ReqFriendBlacklistAdd(userId),
  )
}

/**
 * Sends the same request as the removal from the blacklist; only the group type tells the server
 * which list is meant.
 */
export function showRemoveFriendConfirm(userId: number): void {
  ask(words_ch.ViewUtil16, words_ch.ViewUtil8, words_ch.ViewUtil6, () =>
    WebSocketMgr.instance.ReqSocialListRemove(userId, FRIEND_GROUP_TYPE_MY_FRIEND),
  )
}

/**
 * The mode goes along in both cases; isTeam decides whether the invitation is for a team or for a
 * table.
 */
export function showGlobInviateConfirm(modeId: number, isTeam = true): void {
  ask(words_ch.ViewUtil13, words_ch.ViewUtil8, words_ch.ViewUtil6, () => {
    if (isTeam) WebSocketMgr.instance.ReqTeamInvite(null, cmsg.CReqTeamSendInvite.InviteType.ALL_USER, modeId)
    else WebSocketMgr.instance.ReqTableInvite(null, cmsg.CReqTableSendInvite.InviteType.ALL_USER, modeId)
  })
}

export function showLeaveTeam(): void {
  ask(words_ch.ViewUtil17, words_ch.confirm, null, () => WebSocketMgr.instance.ReqTeamLeave())
}

/**
 * Hands back the node of the question, which closeQuestion can take when it no longer applies.
 */
export function showTableReadyConfirm(): Node | null {
  return WinMgr.ask(words_ch.table_full, () => WebSocketMgr.instance.ReqTablePrepare(true))
}

/** The seats are taken: offers to watch instead. */
export function showTableFull(code: number, tableId: number, password: string, spectateAllowed = true): void {
  // Any other code passes without effect, so callers need not sort the codes first.
  if (code !== TableJoinErrCode.joinErrCode && code !== TableJoinErrCode.joinErrCode2) return
  // An open question is not covered by a second one; the message below is then left out as well.
  if (WinMgr.isPopWin('confirmWin')) return
  if (!spectateAllowed) {
    GameCore.addActionInfo(words_ch.join_but_not_allow)
    return
  }
  ask(words_ch.table_fulljoin, words_ch.confirm, words_ch.ViewUtil6, () =>
    WebSocketMgr.instance.ReqTableLookon(Number(tableId), password),
  )
}

/** The password was wrong: asks for it again. */
export function showTableSearch(code: number, tableId: number): void {
  if (code === TableJoinErrCode.passwordErrCode || code === TableJoinErrCode.passwordErrCode2) {
    WinMgr.showTableSearch(tableId)
  }
}

/** A room did not let the player in. Whoever watches there already and wants a seat is offered nothing else. */
export function showTableRefusal(answer: cmsg.CRespTableJoin): void {
  const { error_code, table_id, is_spectate_allowed } = answer
  // A missing code or 0 means there was no refusal.
  if (!error_code) return
  // Watching elsewhere does not count: the table that refused has to be the one he watches.
  if (TableDataMgr.isSpectator && table_id === TableDataMgr.instance.tableId) {
    GameCore.showErrorMsg(error_code)
    return
  }
  // Both are called in turn because each looks at the code itself and stays quiet when it is not
  // its own.
  showTableSearch(error_code, table_id)
  // The password last used in the search goes along, since the request to watch needs it again.
  showTableFull(error_code, table_id, TableDataMgr.instance.searchPass, is_spectate_allowed)
}
