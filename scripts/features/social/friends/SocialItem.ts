import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { showPrivateChatWin, showRemoveFriendConfirm } from '#ui/view/confirms'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import type { SocialUserItem } from './SocialUserItem'
import { statusOf } from './status'

const askPause = 10
const words = {
  free: words_ch.user_statu_1,
  offline: words_ch.user_statu_0,
  busy: words_ch.user_statu_3,
  unknown: words_ch.SocialItem2,
  ago: words_ch.SocialItem1,
}

/** Somebody the player knows or could get to know. */
export class SocialItem extends Component {
  lbStatus!: Label
  social!: SocialUserItem
  /** Only friends can be written to and removed. */
  friendButtons!: Node[]
  addButton!: CommonBtn
  private entry: SocialEntry | null = null

  get data(): SocialEntry | null {
    return this.entry
  }

  setData(entry: SocialEntry): void {
    this.entry = entry
    this.refreshUI()
  }

  refreshUI(): void {
    const { entry } = this
    if (!entry) return
    this.social.setData(entry)
    Object.assign(this.lbStatus, statusOf(entry, words))
    const isFriend = SocialDataMgr.instance.isFriend(entry.userId)
    for (const button of this.friendButtons) button.active = isFriend
    this.addButton.node.active = !isFriend
    const wait = entry.nextAcceptTime - GameCore.serverTimeStamp
    if (!isFriend) this.nextTimeSchedule(Math.min(askPause, Math.max(0, wait)))
  }

  /** For so long he cannot be asked again. */
  nextTimeSchedule(seconds: number): void {
    this.stopTimers()
    const isWaiting = seconds > 0
    this.addButton.interactable = !isWaiting
    this.addButton.label = isWaiting ? words_ch.acceptLab : '加好友'
    if (isWaiting) this.after(seconds, () => this.nextTimeSchedule(0))
  }

  onClickChat(): void {
    if (this.entry) showPrivateChatWin(this.entry.userId)
  }

  onClickDelete(): void {
    if (this.entry) showRemoveFriendConfirm(this.entry.userId)
  }

  onClickAddFriend(): void {
    const { entry } = this
    if (!entry) return
    WebSocketMgr.instance.ReqFriendAdd(entry.userId)
    entry.nextAcceptTime = GameCore.serverTimeStamp + askPause
    this.nextTimeSchedule(askPause)
  }
}
register('SocialItem', SocialItem)
