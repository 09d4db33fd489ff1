/*
 * Draws one day of the sign-in calendar and answers a tap on it. Setting data draws the reward and
 * then the state; updateView alone redraws the state, which is read from dayStateOf each time and
 * not kept here. A tap ends in signIn: a signable day is sent to the server at once, while a
 * missed one goes to the cell's own MakeUp, which asks the player first and may wait for a bought
 * card that onGetItem reports.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, type Sprite } from '#engine'
import { ChestItemTips } from '#features/collection/bag/ChestItemTips'
import { dayStateOf } from '#features/signin/data/dayStates'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import { MakeUp } from './MakeUp'

const colors = { received: 0x8694b6, signable: 0x4a2206, missed: 0x4a2206, coming: 0xece7d7 }

/** One day of the month's calendar. */
export class SignItemComp extends Component {
  ground!: Sprite
  itemComp!: ItemComp
  /** Light behind a day that can be signed now. */
  itemEff!: Node
  /** Days with several things are gifts. */
  gift!: Node
  present!: Sprite
  received!: Node
  dayLabel!: Label
  btnBuqian!: Node
  private readonly makeUp = new MakeUp()
  private row: cmsg.CRespSignInList.DayReward | null = null

  get day(): number {
    return this.row?.Day ?? 0
  }

  get data(): cmsg.CRespSignInList.DayReward | null {
    return this.row
  }
  set data(row: cmsg.CRespSignInList.DayReward | null) {
    this.row = row
    if (row) this.showReward(row)
    // Runs for null too: day is then 0, and the cell is drawn in whatever state dayStateOf gives
    // for 0.
    this.updateView()
  }

  private showReward({ Reward, show_item_icon_id }: cmsg.CRespSignInList.DayReward): void {
    const { itemComp } = this
    const [first] = Reward
    const isGift = Reward.length > 1
    this.gift.active = this.present.node.active = isGift
    itemComp.enableTips = !isGift
    // A single reward of 100 is shown with count 100. A gift passes 0, since the count of its
    // first thing says nothing of the others. An empty Reward leaves first undefined and clears
    // the tile.
    itemComp.item = first ? { item_id: first.Id, count: isGift ? 0 : first.Count } : null
    if (!isGift) return
    itemComp.frame.picture = 'base/item/quality_3'
    itemComp.itemImg.load(`item/${show_item_icon_id}`)
    // An id without a row in the item table returns an empty list, which flatMap drops, so the tip
    // has no blank line for it.
    const lines = Reward.flatMap(({ Id, Count }) => {
      const item = ItemDataMgr.getItemDataById(Id)
      return item ? `    ${item.Name}*${Count}    \n` : []
    })
    itemComp.node.add(ChestItemTips).init(words_ch.signGiftDesc + lines.join(''))
  }

  updateView(): void {
    const state = dayStateOf(this.day)
    const isDue = state === 'signable' || state === 'missed'
    this.ground.picture = state === 'signable' ? 'popup/signin/bg_signed' : 'popup/signin/bg_unsign'
    this.itemEff.active = isDue
    this.received.active = this.present.grey = state === 'received'
    this.btnBuqian.active = state === 'missed'
    this.itemComp.isRewarded = state === 'received'
    this.dayLabel.text = String(this.day).padStart(2, '0') + words_ch.day
    this.dayLabel.color = state === 'missed' ? colors.coming : colors[state]
    this.node.scale = isDue ? 1.1 : 1
    // A tap on the shining day signs it; on others phones tell of the item.
    const isGift = (this.row?.Reward.length ?? 0) > 1
    this.itemComp.enableNativeClickTips = GameCore.isNative && !isDue && !isGift
  }

  /** Days that are neither next nor missed do nothing. */
  signIn(): void {
    // The state is worked out again at the tap, so a day that was signed since the last drawing
    // sends nothing.
    const state = dayStateOf(this.day)
    if (state !== 'signable' && state !== 'missed') return
    if (state === 'missed') this.clickBuqian()
    else WebSocketMgr.instance.ReqSignIn(this.day, gamedef.SignInType.SIGN_IN_TYPE_SIGN)
  }

  clickBuqian(): void {
    const socket = WebSocketMgr.instance
    // Dropping the cell's earlier listener first keeps a second tap from leaving two of them.
    // Listening comes before ask, so that the notice of a bought card cannot arrive unheard.
    socket.removeAll(this)
    socket.on(ProtoBufId.CMSG_CNOTIFYGETITEMS, this.onGetItem, this)
    this.makeUp.ask(this.day)
  }

  /** The card that the day needs may have come. */
  onGetItem(notice: cmsg.CNotifyGetItems): void {
    this.makeUp.onGetItem(notice)
  }
}
