import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import type { FriendData } from '../data/FriendData'
import type { SocialDataType } from '../data/SocialDataMgr'
import { SocialUserInfoItemPC } from './SocialUserInfoItemPC'

export function listPeople(ctrl: ListViewCtrl, people: readonly FriendData[], type: SocialDataType): void {
  ctrl.removeAllItems()
  for (const entry of people) {
    const row = createPrefabNode('prefabs/win/social/pc/socialUserInfoItemPC')
    if (!row) continue
    row.need(SocialUserInfoItemPC).setData(entry, type)
    ctrl.addItem(row)
  }
  ctrl.resizeContent()
}
