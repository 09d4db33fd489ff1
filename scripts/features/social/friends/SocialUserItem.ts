/*
 * Shows one player's head, name, level, rank, title, VIP badge and guild inside a row. Most of it
 * is drawn at once from the user passed to setData. The guild name is looked up by id and may come
 * later, so it is requested by an event and filled in when the guild notice arrives. The component
 * listens only while it is enabled.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Sprite, type Touch } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { greyRow } from '#features/social/greyRow'
import { gamedef } from '#schema/messages'
import { getLadderRankIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'

/** The player within a row of the friends' windows. */
export class SocialUserItem extends Component {
  /** His head opens the menu at the mouse, not his card. */
  hasMenu = false
  /** Who is away has no colours. */
  greys = true
  userHead!: UserHeadComp
  lbLevel!: Label
  lbNickName!: Label
  lbGroupName!: Label
  rankRuntime: RuntimeImg | null = null
  titleIcon!: Sprite
  vipLv!: RuntimeImg
  private userId = 0
  private user: FriendData['userInfo'] | null = null

  setData(user: FriendData['userInfo'], userId: number, status: FriendData['onlineInfo']): void {
    // Both fields come first: askGuild, showRank and updateGray below read them instead of taking
    // arguments.
    this.userId = userId
    this.user = user
    this.userHead.avatar = user.avatar_data
    this.askGuild()
    this.lbNickName.text = user.nickname
    this.lbNickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.lbLevel.text = String(user.level)
    this.showRank()
    this.titleIcon.picture = GameCore.getTitleIcon(user.show_title?.id)?.path ?? ''
    this.vipLv.load(`vip/viplv/V${user.vip_level}`)
    // A status that is missing does not count as offline, so such a row keeps its colours.
    this.updateGray(status === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE)
  }

  updateGray(isOffline: boolean): void {
    greyRow(this.node, this.node, this.greys && isOffline)
    // Comes after greyRow, so that the badge of an inactive VIP ends up grey even in the row of
    // somebody who is online.
    if (!this.user?.is_vip_active) this.vipLv.gray = true
  }

  override onEnable(): void {
    GameCore.on(GameCore.NOTIFY_USERGUILD_INFO, this.showGuild, this)
    GameCore.on(GameCore.SECOND_TICK, this.showRank, this)
    // The row may have got its player while it was hidden, when askGuild sends nothing, so the
    // question is put again here.
    this.askGuild()
    this.showRank()
  }

  override onDisable(): void {
    GameCore.removeAll(this)
  }

  /** Of the present season, which can begin while he is listed. */
  private showRank(): void {
    // Runs every second and possibly before setData; without a user or a ladder entry the chain
    // yields nothing and the icon is unloaded.
    const ladder = this.user && ModeDataMgr.getUserHighLadderInfo(this.user)
    const rank = ladder && ModeDataMgr.getLadderScoreByRank(ladder.rank)
    if (rank) this.rankRuntime?.load(getLadderRankIconPath(rank.MainRank))
    else this.rankRuntime?.unLoad()
  }

  /** Only whoever can be seen is asked about. */
  private askGuild(): void {
    // Shows what is known already, or clears the name of the row's previous player, before the
    // answer comes.
    this.showGuild()
    if (this.userId && this.node.shown) GameCore.emit(GameCore.UPDATE_SEND_QUESTID, this.userId)
  }

  /**
   * The notice is not checked for whom it concerns: each row looks up its own player again, which
   * gives the same name if nothing changed.
   */
  private showGuild(): void {
    this.lbGroupName.text = UserDataMgr.guildData.getUserGuildInfo(this.userId)?.name ?? ''
  }

  onClickUserInfo(touch: Touch): void {
    if (!this.userId) return
    if (this.hasMenu) {
      TipsMgr.showMousePCTips(this.userId, touch)
      return
    }
    AudioMgr.inst.playClick()
    TipsMgr.showUserSimpleInfoTips(this.userId, touch)
  }
}
