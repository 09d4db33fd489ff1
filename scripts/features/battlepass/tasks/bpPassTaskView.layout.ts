/*
 * Builds the page of pass tasks: tabs, quest list, and a side column with caption, weekly
 * experience, reset line and week buttons. The list gets the path of a row prefab and takes its
 * width from that row's layout. What changes later is handed to BattlepassTaskView, which sits on
 * a root that starts inactive.
 */
import { label, layout, node, sprite } from '#engine'
import { questList } from '#features/quest/pieces/questList.pieces'
import { tabStrip } from '#ui/look/frames'
import { color } from '#ui/look/look'
import { BattlepassTaskView } from './BattlepassTaskView'
import { BattlepassWeekBtn } from './BattlepassWeekBtn'
import { row } from './bpPassTaskItem.layout'

const side = { maxWidth: 200, size: 21, bold: true, outline: 2, align: 'center', x: 654 } as const

/**
 * Serves as the mapper of Array.from, so the first argument is an empty slot and i counts from 0.
 * The number on the button is left blank here and comes later through setData.
 */
function week(_: unknown, i: number): BattlepassWeekBtn {
  const size = { w: 44, h: 36 }
  const activeSp = sprite('active', { picture: 'popup/battlepass/bg_qh_a', ...size }).node
  const selectedSp = sprite('selected', { picture: 'popup/battlepass/bg_qh_a', w: 52, h: 44 }).node
  const num = label('num', { size: 18, bold: true, outline: 2, y: 1 })
  return sprite(`week${i}`, { picture: 'popup/battlepass/bg_qh_b', ...size }, activeSp, selectedSp, num).node.add(
    BattlepassWeekBtn,
    { activeSp, selectedSp, num },
  )
}

export default () => {
  const tabGroup = tabStrip('kinds', { w: 140, h: 56, x: -784, y: -6 })
  const dailyCtrl = questList(
    'tasks',
    { w: row.w, h: 356, x: -52, y: -176, gap: 8 },
    'prefabs/win/battlepass/bpPassTaskItem',
  )
  const weekLabel = label('week', { ...side, lineHeight: 34, color: color.gold, y: -196 })
  const resetLabel = label('reset', { ...side, lineHeight: 34, color: color.text, y: -284 })
  // An odd count leaves a true middle for the running week, with two buttons on each side.
  const weekChildren = Array.from({ length: 5 }, week)
  const weeks = layout('weeks', { gapX: 5, x: side.x, y: -326 }, ...weekChildren).node
  const root = node(
    'passTasks',
    { active: false },
    tabGroup,
    dailyCtrl,
    sprite('sign', { picture: 'item/10015', w: 92, h: 92, x: side.x, y: -66 }),
    label('caption', { ...side, maxWidth: 224, text: '完成任务提升通行证', y: -136 }),
    weekLabel,
    resetLabel,
    weeks,
  )
  root.add(BattlepassTaskView, { tabGroup, dailyCtrl, weekLabel, resetLabel, weeks, weekChildren })
  return root
}
