import { AudioMgr } from '#core/AudioMgr'
import { Component } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { PrivateChatItemPC } from './PrivateChatItemPC'

/** With whom the player talks in private, the chosen one first. 'partner' on its node when another one is chosen. */
export class ChatPartners extends Component {
  ctrl!: ListViewCtrl
  private partners: FriendData[] = []
  private _selected: FriendData | null = null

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

  private remove(entry: FriendData): void {
    this.partners = this.partners.filter(each => each !== entry)
    if (entry === this._selected) this.select(this.partners[0] ?? null)
    else this.updatePrivateList()
  }

  /** Who was removed or blocked takes the talk with him. */
  dropGone(): void {
    const social = SocialDataMgr.instance
    const isGone = ({ userId }: FriendData) => social.isBlackUser(userId) || !social.getSocialData(userId)
    for (const entry of this.partners.filter(isGone)) this.remove(entry)
  }

  updatePrivateList(): void {
    this.ctrl.removeAllItems()
    for (const entry of this.partners) {
      const row = createPrefabNode('prefabs/win/social/pc/privateChatItemPC')?.need(PrivateChatItemPC)
      if (!row) continue
      row.setData(entry)
      if (entry === this._selected) row.select()
      row.setCloseCb(() => this.remove(entry))
      row.node.on('touch-end', () => this.onClick(entry), this)
      this.ctrl.addItem(row.node)
    }
    this.ctrl.resizeContent()
  }

  private onClick(entry: FriendData): void {
    AudioMgr.inst.playClick()
    this.toFront(entry)
  }
}
