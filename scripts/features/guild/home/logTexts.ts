/*
 * Turns entries of the guild's log and of its members' log into lines of text. Both kinds pick
 * their template by the name of the log type, and named() puts the player's colour, name and one
 * detail into it. guildLogText looks the player up itself, while memberLogText is given him by the
 * caller.
 */
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'

const { GuildLogType, GuildMemberLogType } = gameconf

type LogUser = cmsg.CNotifyGuildEventLog.UserInfo

/** How long ago it was; nothing where the server gives no time. */
export function ageText(createTime: number): string {
  if (!createTime) return ''
  return DateUtils.secondFormat((GameCore.serverTimeStamp - createTime) * 1000) + words_ch.GuildInfoLogItem
}

const named = (text: string | undefined, { gender, nickname }: LogUser, detail = '') =>
  StringUtils.Format(text, UserDataMgr.instance.getUserNameColor(gender), playerText(nickname), detail)

/** Nothing as long as the player in it is unknown. */
export function guildLogText({ log_type, param1, user_id_1 }: gamedef.GuildLog): string {
  // A level-up names no player, so it is answered before the lookup, which could otherwise leave
  // the line empty.
  if (log_type === GuildLogType.GuildLogLevelUp) {
    return StringUtils.Format(words_ch.GuildLogLevelUp, GameStyles.hex_text_green, param1)
  }
  const user = UserDataMgr.guildData.getEventUserInfos(user_id_1)
  // The enum gives the name of the type back for its number, and that name is the key of the
  // template. A param1 of 2 fetches the detail under 'role_type2'.
  return user ? named(word(GuildLogType[log_type]), user, word(`role_type${param1}`)) : ''
}

/**
 * Types without an entry give undefined, and named() then falls back to its empty detail.
 */
const details: Partial<Record<gameconf.GuildMemberLogType, (log: gamedef.GuildMemberLog) => string>> = {
  [GuildMemberLogType.GuildMemberLogGetHero]: ({ hero_ids }) =>
    hero_ids.map(id => HeroDataMgr.getHeroCard(id)?.Name ?? '').join(','),
  [GuildMemberLogType.GuildMemberLogGetBuildCard]: ({ build_cards }) =>
    build_cards.map(id => CardDataMgr.GetBuildCardData(id)?.Name ?? '').join(','),
  [GuildMemberLogType.GuildMemberLogMVP]: ({ game_mode_id }) => ModeDataMgr.getModeByid(game_mode_id)?.Name ?? '',
}

export function memberLogText(log: gamedef.GuildMemberLog, user: LogUser): string {
  return named(word(GuildMemberLogType[log.log_type]), user, details[log.log_type]?.(log))
}
