/*
 * Shows one entry of the guild's log as a row and rewrites its age every second.
 */
import type { Label, RichText } from '#engine'
import type { gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import { ageText, guildLogText } from './logTexts'

/** What happened to the guild. */
export class GuildInfoLogItem extends DataRow<gamedef.GuildLog> {
  lbTime!: Label
  lbContent!: RichText

  override onLoad(): void {
    // The age grows while the entry stays the same, so only it needs the timer.
    this.schedule(() => this.showAge(), 1)
  }

  private showAge(): void {
    this.lbTime.text = ageText(this.data.create_time)
  }

  override refreshUI(): void {
    this.showAge()
    this.lbContent.text = guildLogText(this.data)
  }
}
