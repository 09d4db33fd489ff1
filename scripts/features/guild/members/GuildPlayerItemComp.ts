/*
 * Fills one row for a player who is not yet in the guild, be it an applicant or a recommended one.
 * Both kinds share the drawing of head, name, level and rank. The class of the data then decides
 * about the buttons: applicants can be accepted or rejected, recommended players only invited.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { getLadderRankIconPath } from '#ui/describe/paths'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

/**
 * Two messages with the same fields as far as the row reads them; nothing but their class tells
 * them apart.
 */
export type GuildCandidate = cmsg.CRespGuildJoinApplyList.ApplyInfo | cmsg.CRespGuildRecommendRecruit.UserInfo

/** Somebody who wants to join the guild, or whom it could invite. */
export class GuildPlayerItemComp extends DataRow<GuildCandidate> {
  userHead!: UserHeadComp
  nickname!: Label
  level!: Label
  rankRuntime!: RuntimeImg
  rankNameSp!: Sprite
  btnReject!: CommonBtn
  btnApply!: CommonBtn

  private get isRecommended(): boolean {
    // Needs real instances of the message class. A plain copy of the same fields would be taken
    // for an applicant.
    return this.data instanceof cmsg.CRespGuildRecommendRecruit.UserInfo
  }

  override refreshUI(): void {
    const { nickname, gender, level, avatar_data, rank } = this.data
    this.userHead.avatar = avatar_data
    this.nickname.text = nickname
    this.nickname.color = hex(UserDataMgr.instance.getUserNameColor(gender))
    this.level.text = StringUtils.Format(words_ch.level_n, level)
    // A rank without an entry clears both pictures, so that a refreshed row does not keep those of
    // the player before. The icon goes by the main rank, the name by the exact one.
    const league = ModeDataMgr.getLadderScoreByRank(rank)
    if (league) this.rankRuntime.load(getLadderRankIconPath(league.MainRank))
    else this.rankRuntime.unLoad()
    this.rankNameSp.picture = league ? `popup/ladder/rank_${rank}` : ''
    this.btnReject.node.active = !this.isRecommended
    this.btnApply.labelstring = this.isRecommended ? words_ch.btl_invite : words_ch.btl_joinApply
  }

  /**
   * One button for two requests, chosen by the same test that chose its caption, so caption and
   * action agree.
   */
  onClickButton(): void {
    const { user_id } = this.data
    if (this.isRecommended) WebSocketMgr.instance.ReqGuildInvite(user_id, false)
    else WebSocketMgr.instance.ReqGuildJoinReply(true, user_id)
  }

  /**
   * Meant for applicants only: `refreshUI` hides the button for recommended players.
   */
  onClickReject(): void {
    WebSocketMgr.instance.ReqGuildJoinReply(false, this.data.user_id)
  }
}
