/*
 * Runs the settings window: it shows who is playing, opens the tabs that the moment allows and
 * switches between their pages. show fills in the player, hooks the listeners and starts the tab
 * group; onTabChanged then turns pages on and off and has updateCommonButton decide which buttons
 * fit. Leaving goes through onLogout, which closes the connection in the lobby, walks out at once
 * for a spectator and asks a player first. That question is kept, because the player's role may
 * die while it is open.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { leaveBattle } from '#battle/state/leaveBattle'
import type { Trait } from '#battle/state/roles/RoleTraits'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Label, Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabData, TabGroup } from '#ui/controls/choices/TabGroup'
import { agreementPage, privacyPage } from '#ui/controls/labels/PrivacyRichText'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { ConfirmWin } from '#ui/windows/ConfirmWin'
import { WinMgr } from '#ui/windows/WinMgr'
import { BattleSettings } from './BattleSettings'
import type { GiftCode } from './GiftCode'
import { SteamBindView } from './SteamBindView'

/**
 * These values go into the tab data and come back with onTabChanged, so pages are matched by value
 * and not by position in the strip.
 */
const Tab = { setting: 1, gamesetting: 2, cdkey: 3, bindAccInfo: 4 }

/** Sounds, battles and gift codes; the way out of a battle and of the account. */
export class GameSettingWin extends BaseWindow {
  override hideBanner = true
  override isAside = true
  override isOverLessons = true
  tabGroup!: TabGroup
  lobbySetting!: Node
  gameSetView!: Node
  cdKeyNode!: GiftCode
  /** Head, name and number; they make room for the way to give up. */
  player!: Node
  userHead!: UserHeadComp
  userName!: Label
  userId!: Label
  quitNode!: CommonBtn
  surrenderNode!: CommonBtn
  privacy_node!: Node
  private account: SteamBindView | null = null
  private question: Node | null = null

  /** On the first tab, or on that of the value. */
  override show(tab = Tab.setting): void {
    super.show()
    const { baseInfo, userId } = GameCore.myUserData
    this.userHead.avatar = baseInfo?.avatar_data
    this.userName.text = baseInfo?.nickname ?? ''
    this.userId.text = `ID:${userId}`
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPCHANGEACCOUNTPWD, this.onChangePwdResp, this)
    const tabs = this.openTabs()
    // A tab that is not open now gives -1, which Math.max turns into 0: asking for cdkey during a
    // battle lands on the first tab.
    this.tabGroup.init(
      tabs,
      Math.max(
        0,
        tabs.findIndex(({ value }) => value === tab),
      ),
      false,
    )
    this.gameSetView.need(BattleSettings).initGameBgSetting()
    BattleMgr.selfRole?.on('changed', this.onOwnRole, this)
  }

  /**
   * The early returns cut the list short: before the guide is finished there is just setting, in a
   * battle also gamesetting, in the lobby cdkey too, and bindAccInfo on Steam alone.
   */
  private openTabs(): TabData[] {
    const tabs = [{ label: words_ch.setting_tab_1, value: Tab.setting, sign: 'kit/glyph_cog' }]
    if (!this.isTaught) return tabs
    tabs.push({ label: words_ch.setting_tab_2, value: Tab.gamesetting, sign: 'kit/glyph_poker-hand' })
    if (GameCore.isInGame) return tabs
    tabs.push({ label: words_ch.setting_tab_3, value: Tab.cdkey, sign: 'kit/glyph_present' })
    if (GameCore.isSteam) tabs.push({ label: words_ch.setting_tab_4, value: Tab.bindAccInfo, sign: 'kit/glyph_person' })
    return tabs
  }

  private get isTaught(): boolean {
    return UserDataMgr.guideData.isFinishAll
  }

  private onTabChanged(tab: number): void {
    this.lobbySetting.active = tab === Tab.setting
    this.gameSetView.active = tab === Tab.gamesetting
    this.cdKeyNode.node.active = tab === Tab.cdkey
    if (tab === Tab.cdkey) this.cdKeyNode.reset()
    // Made on the first visit and kept for later ones; if the prefab gave nothing, account stays
    // null and the next visit tries again.
    if (tab === Tab.bindAccInfo) this.account ??= this.openAccount()
    if (this.account) this.account.node.active = tab === Tab.bindAccInfo
    this.updateCommonButton(tab)
  }

  private openAccount(): SteamBindView | null {
    const page = createPrefabNode('prefabs/win/setting/steamBindView')
    if (!page) return null
    this.lobbySetting.parent!.addChild(Object.assign(page, { x: 70, y: -10 }))
    return page.need(SteamBindView)
  }

  private onChangePwdResp({ error_code }: cmsg.CRespChangeAccountPwd): void {
    // A refusal leaves the form as it was filled.
    if (error_code > 0) return
    GameCore.addActionInfo(words_ch.steam_change_pwd_success)
    this.account?.onChangeSuccess()
  }

  private updateCommonButton(tab: number): void {
    const { isInGame } = GameCore
    const self = BattleMgr.selfRole
    const isPlaying = isInGame && !TableDataMgr.isSpectator && !!self && !self.isDead
    this.quitNode.node.active = this.isTaught && tab !== Tab.cdkey
    this.quitNode.labelstring = isInGame ? words_ch.quit_game : words_ch.logout
    const canSurrender = isPlaying && !!TableDataMgr.gameModeData?.IsOpenSurrender
    this.surrenderNode.node.active = canSurrender
    this.player.y = canSurrender ? 60 : 0
    this.privacy_node.active = !isInGame && this.isTaught
  }

  /** Who has fallen has nothing to give up, and leaves without running away. */
  private onOwnRole(trait: Trait): void {
    if (trait !== 'dead') return
    this.updateCommonButton(this.tabGroup.selectedValue)
    // An open question gets new words and buttons in place, since wayOut now finds the role dead.
    // The check of alive passes over a question that is already gone.
    if (this.question?.alive) this.question.need(ConfirmWin).show(...this.wayOut())
  }

  onLogout(): void {
    if (!GameCore.isInGame) {
      LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
      WebSocketMgr.instance.Close()
    } else if (TableDataMgr.isSpectator) leaveBattle()
    else this.question = WinMgr.showConfirm(...this.wayOut())
  }

  /**
   * Arguments for ConfirmWin.show, built afresh at each call, so that onLogout and onOwnRole ask
   * the same question for the state of the moment. A living player sees the mode's own warning if
   * the texts have one, otherwise the general one. Both answers close this settings window;
   * leaving goes on to leaveBattle.
   */
  private wayOut(): Parameters<ConfirmWin['show']> {
    const isDead = BattleMgr.selfRole?.isDead ?? false
    const ofMode = word(`escape_prompt_${TableDataMgr.instance.gameMode}`)
    const leave = () => {
      this.onClose()
      leaveBattle()
    }
    return [
      isDead ? words_ch.leave_prompt : (ofMode ?? words_ch.escape_prompt),
      { btnName: isDead ? words_ch.leave : words_ch.escape, callback: leave },
      { btnName: words_ch.cancel, callback: () => this.onClose() },
      false,
    ]
  }

  showUserProtocol(): void {
    GameCore.currentScene?.openWeb(agreementPage)
  }

  showPricacy(): void {
    GameCore.currentScene?.openWeb(privacyPage)
  }

  clickSurrender(): void {
    this.onClose()
    WinMgr.showWin(WinMgr.surrenderWin)
  }
}

/**
 * Ties the prefab path to the arguments of show, so code typed by WindowArgs knows of the optional
 * tab number.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/setting/gameSettingWin': Parameters<GameSettingWin['show']>
  }
}
