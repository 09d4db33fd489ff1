/*
 * Shows the bound account and lets the player enter a new password for it twice. ask switches
 * between the button and the form and empties the form both ways. The confirm button stays off
 * until compare finds two equal entries of sufficient length, and a change to the first entry
 * turns it off again.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type EditBox, type Label, type Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'

/** The account that a player of Steam has with the game itself, and a new password for it. */
export class SteamBindView extends Component {
  lb_account!: Label
  changeBtnNode!: Node
  changePwdNode!: Node
  pwd_editbox!: EditBox
  pwd_confirm_editbox!: EditBox
  confirmBtn!: CommonBtn
  lb_pwd_prompt!: Label

  override onLoad(): void {
    this.lb_account.text = GameCore.user_bind_acc
  }

  clickModify(): void {
    this.ask(true)
  }

  onChangeSuccess(): void {
    this.ask(false)
  }

  private ask(isChanging: boolean): void {
    this.changePwdNode.active = isChanging
    this.changeBtnNode.active = !isChanging
    this.pwd_editbox.text = this.pwd_confirm_editbox.text = this.lb_pwd_prompt.text = ''
    this.confirmBtn.interactable = false
  }

  onPwdChanged(): void {
    this.lb_pwd_prompt.text = ''
    this.confirmBtn.interactable = false
  }

  onPwdEnd(): void {
    // Both fields pass through the same filter, so compare sees like with like. An empty entry
    // gets no prompt here, a short one does at once.
    const text = StringUtils.lettersAndDigits(this.pwd_editbox.text)
    this.pwd_editbox.text = text
    this.confirmBtn.interactable = false
    if (text.length >= GameCore.PWD_MIN_LEN) this.compare()
    else if (text) this.lb_pwd_prompt.text = words_ch.steam_bind_pwd_wrong
  }

  onPwdConfirmChanged(): void {
    this.pwd_confirm_editbox.text = StringUtils.lettersAndDigits(this.pwd_confirm_editbox.text)
    this.compare()
  }

  private compare(): void {
    const { text } = this.pwd_editbox
    const isSame = text === this.pwd_confirm_editbox.text
    const isLong = text.length >= GameCore.PWD_MIN_LEN
    this.confirmBtn.interactable = isSame && isLong
    // With a minimum of 6: an empty first entry shows nothing, abc twice is too short, and abcdef
    // against abcdeg is a mismatch.
    if (!text || (isSame && isLong)) this.lb_pwd_prompt.text = ''
    else this.lb_pwd_prompt.text = isSame ? words_ch.steam_bind_pwd_wrong : words_ch.steam_bind_pwd_wrong2
  }

  clickConfirm(): void {
    // The second entry is the one sent; it equals the first whenever compare has enabled the
    // button.
    const { text } = this.pwd_confirm_editbox
    if (text.length >= GameCore.PWD_MIN_LEN) WebSocketMgr.instance.ReqChangeAccountPwd(text)
  }
}
