/*
 * Lets a player write a letter with a title to the whole guild and pay for it with an item once
 * the free ones are used up. The window doesn't work out by itself whether a letter is free: it
 * sends the request, and the answer either closes the window or turns it to the paid state and
 * offers the item for sale. Changes of items or counters redraw the amounts, so a purchase shows
 * up while the window is open.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { EditBox, Label, Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * Holds for the content only; the title gets its shorter limit in the layout.
 */
const maxLength = 300
/** The answer to whoever has written his free letters and has no stamp. */
const noFreeLetter = 60_030

/** One letter to all members of the guild. */
export class GuildWriteMailWin extends BaseWindow {
  override hideBanner = true
  wordNum!: Label
  editMessageContent!: EditBox
  editMessageTitle!: EditBox
  sendBtn!: CommonBtn
  myItemLb!: Label
  myItemSp!: RuntimeImg
  freeCount!: Label
  /** What a letter takes once the free ones are written. */
  consumeNode!: Node
  consumeLb!: Label
  consumeSp!: RuntimeImg
  /**
   * Becomes true when the server answers that no free letter is left, and nothing here sets it
   * back. It decides which of `consumeNode` and `freeCount` is seen.
   */
  private isCharged = false

  override show(): void {
    super.show()
    // The limit has to be set before `onTextChange`, which subtracts the length of the text from
    // it. An empty field starts with 300 left.
    this.editMessageContent.max = maxLength
    this.editMessageContent.hint = words_ch.guildMailContent
    this.editMessageTitle.hint = words_ch.guildMailTitle
    this.onTextChange()
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM, GameCore.UER_COUTER)
    this.redraw()
  }

  /**
   * Id and Count of the item that a paid letter takes, read from the global data at each use.
   */
  private get stamp() {
    return GuildDataMgr.globalData.SendMailConsumeItem
  }

  protected override redraw(): void {
    this.updateNum()
  }

  updateNum(): void {
    const { stamp } = this
    this.myItemLb.text = String(UserDataMgr.getItemCount(stamp.Id))
    this.myItemSp.load(ItemDataMgr.getItemIconRes(stamp.Id))
    this.consumeLb.text = `x${stamp.Count}`
    this.consumeSp.load(ItemDataMgr.getItemIconRes(stamp.Id))
    this.consumeNode.active = this.isCharged
    this.freeCount.node.active = !this.isCharged
    this.freeCount.text = StringUtils.Format(words_ch.guildMailFree, StringUtils.digitToChinese(stamp.Count))
  }

  /** Of the text that was written last. */
  private showLeft({ max, text }: EditBox): void {
    // Both fields share this one label, so it tells about the field that changed last. With 12
    // characters of content it shows 300 - 12 = 288.
    this.wordNum.text = StringUtils.Format(words_ch.wordsremain, max - text.length)
  }

  onTextChange(): void {
    this.showLeft(this.editMessageContent)
  }

  onTextTitleChange(): void {
    this.showLeft(this.editMessageTitle)
  }

  onSendClick(): void {
    const content = this.editMessageContent.text.trim()
    const title = this.editMessageTitle.text.trim()
    // Text of nothing but spaces counts as empty after trimming, and then nothing is sent. What
    // goes out is the trimmed text, content before title.
    if (!content || !title) return
    WebSocketMgr.instance.ReqWriteMail(content, null, cmsg.CReqMailSend.SendType.GUILD, title)
    WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPMAILSEND, this.onSent, this)
  }

  /** What was written stays until it is on its way. After the free letters each one takes a stamp. */
  private onSent({ error_code }: cmsg.CRespMailSend): void {
    if (!error_code) {
      GameCore.addActionInfo(words_ch.MailWin2)
      this.onClose()
      return
    }
    // Any other error leaves the window and its text as they are, without a message from here.
    if (error_code !== noFreeLetter) return
    const { Id, Count } = this.stamp
    this.isCharged = true
    // The price is shown at once, even if the shop below is not opened because the window is
    // covered.
    this.updateNum()
    if (this.isCovered) return
    // If the item is missing from the table, the shop is opened without a target, as `?.` yields
    // undefined.
    WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, ItemDataMgr.getItemDataById(Id)?.TargetShopItemId, Id, Count)
  }
}

/**
 * Adds this window's key to the shared list of windows. The empty tuple means that it is opened
 * without arguments.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildWriteMailWin': []
  }
}
