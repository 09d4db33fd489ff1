import { ModeFilterType, WarningEvent } from '#common/GameEnum'
import { HandlerData } from '#common/HandlerData'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { app, type Label, type Node, type Progress } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ChatTicker } from '#features/social/strip/ChatTicker'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { reserve } from '#ui/look/look'
import { playOnce } from '#ui/runtime/playOnce'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { SceneBase } from '#ui/scene/SceneBase'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BtnFunComp } from './BtnFunComp'
import { EntryPopups } from './EntryPopups'
import type { FocusGuide } from './FocusGuide'
import { featureButtons } from './lobbyButtons'
import type { ModeEntryComp } from './ModeEntryComp'
import { returnToMode, returnToRoom, returnToTeam } from './returnFromGame'

const { None, Hide } = WinMgr
/** Behind most full screens: the first of them does not wait for it. */
const usualGround = 'popup/bg/bg'
const burst = 'UI/functionOpen/jsxgn_bao/jsxgn_bao'
/** From this level on matches and the ladder open on two against two. */
const default2v2Level = 10
const modeFor = (mode: number) => (GameCore.myUserData.level >= default2v2Level ? mode : 0)

/** Where the player stands between games; every other screen opens from here. */
export class LobbyScene extends SceneBase {
  nicknameLabel!: Label
  userHead!: UserHeadComp
  levelLabel!: Label
  /** The way to the next level; the numbers give way to a title. */
  expBar!: Progress
  expText!: Label
  titleIcon!: RuntimeNode
  vipLv!: RuntimeImg
  blackSettingNode!: Node
  moreIcon!: Node
  // On the button of the chat; where the chat stays open there are none.
  newPrivateChat: Node | null = null
  chatTicker: ChatTicker | null = null
  focusGuide!: FocusGuide
  entryComp!: ModeEntryComp
  buttons: BtnFunComp[] = []
  protected override _bgMusicName = ['lobby']
  private isNeedPopUpWin = false
  private readonly popups = new EntryPopups(this)

  constructor() {
    super()
    // Buttons of features are methods as well, each under its name.
    for (const [name, button] of Object.entries(featureButtons())) {
      Object.assign(this, { [name]: () => this.press(() => button.press(), button.keepsPopups) })
    }
  }

  override onLoad(): void {
    if (!this.isTargetScene) return
    super.onLoad()
    // What the player reached elsewhere opens quietly; only levels gained here are celebrated.
    UserDataMgr.instance.initFuncOpenMap()
    for (const button of this.buttons) button.initButton()
    GameCore.clearActionInfo()
  }

  override start(): void {
    if (!this.isTargetScene) return
    super.start()
    const returned = returnToMode() || returnToTeam()
    const seated = returnToRoom()
    this.listen()
    this.updateView()
    this.isNeedPopUpWin = !returned && !seated
    this.updateActButtonStatus()
    this.updatePopWin()
    if (this.newPrivateChat) this.newPrivateChat.active = this.hasUnreadTalk
  }

  private listen(): void {
    app.on('painted', () => this.node.addChild(reserve(usualGround).node), this)
    GameCore.on(GameCore.NOTIFY_UPDATEVIPEXP, this.onVip, this)
    GameCore.on(GameCore.NOTIFY_UPDATE_EXP, this.onExp, this)
    GameCore.on(GameCore.CANVANS_CLICK, this.closeMore, this)
    for (const event of [GameCore.NOTIFY_UPDATE_ACT_BTN, GameCore.NOTIFY_QUEST, GameCore.UPDATE_ITEM] as const) {
      GameCore.on(event, this.updateActButtonStatus, this)
    }
    GameCore.on(GameCore.NOTIFY_QUESTDATA, this.onQuest, this)
    GameCore.on(GameCore.NOTIFY_BACK_LOBBYSCENE, this.updatePopWin, this)
    GameCore.on(GameCore.UPDATE_TEAM_DATA, returnToTeam, this)
    GameCore.on(GameCore.CHAT_MSG, this.onChatMsg, this)
    for (const unread of [WarningEvent.privatemessage, WarningEvent.privateOthermessage]) {
      GameCore.onWarning(unread, this.onTalkRead, this)
    }
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.onReconnected, this)
    GameCore.on(GameCore.NOTIFY_QUESTCOMPLETE_DATA, this.checkFocusGuide, this)
    GameCore.on(GameCore.UPDATE_REWARDED_QUEST, this.checkFocusGuide, this)
    GameCore.listenUserInfo(0, this.updateView, this)
  }

  override backScene(): void {
    // It would lie over the way into the match, wherever the player was.
    this.closeMore()
    this.isNeedPopUpWin = true
    this.updateActButtonStatus()
    this.updatePopWin()
  }

  // Buttons

  /**
   * Entry pop-ups that still wait are given up: the player has something else in mind. Beside a small window, as the chat, an
   * open menu could still be seen.
   */
  press(go: () => void, keepsPopups = false): void {
    this.closeMore()
    if (!keepsPopups) this.popups.clear()
    go()
  }

  /** The button of that name is tapped. */
  tap(name: string): void {
    ;(this as unknown as Record<string, (() => void) | undefined>)[name]?.()
  }

  showLadder(): void {
    const mode = modeFor(ModeDataMgr.LADDER_MODE_2V2)
    this.press(() => WinMgr.showWin(WinMgr.LADDERWIN, Hide, mode, 0, ModeFilterType.LADDER))
  }

  showNormal(): void {
    const mode = modeFor(ModeDataMgr.NORMAL_MODE_2V2)
    this.press(() => WinMgr.showWin(WinMgr.LADDERWIN, Hide, mode, 0, ModeFilterType.COMMMON))
    this.focusGuide.finish2v2Guide()
  }

  showJJC(): void {
    this.press(() => WinMgr.showWin(WinMgr.MODESELECTWIN, Hide, ModeFilterType.ACTIVITY))
  }

  showPve(): void {
    this.press(() => GameCore.gotoAdventure())
  }

  showShop(): void {
    this.press(() => WinMgr.showWin(WinMgr.SHOP, None))
  }

  showRecruit(): void {
    this.press(() => WinMgr.showWin(WinMgr.RECRUIT, Hide))
  }

  showUser(): void {
    this.press(() => WinMgr.showWin(WinMgr.USER, None))
  }

  showVipCtrl(): void {
    this.press(() => WinMgr.showWin(WinMgr.RECHARGE, Hide, 2))
  }

  showMail(): void {
    this.press(() => WinMgr.showWin(WinMgr.MAIL, Hide))
  }

  showSetting(): void {
    this.press(() => WinMgr.showWin(WinMgr.SETTING, Hide))
  }

  showChat(): void {
    GameCore.emit(GameCore.TABLEMENUCHANGE, 0)
    GameCore.emit(GameCore.CLOSE_CHATEMOJI)
    this.press(() => WinMgr.showWin(WinMgr.CHAT, None))
    this.chatTicker?.hide()
    if (this.newPrivateChat) this.newPrivateChat.active = false
  }

  clickGift(): void {
    this.focusGuide.clearFocusGuide()
    WebSocketMgr.instance.ReqQuestReward(QuestDataMgr.Enze_id)
  }

  showMore(): void {
    this.popups.clear()
    this.setMore(!this.blackSettingNode.active)
  }

  /** The back key closes the menu first. */
  protected override onExitConfirm(): void {
    if (this.blackSettingNode.active) this.setMore(false)
    else super.onExitConfirm()
  }

  private closeMore(): void {
    if (this.blackSettingNode.active) this.setMore(false)
  }

  private setMore(open: boolean): void {
    this.blackSettingNode.active = open
    this.moreIcon.angle = open ? 45 : 0
  }

  // The player

  private updateView(): void {
    const user = GameCore.myUserData.baseInfo
    if (!user) return
    this.updateExp()
    this.updateVipExp()
    this.nicknameLabel.text = user.nickname
    this.userHead.avatar = user.avatar_data
    this.titleIcon.node.active = user.title_id > 0
    this.expText.node.active = !user.title_id
    if (user.title_id) this.titleIcon.showVipEff(user.title_id, gameconf.ItemType.ITTitle)
  }

  private updateExp(): void {
    const { level, baseInfo } = GameCore.myUserData
    const { exp, expTotal } = UserConfMgr.getExpNextLevel(level, baseInfo?.exp ?? 0)
    this.levelLabel.text = String(level)
    this.expText.text = `${exp} / ${expTotal}`
    this.expBar.value = exp / expTotal
    this.entryComp.updateView()
  }

  private onExp(): void {
    this.updateExp()
    if (GameCore.myUserData.levelUpgradeInfo) this.celebrateAlone()
  }

  private onVip(): void {
    this.updateVipExp()
    if (UserDataMgr.vipData.vipActiveInfo) this.celebrateAlone()
  }

  /** It may happen while no window is open whose end would tell of it. */
  private celebrateAlone(): void {
    if (!WinMgr.hasPopup) this.updatePopWin()
  }

  private updateVipExp(): void {
    const { vipData } = UserDataMgr
    this.vipLv.load(`vip/viplv/V${vipData.level}`)
    this.vipLv.gray = !vipData.isActiveVip || vipData.vipActiveInfo > 0
  }

  // What is on

  private onReconnected(): void {
    for (const button of this.buttons) button.initButton()
    this.updateActButtonStatus()
    this.checkFocusGuide()
  }

  /** A new day brings tasks that have a button of their own. */
  private onQuest(_questId: number, isNew = false): void {
    if (isNew) this.updateActButtonStatus()
  }

  private updateActButtonStatus(): void {
    for (const button of this.buttons) button.follow()
  }

  private checkFocusGuide(): void {
    this.focusGuide.checkFocusGuide()
    this.updateActButtonStatus()
  }

  private updatePopWin(): void {
    this.checkFocusGuide()
    this.updateVipActive()
    if (this.isNeedPopUpWin) this.popups.fill()
  }

  functionBtnOpen(functionId: number): void {
    this.buttons.find(({ btnId }) => btnId === functionId)?.activeBtn()
  }

  /** The VIP picture gets its colours when the player has seen what he gained. */
  private updateVipActive(): void {
    const { vipData } = UserDataMgr
    if (!vipData.vipActiveInfo) return
    this.vipLv.gray = true
    const celebrate = () => {
      const { node } = this.vipLv
      ViewUtil.flyFunction(
        this.node,
        node,
        () =>
          playOnce(node, burst, 'animation2', () => {
            this.vipLv.gray = false
          }),
        true,
      )
      vipData.vipActiveInfo = 0
    }
    WinMgr.showWin(WinMgr.levelUpgradeWin, WinMgr.Hide, new HandlerData(celebrate), true)
  }

  // Chat

  /** Somebody may have written during a battle. */
  private get hasUnreadTalk(): boolean {
    return [true, false].some(ofFriends => SocialDataMgr.instance.hasNewMessage(ofFriends))
  }

  /** Lists of people lead into the chat, too. */
  private onTalkRead(): void {
    if (this.newPrivateChat && !this.hasUnreadTalk) this.newPrivateChat.active = false
  }

  private onChatMsg(_channel: number, _partner: number, message: gamedef.ChatMessage): void {
    const { userId } = GameCore.myUserData
    if (message.sender?.user_id === userId) return
    const isPrivate = message.channel === gameconf.ChatChannelType.ChatChannelPrivate
    const isForPlayer = isPrivate && message.receiver?.user_id === userId
    if (this.newPrivateChat && isForPlayer && !WinMgr.isPopWin(WinMgr.CHAT)) this.newPrivateChat.active = true
    if (!WinMgr.hasPopup) this.chatTicker?.show(message)
  }

  override onDisable(): void {
    this.popups.clear()
  }
}
