import { ItemDataMgr } from '#common/ItemDataMgr'
import { type Sprite, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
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

/** Stands large beside what leads to him. */
export function portrait({ id, name }: Prize): Sprite {
  const made = sprite('god', { picture: `god/${name}`, w: 600, h: 800, scale: 1.05, x: 496, y: 40 })
  made.node.add(ActSevenItemTips).init({ item_id: id, count: 1 })
  return made
}
