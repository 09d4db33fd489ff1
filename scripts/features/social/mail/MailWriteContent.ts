/*
 * Runs the sheet on which a letter to a friend is written, paid for and sent. Opening it empties
 * the text and chooses a friend in the list; sending checks the item count, the text and the
 * friend in that order, then hands the request to payWith. The server's answer decides whether the
 * text stays or goes. Who gets the letter is held only as the selected key of the rows, so a click
 * on a row changes it at once.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type EditBox, type Label, type Node } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { payWith } from '#ui/ways/payWith'
import { WinMgr } from '#ui/windows/WinMgr'
import { MailFriendItemComp } from './MailFriendItemComp'

/** Where the player writes to a friend. A letter costs an item. */
export class MailWriteContent extends Component {
  ctrl!: ListViewCtrl
  editMessage!: EditBox
  btnSend!: CommonBtn
  icon!: RuntimeImg
  lbConsume!: Label
  lbRemainWord!: Label
  noneNode!: Node
  private readonly rows = new DataRows<FriendData, MailFriendItemComp>({
    list: () => this.ctrl,
    prefab: 'prefabs/win/mail/mailFriendItemView',
    type: MailFriendItemComp,
    // The selection is held as this key, so it is a user id that can be sent as it is.
    keyOf: ({ userId }) => userId,
    made: row => row.node.on('touch-end', () => this.onFriendClick(row), this),
  })

  override onLoad(): void {
    GameCore.on(GameCore.UPDATE_ITEM, this.showPrice, this)
    GameCore.on(GameCore.DELETE_ITEM, this.showPrice, this)
    GameCore.on(GameCore.NOTIFY_UPDATESOCIALLIST, this.relist, this)
  }

  private get price() {
    return GameCore.globalData.SendMailConsumeItem
  }

  private get maxLength(): number {
    return GameCore.globalData.MailContentMaxLength
  }

  /**
   * With 0 the first friend is chosen. An id missing from the list gives index -1, and an empty
   * list has nothing at index 0; in both cases friends[chosen] is undefined and nobody is
   * selected.
   */
  show(userId = 0): void {
    this.hide()
    this.node.active = true
    AudioMgr.inst.playUIEffect('ui_mail')
    const friends = this.list()
    const chosen = userId ? friends.findIndex(each => each.userId === userId) : 0
    this.rows.selected = friends[chosen]?.userId ?? null
    this.ctrl.scrollToIndex(chosen)
    this.updateMailContent()
  }

  /** The letter stays as it is. It goes to nobody else if its friend is none any more. */
  private relist(): void {
    // hide() has cleared the rows of a closed sheet, and show() lists the friends anew anyway.
    if (this.node.active) this.list()
  }

  private list(): readonly FriendData[] {
    const friends = SocialDataMgr.instance.getSocialDataArr()
    this.rows.show(friends)
    this.editMessage.readOnly = friends.length === 0
    this.noneNode.active = friends.length === 0
    return friends
  }

  hide(): void {
    this.node.active = false
    this.rows.clear()
  }

  private onFriendClick(row: MailFriendItemComp): void {
    AudioMgr.inst.playClick()
    this.rows.selected = row.data.userId
  }

  /** Empties the sheet. */
  updateMailContent(): void {
    this.editMessage.hint = StringUtils.Format(words_ch.editMail, this.maxLength)
    this.editMessage.max = this.maxLength
    this.editMessage.text = ''
    this.onTextChange()
    this.showPrice()
  }

  private showPrice(): void {
    const { price } = this
    this.icon.load(ItemDataMgr.getItemIconRes(price.Id))
    this.lbConsume.text = `${UserDataMgr.getItemCount(price.Id)}/${price.Count}`
  }

  onTextChange(): void {
    const { text } = this.editMessage
    // Spaces count here although they are trimmed before sending: with a maximum of 100, ' ab '
    // leaves 96.
    this.lbRemainWord.text = StringUtils.Format(words_ch.wordsremain, this.maxLength - text.length)
    this.btnSend.interactable = text !== ''
  }

  onSendClick(): void {
    AudioMgr.inst.playClick()
    const { price } = this
    // Comes before the look at the text, so a player short of the item is offered the purchase
    // even when only spaces are written.
    if (UserDataMgr.getItemCount(price.Id) < price.Count) {
      const goods = ItemDataMgr.getItemDataById(price.Id)?.TargetShopItemId
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, goods, price.Id, price.Count)
      return
    }
    const text = this.editMessage.text.trim()
    if (!text) return
    const mid = this.rows.selected ?? 0
    if (!SocialDataMgr.instance.isFriend(mid)) {
      GameCore.addActionInfo(words_ch.mailNoSend)
      return
    }
    const socket = WebSocketMgr.instance
    // Text and friend are fixed at the click. Typing on or choosing another row before payWith
    // runs this does not alter the letter.
    const send = () => socket.ReqWriteMail(text, mid, cmsg.CReqMailSend.SendType.FRIEND)
    payWith(price.Id, send, words_ch.mail_unseen)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPMAILSEND, answer => this.onAnswer(answer, text), this)
  }

  /** What was written stays until it is on its way, and what was written since then stays as well. */
  private onAnswer({ error_code }: cmsg.CRespMailSend, sent: string): void {
    if (error_code) {
      // Sets the button again by the text that is still there, so the letter can be sent once
      // more.
      this.onTextChange()
      return
    }
    GameCore.addActionInfo(words_ch.MailWin2)
    if (!this.node.active) return
    // What was sent had been trimmed, so the sheet is trimmed too before comparing: ' hi ' still
    // counts as the letter 'hi' and is emptied.
    if (this.editMessage.text.trim() === sent) this.updateMailContent()
    else this.showPrice()
  }
}
