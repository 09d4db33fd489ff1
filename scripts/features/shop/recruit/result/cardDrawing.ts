/*
 * Builds the tile of a drawn build card, wraps it with what the table asks of a DrawnCard, and
 * describes how this pool is staged. The table calls make, which hands the received item to
 * cardTile and then to the wrapper. Quality, closed light and newness are settled in the
 * constructor, while tips and the quality frame wait for open. When the prefab yields no tile,
 * null passes through cardTile and make alike.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { type Node, node, Opacity, Skeleton } from '#engine'
import type { Received } from '#features/collection/reward/received'
import { gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import type { Drawing, DrawnCard } from './Drawing'
import { rareReveal } from './rareReveal'

const { BCQTCommon, BCQTRare, BCQTEpic, BCQTLegend } = gameconf.BuildCardQualityType

const leaks: Record<number, string> = {
  [BCQTCommon]: 'UI/gouzhuzhaomu/putongkabei/putongkabei',
  [BCQTRare]: 'UI/gouzhuzhaomu/xiyoukabei/xiyoukabei',
  [BCQTEpic]: 'UI/gouzhuzhaomu/shishikabei/shishikabei',
  [BCQTLegend]: 'UI/gouzhuzhaomu/ssrkabei/ssrkabei',
}
const frames: Record<number, [path: string, animation: string]> = {
  [BCQTRare]: ['UI/gouzhuzhaomu/xiyoupz/xypz', 'animation'],
  [BCQTEpic]: ['UI/gouzhuzhaomu/shishipz/sspz', 'animation'],
  [BCQTLegend]: ['UI/gouzhuzhaomu/ssrpz/cxypz', 'biankuang'],
}

/** The large view of a drawn build card; it tells nothing yet. */
export function cardTile({ item, turnedInto }: Received): BuildBigCardComp | null {
  const card = createPrefabNode('prefabs/common/buildbigcardview')?.need(BuildBigCardComp)
  if (!card) return null
  card.enableTip = false
  card.cardId = ItemDataMgr.getItemEffectId(item.Id)
  // A card that was turned into something else is one the player gets no second time, so it counts
  // as not new; below, it also shows what it became over a darker ground.
  card.isNew = !turnedInto
  if (turnedInto) {
    card.convertItem = turnedInto
    card.blackBg.add(Opacity, { value: 150 })
  }
  return card
}

class DrawnBuildCard implements DrawnCard {
  readonly item: ItemPair
  readonly isNew: boolean
  readonly node: Node
  readonly leak: string
  /** It is presented as it lies on the table. */
  readonly portrait = ''
  /** Above legends there are exclusive cards, which shine alike. */
  private readonly quality: number

  constructor(
    private readonly card: BuildBigCardComp,
    { item, turnedInto }: Received,
  ) {
    this.item = item
    this.isNew = !turnedInto
    this.node = card.node
    // A quality above BCQTLegend is lowered to it, so that such a card finds its entries in leaks
    // and frames and counts as rarest. Without a table row the quality is 0.
    this.quality = Math.min(CardDataMgr.GetBuildCardData(card.cardId)?.Quality ?? 0, BCQTLegend)
    this.leak = leaks[this.quality] ?? 'UI/gouzhuzhaomu/xiyoupz/xypz'
  }

  get isRarest(): boolean {
    return this.quality === BCQTLegend
  }

  open(): void {
    const { card } = this
    if (GameCore.isNative) card.node.on('touch-end', card.showCardInfoWin, card)
    else card.enableTip = true
    // For the rarest the frame waits until the reveal is 0.555 through, so the two lights follow
    // each other; other cards get it at once.
    if (this.isRarest) rareReveal(card, 'UI/gouzhuzhaomu/ssrcx/ssrcx', () => this.addFrame())
    else this.addFrame()
  }

  /** Over the art, below what is written on it. */
  private addFrame(): void {
    // Common cards have no entry here and stay without a frame.
    const frame = frames[this.quality]
    if (!frame) return
    // The index is worked out before the child is added: with 4 children it is 3, which puts the
    // frame just under the last one.
    const light = this.node.addChild(node('frame'), this.node.children.length - 1)
    light.add(Skeleton, { path: frame[0] }).play(frame[1], { loop: true })
  }
}

export const cardDrawing: Drawing = {
  category: gameconf.RecruitCategoryType.RCTBuildCard,
  stage: 'UI/gouzhuzhaomu/gzzm/gzzm',
  opened: 0.82,
  back: { picture: 'base/card/bg_tongyongcard', w: 183, h: 246 },
  flip: 'UI/gouzhuzhaomu/gouzhufanka/gouzhufanka',
  appears: 0.4,
  make(one) {
    const card = cardTile(one)
    return card && new DrawnBuildCard(card, one)
  },
}
