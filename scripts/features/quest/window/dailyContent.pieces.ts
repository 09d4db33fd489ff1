/*
 * Builds the daily page: the day's score with six chests along a progress bar, the week's score
 * with six chests in a grid, the task list and the button that takes everything. `day` and `week`
 * each return their root together with the parts the page has to control. `dailyContent` splits
 * off the roots for the layout and hands the remaining parts to the `DailyContent` component under
 * the same names, so a name returned here has to match a field there. Clicks on the chests are
 * bound in `chest`, and the click on the common button once the page component exists.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, type NodeProps, node, sprite } from '#engine'
import { Points } from '#features/quest/pieces/Points'
import { questList } from '#features/quest/pieces/questList.pieces'
import { RewardItemComp } from '#features/quest/rewards/RewardItemComp'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { reachDown, spreadDown } from '#ui/look/frames'
import { across } from '#ui/look/higher'
import { color, commonButton, letters } from '#ui/look/look'
import { DailyContent } from './DailyContent'

/** What a chest is drawn for; larger ones are scaled. */
const chestSize = 64
/**
 * The bar's left end, height and length; the walked part and the chests are placed from the same
 * numbers, so they move together.
 */
const way = { x: -500, y: 112, w: 1200 }
const chests = 6

/** It stands at its place; what it needs is below. */
function chest(name: string, size: number, x: number, y: number): RewardItemComp {
  const ground = sprite('ground', { picture: 'base/baseui/bg_reward', w: size * 1.7, h: size * 1.7, y: 6 })
  // Drawn at 64 and scaled up: a chest of size 116 gets a scale of 1.8125.
  const rewardIcon = sprite('chest', { w: chestSize, h: chestSize, scale: size / chestSize })
  const opened = sprite('opened', { picture: 'kit/done', w: size * 0.4, h: size * 0.4 }).node
  const scoreLabel = label('score', {
    size: Math.min(22, Math.round(size * 0.19)),
    bold: true,
    outline: 2.5,
    y: -size / 2 - 16,
  })
  // `y` is where the chest's foot stands, so the centre is lifted by half its size. Chests of
  // different sizes thus share one ground line, with their scores 16 below it.
  const root = node(name, { w: size, h: size, x, y: y + size / 2 }, ground, rewardIcon, opened, scoreLabel)
  root.add(Button, { pause: doubleTapSeconds })
  const box = root.add(RewardItemComp, { ground, rewardIcon, bg_rewarded: opened, scoreLabel })
  root.on('click', box.getReward, box)
  return box
}

/**
 * Returns the `Points` component and not the label, so callers set a score through `Points`.
 */
function score(name: string, size: number, props: NodeProps) {
  const number = label(name, { ...letters, size, ...props })
  return number.node.add(Points, { label: number })
}

function day() {
  const dailyScoreLabel = score('dailyScore', 92, { x: -660, y: 206 })
  const sun = sprite('sun', { picture: 'quests/sun', x: way.x, y: 222 }).node
  // Anchored at its left end, so a change of width extends it to the right from the start of the
  // way.
  const progressTransform = sprite('walked', {
    picture: 'kit/bar_gold',
    h: 14,
    anchorX: 0,
    x: way.x,
    y: way.y + 30,
  }).node
  // 1200 / 6 gives steps of 200: the chests stand at x -300, -100 and so on up to 700, where the
  // bar ends. The last one is larger.
  const step = way.w / chests
  const boxes = Array.from({ length: chests }, (_, i) =>
    chest(`dailyScore${i + 1}`, i < chests - 1 ? 116 : 138, way.x + step * (i + 1), way.y + 30),
  )
  const dailyContainer = node('dailyContainer', {}, ...boxes)
  const progressBg = sprite('way', { picture: 'kit/bar', w: way.w, h: 18, anchorX: 0, x: way.x, y: way.y + 30 }).node
  const root = node(
    'day',
    {},
    across(sprite('sky', { picture: 'quests/sky', y: 222 })),
    sun,
    across(sprite('clouds', { picture: 'quests/clouds', y: 139 })),
    progressBg,
    progressTransform,
    label('caption', { text: '今日活跃', size: 24, bold: true, outline: 2.5, color: color.gold, x: -660, y: 284 }),
    dailyScoreLabel,
    dailyContainer,
  )
  return { root, dailyScoreLabel, sun, progressBg, progressTransform, dailyContainer }
}

function week() {
  const weeklyScoreLabel = score('weeklyScore', 44, { anchorX: 1, x: 142, y: 164 })
  const boxes = Array.from({ length: chests }, (_, i) =>
    chest(`weeklyScore${i + 1}`, 100, ((i % 3) - 1) * 106, i < 3 ? 16 : -134),
  )
  const weeklyContainer = node('weeklyContainer', {}, ...boxes)
  const root = sprite(
    'week',
    { picture: 'quests/week', w: 348, h: 404, x: 602, y: -146 },
    label('caption', { text: '本周活跃', size: 21, bold: true, color: color.dialog, anchorX: 0, x: -142, y: 164 }),
    weeklyScoreLabel,
    weeklyContainer,
  ).node
  return { root, weeklyScoreLabel, weeklyContainer }
}

export function dailyContent(): DailyContent {
  const { root: today, ...dayParts } = day()
  const { root: thisWeek, ...weekParts } = week()
  const dailyCtrl = questList('quests', { w: 1168, h: 520, x: -192, y: -192 }, 'prefabs/win/quest/dailyQuestItem')
  const getAllBtn = commonButton('getAll', { text: words_ch.btl_getAll, w: 348, h: 80, size: 30, x: 602, y: -402 })
  const veil = reachDown(sprite('veil', { picture: 'kit/scrim', w: 2400, h: 536, y: -183 }))
  // The page starts inactive; `QuestWin` brings it up when its tab is chosen.
  const root = node('daily', { active: false }, veil, today, reachDown(dailyCtrl), spreadDown(thisWeek), getAllBtn)
  const page = root.add(DailyContent, { dailyCtrl, ...dayParts, ...weekParts, getAllBtn })
  getAllBtn.node.on('click', page.getAllRewards, page)
  return page
}
