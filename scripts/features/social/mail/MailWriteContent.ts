import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type EditBox, type Label, type Node } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { MailFriendItemComp } from './MailFriendItemComp'

const nobody = -1

/** Where the player writes to a friend. A letter costs an item. */
export class MailWriteContent extends Component {
  ctrl!: ListViewCtrl
  editMessage!: EditBox
  btnSend!: CommonBtn
  icon!: RuntimeImg
  lbConsume!: Label
  lbRemainWord!: Label
  noneNode!: Node
  private chosen: MailFriendItemComp | null = null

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

  show(userId = 0): void {
    this.hide()
    this.node.active = true
    AudioMgr.inst.playUIEffect('ui_mail')
    this.list(userId)
    if (this.chosen) this.ctrl.scrollToItem(this.chosen.node)
    this.updateMailContent()
  }

  /** The letter stays as it is. It goes to nobody else if its friend is none any more. */
  private relist(): void {
    if (!this.node.active) return
    const userId = this.chosen?.mid ?? nobody
    this.chosen = null
    this.ctrl.removeAllItems(false)
    this.list(userId)
  }

  private list(userId = 0): void {
    for (const entry of SocialDataMgr.instance.getSocialDataArr()) {
      const row = createPrefabNode('prefabs/win/mail/mailFriendItemView')?.need(MailFriendItemComp)
      if (!row) continue
      row.setData(entry)
      row.node.on('touch-end', () => this.onFriendClick(row), this)
      this.ctrl.addItem(row.node)
      if (userId ? entry.userId === userId : !this.chosen) this.select(row)
    }
    this.ctrl.resizeContent()
    const hasFriends = this.ctrl.items.length > 0
    this.editMessage.readOnly = !hasFriends
    this.noneNode.active = !hasFriends
  }

  hide(): void {
    this.node.active = false
    this.ctrl.removeAllItems()
    this.chosen = null
  }

  private onFriendClick(row: MailFriendItemComp): void {
    AudioMgr.inst.playClick()
    this.select(row)
  }

  private select(row: MailFriendItemComp): void {
    if (this.chosen) this.chosen.selected = false
    this.chosen = row
    row.selected = true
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
    this.lbRemainWord.text = StringUtils.Format(words_ch.wordsremain, this.maxLength - text.length)
    this.btnSend.interactable = text !== ''
  }

  onSendClick(): void {
    AudioMgr.inst.playClick()
    const { price } = this
    if (UserDataMgr.getItemCount(price.Id) < price.Count) {
      const goods = ItemDataMgr.getItemDataById(price.Id)?.TargetShopItemId
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, goods, price.Id, price.Count)
      return
    }
    const text = this.editMessage.text.trim()
    if (!text) return
    const mid = this.chosen?.mid ?? 0
    if (!SocialDataMgr.instance.isFriend(mid)) {
      GameCore.addActionInfo(words_ch.mailNoSend)
      return
    }
    const socket = WebSocketMgr.instance
    socket.ReqWriteMail(text, mid, cmsg.CReqMailSend.SendType.FRIEND)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPMAILSEND, answer => this.onAnswer(answer, text), this)
  }

  /** What was written stays until it is on its way, and what was written since then stays as well. */
  private onAnswer({ error_code }: cmsg.CRespMailSend, sent: string): void {
    if (error_code) {
      this.onTextChange()
      return
    }
    GameCore.addActionInfo(words_ch.MailWin2)
    if (!this.node.active) return
    if (this.editMessage.text.trim() === sent) this.updateMailContent()
    else this.showPrice()
  }
}
