/*
 * Checks a login name and a password typed twice, and sends them along with the Steam identity.
 * While the player types, the handlers clear old prompts; when he leaves a box, they write the
 * cleaned text back and set _accOk or _pwdOk, which updateCanBind turns into marks and the state
 * of the button. Only the confirming box can set _pwdOk, so it has to be finished after the
 * password.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { EditBox, Label, Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { whenConnected } from './whenConnected'

/** Gives a Steam account a login name and a password of its own. */
export class SteamBindWin extends BaseWindow {
  override openingSound = ''
  acc_editbox!: EditBox
  pwd_editbox!: EditBox
  pwd_confirm_editbox!: EditBox
  lb_acc_prompt!: Label
  lb_pwd_prompt!: Label
  stat_acc!: Sprite
  stat_pwd!: Sprite
  btn_confirm!: CommonBtn
  override hideBanner = true
  private _accOk = false
  private _pwdOk = false

  override show(): void {
    super.show()
    this.updateCanBind()
  }

  private updateCanBind(): void {
    // An empty box carries no mark; otherwise the flag picks the picture.
    const mark = (sprite: Sprite, box: EditBox, ok: boolean) => {
      sprite.node.active = box.text.length > 0
      sprite.picture = `login/loginUI/${ok ? 'yes' : 'no'}`
    }
    mark(this.stat_acc, this.acc_editbox, this._accOk)
    mark(this.stat_pwd, this.pwd_confirm_editbox, this._pwdOk)
    this.btn_confirm.interactable = this._accOk && this._pwdOk
  }

  private firstAccIsLellgal(text: string): boolean {
    return /^[A-Za-z]/.test(text)
  }

  onAccChanged(): void {
    this.lb_acc_prompt.text = ''
    // Judges the cleaned text, as onAccEnd does, so both come to the same verdict on the first
    // letter.
    const text = StringUtils.lettersAndDigits(this.acc_editbox.text)
    if (!text || this.firstAccIsLellgal(text)) return
    this._accOk = false
    this.lb_acc_prompt.text = words_ch.steam_bind_acc_wrong1
  }

  onAccEnd(): void {
    const text = StringUtils.lettersAndDigits(this.acc_editbox.text)
    this.acc_editbox.text = text
    this._accOk = text.length >= GameCore.ACC_MIN_LEN && this.firstAccIsLellgal(text)
    if (text && text.length < GameCore.ACC_MIN_LEN) this.lb_acc_prompt.text = words_ch.steam_bind_acc_wrong2
    this.updateCanBind()
  }

  onPwdChanged(): void {
    this.lb_pwd_prompt.text = ''
  }

  onPwdEnd(): void {
    // A password that was edited voids the earlier confirmation: the confirming box must be
    // finished again, even if both texts still match.
    this._pwdOk = false
    const text = StringUtils.lettersAndDigits(this.pwd_editbox.text)
    this.pwd_editbox.text = text
    if (text && text.length < GameCore.PWD_MIN_LEN) this.lb_pwd_prompt.text = words_ch.steam_bind_pwd_wrong
    this.updateCanBind()
  }

  onPwdConfirmEnd(): void {
    const text = StringUtils.lettersAndDigits(this.pwd_confirm_editbox.text)
    this.pwd_confirm_editbox.text = text
    const same = text === this.pwd_editbox.text
    const long = text.length >= GameCore.PWD_MIN_LEN
    // A mismatch is told before a short length, and an empty box gets no prompt.
    if (text && !same) this.lb_pwd_prompt.text = words_ch.steam_bind_pwd_wrong2
    else if (text && !long) this.lb_pwd_prompt.text = words_ch.steam_bind_pwd_wrong
    this._pwdOk = same && long
    this.updateCanBind()
  }

  clickBind(): void {
    // onAccChanged can clear _accOk while the button is still on, so the flags decide here once
    // more.
    if (!this._accOk || !this._pwdOk) return
    const bind_login_name = this.acc_editbox.text
    const bind_login_pwd = this.pwd_confirm_editbox.text
    const { pcPlatformOpenId: id, NativeToken: ticket } = GameCore
    if (!id) {
      GameCore.addActionInfo(words_ch.pcPlatform_login_error)
      return
    }
    const type = gamedef.AccountLoginType.ALT_STEAM
    // The values were read at the click, so the request carries them even if the connection takes
    // a while. The window closes without waiting for the answer.
    whenConnected(() =>
      WebSocketMgr.instance.ReqAccountAuth(id, type, ticket, '', '', 0, '', '', false, bind_login_name, bind_login_pwd),
    )
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/login/steamBindWin': Parameters<SteamBindWin['show']>
  }
}
