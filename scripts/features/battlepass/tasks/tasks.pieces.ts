/*
 * Builds a page of pass tasks in code, with tabs, quest list, sign and side labels under an
 * inactive root that carries the view.
 */
import { label, node, sprite } from '#engine'
import { questList } from '#features/quest/pieces/questList.pieces'
import { questRow } from '#features/quest/pieces/questRow.pieces'
import { tabStrip } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { BattlepassTaskView } from './BattlepassTaskView'

const row = { w: 1152, h: 108 }
const side = { maxWidth: 200, size: 21, bold: true, outline: 2, align: 'center', x: 654 } as const

/**
 * Returns the component rather than the node, so a caller reaches the root through its node field.
 */
export function passTasks(): BattlepassTaskView {
  const tabGroup = tabStrip('kinds', { w: 140, h: 56, x: -784, y: -6 })
  // The list gets a function that makes a row instead of a prefab path. List and rows share row.w,
  // so they stay equally wide.
  const dailyCtrl = questList('tasks', { w: row.w, h: 356, x: -52, y: -176, gap: 8 }, () => questRow('task', row))
  const weekLabel = label('week', { ...side, lineHeight: 34, color: color.gold, y: -196 })
  const resetLabel = label('reset', { ...side, lineHeight: 34, color: color.text, y: -284 })
  return node(
    'passTasks',
    { active: false },
    tabGroup,
    dailyCtrl,
    sprite('sign', { picture: 'item/10015', w: 92, h: 92, x: side.x, y: -66 }),
    label('caption', { ...side, text: '完成任务提升通行证', y: -136 }),
    weekLabel,
    resetLabel,
  ).add(BattlepassTaskView, { tabGroup, dailyCtrl, weekLabel, resetLabel })
}
