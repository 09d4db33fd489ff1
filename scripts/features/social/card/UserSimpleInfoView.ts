/*
 * Shows the card of one player and what can be done about him. show takes the id, empties the card
 * and sets the buttons, then fills it in one of two ways: the player's own data is at hand, while
 * another's is asked for and arrives in onSimpleInfo. Both are brought into the same shape and end
 * in updateView. While the card is open, friend notices change the status line, and changes of the
 * social or spectator lists set the buttons again; onDisable ends all listening and empties the
 * card.
 */
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import { showPrivateChatWin } from '#features/social/chat/showPrivateChatWin'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { showAddBlackConfirm, showRemoveFriendConfirm } from '#ui/ways/confirms'
import { WinMgr } from '#ui/windows/WinMgr'

const { LT1V1, LT2V2 } = gameconf.LadderType
const plainGround = 'popup/bg_userinfo_card'
const noRank = { icon: 'base/userinfo/bg_zanwuduanwei', name: 'base/userinfo/rank_0' }

/** What the card reads of a player, whether it was sent or is the player himself. */
type Shown = Pick<
  gamedef.UserSimpleInfo,
  | 'nickname'
  | 'gender'
  | 'level'
  | 'avatar_data'
  | 'hero_count'
  | 'skin_count'
  | 'build_card_count'
  | 'vip_level'
  | 'is_vip_active'
> & { titleId: number; rankOf(ladderType: number): number }

/** The card of a player: who he is, how far he got, and what one can do about him. */
export class UserSimpleInfoView extends Component {
  userHead!: UserHeadComp
  userNameLabel!: Label
  titleSp!: Sprite
  levelLabel!: Label
  statuLabel!: Label
  ladder1Sp!: Sprite
  ladder1NameIcon!: Sprite
  ladder2Sp!: Sprite
  ladder2NameIcon!: Sprite
  heroCountLabel!: Label
  skinCountLabel!: Label
  cardCountLabel!: Label
  btnSocial!: Node
  icon_chat!: Node
  btnAdd!: Node
  btnDelete!: Node
  btnKick!: Node
  btnUserInfo!: Node
  vipLv!: RuntimeImg
  bg!: RuntimeImg
  /** The highest players have a ground that moves. */
  vipBg!: RuntimeSpine
  private userId = 0
  /**
   * Whether the button to the full user window is offered. A bare id given to show means yes.
   */
  private _isCheck = true

  show(asked: number | { id: number; isCheck: boolean }): void {
    const { id, isCheck } = typeof asked === 'number' ? { id: asked, isCheck: true } : asked
    // Set before anything else: isOwn, the buttons and the check of incoming answers all read it.
    this.userId = id
    this._isCheck = isCheck
    // Another player's answer takes a while, and until then the card must not show the one before
    // him.
    this.clearView()
    this.updateBtnStatus()
    // Registered before the own card returns early, so its buttons follow these events too.
    for (const event of [GameCore.NOTIFY_UPDATESOCIALLIST, GameCore.UPDATE_SPECTTORLIST] as const) {
      GameCore.on(event, this.updateBtnStatus, this)
    }
    if (this.isOwn) {
      this.updateViewSelf()
      return
    }
    const socket = WebSocketMgr.instance
    // Listening starts before the request goes out, so its answer finds the listener in place.
    socket.on(ProtoBufId.CMSG_CRESPUSERSIMPLEINFO, this.onSimpleInfo, this)
    socket.on(ProtoBufId.CMSG_CNOTIFYUPDATEFRIENDGAMESTATUS, this.onStatus, this)
    socket.ReqUserSimpleInfo(id)
  }

  private get isOwn(): boolean {
    return this.userId === GameCore.myUserData.userId
  }

  // Filling it

  private onSimpleInfo({ info, user_status }: cmsg.CRespUserSimpleInfo): void {
    // Answers to requests made elsewhere arrive here as well. One without info fails the same
    // test, since undefined is never equal to the id.
    if (info?.user_id !== this.userId) return
    // A ladder the player has no entry for gives rank 0, which showRank draws as unranked.
    const rankOf = (type: number) => info.ladder_info.find(({ ladder_type }) => ladder_type === type)?.rank ?? 0
    this.updateView({ ...info, titleId: info.show_title?.id ?? 0, rankOf }, user_status)
  }

  private onStatus({ datas }: cmsg.CNotifyUpdateFriendGameStatus): void {
    // The notice may tell of many friends. Only the status of the one shown is taken from it, and
    // the rest of the card stays.
    const news = datas.find(({ user_id }) => user_id === this.userId)
    if (news) this.showStatus(news.user_status)
  }

  private updateViewSelf(): void {
    const own = GameCore.myUserData.baseInfo
    // Without base data the card stays as clearView left it.
    if (!own) return
    const { heroData, skinData, buildCardData, ladderData, vipData } = UserDataMgr
    const shown: Shown = {
      nickname: own.nickname,
      gender: own.gender,
      level: own.level,
      avatar_data: own.avatar_data,
      hero_count: heroData.heroCount,
      skin_count: skinData.skinCount,
      build_card_count: buildCardData.buildCardCount,
      vip_level: vipData.level,
      is_vip_active: vipData.isActiveVip,
      titleId: own.title_id,
      rankOf: type => ladderData.getLadderDataCurrentSeason(type)?.rank ?? 0,
    }
    // One's own card does not look up a status: it is shown as free in any case.
    this.updateView(shown, gamedef.UserGameStatus.USER_GAME_STATUS_FREE)
  }

  private updateView(user: Shown, status: number): void {
    this.userHead.node.active = true
    this.userHead.avatar = user.avatar_data
    this.levelLabel.text = String(user.level)
    this.userNameLabel.text = user.nickname
    // The name's colour comes from a style key that ends in the gender's number, as the status
    // colour below does with its own.
    this.userNameLabel.color = hex(GameStyles.colourText('hex_text_gender_', user.gender))
    this.showStatus(status)
    this.heroCountLabel.text = String(user.hero_count)
    this.skinCountLabel.text = String(user.skin_count)
    this.cardCountLabel.text = String(user.build_card_count)
    this.showTitle(user.titleId)
    this.showRank(this.ladder1Sp, this.ladder1NameIcon, user.rankOf(LT1V1))
    this.showRank(this.ladder2Sp, this.ladder2NameIcon, user.rankOf(LT2V2))
    this.vipLv.load(`vip/viplv/V${user.vip_level}`)
    this.vipLv.gray = !user.is_vip_active
    this.setVipBgByInfo(user)
  }

  private showStatus(status: number): void {
    // A status without a text in the word table leaves the line empty instead of showing the key.
    this.statuLabel.text = word(`user_statu_${status}`) ?? ''
    this.statuLabel.color = hex(GameStyles.colourText('hex_user_statu_', status))
  }

  /** The same answer can come twice, when others ask for him too. */
  private showTitle(id: number): void {
    this.titleSp.node.destroyChildren()
    // Only other players' titles may move; one's own is shown by its still icon.
    const effect = this.isOwn ? undefined : UserDataMgr.vipData.getEffPath(id)
    const icon = GameCore.getTitleIcon(id)?.path ?? 'base/userinfo/bg_zanwuchenghao'
    // Where an effect plays the still picture is emptied, or both would be drawn in the same
    // place.
    this.titleSp.picture = effect ? '' : icon
    if (effect) EfeMgr.playRuntimeSpine(this.titleSp.node, effect.path, true, 0.35)
  }

  private showRank(icon: Sprite, name: Sprite, rank: number): void {
    // Rank 0 is not looked up. It ends in noRank, and so does a rank that the ladder table has no
    // row for.
    const row = rank ? ModeDataMgr.getLadderScoreByRank(rank) : undefined
    icon.picture = row ? (GameCore.getRankIcon(row.MainRank)?.path ?? '') : noRank.icon
    name.picture = row ? `popup/ladder/rank_${row.Rank}` : noRank.name
  }

  private setVipBgByInfo({ is_vip_active, vip_level }: Shown): void {
    // There are three outcomes. Without active VIP, or without a card for the level, the plain
    // ground is loaded; a card with an effPath plays its animation; a card without one loads its
    // picture by id.
    const card = is_vip_active ? UserDataMgr.vipData.getUserTipsBgByVipLevel(vip_level) : undefined
    this.vipBg.node.active = !!card?.effPath
    // The still ground is not touched here, so beneath the animation lies what was loaded before:
    // after show, the plain one.
    if (card?.effPath) this.vipBg.loadAndPlay(card.effPath, 'animation', true)
    else this.bg.load(card ? `userTips/${card.id}` : plainGround)
  }

  /**
   * Runs before each filling and again when the card is disabled, so whatever updateView sets
   * needs its empty state here.
   */
  private clearView(): void {
    this.userHead.node.active = false
    for (const label of [this.userNameLabel, this.levelLabel, this.statuLabel]) label.text = ''
    for (const label of [this.heroCountLabel, this.skinCountLabel, this.cardCountLabel]) label.text = ''
    this.titleSp.node.destroyChildren()
    for (const one of [this.titleSp, this.ladder1Sp, this.ladder2Sp, this.ladder1NameIcon, this.ladder2NameIcon]) {
      one.picture = ''
    }
    // Drops the badge, which is loaded by path and would otherwise stay from the last player until
    // the next one's is there.
    this.vipLv.unLoad()
    this.vipBg.node.active = false
    this.bg.load(plainGround)
  }

  // What one can do

  private updateBtnStatus(): void {
    const { userId, isOwn } = this
    const table = TableDataMgr.instance
    const spectator = table.getSpectatorInfo(userId)
    const isFriend = SocialDataMgr.instance.isFriend(userId)
    this.btnUserInfo.active = this._isCheck
    this.btnSocial.active = !isOwn
    // Beside a mouse the menu of the right button has it.
    this.icon_chat.active = GameCore.isNative
    this.btnAdd.active = !isFriend
    this.btnDelete.active = isFriend
    // Kicking needs all of these: the card is not one's own, the player hosts the table, the other
    // is among its spectators, and he is no judge.
    this.btnKick.active = !isOwn && table.selfIsHost && !!spectator && !spectator.is_judge
  }

  showUserInfo(): void {
    // The tip is hidden first in each of these handlers. onDisable leaves userId as it is, so the
    // lines after this can still use it.
    TipsMgr.hideTip()
    WinMgr.showWin(WinMgr.USER, WinMgr.Hide, this.userId)
  }

  onClickAddFriend(): void {
    TipsMgr.hideTip()
    WebSocketMgr.instance.ReqFriendAdd(this.userId)
  }

  onClickBlackAdd(): void {
    TipsMgr.hideTip()
    showAddBlackConfirm(this.userId)
  }

  onClickDeleteFriend(): void {
    TipsMgr.hideTip()
    showRemoveFriendConfirm(this.userId)
  }

  onClickReport(): void {
    TipsMgr.hideTip()
    WinMgr.showWin(WinMgr.GameReport, WinMgr.Hide, this.userId)
  }

  onClickChat(): void {
    TipsMgr.hideTip()
    showPrivateChatWin(this.userId)
  }

  onKickUser(): void {
    TipsMgr.hideTip()
    // Asked again at the tap, since he may have left the spectators after the button was drawn.
    if (TableDataMgr.instance.getSpectatorInfo(this.userId)) WebSocketMgr.instance.ReqKickLooker(this.userId)
  }

  /** From now on he can be asked again. */
  override onDisable(): void {
    SocialDataMgr.instance.removeAddedFriend(this.userId)
    // Takes off what show registered. An answer that comes after closing then finds no listener
    // and cannot fill the emptied card.
    WebSocketMgr.instance.removeAll(this)
    GameCore.removeAll(this)
    this.clearView()
  }
}

declare module '#ui/tips/TipsMgr' {
  interface MenuData {
    /**
     * Taken from show itself, so a change of its parameter also changes what callers of the tip
     * have to pass.
     */
    userSimpleInfoView: Parameters<UserSimpleInfoView['show']>[0]
  }
}
