/*
 * Shows the level of the player's guild, the numbers of members and vice leaders its table row
 * grants, and the progress of its experience. Opening subscribes to the guild's base data and then
 * draws once directly, since no event need follow. Later events run the same redraw.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { levelProgress } from '#features/guild/data/levelProgress'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** What the guild's level allows, and how far the next one is. */
export class GuildLevelWin extends BaseWindow {
  override hideBanner = true
  numLabel!: NumLabel
  progressBar!: Node
  barWidth = 0
  memberCountLabel!: Label
  viceLeaderCountLabel!: Label
  expLabel!: Label

  override show(): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_GUILD_BASEINFO)
    this.redraw()
  }

  protected override redraw(): void {
    const guild = UserDataMgr.guildData.guildInfo
    const row = guild && GuildDataMgr.getLevelData(guild.level)
    // With no guild, or no table row for its level, the window stays as it is.
    if (!row) return
    const { text, share } = levelProgress(guild)
    this.numLabel.num = guild.level
    this.memberCountLabel.text = StringUtils.Format(words_ch.l_guildmembercount, row.TotalMemberCount)
    this.viceLeaderCountLabel.text = StringUtils.Format(words_ch.l_guildvLeadercount, row.ViceLeaderCount)
    this.expLabel.text = text
    // The share scales the full width: 0.25 of a bar 200 wide gives 50.
    this.progressBar.width = this.barWidth * share
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildlevelWin': []
  }
}
