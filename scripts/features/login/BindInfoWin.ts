/*
 * Shows which account a phone number will be bound to and, once confirmed, sends both to the
 * server. On the desktop platforms the name and the ticket come from the host as events; elsewhere
 * the account is the stored one and the token is that given to show. Both ways meet in bind, which
 * sends when there is a connection and closes the window.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Label } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { whenConnected } from './whenConnected'

/** Gives an account the phone number that was typed before. */
export class BindInfoWin extends BaseWindow {
  override openingSound = ''
  lbAccount!: Label
  lbRailname!: Label
  lbRailid!: Label
  override hideBanner = true
  private phoneNum = ''
  private code = ''
  private ownToken = ''

  override show(phone: string, code: string, ownToken = ''): void {
    super.show()
    this.phoneNum = phone
    this.code = code
    this.ownToken = ownToken
    this.lbAccount.text = StringUtils.Format(words_ch.bind_account_label, phone)
    this.lbRailid.node.active = this.isOfPlatform
    if (!this.isOfPlatform) {
      this.lbRailname.text = StringUtils.Format(
        words_ch.bind_current_label,
        LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account),
      )
      return
    }
    this.lbRailid.text = StringUtils.Format(words_ch.bind_railid_label, GameCore.pcPlatformOpenId)
    // Both listeners stand before the host is asked, so even an immediate answer finds them.
    GameCore.on(GameCore.NOTIFY_PLATFORM_NAME, this.onName, this)
    GameCore.on(GameCore.NOTIFY_NATIVE_ONTOKEN, this.onToken, this)
    GameCore.nativeAPI.getSDKUserInfo?.()
  }

  /** The desktop platforms vouch for their players with a ticket; all others have the token of their login. */
  private get isOfPlatform(): boolean {
    return GameCore.isSteam || GameCore.isWegame
  }

  private onName(name: string): void {
    this.lbRailname.text = StringUtils.Format(words_ch.bind_railname_label, name)
  }

  clickConfirm(): void {
    if (!this.isOfPlatform) {
      const account = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)
      // The token is the one show received, marked as temporary; the ticket of a platform goes out
      // unmarked.
      this.bind(account, GameCore.loginType, this.ownToken, true)
      return
    }
    const host = GameCore.nativeAPI
    if (!host.getToken) {
      GameCore.addActionInfo(words_ch.pcPlatform_login_error)
      return
    }
    // The sign stays while the ticket is awaited. onToken does not take it away; onDestroy does,
    // when the window goes.
    GameCore.showLoading()
    host.getToken()
  }

  private onToken(openId: string, token: string): void {
    this.bind(String(openId), GameCore.getAccountLoginType(), token, false)
  }

  private bind(account: string, type: gamedef.AccountLoginType, token: string, isTemporary: boolean): void {
    // Read before the wait: the request may go out after the window has closed, and still carries
    // the values of this press.
    const { phoneNum, code } = this
    whenConnected(() =>
      WebSocketMgr.instance.ReqAccountAuth(account, type, token, '', '', 0, phoneNum, code, isTemporary),
    )
    this.onClose()
  }

  override onDestroy(): void {
    super.onDestroy()
    GameCore.hideLoading()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/bindInfoWin': Parameters<BindInfoWin['show']>
  }
}
