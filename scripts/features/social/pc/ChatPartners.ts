import { AudioMgr } from '#core/AudioMgr'
import { Component } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { PrivateChatItemPC } from './PrivateChatItemPC'

/** With whom the player talks in private, the chosen one first. 'partner' on its node when another one is chosen. */
export class ChatPartners extends Component {
  ctrl!: ListViewCtrl
  private partners: FriendData[] = []
  private _selected: FriendData | null = null
  private readonly rows = new DataRows<FriendData, PrivateChatItemPC>({
    list: () => this.ctrl,
    prefab: 'prefabs/win/social/pc/privateChatItemPC',
    type: PrivateChatItemPC,
    keyOf: ({ userId }) => userId,
    made: row => {
      row.node.on('close', () => this.remove(row.data), this)
      row.node.on('touch-end', () => this.onClick(row.data), this)
    },
  })

  get selected(): FriendData | null {
    return this._selected
  }

  /** Somebody wrote or was written to. Who talks with one is not interrupted by others: they queue up behind. */
  enter(userId: number): void {
    const entry = SocialDataMgr.instance.getSocialData(userId)
    if (!entry) return
    if (!this._selected || this._selected.userId === userId) {
      this.toFront(entry)
      return
    }
    const others = this.partners.filter(each => each.userId !== userId)
    this.partners = [others[0]!, entry, ...others.slice(1)].slice(0, SocialDataMgr.MAX_CHAT_PRIVATE_COUNT)
    this.updatePrivateList()
  }

  /** Nobody is talked with yet: whoever wrote last and waits comes first. */
  turnToUnread(): void {
    const social = SocialDataMgr.instance
    const waiting = this.partners.filter(
      ({ userId }) => social.getUnReadPrivateNum(userId, social.isFriend(userId)) > 0,
    )
    const last = social.lastPartner(waiting)
    if (last) this.toFront(last)
  }

  private toFront(entry: FriendData): void {
    const others = this.partners.filter(each => each.userId !== entry.userId)
    this.partners = [entry, ...others].slice(0, SocialDataMgr.MAX_CHAT_PRIVATE_COUNT)
    this.select(entry)
  }

  private select(entry: FriendData | null): void {
    const isOther = entry?.userId !== this._selected?.userId
    this._selected = entry
    this.updatePrivateList()
    if (isOther) this.node.emit('partner')
  }

  private remove({ userId }: FriendData): void {
    this.partners = this.partners.filter(each => each.userId !== userId)
    if (userId === this._selected?.userId) this.select(this.partners[0] ?? null)
    else this.updatePrivateList()
  }

  /** Who was removed or blocked takes the talk with him. */
  dropGone(): void {
    const social = SocialDataMgr.instance
    const isGone = ({ userId }: FriendData) => social.isBlackUser(userId) || !social.getSocialData(userId)
    for (const entry of this.partners.filter(isGone)) this.remove(entry)
  }

  /** Strangers become friends, and friends take other names. */
  updatePrivateList(): void {
    const social = SocialDataMgr.instance
    this.partners = this.partners.map(entry => social.getSocialData(entry.userId) ?? entry)
    this.rows.selected = this._selected?.userId ?? null
    this.rows.show(this.partners)
  }

  private onClick(entry: FriendData): void {
    AudioMgr.inst.playClick()
    this.toFront(entry)
  }
}
