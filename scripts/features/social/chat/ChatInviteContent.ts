import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Label, type RichText, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { applyToGuild } from '#ui/view/links'

const gap = 15

/** An invitation into a team, a room or a guild, with the button that follows it. */
export class ChatInviteContent extends Component {
  rbTitle!: RichText
  lbLadder!: Label
  lbContent!: Label
  iconLadder!: Sprite
  private _chatMsg: gamedef.ChatMessage | null = null
  private cardHeight = 0

  private get isGuild(): boolean {
    return this._chatMsg?.msg_type === gameconf.ChatMsgType.ChatMsgGuildInvite
  }

  setContent(line: gamedef.ChatMessage): void {
    this._chatMsg = line
    this.cardHeight ||= this.node.height
    const { param, sender } = line
    if (this.isGuild) {
      this.rbTitle.text = playerText(param?.guild?.name)
      this.lbLadder.text = String(param?.guild?.level ?? '')
      this.lbContent.text = words_ch.guildMsgInvite
      return
    }
    const rank = sender && ModeDataMgr.getLadderScoreByStar(Math.trunc(sender.ladder_score / 100))
    this.lbLadder.text = rank?.MainRankName ?? ''
    this.iconLadder.picture = (rank && GameCore.getRankIcon(rank.MainRank)?.path) ?? ''
    const mode = ModeDataMgr.getModeByid(param?.mode_id ?? 0)?.Name ?? ''
    this.rbTitle.text = mode + (param?.team_id ? StringUtils.Format(words_ch.inviteTitleName, 1, 2) : '')
    this.lbContent.text = words_ch.invite_prompt
  }

  onClickJoinTeam(): void {
    const { mode_id = 0, team_id = 0, table_id = 0, guild = null } = this._chatMsg?.param ?? {}
    const socket = WebSocketMgr.instance
    if (this.isGuild) {
      if (guild) applyToGuild(guild.id)
    } else if (team_id) {
      if (UserDataMgr.teamData.isInTeam(mode_id)) GameCore.addActionInfo(words_ch.inviteTeamErr)
      else socket.ReqJoin(team_id)
    } else if (table_id) {
      if (TableDataMgr.instance.isInTable) GameCore.addActionInfo(words_ch.inviteTableErr)
      else socket.ReqJoinTable(table_id)
    }
  }

  getContentHeight(): number {
    return this.cardHeight + gap
  }
}
