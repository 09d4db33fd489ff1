/*
 * Presents the player of a seat and carries out what the viewer wants of him: friendship, muting,
 * blocking, a report, or watching his seat. updateUserInfo must come first, because it stores the
 * role from which the button handlers take the user id. Answers of the server and changes of the
 * social list come back through listeners, which refresh the friend button or raise a short
 * prompt.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Button, Component, hex, Label, type Node, type Sprite } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { showAddBlackConfirm } from '#ui/ways/confirms'
import { WinMgr } from '#ui/windows/WinMgr'

/** The ladder whose rank is shown is that of this mode. */
const rankedMode = 2
/** One request for friendship in this time */
const friendPauseSeconds = 3

/** Introduces the player behind a seat, and offers what one can do about him. */
export class BattlingUserInfoComp extends Component {
  userHeadComp!: UserHeadComp
  nickName!: Label
  rankImg!: Sprite
  titleIcon!: Sprite
  guildName!: Label
  vip!: RuntimeImg
  btnArea!: Node
  addFriend!: Button
  shildNode!: Sprite
  btnLook!: Node
  nodePrompt!: Node
  private roleData: RoleData | null = null
  private isPrompting = false

  /**
   * 0 until a role is stored, and also when the role has no user id.
   */
  private get userId(): number {
    return this.roleData?.userId ?? 0
  }

  updateUserInfo(role: RoleData): void {
    this.roleData = role
    // Both listeners are set before the early return below, so they also work for a seat without
    // user info.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPFRIENDBLACKLISTADD, this.onBlocked, this)
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.showFriendship, this)
    this.showFriendship()
    // Offered to spectators only, and neither for the own seat nor for one whose user id is 0.
    this.btnLook.active = TableDataMgr.isSpectator && !role.isSelf && !!role.userId
    // When this info is missing, buttons and pictures are hidden, the name is emptied and the
    // method ends early.
    const user = BattleMgr.getUserInfoByRole(role.id)?.user_info
    this.btnArea.active = !!user && !role.isSelf
    for (const { node } of [this.userHeadComp, this.rankImg, this.titleIcon, this.vip]) node.active = !!user
    this.guildName.text = ''
    this.nickName.text = user?.nickname ?? ''
    if (!user) return
    this.nickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.userHeadComp.avatar = user.avatar_data
    this.titleIcon.picture = GameCore.getTitleIcon(user.show_title?.id)?.path ?? ''
    // The own rank is taken from the ladder data kept here, that of others from their user info.
    this.rankImg.picture = this.rankIconOf(role.isSelf ? this.ownRank : user.rank)
    this.vip.load(`vip/viplv2/V${user.vip_level}`)
    this.vip.gray = !user.is_vip_active
    this.shildNode.grey = !!SocialDataMgr.instance.isShildId(this.userId)
  }

  /**
   * Runs at filling and at each notice of a changed social list, so the button goes as soon as the
   * two are friends. A robot is not offered it.
   */
  private showFriendship(): void {
    const { userId } = this
    this.addFriend.node.active = !SocialDataMgr.instance.isFriend(userId) && !UserDataMgr.isRobot(userId)
  }

  /**
   * A missing season gives 0, which rankIconOf turns into an empty picture.
   */
  private get ownRank(): number {
    const type = ModeDataMgr.getModeByid(rankedMode)?.LadderType ?? 0
    return UserDataMgr.ladderData.getLadderDataCurrentSeason(type)?.rank ?? 0
  }

  /**
   * Rank 0 skips the table; a rank without a row, or without an icon for its MainRank, ends as an
   * empty string too.
   */
  private rankIconOf(rank: number): string {
    const row = rank ? ModeDataMgr.getLadderScoreByRank(rank) : undefined
    return (row && GameCore.getRankIcon(row.MainRank)?.path) ?? ''
  }

  onClickAddFriend(): void {
    const button = this.addFriend
    // The button's own state holds the pause: after a click at second 10, further ones end here
    // until second 13.
    if (!button.interactable) return
    button.interactable = false
    this.askForFriendship()
    this.after(friendPauseSeconds, () => {
      button.interactable = true
    })
  }

  private askForFriendship(): void {
    const { userId } = this
    const social = SocialDataMgr.instance
    // Whoever was asked before gives the notice at once, and no second request goes out. The pause
    // of the button runs in either case.
    if (social.hasAdded(userId)) {
      this.prompt(words_ch.social_add)
      return
    }
    const socket = WebSocketMgr.instance
    const onAnswer = ({ error_code }: cmsg.CRespFriendRequest) => {
      // Both may have asked.
      this.promptResult(error_code, social.isFriend(userId) ? words_ch.social_addSucces : words_ch.social_add)
    }
    socket.ReqFriendAdd(userId)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPFRIENDREQUEST, onAnswer, this)
  }

  private onBlocked({ error_code }: cmsg.CRespFriendBlacklistAdd): void {
    this.promptResult(error_code, words_ch.social_blackAdd)
  }

  /** The lines of the scene stay away while the window is read. */
  private promptResult(error: number, success: string): void {
    // Code 0 is success; any other number picks the error's own text.
    this.prompt(error ? GameCore.getErrorMsg(error) : success)
  }

  private prompt(text: string): void {
    // One prompt at a time: a text that comes while the plate is up is dropped, not queued.
    if (this.isPrompting) return
    this.isPrompting = true
    const plate = this.nodePrompt
    plate.getDeep(Label)!.text = text
    plate.active = true
    const end = () => {
      plate.active = false
      this.isPrompting = false
    }
    // The plate stays 0.3 seconds after the fade calls back, and only then may the next prompt
    // come.
    fadeIn(plate, 0, 0.5, 0, 1, () => this.after(0.3, end))
  }

  /** His lines are not shown for the rest of the battle. */
  onClickShield(): void {
    if (!this.roleData || this.roleData.isSelf) return
    // This is the state after the click, the opposite of the stored one. List and button get the
    // same value, so they agree.
    const isMuted = !SocialDataMgr.instance.isShildId(this.userId)
    SocialDataMgr.instance.updateShildID(this.userId, isMuted)
    this.shildNode.grey = isMuted
  }

  onClickBlackAddlist(): void {
    if (this.roleData && !this.roleData.isSelf) showAddBlackConfirm(this.userId)
  }

  onClickReport(): void {
    WinMgr.showWin(WinMgr.GameReport, WinMgr.Hide, this.userId)
  }

  onClickChangeSpctate(): void {
    // The button for this is shown only where the user id is not 0.
    WebSocketMgr.instance.ReqTableChangeLookOnSeat(this.userId)
  }
}
