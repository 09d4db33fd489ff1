// A new player's first week: tasks for every day, whose points lead to a goddess.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { words_ch } from '#common/words_ch'
import { label, type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { chestTrack } from '#features/quest/pieces/chestTrack.pieces'
import { dayStrip } from '#features/quest/pieces/dayStrip.pieces'
import { gameconf } from '#schema/messages'
import { fullScreen, listView } from '#ui/look/frames'
import { color, letters } from '#ui/look/look'
import { page } from '../../page'
import { onGround, signTab } from '../../parts'
import { type ClaimState, filledQuestRow, neededFor, rewardTiles, sampleQuest } from '../../questParts'

const today = 4
const points = 100
const tasks: [questId: number, count: number, state: ClaimState][] = [
  [220, 8, 'claimable'],
  [219, 13, 'waiting'],
  [221, 1, 'claimed'],
]
const chestStates: ClaimState[] = ['claimed', 'claimable', 'waiting', 'waiting']

const row = { w: 976, h: 136 }
const left = { x: -288, top: 312 }
const way = { x: -600, y: -326, first: 80, bar: 115, tile: 100 }

const nameOf = ({ Id }: { Id: number }) => ItemDataMgr.getItemDataById(Id)!.Name

function track(chests: number[]): Node {
  chests.forEach((id, i) => sampleQuest(id, chestStates[i]!, points))
  const made = chestTrack('track', { chests: chests.length, ...way })
  made.show(chests)
  return made.node
}

function dayTabs(): Node {
  const names = Array.from({ length: 7 }, (_, i) => `第${i + 1}天`)
  const strip = dayStrip('days', names, { w: row.w, x: left.x, y: left.top })
  strip.show(names.map((_, i) => ({ isLocked: i >= today, isDue: i === today - 1 })))
  strip.choose(today)
  return strip.node
}

function score(chests: number[]): Node {
  return node(
    'score',
    {},
    label('caption', { text: '七日积分', size: 21, bold: true, color: color.dialog, x: -692, y: way.y + 46 }),
    label('points', { text: String(points), ...letters, size: 76, x: -692, y: way.y - 12 }),
    track(chests),
  )
}

function prize(questId: number): Node {
  const [reward] = QuestDataMgr.getQuestData(questId)!.Reward!
  return sprite(
    'prize',
    { picture: 'sevenDays/prize', w: 432, h: 176, x: 558, y: way.y },
    node('lastlyIcon', { x: -122 }, ...rewardTiles([reward!], 1.08)),
    sprite(
      'tag',
      { picture: 'kit/ribbon_red', w: 300, h: 56, y: 92 },
      label('text', { text: '七日大奖', size: 22, bold: true, outline: 2, y: 4 }),
    ),
    label('name', { text: nameOf(reward!), ...letters, size: 44, x: 76, y: 24 }),
    label('lastlyScore', { text: `${neededFor(questId)}积分领取`, size: 23, bold: true, outline: 2, x: 76, y: -42 }),
  ).node
}

function week(): Node {
  const chests = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTNewbie)!
    .filter(id => !QuestDataMgr.getQuestData(id)!.NewbieScore)
    .sort((a, b) => a - b)
  const final = chests.at(-1)!
  const [reward] = QuestDataMgr.getQuestData(final)!.Reward!
  const list = listView('tasks', { w: row.w, h: 448, x: left.x, y: 34 })
  list.initListCtrl(row.w, row.h, 0, 10)
  for (const [id, count, state] of tasks) list.addItem(filledQuestRow(id, count, state, row))
  list.resizeContent()
  return fullScreen(
    'sevenDays',
    words_ch.act_seven_tab2,
    sprite('goddess', { picture: `god/${nameOf(reward!)}`, w: 600, h: 800, scale: 1.05, x: 496, y: 40 }),
    sprite('clouds', { picture: 'sevenDays/clouds', x: 512, y: -196 }),
    sprite('ground', { picture: 'sevenDays/ground', y: -325 }),
    score(chests),
    prize(final),
    dayTabs(),
    list,
    signTab(words_ch.act_seven_tab1, 'present', { w: 184, h: 58, x: 492, y: 406 }),
    signTab(words_ch.act_seven_tab2, 'tied-scroll', { w: 184, h: 58, x: 684, y: 406 }, { chosen: true, dot: true }),
  ).root
}

export default [page('seven_days', () => onGround('popup/bg_sevenDays', week()))]
