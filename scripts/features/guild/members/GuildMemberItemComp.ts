/*
 * Fills one row in the list of guild members: role, head, name, this week's figures, the total,
 * and whether the member is online or how long he has been away. `refreshUI` draws everything from
 * the row's data. Only the bar depends on others too, since its length is a share of the best
 * score in the guild.
 */
import { GameStyles } from '#common/GameStyles'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { minuteSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type Node, type Sprite } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

/** Since when somebody is away; a moment does not count. */
function awayText(lastOffline: number): string {
  // Counted in seconds; the formatter below is given a thousand times as much.
  const away = GameCore.serverTimeStamp - lastOffline
  // A time of 0 has to be caught here, or the whole server time would pass for the absence.
  if (!lastOffline || away < minuteSeconds) return words_ch.user_statu_0
  return DateUtils.secondFormat(away * 1000) + words_ch.GuildMemberItemComp
}

/**
 * Undefined if the member has no entry for the current week, so callers fall back to 0.
 */
const scoreOf = (member: gamedef.GuildMemberInfo) => member.week_data_map[DateUtils.getWeekFromTimeZero()]

/** The most that anybody did for the guild this week; bars are drawn beside it. */
const bestScore = (members: readonly gamedef.GuildMemberInfo[]) =>
  Math.max(1, ...members.map(member => scoreOf(member)?.activity_score ?? 0))

/** A member of the player's guild. */
export class GuildMemberItemComp extends DataRow<gamedef.GuildMemberInfo> {
  ground!: Sprite
  postitlesp!: RuntimeImg
  userHead!: UserHeadComp
  postitle!: Label
  nickname!: Label
  activeScore!: Label
  activeBar!: Node
  /**
   * Length of a full bar. The layout sets it; as long as it is 0, no bar is seen.
   */
  barWidth = 0
  weekScore!: Label
  totalScore!: Label
  onlineStatus!: Label
  selectedNode!: Node

  getUserId(): number {
    return this.data.user_id
  }

  override refreshUI(): void {
    const { role_type, nickname, gender, avatar_data, is_online, last_offline_time, total_merit } = this.data
    const isLeader = role_type === gameconf.GuildRoleType.GuildRoleLeader
    // Compares the order of the roles: each one numbered up to the vice leader counts as an
    // officer, the leader included. A new role in the enum has to respect that order.
    const isOfficer = role_type <= gameconf.GuildRoleType.GuildRoleViceLeader
    this.ground.picture = isLeader ? 'quests/row_ready' : 'quests/row'
    // The role's number is part of the picture's path and of the text's key below, so a new role
    // needs both. A missing text leaves the title empty.
    this.postitlesp.load(`guild/icon_leader/icon_${role_type}`)
    this.userHead.avatar = avatar_data
    this.postitle.text = word(`role_type${role_type}`) ?? ''
    this.postitle.color = isOfficer ? GameStyles.color_yellow : 0xa9b7dd
    this.nickname.text = nickname
    this.nickname.color = hex(UserDataMgr.instance.getUserNameColor(gender))
    const week = scoreOf(this.data)
    const score = week?.activity_score ?? 0
    this.activeScore.text = String(score)
    // A score of 50 beside a best of 200 gives a quarter: 116 * 50 / 200 = 29. The best score is
    // at least 1, so a week without activity divides by 1 and not by 0. It is looked up anew for
    // each row, and a row drawn earlier keeps its old scale until it is refreshed.
    this.activeBar.width = (this.barWidth * score) / bestScore(UserDataMgr.guildData.memberDataList())
    this.weekScore.text = String(week?.merit ?? 0)
    this.totalScore.text = String(total_merit)
    this.onlineStatus.text = is_online ? words_ch.user_statu_1 : awayText(last_offline_time)
    this.onlineStatus.color = is_online ? GameStyles.text_green : GameStyles.text_gray
    this.selectedNode.active = this.selected
  }
}
