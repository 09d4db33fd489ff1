/*
 * Ties guilds into the client as one feature object, made of a part of the player's data, notices,
 * a warning and a dock button. Guild events have the warning announced again, and its state is
 * then read from `guildData`, which the button asks too.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import { word } from '#common/texts/words_ch'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { GuildDataMgr } from './data/GuildDataMgr'
import { UserGuildData } from './data/UserGuildData'
import { closeGuild } from './home/closeGuild'
import { guildNotices } from './notices'

declare module '#core/player/UserDataMgr' {
  interface UserParts {
    guildData: UserGuildData
  }
}

export default {
  tables: () => GuildDataMgr.init(),
  parts: {
    guildData: new UserGuildData(),
  },
  ready: () => UserDataMgr.guildData.forgetQuestions(),
  notices: guildNotices,
  warnings: {
    [WarningEvent.guild]: () => UserDataMgr.guildData.hasApplicants,
  },
  listen() {
    const events = [GameCore.NOTIFY_GUILD_BASEINFO, GameCore.NOTIFY_GUILD_MEMBER_INFO, GameCore.GUILD_LEFT] as const
    for (const event of events) GameCore.on(event, () => GameCore.emitWarning(WarningEvent.guild))
    GameCore.on(GameCore.GUILD_LEFT, why => {
      closeGuild(word(`guildLeft_${why}`))
      // Checked after `closeGuild` has run, so a window that is still open keeps the player where
      // he is.
      if (!WinMgr.hasPopup) GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
    })
  },
  lobby: {
    showGuild: {
      place: 'dock',
      order: 5,
      text: '公会',
      functionId: FunctionId.GUILD_HALL,
      warning: WarningEvent.guild,
      // Decided at the press, so joining or leaving needs no change to the button.
      press: () => void WinMgr.showWin(UserDataMgr.guildData.guildInfo ? WinMgr.MyGuildWin : WinMgr.GuildWin),
    },
  },
} satisfies Feature
