/*
 * Lists the daily quests of one ladder type and offers to exchange them, free at first and then
 * for an item. `init` subscribes to updates and draws once; later changes of ladder or gods
 * rebuild the list through `updateView`. `updateCost` settles whether the next exchange is free,
 * and `onClickRefresh` relies on that result to ask the player, send the request or offer the
 * missing items.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type RichText } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { LadderTaskItem } from './LadderTaskItem'

/** The gods of today, and what it costs to have others. */
export class LadderTaskView extends Component {
  consumeIcon!: RuntimeImg
  consumeNum!: Label
  rickText!: RichText
  ctrl!: ListViewCtrl
  private ladderType = 0
  /**
   * Set together with the price label and read on a click, so the question matches what the label
   * promised.
   */
  private isFree = false

  init(ladderType: number): void {
    this.ladderType = ladderType
    GameCore.on(GameCore.NOTIFY_LADDER_UPDATE, this.updateView, this)
    // Getting a god changes the text and portrait of its quest, so the list is rebuilt for that
    // too.
    GameCore.on(GameCore.NOTIFY_UPDATEHERO, this.updateView, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPLADDERHERODAILYQUESTREFRESH, this.onRefreshed, this)
    this.rickText.text = words_ch.hero_task_reward
    this.updateView()
  }

  updateView(): void {
    const record = UserDataMgr.ladderData.getQuestType(this.ladderType)
    // The list is cleared only once there is a record, so a missing one leaves the old quests in
    // place.
    if (!record) return
    this.ctrl.removeAllItems()
    for (const quest of record.quests) {
      // Items are built anew on each update, so none carries over the state of an earlier quest.
      const item = createPrefabNode('prefabs/win/ladder/ladderHeroTaskItem')
      item?.need(LadderTaskItem).init(quest, this.ladderType)
      if (item) this.ctrl.addItem(item)
    }
    this.ctrl.resizeContent()
    this.updateCost()
  }

  private get price() {
    return GameCore.globalData.LadderHeroDailyQuestRefreshItem
  }

  private updateCost(): void {
    const { price } = this
    const used = UserDataMgr.ladderData.getQuestType(this.ladderType)?.free_refresh_count ?? 0
    // With one free exchange a day allowed, 0 used gives free and 1 used gives the price. A
    // missing record counts as 0 used.
    this.isFree = GameCore.globalData.LadderHeroDailyQuestFreeRefreshTimes > used
    this.consumeIcon.load(ItemDataMgr.getItemIconRes(price.Id))
    this.consumeNum.text = this.isFree ? words_ch.free : `x${price.Count}`
  }

  onClickRefresh(): void {
    const { price, isFree, ladderType } = this
    const item = ItemDataMgr.getItemDataById(price.Id)
    // How many more items are needed: at a price of 3 with 1 owned it is 2, and just those are
    // offered for purchase. Zero or less means there are enough.
    const missing = price.Count - UserDataMgr.itemData.getItemCount(price.Id)
    if (!isFree && missing > 0) {
      WinMgr.showWin(WinMgr.QUICKBUY, WinMgr.None, item?.TargetShopItemId, price.Id, missing)
      // Nothing is sent to the server on this path, and the player is not asked about the
      // exchange.
      return
    }
    const question = isFree
      ? words_ch.task_free_refresh
      : StringUtils.Format(words_ch.task_refresh, item?.Name, price.Count)
    // `isFree` and `ladderType` are the values read at the click, so an update while the question
    // is open does not alter what was agreed to.
    const refresh = () => WebSocketMgr.instance.ReqLadderHeroDailyQuestRefresh(isFree, ladderType)
    WinMgr.ask(question, refresh)
  }

  /**
   * Only the price is redrawn here; the quests themselves follow with the ladder update. A refused
   * request changes nothing.
   */
  private onRefreshed({ error_code }: cmsg.CRespLadderHeroDailyQuestRefresh): void {
    if (!error_code) this.updateCost()
  }
}
