import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { PoolMgr } from '#ui/runtime/PoolMgr'
import type { FriendData } from '../data/FriendData'
import type { SocialDataType } from '../data/SocialDataMgr'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

export function listPeople(ctrl: ListViewCtrl, people: readonly FriendData[], type: SocialDataType): void {
  ctrl.recoverAllItem()
  people.forEach((entry, index) => {
    const row = PoolMgr.instance.getNode('prefabs/win/social/pc/socialUserInfoItemPC')
    if (!row) return
    row.need(SocialUserInfoItemPC).setData(entry, index, type)
    ctrl.addItem(row, SocialUserInfoItemPC)
  })
  ctrl.resizeContent()
}
