/*
 * Builds the card of a daily quest from the shared hero and item tiles, with an effect, a mask for
 * claimed quests and a column for button and status. The component is added once the parts exist
 * and receives them; its `init` fills the texts and states.
 */
import { layout, node, richText, Skeleton, sprite } from '#engine'
import { RichtextComp } from '#ui/controls/labels/RichtextComp'
import { commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { LadderTaskItem } from './LadderTaskItem'

const size = { w: 306, h: 612 }

export default () => {
  const bg = sprite('bg', size).node
  // Hero, effect and mask share y 122 and so lie over one another; the order of children below
  // puts the effect above the hero and the mask above both.
  const hero = Object.assign(heroItem(), { scale: 1.19, y: 122 })
  const effect = node('effect', { y: 122 })
  // The Skeleton is added before the RuntimeSpine that `root.add` puts on the same node.
  effect.add(Skeleton)
  // Position and scale are set on a node wrapped around this tile, which keeps its own transform.
  const reward = item()
  const maskNode = sprite('mask', { picture: 'battle/select2v2/mask', w: 228, h: 317, y: 122, active: false }).node
  const take = commonButton('take', { text: '领取', w: 200, h: 56 })
  const lbStatus = richText('status', { size: 22, align: 'center' })
  lbStatus.node.add(RichtextComp)
  const root = node(
    'ladderHeroTaskItem',
    size,
    bg,
    hero,
    effect,
    maskNode,
    node('reward', { y: -114, scale: 0.92 }, reward),
    layout('state', { dir: 'column', gapY: 6, y: -240 }, take, lbStatus),
  )
  // `need` fetches components that the shared tiles already carry, while `add` gives plain nodes
  // their loaders.
  const view = root.add(LadderTaskItem, {
    bg: bg.add(RuntimeImg),
    heroItem: hero.need(HeroItemComp),
    itemComp: reward.need(ItemComp),
    btnReward: take,
    lbStatus,
    maskNode,
    effSpine: effect.add(RuntimeSpine),
  })
  take.node.on('click', view.onClickGetReward, view)
  return root
}
