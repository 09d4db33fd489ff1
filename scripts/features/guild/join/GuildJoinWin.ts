import type { HandlerData } from '#common/HandlerData'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { showArms } from './arms'

/** Welcomes the player in a new guild. */
export class GuildJoinWin extends BaseWindow {
  override leadsOn = true
  override isFullScreen = true
  override isBlur = true
  override hideBanner = true
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  nameGuild!: Label

  override show(closed?: HandlerData): void {
    super.show()
    this._cb = closed ?? null
    const guild = UserDataMgr.guildData.guildInfo
    if (!guild) return
    showArms(this, guild.flag_id, guild.emblem_id)
    this.nameGuild.text = guild.name
  }

  /** The lobby looks for what it has to tell as soon as the window leaves. */
  override handleClose(byUser = true): void {
    UserDataMgr.guildData.isJoin = false
    super.handleClose(byUser)
    // Whoever was welcomed at the door goes in.
    if (byUser && UserDataMgr.guildData.guildInfo) WinMgr.showWin(WinMgr.MyGuildWin)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildJoinWin': Parameters<GuildJoinWin['show']>
  }
}
