import { ItemDataMgr } from '#common/ItemDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { cmsg, type gameconf } from '#schema/messages'

/** Reveals what the player made out of pieces; the server sends no notice of goods for it. */
export function showCrafted(type: gameconf.ItemType, id: number): void {
  const [Id] = ItemDataMgr.getitemIdsByTypeandEffect(type, id) ?? []
  if (!Id) return
  UserDataMgr.itemData.prepareShowItemData(new cmsg.CNotifyGetItems({ get_items: [{ Id, Count: 1 }] }))
}
