import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type RichText } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'

/** Counts down in the last days of a guild in which too little happens. */
export class DisbandWarning extends Component {
  countdown!: RichText

  /** Some pages have no room for it. */
  show(hasRoom: boolean): void {
    const { left } = this
    const { AutoDisbandPromptTimeDay } = GuildDataMgr.globalData
    this.node.active = hasRoom && left >= 0 && left < daySeconds * AutoDisbandPromptTimeDay
    this.countdown.text = StringUtils.Format(words_ch.guildJieSan, DateUtils.countdownFormatToDate(left))
  }

  /** In seconds; below 0 while nothing threatens the guild. */
  private get left(): number {
    const start = UserDataMgr.guildData.guildInfo?.auto_disband_start_time
    return start ? start + daySeconds * GuildDataMgr.globalData.AutoDisbandMaxWaitDay - GameCore.serverTimeStamp : -1
  }

  override onEnable(): void {
    GameCore.on(GameCore.SECOND_TICK, () => this.show(this.left > 0), this)
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }
}
