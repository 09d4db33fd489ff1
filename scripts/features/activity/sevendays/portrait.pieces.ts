import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { across, atFoot, standing } from '#ui/look/higher'
import { ActSevenItemTips } from './ActSevenItemTips'

interface Prize {
  id: number
  name: string
}

/** The god that a quest brings. */
export function prizeOf(questId: number): Prize {
  const id = QuestDataMgr.getQuestData(questId)?.Reward?.[0]?.Id ?? 0
  return { id, name: ItemDataMgr.getItemDataById(id)?.Name ?? '' }
}

/** Stands large in the clouds beside what leads to him, with his light behind him. They may rise over his chest. */
export function portrait({ id, name }: Prize, light = node('light'), rise = 0): Node[] {
  const god = sprite('god', { picture: `god/${name}`, w: 600, h: 800, scale: 1.05, y: 40 })
  god.node.add(ActSevenItemTips).init({ item_id: id, count: 1 })
  light.y = 40
  return [
    standing('figure', 496, [light, god], 1000),
    atFoot(sprite('clouds', { picture: 'sevenDays/clouds', x: 637, y: rise - 196, scaleX: 1.25 })).node,
    atFoot(across(sprite('ground', { picture: 'sevenDays/ground', w: 2000, h: 250, y: -325 }))).node,
  ]
}
