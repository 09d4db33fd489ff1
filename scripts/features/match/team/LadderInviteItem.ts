/*
 * Fills one row of the invitation list and sends the invitation when its button is clicked.
 * refreshUI hides the button first; showStatus brings it back for a free friend who meets the
 * level and the rank, while showInvited settles whether it can be pressed. showRank has to run
 * before showStatus, which reads the isMatchRange it sets. A click changes nothing in the row
 * itself: the invited state comes back with the data of a later refresh.
 */
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { minuteSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { hex, type Label, type Sprite, type Touch } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { greyRow } from '#features/social/greyRow'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { getLadderRankIconPath } from '#ui/describe/paths'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

const {
  USER_GAME_STATUS_OFFLINE,
  USER_GAME_STATUS_FREE,
  USER_GAME_STATUS_MATCH,
  USER_GAME_STATUS_IN_TABLE,
  USER_GAME_STATUS_IN_GAME,
} = gamedef.UserGameStatus

/**
 * The window makes these anew at each redraw; hasRoom is the same for all rows of one redraw,
 * isInvited belongs to the single friend.
 */
export interface Invitable {
  friend: FriendData
  modeId: number
  isInvited: boolean
  hasRoom: boolean
}

/** A friend who may be asked to play along. */
export class LadderInviteItem extends DataRow<Invitable> {
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbStatus!: Label
  rankRuntime!: RuntimeImg
  titleIcon!: Sprite
  btnInvate!: CommonBtn
  /** The ranks are close enough to play in one team. */
  private isMatchRange = true

  override refreshUI(): void {
    const { userInfo, onlineInfo = USER_GAME_STATUS_OFFLINE } = this.data.friend
    this.showInvited()
    // Hidden before the early return below, so a friend without a name can't be invited.
    this.btnInvate.node.active = false
    // Until the server has told who he is, the row stays blank.
    if (!userInfo.nickname) return
    this.userHead.avatar = userInfo.avatar_data
    this.lbNickName.text = userInfo.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(userInfo.gender))
    this.lbLevel.text = String(userInfo.level)
    this.titleIcon.node.active = !!userInfo.show_title
    this.titleIcon.picture = userInfo.show_title ? `base/title/${userInfo.show_title.id}` : ''
    this.showRank(userInfo)
    // IN_TABLE has no branch in showStatus, so somebody who is already here gets no text, no
    // button and no grey.
    this.showStatus(this.isHere ? USER_GAME_STATUS_IN_TABLE : onlineInfo, userInfo)
  }

  /** He is in the player's team or room, or watches there, whatever was last told of him. */
  private get isHere(): boolean {
    const { userId } = this.data.friend
    const table = TableDataMgr.instance
    // At a table the room alone decides; the team is asked when there is no table.
    if (table.isInTable) return table.isInTableRoom(userId) || !!table.getSpectatorInfo(userId)
    return !!UserDataMgr.teamData.getMember(userId)
  }

  private showRank({ ladder_info }: gamedef.FriendUserInfo): void {
    // Each step passes on an empty value if the one before found nothing: no ladder for the mode,
    // no season, no record or a rank of 0. Then there is no row, the rank puts no limit on the
    // invitation and the picture is unloaded.
    const ladderType = ModeDataMgr.getLadderTypeByMode(this.data.modeId)
    const season = ladderType && ModeDataMgr.getCurrentLadderSeason(ladderType)
    const rank = season && ladder_info.find(one => one.ladder_type === ladderType)?.rank
    const row = rank && ModeDataMgr.getLadderScoreByRank(rank)
    this.isMatchRange = !row || UserDataMgr.ladderData.getMatchTeamRange(row, ladderType)
    if (row) this.rankRuntime.load(getLadderRankIconPath(row.MainRank))
    else this.rankRuntime.unLoad()
  }

  private showStatus(status: gamedef.UserGameStatus, user: gamedef.FriendUserInfo): void {
    // Text and colour are reset first, because several cases below write nothing.
    this.lbStatus.text = ''
    this.lbStatus.color = GameStyles.text_red
    if (status === USER_GAME_STATUS_FREE) {
      // A level that is returned is the one still required, and 0 means that none is missing. If
      // level and rank both stand in the way, the text tells of the level.
      const level = ModeDataMgr.missingLevel(this.data.modeId, user.level)
      this.btnInvate.node.active = this.isMatchRange && !level
      if (level) this.lbStatus.text = StringUtils.Format(words_ch.lockLevelReqMode, level)
      else if (!this.isMatchRange) this.lbStatus.text = words_ch.user_statu_9
    } else if (status === USER_GAME_STATUS_IN_GAME || status === USER_GAME_STATUS_MATCH) {
      this.lbStatus.text = words_ch.user_statu_3
    } else if (status === USER_GAME_STATUS_OFFLINE) {
      // The difference is in seconds and is multiplied for secondFormat: 7200 seconds away are
      // passed as 7200000. Without a known time it is 0, which leads to the plain offline text.
      const away = user.last_offline_time ? GameCore.serverTimeStamp - user.last_offline_time : 0
      this.lbStatus.text =
        away >= minuteSeconds ? DateUtils.secondFormat(away * 1000) + words_ch.LadderInviteItem : words_ch.user_statu_0
    }
    // Called for each status and not just for offline, so that a row can lose its grey when the
    // friend returns.
    greyRow(this.node, this.node, status === USER_GAME_STATUS_OFFLINE)
  }

  onClickInvite(): void {
    const { friend, modeId } = this.data
    const socket = WebSocketMgr.instance
    // A table comes before a team: whoever sits at one invites to that room, even if he also has a
    // team.
    if (TableDataMgr.instance.isInTable) {
      socket.ReqTableInvite(friend.userId, cmsg.CReqTableSendInvite.InviteType.USER_ID, modeId)
    } else socket.ReqTeamInvite(friend.userId, cmsg.CReqTeamSendInvite.InviteType.USER_ID, modeId)
  }

  /** He is invited until he comes or his time to answer is over; with a full team nobody is. */
  private showInvited(): void {
    const { isInvited, hasRoom } = this.data
    this.btnInvate.interactable = hasRoom && !isInvited
    this.btnInvate.labelstring = isInvited ? words_ch.LadderInviteWin4 : words_ch.LadderInviteWin5
  }

  onClickUserInfo(touch: Touch): void {
    TipsMgr.showUserSimpleInfoTips(this.data.friend.userId, touch)
  }
}
