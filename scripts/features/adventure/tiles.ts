import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { AudioMgr } from '#core/AudioMgr'
import { type Node, type NodeProps, node, sprite } from '#engine'
import type { HeroRecord } from '#features/collection/info/HeroInfoWin'
import { createItem } from '#ui/prefabs/widgetFactories'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import { WinMgr } from '#ui/windows/WinMgr'

/** The head of a hero in his ring, as he is seen on the way. */
function heroPortrait(heroId: number, { w = 84, ...props }: NodeProps = {}): Node {
  const ring = Math.round(w * 1.12)
  const head = sprite('img', { w, h: w }).node
  head.add(RuntimeImg).loadHeroHead(heroId)
  const isMonster = HeroDataMgr.getHeroCard(heroId)?.HideInBook
  const border = sprite('border', { picture: `base/quality/bg_pinzhi_0${isMonster ? 1 : 4}`, w: ring, h: ring })
  return node('head', { w, h: w, ...props }, head, border)
}

/** Heads that tell more of their hero when they are tapped. */
export function heroHead(heroId: number, props: NodeProps = {}, record: HeroRecord | null = null): Node {
  const head = heroPortrait(heroId, props)
  head.on('touch-end', () => showHero(heroId, record))
  return head
}

/** With `record` he is shown as he stands on the map. */
export function showHero(heroId: number, record: HeroRecord | null = null): void {
  AudioMgr.inst.playClick()
  WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, heroId, 0, record)
}

/** An item in a place of its own. */
export function itemSlot({ Id, Count }: ItemPair, size: number, marks: Partial<ItemComp> = {}): Node {
  const slot = node('slot', { w: size, h: size })
  const tile = createItem()
  if (!tile) return slot
  Object.assign(tile.need(ItemComp), { enableTips: true, item: { item_id: Id, count: Count }, ...marks })
  slot.addChild(Object.assign(tile, { scale: size / 118 }))
  return slot
}
