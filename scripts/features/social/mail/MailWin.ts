/*
 * Runs the mail window, with a tab each for system, player and guild mails and one for writing.
 * The mails belong to `UserDataMgr.mailData`; the window itself keeps the chosen id, in the rows
 * of its tab, and the ids that are being deleted. Changes of tab and news from the store lead to
 * `showMails`, which lists the tab again and chooses a letter where none is chosen; clicks lead to
 * `updateMailView`, which fills the letter. Claims and deletions go out as requests, and the lists
 * follow what the mailbox then tells.
 */
import { WarningType } from '#common/GameEnum'
import { playerText } from '#common/texts/playerText'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, ScrollView, Sprite, Type } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { giftTiles, makeRoom } from './letter'
import { MailItemComp } from './MailItemComp'
import { MailPlayerItemComp } from './MailPlayerItemComp'
import { MailTabType } from './MailTabType'
import type { MailWriteContent } from './MailWriteContent'
import { hasGift, lifetimeOf } from './mailTexts'

/**
 * The first three have the values of the server's mail types, so a tab's value can be given to the
 * store as the type to list.
 */
const { MAIL_TYPE_SYS, MAIL_TYPE_USER, MAIL_TYPE_GUILD, MAIL_TYPE_WRITE } = MailTabType
const stampItem = 10019
/** Letters often come in a burst: what is announced within it is fetched together. */
const burstSeconds = 0.5

/**
 * A gift outweighs an unread mail: a tab with both shows the warning, not the sign for news.
 */
function badgeOf(hasGifts: boolean, isUnread: boolean): WarningType {
  if (hasGifts) return WarningType.Warning
  return isUnread ? WarningType.New : WarningType.None
}

/** The player's mails by who sends them, and a sheet for his own. */
export class MailWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override banner_itemIds = [stampItem]
  override openingSound = 'ui_mail'
  bgImg!: RuntimeImg
  tabGroup!: TabGroup
  noneNode!: Node
  /** List and letter */
  contentNode!: Node
  ctrl!: ListViewCtrl
  mailCountLabel!: Label
  unreadLabel!: Label
  getAllBtn!: CommonBtn
  mailListContentSp!: Sprite
  mailWriteContent!: MailWriteContent
  /** The chosen mail, and what came with it. */
  titleLabel!: Label
  senderLabel!: Label
  targetLabel!: Label
  contentText!: RichText
  mailContentScrollView!: ScrollView
  receveTimeLabel!: Label
  mailUserRemainLab!: Label
  rewardNode!: Node
  rewardContainer!: ListViewCtrl
  getRewardBtn!: CommonBtn
  btnRecive!: Node
  /**
   * System mails and letters have different prefabs and row classes, so each kind has its own
   * rows. Both draw into the one list `ctrl`.
   */
  private readonly systemRows = this.rowsOf('mailItemView', MailItemComp)
  private readonly playerRows = this.rowsOf('mailPlayerItemView', MailPlayerItemComp)
  /** The two buttons shine while there is something to take. */
  private getAllBtnAni: Node | null = null
  private rewardAniNode: Node | null = null
  /**
   * True from the first notice of a burst until its fetch.
   */
  private isBurst = false
  /** Whose deletion is on its way. */
  private readonly leaving = new Set<number>()

  override show(): void {
    super.show()
    this.bgImg.load('popup/bg_mail')
    // Who wrote may come online, or be known only now.
    this.redrawOn(GameCore.NOTIFY_UPDATESOCIALLIST, GameCore.NOTIFY_UPDATESTRANSLIST)
    GameCore.on(GameCore.NOTIFY_UPDATEMAIL, this.onUpdateMail, this)
    GameCore.on(GameCore.NOTIFY_DELETEMAIL, this.onDeleteMail, this)
    GameCore.on(GameCore.NOTIFY_NEWMAIL, this.onNewMail, this)
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPMAILDELETE, this.onDeleteMailResp, this)
    socket.on(ProtoBufId.CMSG_CRESPMAILGETATTACHMENT, this.ongetReward, this)
    // Nothing else in `show` draws the list, so this must be listening before the tabs are set up
    // below.
    this.tabGroup.node.on('onTabChanged', this.onTabChanged, this)
    // A touch on the tab that is already chosen changes no tab, so leaving an answer needs this
    // second event.
    this.tabGroup.node.on('touch-end', this.backToMails, this)
    this.tabGroup.init([
      { label: words_ch.mailtype_0, value: MAIL_TYPE_SYS, sign: 'kit/glyph_envelope', needWarning: true },
      { label: words_ch.mailtype_1, value: MAIL_TYPE_USER, sign: 'kit/glyph_person', needWarning: true },
      { label: words_ch.mailtype_3, value: MAIL_TYPE_GUILD, sign: 'kit/glyph_greek-temple', needWarning: true },
      { label: words_ch.mailtype_2, value: MAIL_TYPE_WRITE, sign: 'kit/glyph_quill-ink' },
    ])
    // Follows `init`, because the marks are set on tabs that must already exist.
    this.updateBadge()
  }

  private get store() {
    return UserDataMgr.mailData
  }

  private get tab(): number {
    return this.tabGroup.selectedValue
  }

  /**
   * Called while the fields are being set up, before the layout has assigned `ctrl`; the list is
   * therefore given as a function that reads it later.
   */
  private rowsOf(kind: string, type: Type<MailItemComp>) {
    return new DataRows<gamedef.Mail, MailItemComp>({
      list: () => this.ctrl,
      prefab: `prefabs/win/mail/${kind}`,
      type,
      // Rows are known by the id of their mail, so the choice holds when the store brings new
      // objects for the same mails.
      keyOf: ({ mail_id }) => mail_id,
      // Reads the row's mail at the touch, so a row that was filled again opens what it shows now.
      made: row => row.node.on('touch-end', () => this.onMailClick(row.data), this),
    })
  }

  /**
   * All tabs but the first share the player rows, the one for writing too.
   */
  private get rows() {
    return this.tab === MAIL_TYPE_SYS ? this.systemRows : this.playerRows
  }

  /**
   * Looks the id up on each call, so a mail that has left the store is no longer chosen, even if
   * the rows still hold its id. 0 is asked for when nothing is chosen.
   */
  private get selectedMail(): gamedef.Mail | undefined {
    return this.store.getMail(this.rows.selected ?? 0)
  }

  // Tabs

  private onTabChanged(tab: number): void {
    // Both draw into the same list, so rows of the former tab would otherwise stay among the new
    // ones.
    this.systemRows.clear()
    this.playerRows.clear()
    this.selectView(tab)
  }

  /** While the player answers a mail, its tab stays chosen: a touch on it leads back. */
  private backToMails(): void {
    if (this.tab === MAIL_TYPE_WRITE || !this.mailWriteContent.node.active) return
    // Has to precede the redraw, which leaves the list alone while the sheet is active.
    this.mailWriteContent.hide()
    this.redrawSoon()
  }

  /**
   * `userId` is whom to write to, with 0 for nobody yet. An answer comes here straight from
   * `clickRecive`, without a change of tab.
   */
  private selectView(tab: number, userId = 0): void {
    if (tab === MAIL_TYPE_WRITE) {
      this.contentNode.active = false
      this.noneNode.active = false
      this.mailWriteContent.show(userId)
      return
    }
    // Only sends a request where there is news; what the store already holds is shown below
    // without waiting for it.
    this.fetchNews()
    const isSystem = tab === MAIL_TYPE_SYS
    this.ctrl.spacingy = isSystem ? 12 : 0
    this.mailListContentSp.picture = isSystem ? '' : 'base/baseui/bg_paihang_diban'
    // System mails cannot be answered, and they alone have the button that takes everything.
    this.btnRecive.active = !isSystem
    this.getAllBtn.node.active = isSystem
    this.mailWriteContent.hide()
    this.showMails()
  }

  /** The newest lies on top. */
  private showMails(): void {
    // `reverse` turns the array itself around, so this relies on getting a list that nobody else
    // keeps in order.
    const mails = this.store.getMailByType(this.tab).reverse()
    this.rows.show(mails)
    // This node holds the letter as well as the list, so an empty tab needs no clearing of the old
    // text.
    this.contentNode.active = mails.length > 0
    this.noneNode.active = !mails.length
    if (!mails.length) return
    // Chooses only where the chosen mail is gone or there was none; new mails do not take away the
    // letter being read.
    if (!this.selectedMail) this.selectTop(mails)
    this.unreadLabel.text = words_ch.mailunReadCount + mails.filter(mail => !mail.is_read).length
    this.mailCountLabel.text = words_ch.mailcount + mails.length
    this.updateClaims()
  }

  // The chosen mail

  private onMailClick(mail: gamedef.Mail): void {
    AudioMgr.inst.playClick()
    this.select(mail)
  }

  /**
   * The server is told of reading only when another unread mail is chosen, so a second click on
   * the same one sends nothing. The letter is filled again in either case.
   */
  private select({ mail_id, is_read }: gamedef.Mail): void {
    if (mail_id !== this.rows.selected) {
      this.rows.selected = mail_id
      if (!is_read) WebSocketMgr.instance.ReqMailRead(mail_id)
    }
    this.updateMailView()
  }

  /** The newest that is unread, or the newest. What is just being deleted cannot be read any more. */
  private selectTop(mails: readonly gamedef.Mail[]): void {
    const staying = mails.filter(({ mail_id }) => !this.leaving.has(mail_id))
    // With a read mail on top and two unread ones below it, the second from the top is chosen.
    const chosen = staying.find(({ is_read }) => !is_read) ?? staying[0]
    // When each mail of the tab is being deleted, nothing is chosen until the mailbox answers.
    if (!chosen) return
    this.select(chosen)
    // The place is counted in the full list, because the rows of the mails being deleted are still
    // in it.
    this.ctrl.scrollToIndex(mails.indexOf(chosen))
  }

  private updateMailView(): void {
    const mail = this.selectedMail
    if (mail) this.showMail(mail)
  }

  private showMail(mail: gamedef.Mail): void {
    const isSystem = mail.mail_type === MAIL_TYPE_SYS
    this.titleLabel.text = mail.subject
    this.senderLabel.text = words_ch.mail_sender + (isSystem ? words_ch.mail_send_sys : (mail.sender?.nickname ?? ''))
    this.targetLabel.text = StringUtils.Format(words_ch.mail_receiver, GameCore.myUserData.baseInfo?.nickname ?? '')
    const content = isSystem ? mail.content : playerText(mail.content)
    this.contentText.text = StringUtils.Format(words_ch.mail_content, content)
    this.receveTimeLabel.text = DateUtils.formatDateStringFull(mail.send_time)
    this.mailUserRemainLab.text = lifetimeOf(mail)
    this.showGifts(mail)
    // The room depends on whether there are attachments, so it is set before the scroll to the
    // top, which needs the final height.
    makeRoom(mail, this.mailContentScrollView.node, this.btnRecive)
    this.mailContentScrollView.scrollTo({ y: 1 })
  }

  private showGifts(mail: gamedef.Mail): void {
    this.rewardContainer.removeAllItems()
    const hasItems = mail.items.length > 0
    this.rewardNode.active = hasItems
    this.getRewardBtn.node.active = hasItems
    for (const tile of giftTiles(mail)) this.rewardContainer.addItem(tile)
    this.rewardContainer.resizeContent()
    this.updateClaim(mail)
  }

  // What the mailbox tells

  private onUpdateMail(mailId: number, freshIds: readonly number[] = []): void {
    // One notice may name several mails. The letter is filled again only if it is among them,
    // since filling scrolls it to the top and would disturb the reader.
    if ([mailId, ...freshIds].includes(this.rows.selected ?? 0)) this.updateMailView()
    this.redrawSoon()
  }

  private onDeleteMail(mailId: number): void {
    // The mail is gone, so its id need not be kept from being chosen any more.
    this.leaving.delete(mailId)
    this.redrawSoon()
  }

  /**
   * Only the first notice starts the wait: with notices at 0, 0.1 and 0.4 seconds there is one
   * fetch, at 0.5.
   */
  private onNewMail(): void {
    if (this.isBurst) return
    this.isBurst = true
    this.after(burstSeconds, () => {
      // Reset before the fetch, so a notice that comes from here on starts a burst of its own.
      this.isBurst = false
      this.fetchNews()
    })
  }

  private fetchNews(): void {
    if (this.store.hasNewMail) this.store.reqMailList()
  }

  private onTick(): void {
    const mail = this.selectedMail
    // Sets this one label instead of the whole letter, which would jump to its top each second.
    if (mail) this.mailUserRemainLab.text = lifetimeOf(mail)
  }

  protected override redraw(): void {
    this.updateBadge()
    // An open sheet keeps its place, so arriving mail does not disturb what is being written; the
    // marks on the tabs are renewed all the same.
    if (!this.mailWriteContent.node.active) this.showMails()
  }

  /** The first tab tells of the whole box, as its button in the lobby does; the others of what lies in them. */
  private updateBadge(): void {
    const { unRewardCount, unReadCount } = this.store
    this.tabGroup.setWarningActive(MAIL_TYPE_SYS, badgeOf(unRewardCount > 0, unReadCount > 0))
    for (const tab of [MAIL_TYPE_USER, MAIL_TYPE_GUILD]) {
      // Counted from the mails themselves, as the store's two counts are not split by tab.
      const mails = this.store.getMailByType(tab)
      const isUnread = mails.some(mail => !mail.is_read)
      this.tabGroup.setWarningActive(tab, badgeOf(mails.some(hasGift), isUnread))
    }
  }

  // Claiming

  clickGetReward(): void {
    const mail = this.selectedMail
    if (!mail) return
    this.store.claims.start([mail.mail_id])
    // Renews the buttons right after the start, so they are off while the claim runs.
    this.updateClaims()
  }

  clickGetAllReward(): void {
    if (this.store.getAllRewardByType(this.tab)) this.updateClaims()
  }

  /** Whether there is something to take. */
  private updateClaims(): void {
    const mail = this.selectedMail
    if (mail) this.updateClaim(mail)
    // One claim at a time: while any is running, this button is off and stops shining.
    const canClaimAll = this.store.hasRewardByType(this.tab) && !this.store.claims.isRunning
    this.getAllBtn.interactable = canClaimAll
    this.shine('getAllBtnAni', this.getAllBtn, canClaimAll)
  }

  private updateClaim(mail: gamedef.Mail): void {
    const canClaim = hasGift(mail)
    this.getRewardBtn.interactable = canClaim && !this.store.claims.isRunning
    // Differs from the button for all: the shine depends on the gift alone, so it goes on during a
    // claim while the button is already off.
    this.shine('rewardAniNode', this.getRewardBtn, canClaim)
  }

  /**
   * Takes the name of the field instead of its value, because the effect arrives by callback and
   * has to be stored then. Switching off what does not shine is harmless, and a kept effect is not
   * started twice.
   */
  private shine(effect: 'rewardAniNode' | 'getAllBtnAni', { node }: CommonBtn, isOn: boolean): void {
    if (!isOn) {
      this[effect]?.destroy()
      this[effect] = null
    } else if (!this[effect]) {
      EfeMgr.playBtnGetAni(node, true, made => {
        this[effect] = made
      })
    }
  }

  private ongetReward({ error_code }: cmsg.CRespMailGetAttachment): void {
    // Code 0 is success and stays silent; any other is added to the end of the message.
    if (error_code) GameCore.addActionInfo(words_ch.MailWin + error_code)
  }

  // Deleting

  clickDelete(): void {
    const mail = this.selectedMail
    if (!mail) return
    // Holds the mail chosen now, so the answer to the question concerns it even if another was
    // chosen meanwhile.
    const remove = () => this.remove([mail])
    // Only a mail that is not from a player and still has something to take is asked about; the
    // others go at once.
    if (mail.mail_type !== MAIL_TYPE_USER && hasGift(mail)) WinMgr.ask(words_ch.mail_delete_confirm, remove)
    else remove()
  }

  /** Deletes the letters that are there now, not those that arrive while the question is open. */
  clickDeleteAll(): void {
    const mails = this.store.getMailByType(this.tab)
    const remove = () => this.remove(mails)
    const { unRewardCount, unReadCount } = this.store
    // Gifts are named before unread mails; with neither there is no question.
    const loss = unRewardCount > 0 ? words_ch.mail_unreward : unReadCount > 0 ? words_ch.mail_unread : ''
    if (loss) WinMgr.ask(StringUtils.Format(words_ch.mail_deleteall_confirm, loss), remove)
    else remove()
  }

  private remove(mails: readonly gamedef.Mail[]): void {
    for (const { mail_id } of mails) {
      // Passes over what is already being deleted and what has left the store while the question
      // was open, so no mail is asked for twice.
      if (this.leaving.has(mail_id) || !this.store.getMail(mail_id)) continue
      this.leaving.add(mail_id)
      WebSocketMgr.instance.ReqDeleteMail(mail_id)
    }
    // Once the requests are answered the remaining marks are lifted, so no mail stays barred from
    // being chosen.
    WebSocketMgr.instance.whenAnswered(this.stay, this)
  }

  /** What could not be deleted can be chosen again. */
  private stay(): void {
    this.leaving.clear()
    this.redrawSoon()
  }

  /**
   * On success the mail is taken out of the store only; the list and the mark in `leaving` follow
   * in `onDeleteMail`. The id is made a number, as the ids in `leaving` are.
   */
  private onDeleteMailResp({ error_code, mail_id }: cmsg.CRespMailDelete): void {
    if (error_code) {
      GameCore.addActionInfo(words_ch.MailWin1 + error_code)
      this.stay()
    } else this.store.deleteMail(Number(mail_id))
  }

  // Writing

  clickRecive(): void {
    const sender = this.selectedMail?.sender?.user_id ?? 0
    // Only a friend can be answered. The tab stays as it is, so the mail's rows and its choice are
    // still there when a touch on the tab leads back.
    if (SocialDataMgr.instance.isFriend(sender)) this.selectView(MAIL_TYPE_WRITE, sender)
    else GameCore.addActionInfo(words_ch.mailNoRecive)
  }
}

/**
 * Ties the window's key to the parameters of `show`, so code that opens it by key is checked
 * against them.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/mail/mailWin': Parameters<MailWin['show']>
  }
}
