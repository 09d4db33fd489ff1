import { words_ch } from '#common/words_ch'
import { Component, type Label, type Node, register } from '#engine'
import { showPrivateChatWin, showRemoveFriendConfirm } from '#ui/view/confirms'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import type { AskButton } from './AskButton'
import type { SocialUserItem } from './SocialUserItem'
import { statusOf } from './status'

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
  addButton!: AskButton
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
    this.addButton.setData(entry)
  }

  onClickChat(): void {
    if (this.entry) showPrivateChatWin(this.entry.userId)
  }

  onClickDelete(): void {
    if (this.entry) showRemoveFriendConfirm(this.entry.userId)
  }
}
register('SocialItem', SocialItem)
