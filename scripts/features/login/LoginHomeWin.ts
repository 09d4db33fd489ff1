/*
 * Opens the login and picks its way: a platform ticket, the channel's own kit, the stored token or
 * the phone window. A press on the entry button passes the checks for server status, version,
 * reconnection and minors before one of these ways begins. Answers of the host arrive as events
 * and become an account request, sent through whenConnected. The server's reply is heard here just
 * to refresh the account and greet the player; LoginScene listens to the same reply and leads him
 * on.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { NativeLoginEvent } from '#core/host/NativePhoneApi'
import { ownBattle } from '#core/player/OwnBattle'
import { Clips, type Label, type Node, type Opacity, type Tween, tween } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { BaseButton } from '#ui/controls/buttons/BaseButton'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { askStatus } from './askStatus'
import { whenConnected } from './whenConnected'

export function showServerNotOpen(): void {
  WinMgr.showConfirm(StringUtils.Format(words_ch.serverStartPrompt, GameCore.SeverStartTime))
}

/** The first window: its entry button starts the login that the channel needs. */
export class LoginHomeWin extends BaseWindow {
  override isEntrance = true
  override openingSound = ''
  lbVersionDesc!: Label
  accountLabel!: Label
  tipLoginPhoneOK!: Opacity
  phoneNumber!: Label
  viewAgeClause!: Node
  content!: Label
  btnEntryGame!: BaseButton
  entryText!: Label
  switchAccNode!: Node
  override hideBanner = true
  private greeting: Tween<Opacity> | null = null

  override init(): void {
    const { node: entry } = this.btnEntryGame
    // Phones have no hovering, so a finger on the button plays the clip that the mouse starts
    // elsewhere. A cancelled touch also counts as leaving, or the clip would go on.
    const [over, out] = GameCore.isNative ? ['touch-start', 'touch-end'] : ['mouse-enter', 'mouse-leave']
    entry.on(over, this.holdBtn, this)
    entry.on(out, this.LeaveBtn, this)
    entry.on('touch-cancel', this.LeaveBtn, this)
    // Starts the resting clip, as nothing has left the button yet.
    this.LeaveBtn()
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPACCOUNTAUTH, this.onRespAuthLoginCode, this)
    GameCore.on(NativeLoginEvent.TapTapLogin, this.tapSdkLoginSuccess, this)
    LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.WSQZ_NEWDESK_TIPS)
  }

  holdBtn(): void {
    this.btnEntryGame.node.need(Clips).play('animation', { loop: true })
  }

  LeaveBtn(): void {
    this.btnEntryGame.node.need(Clips).play('loop', { loop: true })
  }

  override async show(): Promise<void> {
    super.show()
    this.switchAccNode.active = GameCore.needSwitchAccount
    // Whoever lost the line amid a battle is one tap away from it.
    if (ownBattle.goesOn) this.entryText.text = words_ch.LoginHomeWin_battle
    this.showAccount()
    this.tipLoginPhoneOK.node.active = false
    this.viewAgeClause.active = false
    if (!GameCore.serverIsStart) showServerNotOpen()
    const version = await GameCore.getVersion()
    // The window may have gone while the version was awaited; then its labels must not be touched.
    if (!this.alive) return
    this.lbVersionDesc.text = version
    // The answer is not used here; handleClickEntry asks again on a press and stops there if a
    // restart is needed.
    GameCore.needRestartForUpdate(version)
  }

  private showAccount(): void {
    this.accountLabel.text = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account) || words_ch.not_logged_in
  }

  async onClickEntryGame(): Promise<void> {
    // Already logged in: a further press shows the loading sign and sends no second request.
    if (GameCore.isLogin) {
      // The lobby takes its time.
      GameCore.showLoading()
      return
    }
    await this.handleClickEntry()
  }

  private async handleClickEntry(): Promise<void> {
    // Asked once per press. If the status is still missing afterwards, the checks below run all
    // the same.
    if (!GameCore.gameStatu) await this.askAgain()
    if (GameCore.needRestartForUpdate(await GameCore.getVersion())) return
    const socket = WebSocketMgr.instance
    // An entry begins a new login, so what is left of a reconnection goes first: an open line is
    // closed, then the state is cleared.
    if (socket.IsReconnect) {
      if (socket.IsConnected) socket.Close()
      socket.clearReconnect()
    }
    // The first case that fits wins, so the order matters. A minor who was sent out sees the
    // notice on any platform, and Steam and Wegame take the ticket even where nativePlatmLogin is
    // set as well. Debugging passes a server that has not started, but not the notice.
    if (!GameCore.serverIsStart && !GameCore.isDebug) showServerNotOpen()
    else if (GameCore.isLoginUnAdults(GameCore.LoginOutCode)) ViewUtil.showPreventAddiction()
    else if (GameCore.isSteam || GameCore.isWegame) this.onPcPlatformLogin()
    else if (GameCore.nativePlatmLogin) this.platformLogin()
    else whenConnected(() => this.officialLogin(), this.btnEntryGame.node)
  }

  /** While the server is updated nobody answers, and then it may want a newer version than this page. */
  private async askAgain(): Promise<void> {
    GameCore.showLoading(false, false, words_ch.login_preparing)
    GameCore.gameStatu = await askStatus()
    GameCore.hideLoading()
  }

  /** With the token of the last login, else by phone. */
  private officialLogin(): void {
    // Without a real name the form comes first, even if a token is stored; the player has to press
    // again afterwards.
    if (!GameCore.myUserData.real_name_status) {
      WinMgr.showWin(WinMgr.authenWin)
      return
    }
    const token = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)
    const account = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)
    // Both the account and the token are needed. When debugging, the phone window opens in any
    // case, so that another account can be chosen.
    if (!account || !token || GameCore.isDebug) {
      WinMgr.showWin(WinMgr.LoginPhoneWin)
      return
    }
    const login_type = LocalDataMgr.getStorageValue(LocalDataMgr.LoginType)
    // The final true marks the token as temporary, as BindInfoWin does for a stored account.
    // Tokens of a platform are sent without it.
    WebSocketMgr.instance.ReqAccountAuth(account, login_type, token, '', '', 0, '', '', true)
    restUntilAnswered(this.btnEntryGame.node)
  }

  /** The channel's own kit asks the player, and answers with a token. */
  private platformLogin(): void {
    // Listening begins before the kit is called, and handleAndroidPlatformLogin takes the listener
    // off again, so a later token event does not log in a second time.
    GameCore.on(GameCore.NOTIFY_NATIVE_ONTOKEN, this.handleAndroidPlatformLogin, this)
    GameCore.showLoading(false, false, words_ch.logining)
    whenConnected(() => GameCore.nativeAPI.login?.())
  }

  private handleAndroidPlatformLogin(account: string, token: string, extra: unknown = ''): void {
    GameCore.hideLoading()
    GameCore.off(GameCore.NOTIFY_NATIVE_ONTOKEN, this.handleAndroidPlatformLogin, this)
    const login_type = GameCore.getAccountLoginType()
    // Extra goes into the place where the TapTap login puts its mac_key; a channel that sends none
    // gives an empty string.
    whenConnected(() => WebSocketMgr.instance.ReqAccountAuth(account, login_type, token, String(extra)))
  }

  private onPcPlatformLogin(): void {
    GameCore.showLoading(false, false, words_ch.logining)
    const host = GameCore.nativeAPI
    // The sign is already up at this point, so a host without tickets must take it down before the
    // error is told.
    if (!host.getToken) {
      GameCore.hideLoading()
      GameCore.addActionInfo(words_ch.pcPlatform_login_error)
      return
    }
    GameCore.on(GameCore.NOTIFY_NATIVE_ONTOKEN, this.handlePcPlatformLogin, this)
    host.getToken()
  }

  /**
   * The counterpart of onPcPlatformLogin: it hides the sign and stops listening before it sends.
   * The id is made a string, as an account is one.
   */
  private handlePcPlatformLogin(openId: string, token: string): void {
    const login_type = GameCore.getAccountLoginType()
    GameCore.hideLoading()
    GameCore.off(GameCore.NOTIFY_NATIVE_ONTOKEN, this.handlePcPlatformLogin, this)
    whenConnected(() => WebSocketMgr.instance.ReqAccountAuth(String(openId), login_type, token))
  }

  private tapSdkLoginSuccess(): void {
    const host = GameCore.nativeAPI
    GameCore.loginType = gamedef.AccountLoginType.ALT_TAP_TAP
    // Token and user are read from the host directly, with no further event to wait for. If either
    // is missing, or the user has no unionid, nothing is sent.
    const token = host.getToken?.()
    const user = host.getUserInfo?.()
    if (!token || !user?.unionid) return
    whenConnected(() =>
      WebSocketMgr.instance.ReqAccountAuth(
        user.unionid!,
        gamedef.AccountLoginType.ALT_TAP_TAP,
        token.access_token,
        token.mac_key,
        host.taptapGetAdultToken?.(),
        host.taptapGetAge?.(),
      ),
    )
  }

  /**
   * Removing the token makes the next entry ask for a phone number instead of using the old login.
   * The account name stays stored, so its label does not change. The battle is left as well, and
   * the button goes back from its battle text to the usual one.
   */
  changeAccount(): void {
    LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
    GameCore.nativeAPI.logout?.()
    ownBattle.leave()
    this.entryText.text = words_ch.LoginHomeWin_entry
    whenConnected(() => WinMgr.showWin(WinMgr.LoginPhoneWin, WinMgr.Hide))
  }

  onClickAgeNode(): void {
    this.viewAgeClause.active = !this.viewAgeClause.active
    // Filled in at each press and not in show, so it has what globalData holds by then.
    this.content.text = GameCore.globalData.ChirdrenAgreement
  }

  onClickAnnounce(): void {
    WinMgr.showWin(WinMgr.AnnounceWin, WinMgr.Hide)
  }

  private onRespAuthLoginCode({ error_code, real_name_status }: cmsg.CRespAccountAuth): void {
    this.showAccount()
    // The greeting is for a login by phone that succeeded with a registered name; other replies
    // end here, after the label was refreshed.
    if (error_code || !real_name_status || GameCore.loginType !== gamedef.AccountLoginType.ALT_PHONE_SMS) return
    this.phoneNumber.text = `${LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)}, ${words_ch.LoginHomeWin}`
    this.tipLoginPhoneOK.node.active = true
    this.tipLoginPhoneOK.value = 0
    // Lasts 3.6 seconds: 0.3 to appear, 3 to be read and 0.3 to fade. It is kept so that onClose
    // can stop it midway.
    this.greeting = tween(this.tipLoginPhoneOK).to(0.3, { value: 255 }).wait(3).to(0.3, { value: 0 }).start()
  }

  override onClose(): void {
    // Stopped before the rest closes, so that the tween does not go on changing a label of a
    // closed window.
    this.greeting?.stop()
    this.tipLoginPhoneOK.node.active = false
    super.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/homeWin': Parameters<LoginHomeWin['show']>
  }
}
