/*
 * Shows what a draw of spirits brought. Each place first gets a closed crystal, in order; later
 * light breaks that crystal and leaves its remains on the table or a glow behind the thing.
 * Spirits become cards, and other things become the tiles that the shop's results use. Rarity
 * chooses the pictures and the sequence, with 0 standing for whatever is no spirit.
 */
import { WarningType } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { type Node, node, Opacity, Skeleton, sprite, tween } from '#engine'
import type { Received } from '#features/collection/reward/received'
import { DealtResultWin } from '#features/shop/recruit/result/DealtResultWin'
import { thingTile } from '#features/shop/recruit/result/thingTile'
import { type cmsg, gameconf } from '#schema/messages'
import { createHeroSpiritItem } from '#ui/prefabs/widgetFactories'
import { HeroSpiritItem } from '#ui/tiles/spirits/HeroSpiritItem'
import { WinMgr } from '#ui/windows/WinMgr'

const { RCTHeroSpirit } = gameconf.RecruitCategoryType

const cardScale = 0.9
const remains = { w: 560, h: 700 }

/**
 * Goes from the item to the kind of spirit it yields, and from there to its rarity. If no such
 * kind is found the result is 0.
 */
const rarityOf = ({ item }: Received) =>
  HeroSpiritDataMgr.getHeroSpiritData(ItemDataMgr.getItemEffectId(item.Id))?.Rare ?? 0

/** What is no spirit has its light from what it is worth. */
function shineOf({ item }: Received): Node {
  // An item without a row, or a row without a quality, is lit as quality 1.
  const { QualityType = 1 } = ItemDataMgr.getItemDataById(item.Id) ?? {}
  const color = GameStyles.colour('color_itemquality_', QualityType)
  return sprite('shine', { picture: 'fx/glow', color, light: true, w: 340, h: 340, y: 16 }).node
}

/** Shows the spirits that were drawn: their crystals break, the rarest last. */
export class DrawSpiritCardWin extends DealtResultWin {
  protected override readonly pools = WinMgr.HeroSpiritRECRUIT
  protected readonly category = RCTHeroSpirit
  protected readonly scene = 'UI/zhyl/zhyl'
  protected readonly enteringSeconds = 0.375

  override show(notice: cmsg.CNotifyGetItems): void {
    // The banner shows the item that the draw of ten asks for. It is set before super.show, so
    // that the base class finds it there.
    const ticket = RecruitDataMgr.getRecruitParam(RCTHeroSpirit, gameconf.RecruitType.RTTen)?.ReqItemId
    this.banner_itemIds = ticket ? [ticket] : null
    super.show(notice)
  }

  protected contentOf(thing: Received): Node | null {
    const kind = ItemDataMgr.getItemEffectId(thing.item.Id)
    if (ItemDataMgr.getItemDataById(thing.item.Id)?.ItemType !== gameconf.ItemType.ITHeroSpirit) return thingTile(thing)
    const card = createHeroSpiritItem()?.need(HeroSpiritItem)
    if (!card) return null
    card.heroId = kind
    card.enableTips = true
    // A card with remains shows what the spirit was turned into and gets no New mark.
    if (thing.remains) card.converItem = thing.remains
    else card.setWarningType(WarningType.New)
    card.node.scale = cardScale
    return card.node
  }

  /**
   * Closes the places in their given order, then passes on a sorted copy: rarities 3, 0, 5, 3
   * become 0, 3, 3, 5, and equals keep their order.
   */
  protected override order(places: [Node, Received][]) {
    for (const [place, thing] of places) this.close(place, rarityOf(thing))
    return super.order(places.toSorted(([, a], [, b]) => rarityOf(a) - rarityOf(b)))
  }

  private close(place: Node, rarity: number): void {
    // With rarity 0 the crystal of rarity 1 is used, here and for the burst below.
    const crystal = place.addChild(sprite('crystal', { picture: `adventure/souls/closed_${rarity || 1}` }).node)
    // Begins unseen and at 0.7 of its size, then fades in while it springs to full size.
    const fade = crystal.add(Opacity, { value: 0 })
    crystal.scale = 0.7
    tween(fade).to(0.12, { value: 255 }).start()
    tween(crystal).to(0.2, { scale: 1 }, 'backOut').start()
  }

  protected light(place: Node, thing: Received): void {
    const rarity = rarityOf(thing)
    place.child('crystal')?.destroy()
    // Index 0 puts the glow behind the content of the place.
    if (!rarity) place.addChild(shineOf(thing), 0)
    const table = this.contentFrist.parent
    if (rarity && table) {
      // Below the cards of both rows.
      const { x, y } = table.pointFrom(place, 0, 0)
      // The remains hang on the table, not on the place, so the place's origin is first converted
      // to the table's coordinates.
      const open = sprite('remains', { picture: `adventure/souls/open_${rarity}`, ...remains, x, y })
      table.addChild(open.node, this.contentFrist.index)
    }
    const burst = place.addChild(node('burst'))
    // The burst removes its own node when the animation ends, so none pile up.
    burst.add(Skeleton, { path: `UI/zhyl/break_${rarity || 1}` }).play('animation', { done: () => burst.destroy() })
  }

  protected override finish(): void {
    super.finish()
    this.tellVipRise()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/herospirit/heroSpiritDrawcardWin': Parameters<DrawSpiritCardWin['show']>
  }
}
