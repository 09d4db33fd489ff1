/*
 * Fills in what DealtResultWin leaves open for a draw for gold: the category, the scene that plays
 * first, the content of each cell and the light behind it. The item's type decides which tile is
 * made.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { type Node, node, Skeleton } from '#engine'
import type { Received } from '#features/collection/reward/received'
import { gameconf } from '#schema/messages'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { cardTile } from './cardDrawing'
import { DealtResultWin } from './DealtResultWin'
import { godTile } from './godDrawing'
import { thingTile } from './thingTile'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
/** Of a god's tile; cards are made to fit. */
const tileWidth = 191

/** Shows what a draw for gold has brought. */
export class DrawCardItemWin extends DealtResultWin {
  protected readonly category = gameconf.RecruitCategoryType.RCTGold
  protected readonly scene = 'UI/jinbizhaomu/jinbizhaomu'
  protected readonly enteringSeconds = 0.6

  protected contentOf(thing: Received): Node | null {
    const type = ItemDataMgr.getItemDataById(thing.item.Id)?.ItemType
    if (type === ITCardHero) return godTile(thing)?.node ?? null
    // An item that the table does not know has no type and ends up here as well.
    if (type !== ITCardBuild) return thingTile(thing)
    const card = cardTile(thing)
    // A card 382 wide, for example, gets the scale 191 / 382 = 0.5.
    card?.setScale(tileWidth / card.node.width)
    return card?.node ?? null
  }

  protected light(place: Node): void {
    // Has to be read before the light goes in at index 0, behind the content, and moves that to
    // index 1.
    const isCard = !place.children[0]?.get(ItemComp)
    const light = place.addChild(node('light', { y: 5, scaleX: 0.85, scaleY: 0.8 }), 0)
    light.add(Skeleton, { path: `UI/zhyl/${isCard ? 'xyyl' : 'ptyl'}` }).play('animation')
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/drawcardItemWin': Parameters<DrawCardItemWin['show']>
  }
}
