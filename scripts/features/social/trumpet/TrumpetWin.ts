/*
 * Lets the player write a message and send it to everybody with one of two trumpets. Choosing a
 * trumpet sets the kind, which decides the item that pays and whether a free VIP call applies.
 * Sending either makes the request and waits for the answer, or opens the quick purchase when the
 * item is lacking. The window closes on an answer without an error, so a refused text stays in the
 * field.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { EditBox, Label } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import { payWith } from '#ui/ways/payWith'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { ChatMsgSpeaker, ChatMsgLittleSpeaker } = gameconf.ChatMsgType
/**
 * The order must match the check boxes and the counts, which are addressed by the same index.
 */
const kinds = [ChatMsgSpeaker, ChatMsgLittleSpeaker]

/**
 * The id of the item that a call of this kind costs, or 0 when there is no config for it.
 */
const priceOf = (kind: gameconf.ChatMsgType) => SocialDataMgr.getInviteConfig(kind)?.ItemReq ?? 0

/** A call to everybody, with the large or the small trumpet. */
export class TrumpetWin extends BaseWindow {
  override hideBanner = true
  wordNum!: Label
  editMessage!: EditBox
  /** The large one, then the small one */
  toggleContaniner!: CheckBox[]
  trumpetNums!: Label[]
  sendBtn!: CommonBtn
  private kind = ChatMsgSpeaker

  override show(): void {
    super.show()
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM, GameCore.UER_COUTER, GameCore.NOTIFY_UPDATEVIPEXP)
    this.editMessage.max = this.longest
    // Sets the counter and the send button for the text already in the field; skipped when no
    // limit is configured.
    if (this.longest) this.onTextChange()
    this.redraw()
    this.toggleEvent(null, '1')
  }

  private get longest(): number {
    return SocialDataMgr.getConfig(gameconf.ChatChannelType.ChatChannelWorld)?.MaxMessageLen ?? 0
  }

  protected override redraw(): void {
    const isFree = UserDataMgr.vipData.getIsFreeTumpet()
    for (const [i, kind] of kinds.entries()) {
      // The VIP's free calls apply to the small trumpet alone; the large one shows its item count
      // even then.
      const free = kind === ChatMsgLittleSpeaker && isFree
      this.trumpetNums[i]!.text = free ? `VIP${words_ch.TrumpetWin}` : String(UserDataMgr.getItemCount(priceOf(kind)))
    }
  }

  /** '1' is the large trumpet, '2' the small one. */
  toggleEvent(_event: unknown, size: string): void {
    const index = Number(size) - 1
    AudioMgr.inst.playClick()
    this.kind = kinds[index]!
    for (const [i, box] of this.toggleContaniner.entries()) box.selected = i === index
  }

  onTextChange(): void {
    const { text } = this.editMessage
    this.wordNum.text = StringUtils.Format(words_ch.wordsremain, this.longest - text.length)
    // Spaces alone do enable the button; onSendClick is what turns such a text away.
    this.sendBtn.interactable = text !== ''
  }

  onSendClick(): void {
    const { text } = this.editMessage
    if (!text.trim()) return
    const { kind } = this
    const item = priceOf(kind)
    // Worked out again at the moment of sending, since the free calls may have run out after the
    // last redraw.
    const isFree = kind === ChatMsgLittleSpeaker && UserDataMgr.vipData.getIsFreeTumpet()
    if (isFree || UserDataMgr.getItemCount(item) > 0) {
      AudioMgr.inst.playClick()
      const send = () => WebSocketMgr.instance.ReqSendTrumpetMsg(kind, 0, text, isFree)
      // The request is handed over as a function and goes out when payWith calls it.
      payWith(item, send, words_ch.trumpet_unseen)
      WebSocketMgr.instance.hearAnswer(ProtoBufId.CMSG_CRESPSENDCHATMESSAGE, this.onSent, this)
      // Keeps a second tap from sending the same call again while the answer is pending.
      restUntilAnswered(this.sendBtn.node)
      return
    }
    // Offers one piece of the missing item; the window stays open and keeps its text.
    WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, ItemDataMgr.getItemDataById(item)?.TargetShopItemId, item, 1)
  }

  private onSent({ error_code }: cmsg.CRespSendChatMessage): void {
    if (!error_code) this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/trumpetWin': Parameters<TrumpetWin['show']>
  }
}
