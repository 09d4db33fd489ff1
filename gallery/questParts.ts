// What the windows of quests and activities have in common. The parts bear the names that their components ask for.

import type { ItemPair } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { Button, label, layout, type Node, type NodeProps, node, richText, sprite, Toggle, ToggleGroup } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { color, commonButton, letters } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { itemSlot } from './parts'

/** Not to be had yet, to be had now, taken. */
export type ClaimState = 'waiting' | 'claimable' | 'claimed'

export function rewardTiles(rewards: readonly ItemPair[], scale: number, isRewarded = false): Node[] {
  return rewards.map(({ Id, Count }) => {
    const slot = itemSlot({ item_id: Id, count: Count > 1 ? Count : 0 }, 118 * scale)
    Object.assign(slot.children[0]!.need(ItemComp), { seenAt: scale, isRewarded })
    return slot
  })
}

/** A day's gifts under its name. */
export function giftCard(name: string, { w = 430, h = 236, ...props }: NodeProps) {
  const title = label('title', { ...letters, size: 26, y: h / 2 - 36 })
  const glow = sprite('glow', { picture: 'gifts/glow', w: w + 58, h: h + 58 }).node
  const bg = sprite('bg', { picture: 'gifts/day', w, h })
  const layoutItem = layout('rewards', { gapX: 16, scale: 1.2, y: -2 }).node
  const hint = label('hint', { size: 19, bold: true, outline: 2, y: 32 - h / 2 })
  const mask = sprite('mask', { picture: 'gifts/taken', w, h }).node
  const canGet = sprite('canGet', { picture: 'kit/dot', x: w / 2 - 8, y: h / 2 - 8 }).node
  const root = node(name, { w, h, ...props }, glow, bg, layoutItem, mask, title, hint, canGet)
  root.add(Button)
  return { root, title, glow, bg, layoutItem, hint, mask, canGet }
}

/** What can be done about a task: take what it brings, or go where it is fulfilled. */
function claimParts(x: number, y: number) {
  return {
    getBtn: commonButton('get', { text: words_ch.btl_get, kind: 'second', w: 170, h: 66, x, y }).node,
    statuLabel: label('status', { size: 24, bold: true, x, y: y + 2 }),
    /** Under the words that lead somewhere. */
    linkLine: sprite('line', { picture: 'kit/rule', w: 84, h: 2, x, y: y - 17 }).node,
    iconComplete: sprite('complete', { picture: 'kit/done', w: 60, h: 60, x, y }).node,
  }
}

/** A task: the points it gives, what it asks for, what it brings, and the way there. */
export function questRow(name: string, { w = 1080, h = 124, ...props }: NodeProps = {}) {
  const [left, right] = [-w / 2, w / 2]
  const parts = {
    ready: sprite('ready', { picture: 'quests/row_ready', w, h }).node,
    score: label('score', { size: 27, bold: true, color: 0x4a2206, x: left + 66, y: 1 }),
    conditionDesc: richText('condition', {
      size: 27,
      bold: true,
      color: color.text,
      anchorX: 0,
      x: left + 132,
      y: 20,
    }),
    progressCountLabel: label('count', { size: 22, bold: true, color: color.good }),
    progressTotalLabel: label('total', { size: 22, color: 0xa9b7dd }),
    rewardLayout: layout('rewards', { gapX: 10, anchorX: 1, x: right - 232 }).node,
    /** Over a task whose reward was taken. */
    mask: sprite('mask', { picture: 'quests/row_taken', w, h }).node,
    ...claimParts(right - 112, 0),
  }
  const { ready, score, conditionDesc, progressCountLabel, progressTotalLabel, ...later } = parts
  const sun = sprite('sun', { picture: 'quests/score', x: left + 66 })
  const progress = layout('progress', { anchorX: 0, x: left + 132, y: -22 }, progressCountLabel, progressTotalLabel)
  const all = [ready, sun, score, conditionDesc, progress, ...Object.values(later)]
  return { root: sprite(name, { picture: 'quests/row', w, h, ...props }, ...all).node, ...parts }
}

/** A task as a card, with a bar that shows how far it is. */
export function taskCard(name: string, { w = 500, h = 232, ...props }: NodeProps = {}) {
  const left = 32 - w / 2
  const y = h / 2 - 92
  const parts = {
    ready: sprite('ready', { picture: 'quests/card_ready', w, h }).node,
    conditionDesc: richText('condition', {
      size: 27,
      bold: true,
      color: color.text,
      anchorX: 0,
      x: left,
      y: h / 2 - 46,
    }),
    progressBg: sprite('fill', { picture: 'kit/bar_gold', h: 18, anchorX: 0, x: 3 }).node,
    progressCountLabel: label('count', { size: 21, bold: true, outline: 2 }),
    progressTotalLabel: label('total', { size: 21, bold: true, outline: 2 }),
    rewardLayout: layout('rewards', { gapX: 10, anchorX: 0, x: left, y: 62 - h / 2 }).node,
    /** Over a task whose reward was taken. */
    mask: sprite('mask', { picture: 'gifts/taken', w, h }).node,
    ...claimParts(w / 2 - 118, 60 - h / 2),
  }
  const { ready, conditionDesc, progressBg, progressCountLabel, progressTotalLabel, ...later } = parts
  const bar = sprite('bar', { picture: 'kit/bar', w: 406, h: 24, anchorX: 0, x: left, y }, progressBg)
  const progress = layout('progress', { x: left + 203, y }, progressCountLabel, progressTotalLabel)
  const all = [ready, conditionDesc, bar, progress, ...Object.values(later)]
  return { root: sprite(name, { picture: 'quests/card', w, h, ...props }, ...all).node, ...parts }
}

type TaskParts = Omit<ReturnType<typeof questRow>, 'score'>

function fillTask(task: TaskParts, questId: number, count: number, state: ClaimState, scale: number): Node {
  const { Reward = [], LinkTo } = QuestDataMgr.getQuestData(questId)!
  const { Desc, Count, ConditionType } = QuestDataMgr.getQuestFirstCondition(questId)!
  const waits = state === 'waiting'
  task.ready.active = task.getBtn.active = state === 'claimable'
  task.mask.active = task.iconComplete.active = state === 'claimed'
  task.conditionDesc.text = Desc ?? ''
  task.progressCountLabel.text = String(count)
  task.progressTotalLabel.text = `/${Count}${ConditionType === 2 ? words_ch.quest_condtion_2 : ''}`
  for (const tile of rewardTiles(Reward, scale, state === 'claimed')) task.rewardLayout.addChild(tile)
  task.statuLabel.node.active = waits
  task.linkLine.active = waits && !!LinkTo
  task.statuLabel.text = LinkTo ? words_ch.goto : words_ch.incomplete
  task.statuLabel.color = LinkTo ? color.gold : 0xa9b7dd
  return task.root
}

/** A row with a task of the table in it. */
export function filledQuestRow(questId: number, count: number, state: ClaimState, props: NodeProps = {}): Node {
  const { Score, NewbieScore } = QuestDataMgr.getQuestData(questId)!
  const row = questRow(`quest${questId}`, props)
  row.score.text = String(Score ?? NewbieScore ?? '')
  return fillTask(row, questId, count, state, 0.8)
}

/** A card with a task of the table in it. */
export function filledTaskCard(questId: number, count: number, state: ClaimState, props: NodeProps = {}): Node {
  const card = taskCard(`quest${questId}`, props)
  card.progressBg.width = 400 * Math.min(1, count / Math.max(1, neededFor(questId)))
  card.progressBg.active = count > 0
  return fillTask(card, questId, count, state, 0.76)
}

/** How much of what it counts a quest asks for. */
export const neededFor = (questId: number): number => QuestDataMgr.getQuestFirstCondition(questId)!.Count

/** Where the line of a track begins, its length before the first chest and between two of them, and a chest's size. */
interface Track {
  x: number
  y: number
  first: number
  bar: number
  tile: number
}

function trackChest(questId: number, state: ClaimState, x: number, { y, tile }: Track): Node {
  const ready = state === 'claimable'
  const made = node(
    `chest${questId}`,
    { w: tile, h: tile, x, y },
    ready && sprite('effect', { picture: 'base/baseui/bg_reward2', w: tile * 1.95, h: tile * 1.95 }),
    ...rewardTiles(QuestDataMgr.getQuestData(questId)!.Reward!, tile / 118, state === 'claimed'),
    ready && sprite('dot', { picture: 'kit/dot', x: tile * 0.46, y: tile * 0.46 }),
    label('score', {
      text: String(neededFor(questId)),
      size: 24,
      bold: true,
      outline: 2.5,
      color: state === 'claimed' ? 0x9f9fa0 : 0xffffff,
      y: -tile * 0.7,
    }),
  )
  made.add(Button)
  return made
}

/** Chests on a line that fills with points. The last one is not among them: it has a place of its own at the line's end. */
export function chestTrack(chests: number[], points: number, states: ClaimState[], track: Track): Node[] {
  const { first, bar, tile, y } = track
  const place = (i: number) => track.x + first + tile / 2 + i * (bar + tile)
  const lines = chests.map((id, i) => {
    const before = i ? neededFor(chests[i - 1]!) : 0
    const share = Math.min(1, (points - before) / (neededFor(id) - before))
    const w = i ? bar : first
    return sprite(
      'progress',
      { picture: 'kit/bar', w, h: 14, anchorX: 0, x: place(i) - tile / 2 - w, y },
      share > 0 && sprite('fill', { picture: 'kit/bar_gold', w: (w - 8) * share, h: 6, anchorX: 0, x: 4 }),
    ).node
  })
  return [...lines, ...chests.slice(0, -1).map((id, i) => trackChest(id, states[i]!, place(i), track))]
}

/** One day, or week, of an event; those to come are locked. */
export function dayTab(name: string, { w = 148, h = 66, ...props }: NodeProps = {}) {
  const chosen = node(
    'chosen',
    {},
    sprite('plate', { picture: 'quests/day_on', w, h }),
    sprite('pointer', { picture: 'quests/day_pointer', y: -h / 2 - 6 }),
  )
  const day = label('day', { font: 'serif', size: 25, bold: true, color: 0xd6e0ff, y: 1 })
  const lock = sprite('lock', { picture: 'kit/hint_padlock', w: 28, h: 28, x: -42, y: 1, active: false }).node
  const redPoint = sprite('redPoint', { picture: 'kit/dot', x: w / 2 - 6, y: h / 2 - 6, active: false }).node
  const root = sprite(name, { w, h, ...props }, chosen, day, lock, redPoint).node
  const pictures: Toggle['pictures'] = ['quests/day', 'quests/day', 'quests/day_locked']
  const toggle = root.add(Toggle, { mark: chosen, zoom: 1, pictures, greyWhenOff: false })
  return { root, toggle, day, lock, redPoint }
}

/** The days side by side, with the last open one chosen. */
export function dayStrip(name: string, names: string[], open: number, { w = 1080, ...props }: NodeProps = {}): Node {
  const gap = 8
  const tabs = names.map((text, i) => {
    const tab = dayTab(text, { w: (w - gap * (names.length - 1)) / names.length })
    const isLocked = i >= open
    tab.day.text = text
    tab.lock.active = isLocked
    tab.toggle.interactable = !isLocked
    tab.toggle.checked = tab.redPoint.active = i === open - 1
    if (tab.toggle.checked) tab.day.color = 0x4a2206
    if (isLocked) Object.assign(tab.day, { color: 0x8694b6 }).node.x = 14
    return tab.root
  })
  const strip = layout(name, { gapX: gap, ...props }, ...tabs).node
  strip.add(ToggleGroup)
  return strip
}
