// Four weeks of tasks; their points open the chests along the side of a ship.

import { ClientQuestTagType } from '#common/enums'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, richText, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { chestTrack } from '#features/quest/pieces/chestTrack.pieces'
import { fullScreen, listView } from '#ui/look/frames'
import { color, letters } from '#ui/look/look'
import { page } from '../../page'
import { onGround } from '../../parts'
import { type ClaimState, filledTaskCard, neededFor, rewardTiles, sampleQuest } from '../../questParts'

const week = 2
const openWeeks = 2
const points = 70
const chestStates: ClaimState[] = ['claimed', 'claimed', 'claimable', 'claimable', 'waiting', 'waiting']
const tasks: [questId: number, count: number, state: ClaimState][] = [
  [272, 5, 'claimable'],
  [270, 9, 'waiting'],
  [271, 10, 'claimed'],
]
const names = [words_ch.kaifu_week1, words_ch.kaifu_week2, words_ch.kaifu_week3, words_ch.kaifu_week4]
const reward = words_ch.kaifu_reward_decs + words_ch.kaifu_reward_decs2

const rail = { x: -560, y: -16, first: 60, bar: 90, tile: 84 }

const trackOf = (questId: number) => QuestDataMgr.getQuestFirstCondition(questId)!.Param?.[0]

function sail(i: number): Node {
  const isChosen = i + 1 === week
  const isLocked = i >= openWeeks
  const made = sprite(
    names[i]!,
    {
      picture: `kaifu/sail_${i + 1}${isChosen ? '_on' : ''}`,
      color: isLocked ? 0xc2c8ea : 0xffffff,
      x: (i - 1.5) * 344,
      y: 196,
    },
    label('text', {
      text: names[i]!,
      font: 'serif',
      size: 36,
      bold: true,
      outline: 3,
      color: isChosen ? 0xffffff : isLocked ? 0xababab : 0xbcd4fd,
      y: -66,
    }),
    isLocked && sprite('lock', { picture: 'challenge/lock', y: 24 }),
    i === 0 && sprite('dot', { picture: 'kit/dot', x: 122, y: 106 }),
  ).node
  made.add(Button)
  return made
}

function track(chests: number[]): Node {
  chests.forEach((id, i) => sampleQuest(id, chestStates[i] ?? 'waiting', points))
  const made = chestTrack('track', { chests: chests.length, ...rail })
  made.show(chests)
  return made.node
}

function cargo(): Node {
  const chests = QuestDataMgr.getQuestIdsByClientTag(ClientQuestTagType.KaiFu)!.filter(id => trackOf(id) === week + 1)
  const final = chests.at(-1)!
  return node(
    'cargo',
    {},
    label('caption', { text: '本周积分', size: 20, bold: true, outline: 2, color: color.gold, x: -636, y: 26 }),
    label('lbScore', { text: String(points), ...letters, size: 64, x: -636, y: -26 }),
    track(chests),
    node(
      'lastly',
      { x: 618, y: 0 },
      sprite('light', { picture: 'base/baseui/bg_reward2', w: 270, h: 270 }),
      ...rewardTiles(QuestDataMgr.getQuestData(final)!.Reward!, 1.16),
      label('lastlyScore', { text: String(neededFor(final)), ...letters, size: 34, y: -88 }),
    ),
  )
}

function openingWeeks(): Node {
  const list = listView('tasks', { w: 1604, h: 232, y: -304 }, { raw: 1 })
  list.initListCtrl(500, 232, 26, 0)
  for (const [id, count, state] of tasks) list.addItem(filledTaskCard(id, count, state))
  list.resizeContent()
  return fullScreen(
    'openingWeeks',
    '开服庆典',
    ...names.map((_, i) => sail(i)),
    sprite('ship', { picture: 'kaifu/ship', y: 26 }),
    sprite('waves', { picture: 'kaifu/waves', y: -284 }),
    cargo(),
    list,
    layout(
      'reward',
      { anchorX: 1, gapX: 12, x: 776, y: 406 },
      sprite('runtimeIcon', { picture: `newbie/day${week}`, w: 52, h: 52 }),
      richText('richText', { text: reward, size: 25, bold: true }),
    ),
  ).root
}

export default [page('opening_weeks', () => onGround('popup/bg_kaifu', openingWeeks()))]
