/*
 * One dialog edits either of two guild texts, and the flag given to show decides which. That flag
 * is kept, since the current text, the test on the confirm button and the request sent all depend
 * on it. Showing fills the field and the price; typing and later news of items or the guild only
 * recheck the button, and confirming sends the text and closes.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { EditBox, Label, Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Of the field: a notice has several lines, below the emblem. */
const places = { name: { y: 0, height: 64 }, notice: { y: -28, height: 120 } }

/** Gives the guild another name, or another notice. */
export class GuildModifyNameWin extends BaseWindow {
  override hideBanner = true
  titleLabel!: Label
  /** Round the text. */
  frame!: Node
  editBox!: EditBox
  priceview!: PriceViewComp
  confirmBtn!: CommonBtn
  private isName = true

  override show(isName = true): void {
    super.show()
    const { MaxNameLength, MaxGuildNoticeLength, GuildChangeNameReqItem } = GuildDataMgr.globalData
    this.isName = isName
    this.titleLabel.text = isName ? words_ch.l_guildmodifyname : words_ch.l_guildmodifynotice
    this.editBox.max = isName ? MaxNameLength : MaxGuildNoticeLength
    this.editBox.mode = isName ? 'any' : 'lines'
    this.editBox.text = this.current
    // The field and its frame are separate nodes, so both must get the same place. They are set on
    // each show because the mode may differ from last time.
    for (const part of [this.frame, this.editBox.node]) Object.assign(part, isName ? places.name : places.notice)
    this.priceview.node.active = isName
    this.priceview.showOwnCount = true
    this.priceview.itemId = GuildChangeNameReqItem.Id
    this.priceview.price = GuildChangeNameReqItem.Count
    // These events lead to redraw, which touches the button alone, so half-typed text outlives an
    // update.
    this.redrawOn(GameCore.UPDATE_ITEM, GameCore.DELETE_ITEM, GameCore.NOTIFY_GUILD_BASEINFO)
    this.redraw()
  }

  private get current(): string {
    const guild = UserDataMgr.guildData.guildInfo
    // Read anew at each call, so the comparison follows a name changed meanwhile; without a guild
    // it is empty.
    return (this.isName ? guild?.name : guild?.notice) ?? ''
  }

  protected override redraw(): void {
    this.updateComfirmBtn()
  }

  /** Nothing to change, or nothing to pay with. */
  updateComfirmBtn(): void {
    const { text } = this.editBox
    // With the name "Oak", typing "Oak" or nothing keeps the button off, and "Oaks" turns it on if
    // the price can be paid. A notice skips the price, whose view is hidden then.
    this.confirmBtn.interactable = !!text && text !== this.current && (!this.isName || this.priceview.isEnough)
  }

  clickConfirm(): void {
    const { text } = this.editBox
    if (this.isName) WebSocketMgr.instance.ReqGuildChangeName(text)
    else WebSocketMgr.instance.ReqGuildSetNotice(text)
    // Closes at once, without waiting for an answer.
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildModifyNameWin': Parameters<GuildModifyNameWin['show']>
  }
}
