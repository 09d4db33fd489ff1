/*
 * Fills one row of the mail list and keeps its remaining time current. `refreshUI` draws the row
 * from its mail and ends with `onTick`, so the time is right at once; from then on the second tick
 * renews that one label.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { Label, Node, Sprite } from '#engine'
import { gamedef } from '#schema/messages'
import { DataRow } from '#ui/lists/DataRows'
import { hasGift, lifetimeOf } from './mailTexts'

/** A mail in the list. */
export class MailItemComp extends DataRow<gamedef.Mail> {
  selectedNode!: Node
  bgSp!: Sprite
  title!: Label
  senderLabel!: Label
  remainTimeLabel!: Label
  receiveTimeLabel!: Label
  newIcon!: Sprite
  rewardNode!: Node
  /**
   * A layout may have no envelope; `refreshUI` then passes over it.
   */
  envelope: Sprite | null = null

  override onLoad(): void {
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
  }

  override refreshUI(): void {
    const mail = this.data
    this.selectedNode.active = this.selected
    const isSystem = mail.mail_type === gamedef.MailType.MAIL_TYPE_SYS
    this.title.text = StringUtils.formatName(mail.subject)
    const time = DateUtils.formatDateStringFull(mail.send_time)
    // Beside the days that are left a phone has room for the day only.
    this.receiveTimeLabel.text = GameCore.isNative ? time.split(' ')[0]! : time
    // Whatever is not a system mail gets the second wording, guild letters included.
    this.senderLabel.text = isSystem ? words_ch.mail_send_sys : words_ch.mail_send_friend
    this.bgSp.picture = `popup/mail/bg_diban_0${mail.is_read ? 2 : 1}`
    if (this.envelope) this.envelope.picture = `mail/${mail.is_read ? 'opened' : 'sealed'}`
    const isNew = !mail.is_read
    // One icon serves two signs, and a gift comes before news: a mail that was read but still
    // holds a gift shows the warning. With neither the icon is hidden, whatever picture the next
    // line gives it.
    this.newIcon.node.active = hasGift(mail) || isNew
    this.newIcon.picture = (hasGift(mail) ? GameCore.getWarningIcon() : GameCore.getNewIcon())?.path ?? ''
    this.rewardNode.active = mail.items.length > 0
    this.onTick()
  }

  private onTick(): void {
    this.remainTimeLabel.text = lifetimeOf(this.data, !GameCore.isNative)
  }
}
