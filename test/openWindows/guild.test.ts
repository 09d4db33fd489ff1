/*
 * Has keepUp compare guild windows with new ones, for a player who joins a guild after each
 * log-in.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { joinGuild, ofGuild, ofLine, own } from './news'

// The member is looked up late, as nobody has joined yet here.
keepUp(
  'the player’s guild',
  [
    [WinMgr.MyGuildWin],
    [WinMgr.GuildLevel],
    [WinMgr.GuildSetting],
    [WinMgr.GuildMail],
    [WinMgr.GuildRoleSetWin, () => [UserDataMgr.guildData.memberDataList()[1]?.user_id]],
  ],
  { ...own, ...ofGuild, ...ofLine },
  joinGuild,
)

keepUp('the order of all guilds', [[WinMgr.GuildRank]], { ...own, ...ofLine }, joinGuild)
