/*
 * Holds the player's mails by id and works out what the mail warning should show. A notice of new
 * mail only records an id and a type; reqMailList copies that id into askedId and asks with
 * maxMailId, and addMails takes in the answer and settles the notice. The handlers for server
 * messages change the state first, then emit their event and the mail warning, because whoever
 * answers the warning reads needWarning. The mails and the notice are reset separately, by clear
 * and by forgetPlayer.
 */
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { MailClaims } from './MailClaims'

const { MAIL_TYPE_USER } = gamedef.MailType
const { NtfType } = cmsg.CNotifyMailNew

const fromPlayer = (mail: gamedef.Mail) => mail.mail_type === MAIL_TYPE_USER
const unclaimed = (mail: gamedef.Mail) => mail.items.length > 0 && !mail.is_get_item

/** The mailbox. */
export class UserMailData {
  private readonly mails = new Map<number, gamedef.Mail>()
  readonly claims = new MailClaims()
  maxMailId = 0
  /** The server has the mailbox ready. */
  loadOk = false
  private announcedId = 0
  /** Up to here was asked for. What expired since then does not come any more. */
  private askedId = 0
  private announcedType = NtfType.NONE

  // From the server

  init(): void {
    this.reqMailList()
  }

  reqMailList(): void {
    // A notice of type SERVER counts as new mail whatever its id, and addMails does not touch the
    // type, so it has to end here with the request.
    this.announcedType = NtfType.NONE
    this.askedId = this.announcedId
    WebSocketMgr.instance.ReqMail(this.maxMailId)
  }

  handleMailNew(mailId: number, type: cmsg.CNotifyMailNew.NtfType): void {
    this.announcedId = mailId
    this.announcedType = type
    GameCore.emit(GameCore.NOTIFY_NEWMAIL)
    this.warn()
  }

  addMails(mails: readonly gamedef.Mail[]): void {
    const now = GameCore.serverTimeStamp
    const fresh: number[] = []
    for (const mail of mails) {
      // An expire_time of 0 means the mail does not expire. An expired one is skipped before
      // maxMailId is raised, so it does not move the starting point of the next request.
      if (mail.expire_time && mail.expire_time <= now) continue
      // A mail that is already held keeps its object and its state; only ids that were not there
      // before go out as fresh.
      if (!this.mails.has(mail.mail_id)) {
        this.mails.set(mail.mail_id, mail)
        fresh.push(mail.mail_id)
      }
      this.maxMailId = Math.max(this.maxMailId, mail.mail_id)
    }
    // With mail 12 announced and asked for but expired, maxMailId may stay at 9. As 12 <= max(9,
    // 12), the notice still ends; without askedId it would keep the warning lit. A mail 13
    // announced after the request stays pending, unless it came along in the answer.
    if (this.announcedId <= Math.max(this.maxMailId, this.askedId)) this.announcedId = 0
    GameCore.emit(GameCore.NOTIFY_UPDATEMAIL, 0, fresh)
    this.warn()
  }

  updateMailState(notice: cmsg.CNotifyMailUpdateState): void {
    const mail = this.mails.get(notice.mail_id)
    if (!mail) return
    mail.is_read = notice.is_read
    mail.is_get_item = notice.is_get_item
    GameCore.emit(GameCore.NOTIFY_UPDATEMAIL, mail.mail_id)
    this.warn()
  }

  deleteMail(mailId: number): void {
    this.mails.delete(mailId)
    GameCore.emit(GameCore.NOTIFY_DELETEMAIL, mailId)
    this.warn()
  }

  onTick(): void {
    this.claims.onTick()
    const now = GameCore.serverTimeStamp
    for (const { mail_id, expire_time } of this.mailList) if (expire_time && expire_time < now) this.deleteMail(mail_id)
  }

  private warn(): void {
    GameCore.emitWarning(WarningEvent.mail)
  }

  // Questions

  get mailList(): gamedef.Mail[] {
    // A new array each time, so callers may sort it or delete mails while looping; the mail
    // objects themselves are shared with the map.
    return [...this.mails.values()]
  }

  getMail(mailId: number): gamedef.Mail | undefined {
    return this.mails.get(mailId)
  }

  /** Oldest first. */
  getMailByType(type: gamedef.MailType): gamedef.Mail[] {
    return this.mailList.filter(mail => mail.mail_type === type).sort((a, b) => a.send_time - b.send_time)
  }

  get hasNewMail(): boolean {
    return this.announcedId > 0 || this.announcedType === NtfType.SERVER
  }

  /** Letters of other players may stay unread. */
  get needWarning(): boolean {
    return this.unReadCount > 0 || this.unRewardCount > 0 || this.hasNewMail
  }

  get unReadCount(): number {
    return this.mailList.filter(mail => !mail.is_read && !fromPlayer(mail)).length
  }

  /** Letters of other players. */
  get unUserReadCount(): number {
    return this.mailList.filter(mail => !mail.is_read && fromPlayer(mail)).length
  }

  get unRewardCount(): number {
    return this.mailList.filter(unclaimed).length
  }

  hasRewardByType(type: gamedef.MailType): boolean {
    return type !== MAIL_TYPE_USER && this.getMailByType(type).some(unclaimed)
  }

  /** Claims everything of a tab; answers whether there was anything. */
  getAllRewardByType(type: gamedef.MailType): boolean {
    const mails = this.getMailByType(type).filter(unclaimed)
    if (mails.length > 0) this.claims.start(mails.map(({ mail_id }) => mail_id))
    return mails.length > 0
  }

  clear(): void {
    this.mails.clear()
    this.maxMailId = 0
    this.loadOk = false
    this.claims.clear()
  }

  /**
   * Kept apart from clear, which leaves the notice standing: after clear alone, hasNewMail can
   * still be true.
   */
  forgetPlayer(): void {
    this.announcedId = 0
    this.askedId = 0
    this.announcedType = NtfType.NONE
  }
}
