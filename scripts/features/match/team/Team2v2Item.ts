/*
 * Shows one member of a team of two, or an empty place when there is none. initData is the way in:
 * it stores the member, switches the parts of the place and leaves the details to showUser. onChat
 * later reads the stored member to tell the speech bubble who sits here. The bubble exists from
 * onLoad on, so the code that touches it allows for its absence.
 */
import { GameStyles } from '#common/GameStyles'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import type { LadderWinStreak } from '#features/match/ladder/LadderWinStreak'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { PlaceBubble } from '#ui/chat/PlaceBubble'
import { getTitleIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'

/** The place of one player in a team of two. */
export class Team2v2Item extends Component {
  /**
   * Stays null where a place has no such node, as does inviteNode; both are checked before use.
   */
  hostNode: Node | null = null
  userInfoNode!: Node
  inviteNode: Node | null = null
  userhead!: UserHeadComp
  /** The god whose head the player wears. */
  god!: RuntimeImg
  rankIcon!: Sprite
  rankNameIcon!: Sprite
  nicknameLabel!: Label
  titleImg!: RuntimeImg
  isReadyNode!: Node
  /** His line is cut, and his place waits for him. */
  awayNode!: Node
  teamLadderStreak!: LadderWinStreak
  private _data: cmsg.CNotifyTeamJoin.Member | null = null
  private readonly bubbInitPos = { x: 188, y: 140 }
  private _chatBubbView: PlaceBubble | null = null
  private bubbViewParent: Node | null = null

  override onLoad(): void {
    this._chatBubbView = new PlaceBubble(this.node, this.bubbInitPos)
    // The parent may have been set before the bubble existed; setBubbViewParent keeps it for this
    // moment.
    this._chatBubbView.layer = this.bubbViewParent
    GameCore.on(GameCore.CHAT_MSG, this.onChat, this)
  }

  override onDestroy(): void {
    this._chatBubbView?.destroy()
  }

  initData(member: cmsg.CNotifyTeamJoin.Member | null): void {
    const user = member?.user
    // Compared before _data is replaced. The bubble goes when somebody else takes the place, but
    // stays when the same player merely becomes ready or goes away.
    if (user?.user_id !== this._data?.user?.user_id) this._chatBubbView?.hide()
    this._data = member
    this.userInfoNode.active = !!user
    if (this.inviteNode) this.inviteNode.active = !user
    this.isReadyNode.active = member?.is_prepare ?? false
    this.awayNode.active = user?.is_away ?? false
    if (user) this.showUser(user)
    else this.teamLadderStreak.node.active = false
  }

  private showUser(user: cmsg.CNotifyTeamJoin.User): void {
    const isOwn = user.user_id === GameCore.myUserData.userId
    if (this.hostNode) this.hostNode.active = UserDataMgr.teamData.isLeader(user.user_id)
    this.nicknameLabel.text = user.nickname
    this.nicknameLabel.color = hex(
      isOwn ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', user.gender),
    )
    this.userhead.avatar = user.avatar_data
    // headId is read from the head just after its avatar was set, so these two lines can't change
    // places.
    this.god.load(`hero_big/${ItemDataMgr.getItemEffectId(this.userhead.headId)}`)
    if (user.title_data) this.titleImg.load(getTitleIconPath(user.title_data.id))
    else this.titleImg.unLoad()
    // The score holds the stars in its hundreds: 1250 gives 12, and the rest is cut off.
    const rank = ModeDataMgr.getLadderScoreByStar(Math.trunc(user.ladder_score / 100))
    // A score without a matching rank hides both icons and leaves their pictures as they were.
    this.rankIcon.node.active = !!rank
    this.rankNameIcon.node.active = !!rank
    if (rank) {
      this.rankIcon.picture = `popup/ladder/ladder_s_${rank.MainRank}`
      this.rankNameIcon.picture = `popup/ladder/rank_${rank.Rank}`
    }
    this.teamLadderStreak.setWinStreakData(isOwn ? this.ownStreak(user) : user.winning_streak)
  }

  /** On a ladder the player's own record is newer than what the team was told. */
  private ownStreak({ winning_streak }: cmsg.CNotifyTeamJoin.User): number {
    // Outside a ladder the team's number is used. On one, a missing record for the current season
    // counts as a streak of 0.
    if (!ModeDataMgr.isLadder(UserDataMgr.teamData.modeId)) return winning_streak
    const { LT2V2 } = gameconf.LadderType
    return UserDataMgr.ladderData.getLadderDataCurrentSeason(LT2V2)?.winning_streak ?? 0
  }

  /** Where no ladder is played, until somebody else is shown. */
  hideRank(): void {
    // To be called after initData, since showUser shows both icons again as soon as it finds a
    // rank.
    this.rankIcon.node.active = false
    this.rankNameIcon.node.active = false
  }

  // What he says

  setBubbViewParent(parent: Node): void {
    this.bubbViewParent = parent
    if (this._chatBubbView) this._chatBubbView.layer = parent
  }

  private onChat(channel: number, _partner: number, line: gamedef.ChatMessage): void {
    // Lines are passed on unfiltered, with the id of whoever sits here or 0 for an empty place;
    // the bubble decides what to do with them.
    this._chatBubbView?.hear(this._data?.user?.user_id ?? 0, channel, line)
  }
}
