import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { restOfGame } from '#core/restOfGame'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import { SceneBase } from '#ui/scene/SceneBase'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'
import { askStatus } from './askStatus'

/** After these failures the stored token is still good. */
const filterTokenCode = [3003, 3004, 3005, 3006]
/** A Steam account without a login name. */
const notBound = 3025

/** A fast line brings the player on before. */
const secondsUntilSign = 1

/** From the server's status to the request for its time; then the player's data decides where to go. */
export class LoginScene extends SceneBase {
  protected override _bgMusicName = ['login']
  protected override _bgUrl = 'bg/sky'

  /** Who is let in, while the game itself has not come. */
  private entering = 0

  override start(): void {
    super.start()
    if (!this.isTargetScene) return
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPACCOUNTAUTH, this.onAccountAuthResp, this)
    socket.on(ProtoBufId.CMSG_CRESPLOGIN, this.onLoginResp, this)
    socket.on(ProtoBufId.CMSG_CRESPSETREALNAME, this.onSuccessRealName, this)
    socket.on('close', this.onLineLost, this)
    socket.on('error', this.endWait, this)
    GameCore.showLoading(false, false, words_ch.login_preparing)
    askStatus().then(status => {
      GameCore.gameStatu = status
      if (this.alive) this.openHome()
    })
  }

  /** The home window always lies here, and does not say that the player is on his way. */
  override showComing(): void {
    GameCore.showLoading()
  }

  private openHome(): void {
    GameCore.hideLoading()
    WinMgr.showWin(WinMgr.homeWin)
    if (GameCore.isLoginUnAdults(GameCore.LoginOutCode)) ViewUtil.showPreventAddiction()
    else if (GameCore.isPlatformExit) GameCore.showExitConfirm()
    else if (GameCore.LoginOutCode) this.tellWhy()
  }

  /** Whoever was sent out may not be looking: it stays until it was read. */
  private tellWhy(): void {
    WinMgr.showConfirm(GameCore.getErrorMsg(GameCore.LoginOutCode), { btnName: words_ch.confirm })
    GameCore.LoginOutCode = 0
  }

  private onAccountAuthResp(reply: cmsg.CRespAccountAuth): void {
    GameCore.account_test = reply.input_account
    GameCore.loginUser_Id = reply.user_id
    if (reply.error_code) {
      this.onLoginFaild(reply.error_code)
      // A form over the notice for minors would hide it, and let nobody in.
      if (GameCore.isLoginUnAdults(reply.error_code)) return
      const byPhone = GameCore.loginType === gamedef.AccountLoginType.ALT_PHONE_SMS
      if (GameCore.isOfficialPlatform && byPhone && !WinMgr.isPopWinShow(WinMgr.LoginPhoneWin)) {
        WinMgr.showWin(WinMgr.LoginPhoneWin)
      }
      return
    }
    if (reply.need_bind_phone) {
      // The same window, this time for the number to bind: it cannot be asked for while it is open.
      WinMgr.closeTargetWin(WinMgr.LoginPhoneWin)
      WinMgr.showWin(WinMgr.LoginPhoneWin, WinMgr.None, true)
      return
    }
    GameCore.myUserData.real_name_status = reply.real_name_status
    if (reply.real_name_status) this.enter(reply.user_id)
    else if (GameCore.isOfficialPlatform) WinMgr.showWin(WinMgr.authenWin)
  }

  private onSuccessRealName({ error_code }: cmsg.CRespSetRealName): void {
    if (error_code) this.onAuthFaild(error_code)
    else this.enter(GameCore.loginUser_Id)
  }

  /** The game may still be on its way, and his data takes several answers: on a slow line the player reads that he is, too. */
  private enter(user_id: number): void {
    this.entering = user_id
    const tell = () => GameCore.showLoading(false, false, words_ch.logining)
    // Anew each time: it gives up on a server that does not answer, and that one has not been asked yet.
    const waiting = this.schedule(tell, secondsUntilSign)
    restOfGame.when(() => {
      waiting.stop()
      if (this.entering !== user_id) return
      this.entering = 0
      WebSocketMgr.instance.ReqLogin(user_id)
      this.after(secondsUntilSign, tell)
    })
  }

  /** While only the game itself was awaited, nothing was asked that would tell him. */
  private onLineLost(): void {
    if (this.entering) GameCore.tellOnArrival(words_ch.socket_error)
    this.endWait()
  }

  /** The player can try again, or does something else first. */
  private endWait(): void {
    this.entering = 0
    this.stopTimers()
    GameCore.hideLoading()
  }

  private onLoginResp({ error_code }: cmsg.CRespLogin): void {
    if (error_code) this.onLoginFaild(error_code)
    else WebSocketMgr.instance.ReqServerTime()
  }

  private onLoginFaild(code: number): void {
    this.endWait()
    if (GameCore.isLoginUnAdults(code)) {
      ViewUtil.showPreventAddiction()
      return
    }
    if (this.needClearToken(code)) LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.GameToken)
    if (code === notBound) WinMgr.showWin(WinMgr.steamBindWin)
  }

  private needClearToken(code: number): boolean {
    return !filterTokenCode.includes(code)
  }

  private onAuthFaild(code: number): void {
    this.endWait()
    if (GameCore.isLoginUnAdults(code)) ViewUtil.showPreventAddiction()
  }
}
