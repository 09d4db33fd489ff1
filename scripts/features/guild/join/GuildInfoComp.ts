import { UserDataMgr } from '#core/UserDataMgr'
import { Component, hex, type Label, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { noticeText } from '../data/noticeText'
import type { GuildArms } from './GuildArms'

/** The hall of a guild that the player looks at. */
export class GuildInfoComp extends Component {
  arms!: GuildArms
  nameLabel!: Label
  leaderLabel!: Label
  levelLabel!: Label
  noticeLabel!: Label
  /** Missing where nobody joins. */
  btnJoin: CommonBtn | null = null
  private guild: gamedef.GuildSummaryInfo | null = null

  /** The leader's name may have to be asked for: the window shows the guild again when somebody became known. */
  show(guild: gamedef.GuildSummaryInfo): void {
    const isNew = guild.guild_id !== this.guild?.guild_id
    this.guild = guild
    this.arms.show(guild.flag_id, guild.emblem_id, isNew)
    this.nameLabel.text = guild.name
    this.levelLabel.text = `${guild.level}级`
    this.noticeLabel.text = noticeText(guild.notice)
    const leader = this.leader(guild.leader_id)
    this.leaderLabel.text = leader?.nickname ?? ''
    this.leaderLabel.color = hex(UserDataMgr.instance.getUserNameColor(leader?.gender))
    if (this.btnJoin) {
      this.btnJoin.node.active = guild.join_policy_type !== gameconf.GuildJoinPolicyType.GuildJoinPolicyClose
    }
  }

  private leader(userId: number): Pick<gamedef.UserSimpleInfo, 'nickname' | 'gender'> | null | undefined {
    const { guildData, userInfoData } = UserDataMgr
    const member = guildData.getMemberInfo(userId)
    if (member) return member
    if (userId && userInfoData.reqCheckSimpleInfo(userId)) WebSocketMgr.instance.ReqUserSimpleInfo(userId)
    return userInfoData.getUserInfo(userId)
  }

  clickJoin(): void {
    if (this.guild) WebSocketMgr.instance.ReqGuildJoinApply(this.guild.guild_id)
  }
}
register('GuildInfoComp', GuildInfoComp)
