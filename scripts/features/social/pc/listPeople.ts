/*
 * Empties a list and fills it again with one pooled row per person, then fits the content to the
 * rows. Each row gets the person, his position and the kind of list.
 */
import { PoolMgr } from '#core/assets/PoolMgr'
import type { FriendData } from '#features/social/data/FriendData'
import type { SocialDataType } from '#features/social/data/SocialDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

export function listPeople(ctrl: ListViewCtrl, people: readonly FriendData[], type: SocialDataType): void {
  ctrl.recoverAllItem()
  people.forEach((entry, index) => {
    const row = PoolMgr.instance.getNode('prefabs/win/social/pc/socialUserInfoItemPC')
    // Without a node from the pool this person is skipped; the index goes on counting people, not
    // rows.
    if (!row) return
    row.need(SocialUserInfoItemPC).setData(entry, index, type)
    ctrl.addItem(row, SocialUserInfoItemPC)
  })
  ctrl.resizeContent()
}
