/*
 * Builds the page of seven-day tasks: a god's portrait, the score, a track of chests, a row of
 * days, the task list and the grand prize. The last id from sevenDayChests() decides the portrait
 * as well as the prize's name and threshold, so these agree. The parts that change are handed to
 * ActSevenTaskView once all of them exist. The page starts inactive, so whoever shows it has to
 * activate it.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, layout, type Node, node, sprite } from '#engine'
import { sevenDayChests } from '#features/activity/data/sevenDayChests'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { chestTrack, questChest } from '#features/quest/pieces/chestTrack.pieces'
import { Points } from '#features/quest/pieces/Points'
import type { QuestChest } from '#features/quest/pieces/QuestChest'
import { questList } from '#features/quest/pieces/questList.pieces'
import { color, letters, ribbon } from '#ui/look/look'
import { ReachDown } from '#ui/screen/ReachDown'
import { ActSevenTaskView } from './ActSevenTaskView'
import { row } from './actSevenTaskItem.layout'
import { portrait, prizeOf } from './portrait.pieces'

/**
 * The row of days and the task list share this x, so they stay in one column.
 */
const left = { x: -288, top: 312 }
/**
 * Spread whole into the chest track. The prize, the score and its caption take their height from
 * this y too, so moving it moves the whole strip.
 */
const way = { x: -600, y: -326, first: 80, bar: 115, tile: 100 }

function prize(name: string, needed: number): { root: Node; lastlyIcon: QuestChest; another: Node } {
  const lastlyIcon = questChest('lastly', { w: 127, x: -122 })
  // The needed points are written by a label of the prize itself, so the chest's own score is
  // switched off.
  lastlyIcon.lbScore.node.active = false
  const another = label('another', { text: words_ch.present_another, size: 17, color: color.good, x: 76, y: -66 }).node
  const root = sprite(
    'prize',
    { picture: 'sevenDays/prize', w: 432, h: 176, x: 558, y: way.y },
    lastlyIcon,
    ribbon('tag', { text: '七日大奖', size: 22, w: 300, h: 56, y: 92 }).root,
    label('name', { text: name, ...letters, size: 44, x: 76, y: 30 }),
    label('needed', { text: `${needed}积分领取`, size: 23, bold: true, outline: 2, x: 76, y: -32 }),
    another,
  )
  return { root: root.node, lastlyIcon, another }
}

export default () => {
  const chests = sevenDayChests()
  // With no chests the id is 0, and if no quest is found for it the needed points fall back to 0
  // as well.
  const final = chests.at(-1) ?? 0
  const goddess = prizeOf(final)
  const { root: end, lastlyIcon, another } = prize(goddess.name, QuestDataMgr.getQuestFirstCondition(final)?.Count ?? 0)
  const score = label('points', { ...letters, size: 76, x: -692, y: way.y - 12 })
  const actSevenNewBieItem = chestTrack('track', { chests: chests.length, ...way })
  const actSevenDayItem = layout('days', { gapX: 8, x: left.x, y: left.top })
  const actTaskCtrl = questList(
    'tasks',
    { w: row.w, h: 448, x: left.x, y: 34, gap: 10 },
    'prefabs/win/activity/actSevenTaskItem',
  )
  actTaskCtrl.ctrl.loose = true
  actTaskCtrl.node.add(ReachDown, { lower: 0.5 })
  const root = node(
    'tasksPage',
    { active: false },
    ...portrait(goddess),
    label('caption', { text: '七日积分', size: 21, bold: true, color: color.dialog, x: -692, y: way.y + 46 }),
    score,
    actSevenNewBieItem,
    end,
    actSevenDayItem,
    actTaskCtrl,
  )
  root.add(ActSevenTaskView, {
    actSevenDayItem,
    actTaskCtrl,
    actSevenNewBieItem,
    lastlyIcon,
    another,
    lbScore: score.node.add(Points, { label: score }),
  })
  return root
}
