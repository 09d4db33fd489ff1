import { DateUtils } from '#common/time/DateUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import type { cmsg, gameconf, gamedef } from '#schema/messages'

/** A guild in the list of those that can be joined. */
export interface GuildEntry {
  guildId: number
  name: string
  level: number
  members: number
  maxMembers: number
  /** Of this week, or of the last one where the guild invites. */
  score: number
  /** 0 as long as it is unknown. */
  flagId: number
  emblemId: number
  /** Missing where the guild invites. */
  policy?: gameconf.GuildJoinPolicyType
}

export function recommended(guild: gamedef.GuildSummaryInfo): GuildEntry {
  return {
    guildId: guild.guild_id,
    name: guild.name,
    level: guild.level,
    members: guild.member_count,
    maxMembers: GuildDataMgr.getGuildMemberCount(guild.level),
    score: guild.week_activity_score[DateUtils.getWeekFromTimeZero()] ?? 0,
    flagId: guild.flag_id,
    emblemId: guild.emblem_id,
    policy: guild.join_policy_type,
  }
}

export function inviting(invitation: cmsg.CNotifyGuildInvite.InviteData): GuildEntry {
  const known = UserDataMgr.guildData.getGuildInfo(invitation.guild_id)
  return {
    guildId: invitation.guild_id,
    name: invitation.guild_name,
    level: invitation.guild_level,
    members: invitation.member_count,
    maxMembers: invitation.max_member_count,
    score: known?.week_activity_score[DateUtils.getWeekFromTimeZero() - 1] ?? invitation.last_week_active_score,
    flagId: known?.flag_id ?? 0,
    emblemId: known?.emblem_id ?? 0,
  }
}
