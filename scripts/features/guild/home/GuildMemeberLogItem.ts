/*
 * Shows one deed of a guild member as a row, with his head, name and level. The entry holds only a
 * user id, so refreshUI looks the person up in the guild data, while a timer renews the age every
 * second.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { hex, type Label, type RichText } from '#engine'
import type { gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { ageText, memberLogText } from './logTexts'

/** What a member of the guild achieved. */
export class GuildMemeberLogItem extends DataRow<gamedef.GuildMemberLog> {
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbStatus!: Label
  lbContent!: RichText

  override onLoad(): void {
    this.schedule(() => this.showAge(), 1)
  }

  private showAge(): void {
    this.lbStatus.text = ageText(this.data.create_time)
  }

  override refreshUI(): void {
    this.showAge()
    const user = UserDataMgr.guildData.getEventUserInfos(this.data.user_id)
    // For an unknown user only the age is renewed; name, head and text keep their former contents,
    // since memberLogText needs the user too.
    if (!user) return
    this.userHead.avatar = user.avatar_data
    this.lbNickName.text = user.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.lbLevel.text = StringUtils.Format(words_ch.level_n, user.level)
    this.lbContent.text = memberLogText(this.data, user)
  }
}
