/*
 * Shows one guild: its arms, name, leader, level and notice, and where the layout has them a join
 * button and the level that joining needs. show() takes a guild's summary and passes it to
 * setData, which remembers the guild's id. setCanJoin and clickJoin work with that id, so setData
 * has to run before them. The leader's name may be missing at first and is then requested from the
 * server.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { noticeText } from '#features/guild/data/noticeText'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { showArms } from './arms'

/** The hall of a guild that the player looks at. */
export class GuildInfoComp extends Component {
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  nameLabel!: Label
  leaderLabel!: Label
  levelLabel!: Label
  noticeLabel!: Label
  /** Missing where nobody joins. */
  btnJoin: CommonBtn | null = null
  /** From which level on; nothing for whoever has reached it. */
  joinLevel: Label | null = null
  leaderUserId = 0
  /**
   * The guild shown last, or 0 before the first one.
   */
  private guildId = 0

  show(guild: gamedef.GuildSummaryInfo): void {
    const { guild_id, flag_id, emblem_id, leader_id, level, notice, join_policy_type } = guild
    this.nameLabel.text = guild.name
    this.setData(guild_id, flag_id, emblem_id, leader_id, level, notice, join_policy_type)
  }

  /** The leader's name may have to be asked for: the window shows the guild again when somebody became known. */
  setData(
    guildId: number,
    flagId: number,
    emblemId: number,
    leaderId: number,
    level: number,
    notice: string,
    policy: gameconf.GuildJoinPolicyType,
    showJoin = true,
  ): void {
    // Fades only when another guild appears, so a mere redraw of the same guild does not flicker.
    // The comparison needs the old id and must stay ahead of the assignment below.
    showArms(this, flagId, emblemId, guildId !== this.guildId)
    this.guildId = guildId
    this.leaderUserId = leaderId
    this.levelLabel.text = StringUtils.Format(words_ch.level_n, level)
    this.noticeLabel.text = noticeText(notice)
    const leader = this.leader(leaderId)
    // Empty until the leader is known, so that the name of the previous guild's leader does not
    // remain.
    this.setLeaderName(leader?.nickname ?? '')
    this.leaderLabel.color = hex(UserDataMgr.instance.getUserNameColor(leader?.gender))
    // A guild that is closed to newcomers has no join button, whatever showJoin says.
    this.activeJoinBtn(showJoin && policy !== gameconf.GuildJoinPolicyType.GuildJoinPolicyClose)
  }

  setLeaderName(nickname: string): void {
    this.leaderLabel.text = nickname
  }

  activeJoinBtn(isVisible: boolean): void {
    if (this.btnJoin) this.btnJoin.node.active = isVisible
  }

  /**
   * Call it after setData: whether the player has applied is looked up by the remembered guild id.
   * The label tells of the application, while canJoin alone decides whether the button can be
   * pressed.
   */
  setCanJoin(canJoin: boolean): void {
    if (this.btnJoin) {
      const hasApplied = UserDataMgr.guildData.applied.has(this.guildId)
      this.btnJoin.labelstring = hasApplied ? words_ch.acceptLab : words_ch.guild_apply
      this.btnJoin.interactable = canJoin
    }
    const { JoinReqLevel } = GuildDataMgr.globalData
    // With a JoinReqLevel of 5, a player of level 4 sees the hint and one of level 5 does not.
    const isReached = GameCore.myUserData.level >= JoinReqLevel
    if (this.joinLevel) {
      this.joinLevel.text = isReached ? '' : StringUtils.Format(words_ch.joinGuild_level, JoinReqLevel)
    }
  }

  /**
   * Looks among the guild's own members first and then among the known users. If the check asks
   * for it, a request is sent, and the result may still be undefined on this call.
   */
  private leader(userId: number): Pick<gamedef.UserSimpleInfo, 'nickname' | 'gender'> | null | undefined {
    const { guildData, userInfoData } = UserDataMgr
    const member = guildData.getMemberInfo(userId)
    if (member) return member
    if (userId && userInfoData.reqCheckSimpleInfo(userId)) WebSocketMgr.instance.ReqUserSimpleInfo(userId)
    return userInfoData.getUserInfo(userId)
  }

  clickJoin(): void {
    // Nothing has been shown yet, so there is no guild to apply to.
    if (!this.guildId) return
    UserDataMgr.guildData.applyTo(this.guildId)
  }
}
