/*
 * Logs a player in over the game's socket, or collects a phone and a code for binding. Opening the
 * window fills it from stored values and the server's status; the clicks check the input and send
 * through whenConnected, and the answers come back through the handlers that init registers.
 * Requests and answers are tied together only by flags: isWaiting holds back further code
 * requests, and the login buttons stay off until an answer or a lost line. The end of the
 * countdown lies in GameCore.nextTime, so it outlives the window.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { OfficialLoginMark } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox, Label, Node, Timer } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import settings from '#settings'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { PrivacyRichText } from '#ui/controls/labels/PrivacyRichText'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { askStatus } from './askStatus'
import { showServerNotOpen } from './LoginHomeWin'
import { whenConnected } from './whenConnected'

const { AccountLoginType } = gamedef
const { CodeType } = cmsg.CReqSendSmsCode
/**
 * Eleven digits that begin with 13 to 19, with or without +86 or 0086: +8613912345678 passes,
 * 12912345678 does not.
 */
const phonePattern = /^(\+86|0086)?1[3-9]\d{9}$/
const secondsBetweenCodes = 60
const codeLength = 6
const agreed = 'isAgree'
/**
 * Whole seconds, the unit of GameCore.nextTime.
 */
const now = () => Math.floor(Date.now() / 1000)

/** Login by phone and code, or by account and password; it also collects the phone that an account is bound to. */
export class PhoneLoginWin extends BaseWindow {
  override openingSound = ''
  phoneNode!: Node
  pwdNode!: Node
  isCheckToggle!: CheckBox
  agreement!: PrivacyRichText
  editPhone!: EditBox
  editSmsCode!: EditBox
  btnCode!: CommonBtn
  btnLogin!: CommonBtn
  /** A plain account, for debugging. */
  oldBtnLogin!: Node
  bindNode!: Node
  loginTypeNode!: Node
  loginTapNode!: Node
  loginSteamNode!: Node
  editAcc!: EditBox
  editPwd!: EditBox
  btnPwdlogin!: CommonBtn
  lb_pwdLoginPrompt!: Label
  /** Explains the code that the test server takes. */
  testNote!: Node
  webNode!: Node
  override hideBanner = true
  private isBind = false
  /** Proves whose account gets the number, also after a number was refused: then nothing is stored any more. */
  private ownToken = ''
  /**
   * True from the request for a code until it is refused, the line is lost before a countdown, or
   * the countdown ends; clicks meanwhile send nothing.
   */
  private isWaiting = false
  private countdown: Timer | null = null

  override init(): void {
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSENDSMSCODE, this.onRespSmsCode, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPACCOUNTAUTH, this.onRespAuthLoginCode, this)
    // Nobody answers a request whose connection has ended.
    WebSocketMgr.instance.on('close', this.onLineLost, this)
    this.oldBtnLogin.active = GameCore.isDebug
    this.btnLogin.interactable = false
    this.agreement.setWebNode(this.webNode)
  }

  override show(isBind = false): void {
    super.show()
    this.clickBack()
    this.isBind = isBind
    this.ownToken = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.GameToken)
    this.bindNode.active = isBind
    this.btnLogin.labelstring = isBind ? words_ch.phoneLoginBind : words_ch.PhoneLoginWin4
    // The plain account of onClickOldLogin need not look like a phone number, so the box is
    // widened for it.
    if (GameCore.isDebug) {
      this.editPhone.max = 100
      this.editPhone.mode = 'any'
    }
    // Picks up a countdown that began in an earlier window: with nextTime 40 seconds ahead the
    // button starts at 40s.
    if (GameCore.nextTime > now()) this.startTime()
    this.isCheckToggle.selected = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.NEW_LOGIN) === agreed
    if (!GameCore.serverIsStart) showServerNotOpen()
    // The number asked for in binding is the one to be bound, so the stored account is not offered
    // there.
    if (!isBind) this.fillInAccount()
    void this.explainCode()
    // A mark is the position of a bit: mark 2 is looked up as 1 << 2, which is 4.
    const allows = (mark: OfficialLoginMark) => (GameCore.offcialLoginMark & (1 << mark)) !== 0
    this.loginTypeNode.active = GameCore.isOfficialMobile && GameCore.offcialLoginMark > 0
    this.loginTapNode.active = allows(OfficialLoginMark.tap)
    this.loginSteamNode.active = allows(OfficialLoginMark.acc)
  }

  /**
   * The login type stored with the account decides which box it belongs in; an account of another
   * type, such as Steam, goes into neither.
   */
  private fillInAccount(): void {
    const account = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.Account)
    const type = LocalDataMgr.getStorageValue(LocalDataMgr.LoginType)
    if (type === AccountLoginType.ALT_CLIENT) this.editAcc.text = account
    else if (type === AccountLoginType.ALT_NONE || type === AccountLoginType.ALT_PHONE_SMS)
      this.editPhone.text = account
  }

  /** Nobody is sent one that he could type. On a bad line the login has begun without knowing so. */
  private async explainCode(): Promise<void> {
    this.testNote.active = false
    // Asks only while no status is known. The window may be closed during the wait, so alive is
    // looked at before any node is touched.
    GameCore.gameStatu ??= await askStatus()
    if (!this.alive || !GameCore.gameStatu?.TakesAnyCode) return
    this.testNote.active = true
    // Suggestions go into empty boxes only, so an account from fillInAccount stays.
    if (!this.editPhone.text) this.editPhone.suggest(settings.testPhone)
    if (!this.editSmsCode.text) this.editSmsCode.suggest('123456')
    // The suggested code is long enough, so the login button comes on without any typing.
    this.textChange()
  }

  // Phone and code

  onClickPhoneCode(): void {
    if (!this.isWaiting && this.phoneIsReady()) this.sendCode()
  }

  /** Whether the player has agreed and typed a number; if not, he is told. */
  private phoneIsReady(): boolean {
    // Consent comes first: whoever lacks both is told only of that.
    let missing = ''
    if (!this.isCheckToggle.selected) missing = words_ch.PhoneLoginWin1
    else if (!phonePattern.test(this.editPhone.text)) missing = words_ch.PhoneLoginWin2
    if (missing) GameCore.addActionInfo(missing)
    return !missing
  }

  private sendCode(): void {
    // Number drops the plus sign and leading zeros, so +8613912345678 and 008613912345678 both
    // become 8613912345678. The pattern was tested before, so NaN cannot come out.
    const phone = String(Number(this.editPhone.text))
    if (!GameCore.serverIsStart && !GameCore.globalData.whiteList.includes(phone)) {
      showServerNotOpen()
      return
    }
    // Set before the connection is there, so that clicks during the wait do not queue further
    // requests.
    this.isWaiting = true
    const type = this.isBind ? CodeType.BIND_PHONE : CodeType.LOGIN
    whenConnected(() => WebSocketMgr.instance.ReqSmsCode(phone, type))
  }

  private onRespSmsCode({ error_code, phone_number }: cmsg.CRespSendSmsCode): void {
    if (error_code) {
      this.btnCode.interactable = true
      this.isWaiting = false
      return
    }
    GameCore.addActionInfo(words_ch.send_code_success)
    this.editPhone.text = phone_number
    // The button is off while a countdown runs; another answer must not start it over.
    if (!this.btnCode.interactable) return
    GameCore.nextTime = now() + secondsBetweenCodes
    this.startTime()
  }

  /**
   * A running countdown keeps its hold on the code button, and tick frees it at the end. The login
   * button follows the code's length again, so five characters leave it off.
   */
  private onLineLost(): void {
    if (this.btnCode.interactable) this.isWaiting = false
    this.btnPwdlogin.interactable = true
    this.textChange()
  }

  /**
   * Stops the earlier timer so that two never tick side by side; the direct tick shows the seconds
   * at once and not a second later.
   */
  private startTime(): void {
    this.btnCode.interactable = false
    this.countdown?.stop()
    this.countdown = this.schedule(() => this.tick(), 1)
    this.tick()
  }

  /** The wait goes on while the player reads the code in another app. */
  private tick(): void {
    // Worked out from the clock at each tick, so missed ticks do no harm: nextTime 1060 at 1020
    // gives 40s. At 0 the button still reads 0s and comes back on the tick after.
    const left = GameCore.nextTime - now()
    // It is longer only where the device's clock was set back meanwhile.
    if (left >= 0 && left <= secondsBetweenCodes) {
      this.btnCode.labelstring = `${left}s`
      return
    }
    this.countdown?.stop()
    this.btnCode.interactable = true
    this.btnCode.labelstring = words_ch.PhoneLoginWin8
    this.isWaiting = false
  }

  textChange(): void {
    this.btnLogin.interactable = this.editSmsCode.text.length >= codeLength
  }

  /**
   * In binding nothing is sent from here: the number, the code and ownToken go to the confirming
   * window, and this one is not closed.
   */
  onClickEntryGame(): void {
    if (!this.phoneIsReady()) return
    const { text: phone } = this.editPhone
    const { text: code } = this.editSmsCode
    if (code.length < codeLength) GameCore.addActionInfo(words_ch.PhoneLoginWin7)
    else if (this.isBind) WinMgr.showWin(WinMgr.bindInfoWin, WinMgr.None, phone, code, this.ownToken)
    else this.handleEntryGame()
  }

  /**
   * The button goes off with the request; onRespAuthLoginCode or onLineLost brings it back.
   */
  private handleEntryGame(): void {
    this.btnLogin.interactable = false
    this.loginLogin(this.editPhone.text, AccountLoginType.ALT_PHONE_SMS, this.editSmsCode.text)
  }

  private loginLogin(account: string, login_type: gamedef.AccountLoginType, token: string): void {
    whenConnected(() => WebSocketMgr.instance.ReqAccountAuth(account, login_type, token))
  }

  private onRespAuthLoginCode({ error_code }: cmsg.CRespAccountAuth): void {
    if (!this.alive) return
    // Both buttons, because the handler does not look at which of the two logins was answered.
    this.btnLogin.interactable = true
    this.btnPwdlogin.interactable = true
    if (!error_code) this.onClose()
  }

  onClickAgree(): void {
    this.isCheckToggle.selected = !this.isCheckToggle.selected
    if (this.isCheckToggle.selected) {
      LocalDataMgr.setStrogeValueByKey(LocalDataMgr.NEW_LOGIN, agreed)
      // Whoever was told to agree has done so.
      GameCore.clearActionInfo()
    } else LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.NEW_LOGIN)
  }

  // Other ways in

  clickTapLogin(): void {
    const host = GameCore.nativeAPI
    // A host without getToken has no such login; loginType must then stay as it was.
    if (!host.getToken) return
    GameCore.loginType = AccountLoginType.ALT_TAP_TAP
    if (host.getToken() && host.getUserInfo?.()) host.taptapAntiAddictionLogin?.()
    else host.reqlogin?.()
    this.onClose()
  }

  clickAccPwdLogin(): void {
    this.phoneNode.active = false
    this.pwdNode.active = true
    // The account may have been filled in already, so the prompt is brought into line with what
    // the boxes hold.
    this.onAccPwdChanged()
  }

  clickBack(): void {
    this.phoneNode.active = true
    this.pwdNode.active = false
  }

  /**
   * An empty box counts as not begun and raises no prompt here; clickPwdLogin does refuse it.
   */
  onAccPwdChanged(): void {
    const short = (box: EditBox, least: number) => box.text.length > 0 && box.text.length < least
    this.lb_pwdLoginPrompt.node.active =
      short(this.editAcc, GameCore.ACC_MIN_LEN) || short(this.editPwd, GameCore.PWD_MIN_LEN)
  }

  clickPwdLogin(): void {
    const { text: account } = this.editAcc
    const { text: password } = this.editPwd
    if (account.length < GameCore.ACC_MIN_LEN || password.length < GameCore.PWD_MIN_LEN) {
      this.lb_pwdLoginPrompt.node.active = true
      return
    }
    this.btnPwdlogin.interactable = false
    this.loginLogin(account, AccountLoginType.ALT_CLIENT, password)
  }

  onClickOldLogin(): void {
    if (!this.editPhone.text) return
    this.btnLogin.interactable = false
    this.loginLogin(this.editPhone.text, AccountLoginType.ALT_NONE, '')
  }

  clickShowFaq(): void {
    WinMgr.showWin(WinMgr.bindDescWin)
  }

  /**
   * Giving up ends the connection too, whereas a successful login closes the window alone and goes
   * on using the line.
   */
  clickClose(): void {
    WebSocketMgr.instance.Close()
    this.onClose()
  }
}

/**
 * Takes the arguments from show itself, so a changed signature reaches this entry without an edit.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/loginPhoneWin': Parameters<PhoneLoginWin['show']>
  }
}
