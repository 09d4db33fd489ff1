import { PoolMgr } from '#core/assets/PoolMgr'
import { Component } from '#engine'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataType } from '#features/social/data/SocialDataMgr'

/** A player in one of the lists for the mouse. */
export abstract class SocialitemPC extends Component {
  type = SocialDataType.Friend
  /** Position within its list */
  index = 0
  mData: FriendData | null = null

  setData(entry: FriendData, index: number, type: SocialDataType): void {
    this.mData = entry
    this.index = index
    this.type = type
    this.refreshUI()
  }

  abstract refreshUI(): void

  recover(): void {
    PoolMgr.instance.putNode(this.node)
  }
}
