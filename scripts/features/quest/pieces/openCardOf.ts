import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { Node } from '#engine'
import { gameconf } from '#schema/messages'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { WinMgr } from '#ui/windows/WinMgr'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
const typeOf = (itemId: number) => ItemDataMgr.getItemDataById(itemId)?.ItemType

/** The item brings a god or a card. */
export const isCard = (itemId: number) => typeOf(itemId) === ITCardHero || typeOf(itemId) === ITCardBuild

/** Shows the god or the card that an item brings. */
export function openCardOf(tile: Node, itemId: number): void {
  const id = ItemDataMgr.getItemEffectId(itemId)
  if (typeOf(itemId) === ITCardHero) WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, id)
  const card = typeOf(itemId) === ITCardBuild && CardDataMgr.GetBuildCardData(id)
  if (card) openCardInfo(tile, { tmplId: card.TemplateId, isDynamic: card.IsDynamic })
}
