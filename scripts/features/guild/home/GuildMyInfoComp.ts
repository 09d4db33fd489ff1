/*
 * Writes the guild's arms, name, level, notice and numbers of members into the labels and pictures
 * it was given. It holds no data of its own: each redraw reads the stored guild again, and without
 * one leaves all as it was.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { noticeText } from '#features/guild/data/noticeText'
import { showArms } from '#features/guild/join/arms'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Banner, name, size and notice of the player's guild. */
export class GuildMyInfoComp extends Component {
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  nameLabel!: Label
  levelLabel!: Label
  noticeLabel!: Label
  memberLabel!: Label
  onlineLabel!: Label

  redraw(): void {
    const { guildData } = UserDataMgr
    const guild = guildData.guildInfo
    if (!guild) return
    showArms(this, guild.flag_id, guild.emblem_id)
    this.nameLabel.text = guild.name
    this.levelLabel.text = StringUtils.Format(words_ch.level_n, guild.level)
    // An empty text also falls through to the substitute, which ?? would not do.
    this.noticeLabel.text = noticeText(guild.notice) || words_ch.guildListEmpty
    // The upper limit follows from the level, so it is looked up again at each redraw.
    const most = GuildDataMgr.getGuildMemberCount(guild.level)
    this.memberLabel.text = StringUtils.Format(words_ch.GuildMemeberLabel, guildData.membelTotal, most)
    this.onlineLabel.text = String(guildData.memberDataList().filter(({ is_online }) => is_online).length)
  }
}
