/*
 * Runs the check box with which a player protects his stars on one ladder, next to the icon and
 * number of the cards this costs. A click marks the box at once and sends the wish to the server;
 * an error in the reply brings back the setting kept in ladderData. init has to come first, as it
 * sets the ladder and the item that the other methods work with.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Whether a lost game costs a card instead of a star. */
export class LadderProtectComp extends Component {
  chectBox!: CheckBox
  itemIcon!: RuntimeImg
  itemCount!: Label
  private itemId = 0
  private ladderType = 0
  private isInteractable = false

  init(ladderType: number): void {
    this.ladderType = ladderType
    // The first item of this type is used. Without one the id stays 0, the count is then 0 too,
    // and the box cannot be switched on.
    this.itemId = ItemDataMgr.getItemIdsByType(gameconf.ItemType.ITLadderScoreProtect)?.[0] ?? 0
    if (this.itemId) {
      this.itemIcon.load(ItemDataMgr.getItemIconRes(this.itemId))
      this.itemCount.text = String(this.count)
    }
    this.chectBox.node.on('click', this.onCheck, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPOPENLADDERSCOREPROTECT, this.onReply, this)
    this.showSetting()
    // Starts hidden; whoever uses the component has to show it.
    this.node.active = false
  }

  get count(): number {
    return this.itemId ? UserDataMgr.itemData.getItemCount(this.itemId) : 0
  }

  updateItem(): void {
    if (this.itemId) this.itemCount.text = String(this.count)
    // Sends the present value through the setter again, which locks the box when the last card is
    // gone. It does not unlock by itself when cards come back: for that interactable must be set
    // to true anew.
    this.interactable = this.isInteractable
  }

  get interactable(): boolean {
    return this.isInteractable
  }
  set interactable(on: boolean) {
    // Being allowed is not enough, there must also be a card to pay with.
    this.isInteractable = on && this.count > 0
    this.chectBox.interactable = this.isInteractable
  }

  updateBtnProtect(on: boolean): void {
    this.chectBox.selected = on
  }

  private showSetting(): void {
    // A ladder without a stored setting counts as unprotected.
    this.updateBtnProtect(UserDataMgr.ladderData.isUseProtect(this.ladderType) ?? false)
  }

  /** Nobody may believe himself protected when the server has refused it. */
  private onReply({ error_code }: cmsg.CRespOpenLadderScoreProtect): void {
    if (error_code) this.showSetting()
  }

  private onCheck(): void {
    // Read before the mark is turned, so that the request carries the opposite of what was shown
    // at the click.
    const { selected } = this.chectBox
    if (this.isInteractable) {
      this.chectBox.selected = !selected
      WebSocketMgr.instance.ReqLadderChangeSetting(!selected, this.ladderType)
      return
    }
    // On a locked box only a player who has cards is given the reason. Switching on is impossible
    // here, but a protection that is still marked can be called off.
    if (this.count > 0) GameCore.addActionInfo(words_ch.ladderscore_not_protected_prompt)
    // The mark goes when the server has heard it.
    if (selected) WebSocketMgr.instance.ReqLadderChangeSetting(false, this.ladderType)
  }
}
