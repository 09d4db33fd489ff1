import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import { hasGift, lifetimeOf } from './mailTexts'

/** A mail in the list. */
export class MailItemComp extends Component {
  selectedNode!: Node
  bgSp!: Sprite
  title!: Label
  senderLabel!: Label
  remainTimeLabel!: Label
  receiveTimeLabel!: Label
  newIcon!: Sprite
  rewardNode!: Node
  envelope: Sprite | null = null
  private _mailId = 0
  private _selected = false

  protected get mail(): gamedef.Mail | undefined {
    return UserDataMgr.mailData.getMail(this._mailId)
  }

  get mailId(): number {
    return this._mailId
  }
  set mailId(mailId: number) {
    this._mailId = mailId
    const { mail } = this
    if (mail) this.redraw(mail)
  }

  protected redraw(mail: gamedef.Mail): void {
    const isSystem = mail.mail_type === gamedef.MailType.MAIL_TYPE_SYS
    this.title.text = StringUtils.formatName(mail.subject)
    this.receiveTimeLabel.text = DateUtils.formatDateStringFull(mail.send_time)
    this.senderLabel.text = isSystem ? words_ch.mail_send_sys : words_ch.mail_send_friend
    this.bgSp.picture = `popup/mail/bg_diban_0${mail.is_read ? 2 : 1}`
    if (this.envelope) this.envelope.picture = `mail/${mail.is_read ? 'opened' : 'sealed'}`
    const isNew = !mail.is_read
    this.newIcon.node.active = hasGift(mail) || isNew
    this.newIcon.picture = (hasGift(mail) ? GameCore.getWarningIcon() : GameCore.getNewIcon())?.path ?? ''
    this.rewardNode.active = mail.items.length > 0
    this.onTick()
  }

  onTick(): void {
    if (this.mail) this.remainTimeLabel.text = lifetimeOf(this.mail)
  }

  get selected(): boolean {
    return this._selected
  }
  set selected(selected: boolean) {
    this._selected = selected
    this.selectedNode.active = selected
    if (selected && this.mail && !this.mail.is_read) WebSocketMgr.instance.ReqMailRead(this._mailId)
  }
}
