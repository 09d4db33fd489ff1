// The tasks of a guild's day: scrolls in its hall, the bounty in the middle before the sun.
import { words_ch } from '#common/texts/words_ch'
import { Button, Label, label, layout, node, richText, sprite } from '#engine'
import { fire } from '#features/guild/hall.pieces'
import { rewardTiles } from '#features/quest/pieces/questRow.pieces'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { coverLater } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuildTaskItem } from './GuildTaskItem'
import { GuildTaskView } from './GuildTaskView'
import { ink } from './ink'

/** The bounty is larger; all hang from the beam. */
const looks = {
  bounty: { picture: 'guild/task_bounty', w: 440, h: 640, sign: 156, head: 130, letters: 34, lines: 240 },
  plain: { picture: 'guild/task', w: 370, h: 550, sign: 116, head: 108, letters: 29, lines: 196 },
}
/**
 * Height of the upper edge that all scrolls share. A root stands at beam minus half its own
 * height: 304 - 320 = -16 for the bounty, 304 - 275 = 29 for a plain one.
 */
const beam = 304

/** What it counts for the guild, in the upper right corner. */
function score(w: number, top: number) {
  const scoreLabel = label('score', { size: 22, bold: true, color: ink.dark })
  const sign = sprite('sign', { picture: 'item/10015', w: 34, h: 34 })
  // The label is handed out beside its row because the item needs it to write the number.
  return { points: layout('points', { gapX: 4, x: w / 2 - 72, y: top - 74 }, sign, scoreLabel), scoreLabel }
}

/** At its lower end: the reward, the way to the task, or the tick. */
function outcome(y: number) {
  const getBtn = commonButton('getBtn', { text: words_ch.btl_get, w: 250, h: 74, size: 28, y })
  // Being a child of the label, the line stays 20 below the middle of the words wherever the label
  // goes.
  const linkLine = sprite('line', { picture: 'kit/rule', w: 70, h: 3, y: -20, color: ink.dark }).node
  // Button, words and tick share the same y, so whoever shows one of them has to hide the others.
  const statuLabel = label('status', { size: 27, bold: true, color: ink.dark, w: 170, h: 60, y }, linkLine)
  // A label takes no taps by itself; this button gives it the click that scroll() listens for.
  statuLabel.node.add(Button, { greyWhenOff: false })
  const iconComplete = sprite('iconComplete', { picture: 'kit/done', w: 72, h: 72, y }).node
  // The kids go into the tree, the parts by name into the item's fields.
  return { kids: [getBtn, statuLabel, iconComplete], parts: { getBtn, statuLabel, linkLine, iconComplete } }
}

/**
 * Builds one scroll and returns its component, not its node. Heights are counted from the upper
 * edge, so both looks share the same code.
 */
function scroll(look: keyof typeof looks): GuildTaskItem {
  const { picture, w, h, sign, head, letters, lines } = looks[look]
  const top = h / 2
  // Distance below the first text line, not below the edge: line(78) is 320 - 240 - 78 = 2 on the
  // bounty and 275 - 196 - 78 = 1 on a plain scroll.
  const line = (below: number) => top - lines - below
  const bar = w - 130
  const ready = sprite('ready', { picture: 'shop/selected', w: w - 2, h: h - 10 }).node
  const paper = sprite('scroll', { picture, w, h })
  const deed = sprite('deed', { w: sign, h: sign, y: top - head })
  const { points, scoreLabel } = score(w, top)
  const nameLabel = label('name', { font: 'serif', size: letters, bold: true, color: ink.dark, y: line(0) })
  const conditionDesc = richText('conditionDesc', { size: 22, bold: true, color: ink.soft, y: line(42) })
  // Anchored at its left end so that it grows to the right. It starts 2 inside the bar, and
  // fillWidth is bar - 4, so a full one also ends 2 before the other end: for the bounty from -153
  // to 153.
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 14, anchorX: 0, x: 2 - bar / 2, y: line(78) })
  const progressCountLabel = label('progressCountLabel', { size: 21, bold: true, color: ink.dark })
  const progressTotalLabel = label('progressTotalLabel', { size: 21, color: ink.soft })
  const rewardLayout = rewardTiles('rewards', { gapX: 8, size: 0.7, y: line(168) })
  const mask = node('mask')
  // 92 above the lower edge, whatever the height.
  const end = outcome(92 - top)
  const root = node(
    'guildTaskItem',
    { w, h, y: beam - top },
    ready,
    paper,
    deed,
    points,
    nameLabel,
    conditionDesc,
    sprite('bar', { picture: 'kit/bar', w: bar, h: 18, y: line(78) }),
    fill,
    layout('progress', { y: line(106) }, progressCountLabel, progressTotalLabel),
    rewardLayout,
    mask,
    ...end.kids,
  )
  const item = root.add(GuildTaskItem, {
    ready,
    scroll: paper,
    deed,
    scoreLabel,
    nameLabel,
    conditionDesc,
    progressBg: fill,
    fillWidth: bar - 4,
    progressCountLabel,
    progressTotalLabel,
    rewardLayout,
    mask,
    ...end.parts,
  })
  // The item is passed along as the receiver, so it has to exist before the listeners are set.
  item.getBtn.node.on('click', item.getRewawrd, item)
  item.statuLabel.node.on('click', item.linkTo, item)
  return item
}

export default () => {
  const taskSpecial = scroll('bounty')
  // Three calls, since each scroll needs nodes of its own.
  const taskNormal = [scroll('plain'), scroll('plain'), scroll('plain')]
  // The first plain scroll goes left of the bounty and the other two right of it, while taskNormal
  // keeps its order for the view.
  const [first, ...others] = taskNormal
  const content = layout('content', { gapX: 26 }, first!, taskSpecial, ...others).node
  const empty = noFlag()
  // Has no picture yet; the RuntimeImg added to it below can load one later.
  const icon = sprite('consumeicon', { w: 50, h: 50 }).node
  const lbTaskCounsume = label('lbTaskCounsume', { size: 26, bold: true, color: color.ice, outline: 2 })
  const btnRefresh = commonButton('btnRefresh', { text: '刷新任务', kind: 'second', w: 220, h: 62 })
  const root = node(
    'guildTaskView',
    {},
    fire(-700, -250, 1.2),
    fire(700, -250, 1.2),
    content,
    empty,
    layout('refresh', { gapX: 10, y: -396 }, icon, lbTaskCounsume, btnRefresh),
  )
  const view = root.add(GuildTaskView, {
    taskSpecial,
    taskNormal,
    content,
    flag: empty,
    lbflag: empty.getDeep(Label)!,
    consumeicon: icon.add(RuntimeImg),
    lbTaskCounsume,
    btnRefresh,
  })
  btnRefresh.node.on('click', view.onClickRefresh, view)
  coverLater(root)
  return root
}
