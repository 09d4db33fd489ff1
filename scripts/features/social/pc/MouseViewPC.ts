/*
 * Puts together the actions that fit one player at the moment the menu is shown and hands them to
 * the base class as entries. Friendship, block, team and table decide which entries appear. Some
 * actions look at the state again when clicked, because it may have changed while the menu was
 * open. An invitation leaves the player's id behind, and the server's answer is matched against
 * it.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { stopTweens } from '#engine'
import { showPrivateChatWin } from '#features/social/chat/showPrivateChatWin'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { changeFriend } from '#features/social/friends/changeFriend'
import { canWatch, watch } from '#features/social/friends/watch'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import { showAddBlackConfirm, showBlockRemoveConfirm, showRemoveFriendConfirm } from '#ui/ways/confirms'
import { WinMgr } from '#ui/windows/WinMgr'
import { MouseMenu, type MouseMenuEntry } from './MouseMenu'

/** What one can do about another player, as a list at the mouse. */
export class MouseViewPC extends MouseMenu {
  /** Who was invited from here; the menu is closed when the answer comes. */
  private invited = 0

  override onLoad(): void {
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPTEAMSENDINVITE, this.onInvited, this)
    socket.on(ProtoBufId.CMSG_CRESPTABLESENDINVITE, this.onInvited, this)
  }

  /**
   * Takes the answers of both team and table, so it reads just these fields. A lapsed answer
   * changes nothing. Otherwise the id goes back to 0 after the check, so a repeated answer brings
   * no second message.
   */
  private onInvited({ error_code, dest_user_id, is_lapsed }: Partial<cmsg.CRespTeamSendInvite>): void {
    if (is_lapsed) return
    if (!error_code && dest_user_id === this.invited) GameCore.addActionInfo(words_ch.LadderInviteWin4)
    this.invited = 0
  }

  show(userId: number): void {
    this.updateView(this.entriesFor(userId))
  }

  private entriesFor(userId: number): MouseMenuEntry[] {
    const social = SocialDataMgr.instance
    const isFriend = social.isFriend(userId)
    const friend = social.getSocialDataByType(userId)
    const isBlocked = social.isBlackUser(userId)
    // Asks for the friendship again at the click, so changeFriend gets the present state and not
    // the one the entry was built with.
    const add: MouseMenuEntry = [words_ch.MouseViewPC, () => changeFriend(userId, social.isFriend(userId))]
    const remove: MouseMenuEntry = [
      words_ch.MouseViewPC1,
      () => social.isFriend(userId) && showRemoveFriendConfirm(userId),
    ]
    // Somebody who is neither friend nor blocked, with no invitation possible and no social data,
    // gets four entries: add, user window, private chat and block.
    return [
      ...(isFriend ? [] : [add]),
      [words_ch.MouseViewPC8, () => WinMgr.showWin(WinMgr.USER, WinMgr.Hide, userId)],
      [words_ch.MouseViewPC7, () => showPrivateChatWin(userId)],
      isBlocked
        ? [words_ch.MouseViewPC2, () => showBlockRemoveConfirm(userId)]
        : [words_ch.MouseViewPC9, () => showAddBlackConfirm(userId)],
      ...this.invitations(userId),
      ...(friend && canWatch(friend) ? [[words_ch.MouseViewPC5, () => watch(friend)] satisfies MouseMenuEntry] : []),
      ...(isFriend ? [remove] : []),
    ]
  }

  private invitations(userId: number): MouseMenuEntry[] {
    const { teamData } = UserDataMgr
    const table = TableDataMgr.instance
    const socket = WebSocketMgr.instance
    const leadsTeam = teamData.isInAnyTeam && teamData.isLeader(GameCore.myUserData.userId) && !teamData.teamIsfull
    const canSeat = table.isInTable && table.selfIsHost && !table.getTableUserInfo(userId)
    const toTeam = () => {
      // Noted before the request goes out, so that onInvited has something to compare the answer
      // with.
      this.invited = userId
      socket.ReqTeamInvite(userId, cmsg.CReqTeamSendInvite.InviteType.USER_ID, teamData.modeId)
    }
    const toTable = () => {
      const mode = ModeDataMgr.getModeByid(table.gameMode)
      // The table may have been left since the menu opened, or its mode may not be found; then
      // nothing is sent and an earlier invited id stays.
      if (!table.isInTable || !mode) return
      this.invited = userId
      socket.ReqTableInvite(userId, cmsg.CReqTableSendInvite.InviteType.USER_ID, mode.ModeId)
    }
    return [
      ...(leadsTeam ? [[words_ch.MouseViewPC3, toTeam] satisfies MouseMenuEntry] : []),
      ...(canSeat ? [[words_ch.MouseViewPC4, toTable] satisfies MouseMenuEntry] : []),
    ]
  }

  hide(): void {
    stopTweens(this.node)
    this.node.active = false
  }
}

/** The agreed name. */
export { MouseViewPC as mouseViewPC }
