import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import currencyBar from '#ui/look/currencyBar'
import { fullScreen, listView } from '#ui/look/frames'
import { color, commonButton, gold } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { signTab } from '../../parts'

const { DAILY_SCORE_QUESTIds, WEEKLY_SCORE_QUESTIds, getQuestData, getQuestFirstCondition } = QuestDataMgr
const chestPictures = { closed: 'base/baseui/reward', ready: 'kit/chest_ready', opened: 'base/baseui/rewarded' }
type ChestState = keyof typeof chestPictures

/** The sun stands where the day's score is; chests behind it were opened. */
const daily = { score: 80, states: ['opened', 'opened', 'opened', 'ready', 'closed', 'closed'] as ChestState[] }
const weekly = { score: 320, states: ['opened', 'opened', 'ready', 'closed', 'closed', 'closed'] as ChestState[] }

const way = { x: -500, y: 112, w: 1200 }

const quests = [
  { id: 35, progress: 500, state: 'complete' },
  { id: 36, progress: 1, state: 'complete' },
  { id: 39, progress: 0, state: 'open' },
  { id: 37, progress: 1284, state: 'open' },
  { id: 30, progress: 1, state: 'rewarded' },
] as const

/** It stands at x, y; its score is below. */
function chest(questId: number, place: number, state: ChestState, size: number, x: number, y: number): Node {
  const ready = state === 'ready'
  const made = node(
    `chest${place + 1}`,
    { w: size, h: size, x, y: y + size / 2 },
    sprite('ground', { picture: `base/baseui/bg_reward${ready ? '2' : ''}`, w: size * 1.7, h: size * 1.7, y: 6 }),
    sprite('chest', { picture: chestPictures[state], w: size, h: size }),
    state === 'opened' && sprite('opened', { picture: 'kit/done', w: size * 0.4, h: size * 0.4, y: size * 0.02 }),
    ready && sprite('dot', { picture: 'kit/dot', x: size * 0.42, y: size * 0.36 }),
    label('score', {
      text: String(getQuestFirstCondition(questId)?.Count ?? 0),
      size: Math.min(22, Math.round(size * 0.19)),
      bold: true,
      outline: 2.5,
      color: ready ? 0xffffff : color.ice,
      y: -size / 2 - 16,
    }),
  )
  made.add(Button)
  return made
}

function day(): Node {
  const step = way.w / DAILY_SCORE_QUESTIds.length
  const total = getQuestFirstCondition(DAILY_SCORE_QUESTIds.at(-1)!)!.Count
  const length = (way.w * daily.score) / total
  return node(
    'day',
    {},
    sprite('sky', { picture: 'quests/sky', y: 222 }),
    sprite('sun', { picture: 'quests/sun', x: way.x + length, y: 222 }),
    sprite('clouds', { picture: 'quests/clouds', y: 139 }),
    sprite('way', { picture: 'kit/bar', w: way.w, h: 18, anchorX: 0, x: way.x, y: way.y + 30 }),
    sprite('walked', { picture: 'kit/bar_gold', w: length, h: 14, anchorX: 0, x: way.x, y: way.y + 30 }),
    label('caption', { text: '今日活跃', size: 24, bold: true, outline: 2.5, color: color.gold, x: -660, y: 284 }),
    label('dailyScore', {
      text: String(daily.score),
      font: 'serif',
      size: 92,
      bold: true,
      gradient: gold,
      outline: 3,
      outlineColor: 0x140a1c,
      x: -660,
      y: 206,
    }),
    ...DAILY_SCORE_QUESTIds.map((id, i) =>
      chest(id, i, daily.states[i]!, i < 5 ? 116 : 138, way.x + step * (i + 1), way.y + 30),
    ),
  )
}

const row = { w: 1168, h: 108 }

function questRow({ id, progress, state }: (typeof quests)[number]): Node {
  const { Score, Reward, LinkTo } = getQuestData(id)!
  const { Desc, Count, ConditionType } = getQuestFirstCondition(id)!
  const ready = state === 'complete'
  const done = state === 'rewarded'
  const unit = ConditionType === 2 ? words_ch.quest_condtion_2 : ''
  const rewards = Reward!.map(({ Id, Count: count }) => {
    const item = createItem()!
    item.need(ItemComp).item = { item_id: Id, count }
    item.need(ItemComp).isRewarded = done
    return node('slot', { w: 94, h: 94 }, Object.assign(item, { scale: 0.8 }))
  })
  const left = -row.w / 2
  return sprite(
    'quest',
    { picture: ready ? 'quests/row_ready' : 'quests/row', ...row },
    sprite('sun', { picture: 'quests/score', x: left + 62, grey: done }),
    label('score', { text: String(Score), size: 27, bold: true, color: 0x4a2206, x: left + 62, y: 1 }),
    label('condition', {
      text: Desc,
      size: 25,
      bold: true,
      color: done ? 0x9fadd2 : color.text,
      anchorX: 0,
      x: left + 128,
      y: 20,
    }),
    sprite('bar', { picture: 'kit/bar', w: 330, h: 16, anchorX: 0, x: left + 128, y: -24 }),
    progress > 0 &&
      sprite('fill', {
        picture: ready || done ? 'kit/bar_good' : 'kit/bar_gold',
        w: Math.max(16, (326 * progress) / Count),
        h: 12,
        anchorX: 0,
        x: left + 130,
        y: -24,
        grey: done,
      }),
    layout(
      'progress',
      { anchorX: 0, x: left + 474, y: -24 },
      label('count', { text: String(progress), size: 20, bold: true, color: done ? 0x9fadd2 : color.good }),
      label('total', { text: `/${Count}${unit}`, size: 20, color: 0xa9b7dd }),
    ),
    layout('rewards', { gapX: 10, x: 226 }, ...rewards),
    ready && commonButton('get', { text: '领取', kind: 'second', w: 164, h: 64, x: 474 }),
    done && sprite('complete', { picture: 'kit/done', w: 56, h: 56, x: 474 }),
    state === 'open' && LinkTo !== undefined && link(474),
    state === 'open' && !LinkTo && label('status', { text: words_ch.incomplete, size: 22, color: 0xa9b7dd, x: 474 }),
  ).node
}

function link(x: number): Node {
  const made = node(
    'goto',
    { w: 150, h: 64, x },
    label('text', { text: words_ch.goto, size: 24, bold: true, color: color.gold, y: 2 }),
    sprite('line', { picture: 'kit/rule', w: 80, h: 2, y: -17 }),
  )
  made.add(Button)
  return made
}

function week(): Node {
  const size = { w: 348, h: 404 }
  return sprite(
    'week',
    { picture: 'quests/week', ...size, x: 602, y: -146 },
    label('caption', { text: '本周活跃', size: 21, bold: true, color: color.dialog, anchorX: 0, x: -142, y: 164 }),
    label('weeklyScore', {
      text: String(weekly.score),
      font: 'serif',
      size: 44,
      bold: true,
      gradient: gold,
      outline: 2.5,
      outlineColor: 0x140a1c,
      anchorX: 1,
      x: 142,
      y: 164,
    }),
    ...WEEKLY_SCORE_QUESTIds.map((id, i) =>
      chest(id, i, weekly.states[i]!, 100, ((i % 3) - 1) * 106, i < 3 ? 16 : -134),
    ),
  ).node
}

function questWindow(): Node {
  const list = listView('quests', { w: row.w, h: 520, x: -192, y: -192 })
  list.initListCtrl(row.w, row.h, 0, 8)
  for (const quest of quests) list.addItem(questRow(quest))
  list.resizeContent()
  return fullScreen(
    'quests',
    '任务',
    sprite('veil', { picture: 'kit/scrim', w: 2000, h: 536, y: -183 }),
    day(),
    list,
    week(),
    commonButton('getAll', { text: '全部领取', w: 348, h: 80, size: 30, x: 602, y: -402 }),
    signTab(words_ch.quest_name_1, 'sun', { w: 172, h: 58, x: -500, y: 406 }, { chosen: true, dot: true }),
    signTab(words_ch.act_seven_tab3, 'present', { w: 172, h: 58, x: -320, y: 406 }, { dot: true }),
    signTab(words_ch.act_seven_tab4, 'poker-hand', { w: 172, h: 58, x: -140, y: 406 }),
    Object.assign(currencyBar(), { x: 784, y: 406 }),
  ).root
}

export default [
  page('quests', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg/bg', w: 2000, h: 900 }), questWindow()),
  ),
]
