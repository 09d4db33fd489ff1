import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import type { FriendData } from '../data/FriendData'
import type { SocialDataType } from '../data/SocialDataMgr'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

export function listPeople(ctrl: ListViewCtrl, people: readonly FriendData[], type: SocialDataType): void {
  ctrl.removeAllItems()
  people.forEach((entry, index) => {
    const row = createPrefabNode('prefabs/win/social/pc/socialUserInfoItemPC')
    if (!row) return
    row.need(SocialUserInfoItemPC).setData(entry, index, type)
    ctrl.addItem(row)
  })
  ctrl.resizeContent()
}
