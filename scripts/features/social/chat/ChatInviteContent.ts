/*
 * Shows an invitation inside a chat line and follows it when the button is pressed. setContent
 * stores the message, and the later steps read it from there: whether the button is open, which
 * texts are shown and where a click leads. While enabled, it listens for invitations that end and
 * updates the button.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { isOver, joinTable, joinTeam } from '#core/invitations'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { applyToGuild } from '#ui/ways/links'

const gap = 15
/** The larger letters of phones make the card higher. */
const minCardHeight = 92
const aroundWords = 16

/** An invitation into a team, a room or a guild, with the button that follows it. */
export class ChatInviteContent extends Component {
  rbTitle!: RichText
  lbLadder!: Label
  lbContent!: Label
  iconLadder!: Sprite
  joinBtn!: CommonBtn
  words!: Node
  card!: Node
  private _chatMsg: gamedef.ChatMessage | null = null

  private get isGuild(): boolean {
    return this._chatMsg?.msg_type === gameconf.ChatMsgType.ChatMsgGuildInvite
  }

  override onEnable(): void {
    GameCore.on(GameCore.INVITATION_OVER, this.showJoin, this)
    // Invitations may have ended while the node was disabled and not listening, so the button is
    // worked out again.
    this.showJoin()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  private showJoin(): void {
    const param = this._chatMsg?.param
    // Guild invitations do not expire here, and a message without param also counts as open.
    const canJoin = this.isGuild || !param || !isOver(param)
    this.joinBtn.interactable = canJoin
    this.joinBtn.labelstring = canJoin ? words_ch.invite_join : words_ch.btn_expire
  }

  setContent(line: gamedef.ChatMessage): void {
    // Must be stored first, since showJoin and isGuild both read it.
    this._chatMsg = line
    this.showJoin()
    if (this.isGuild) this.showGuild(line)
    else this.showMode(line)
    // Measured after the texts are set: words 60 high give 76 and are raised to 92, words 100 high
    // give 116.
    this.card.height = Math.max(minCardHeight, this.words.height + aroundWords)
  }

  private showGuild({ param }: gamedef.ChatMessage): void {
    this.rbTitle.text = playerText(param?.guild?.name)
    this.lbLadder.text = String(param?.guild?.level ?? '')
    this.lbContent.text = words_ch.guildMsgInvite
  }

  private showMode({ param, sender }: gamedef.ChatMessage): void {
    // The last two digits of the score are cut off before the lookup, so 1234 asks for 12. Without
    // a sender there is no rank, and its name and icon stay empty.
    const rank = sender && ModeDataMgr.getLadderScoreByStar(Math.trunc(sender.ladder_score / 100))
    this.lbLadder.text = rank?.MainRankName ?? ''
    this.iconLadder.picture = (rank && GameCore.getRankIcon(rank.MainRank)?.path) ?? ''
    const mode = ModeDataMgr.getModeByid(param?.mode_id ?? 0)?.Name ?? ''
    this.rbTitle.text = mode + (param?.team_id ? StringUtils.Format(words_ch.inviteTitleName, 1, 2) : '')
    this.lbContent.text = words_ch.invite_prompt
  }

  onClickJoinTeam(): void {
    // Ids default to 0, which counts as not given, so a click on a message without param does
    // nothing.
    const { mode_id = 0, team_id = 0, table_id = 0, guild = null } = this._chatMsg?.param ?? {}
    if (this.isGuild) {
      if (guild) applyToGuild(guild.id)
    } else if (team_id) joinTeam(team_id, mode_id)
    else if (table_id) joinTable(table_id, mode_id)
  }

  getContentHeight(): number {
    return this.card.height + gap
  }
}
