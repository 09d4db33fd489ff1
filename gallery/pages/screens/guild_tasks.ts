// The tasks of a guild's day: scrolls in its hall, the bounty in the middle before the sun.

import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { fullScreen } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { page } from '../../page'
import { guildTabs, itemSlot, onGround } from '../../parts'

/**
 * The state alone decides the foot of a scroll, the colour of its bar, its frame and its shade. It
 * is not derived from the progress, so the two have to be entered consistently.
 */
type State = 'open' | 'complete' | 'rewarded'
interface Task {
  id: number
  progress: number
  state: State
}
/**
 * The order is the order from left to right. The bounty stands in the middle only because it is
 * the second entry.
 */
const tasks: Task[] = [
  { id: 152, progress: 1, state: 'rewarded' },
  { id: 156, progress: 5, state: 'complete' },
  { id: 150, progress: 1, state: 'open' },
]
/**
 * The id, not the position, makes a scroll the large one.
 */
const bounty = 156
const ink = { dark: 0x4a2206, soft: 0x7a5a34 }

/**
 * The word and the line share one node of 170 by 60, and the button on that node makes the whole
 * area respond, not only the letters.
 */
function goTo(): Node {
  const made = node(
    'statuLabel',
    { w: 170, h: 60 },
    label('text', { text: words_ch.goto, size: 27, bold: true, color: ink.dark }),
    sprite('line', { picture: 'kit/rule', w: 70, h: 3, y: -20, color: ink.dark }),
  )
  made.add(Button)
  return made
}

/**
 * A complete task offers its reward, an open one leads to where it is done, and a rewarded one
 * only shows a mark. The last is the fallback, so a further state would get the mark too.
 */
function stateOf(state: State): Kid {
  if (state === 'complete') return commonButton('getBtn', { text: '领取', w: 250, h: 74, size: 28 })
  return state === 'open' ? goTo() : sprite('iconComplete', { picture: 'kit/done', w: 72, h: 72 })
}

/** The bounty is larger; all hang from the beam. */
const looks = {
  bounty: { picture: 'guild/task_bounty', w: 440, h: 640, sign: 156, head: 130, letters: 34, lines: 240 },
  plain: { picture: 'guild/task', w: 370, h: 550, sign: 116, head: 108, letters: 29, lines: 196 },
}
/**
 * The height of the upper edge of each scroll, whatever its size.
 */
const beam = 304

/**
 * The texts and the reward come from the quest data and the first condition of the quest, so the
 * id must be known to both lookups. Further conditions are not shown.
 */
function scroll({ id, progress, state }: Task): Node {
  const { Name, Reward } = QuestDataMgr.getQuestData(id)!
  const { Desc, Count, ConditionType } = QuestDataMgr.getQuestFirstCondition(id)!
  const { picture, w, h, sign, head, letters, lines } = looks[id === bounty ? 'bounty' : 'plain']
  // Half the height is also the y of the upper edge, seen from the middle. The bounty has 320 and
  // is placed at 304 - 320 = -16; a plain scroll has 275 and is placed at 29. Both then end at
  // 304.
  const top = h / 2
  // Counts downwards from the name, so the lines keep their distances in both sizes. For the
  // bounty the name is at 320 - 240 = 80 and the description at 38; for a plain scroll they are at
  // 79 and 37.
  const line = (below: number) => top - lines - below
  // 310 for the bounty and 240 for a plain scroll. The fill is 4 shorter and begins 2 inside, so
  // progress equal to Count leaves an even margin. This needs a Count above 0 and a progress no
  // greater than it.
  const bar = w - 130
  return node(
    'guildTaskItem',
    { w, h, y: beam - top },
    state === 'complete' && sprite('ready', { picture: 'shop/selected', w: w - 2, h: h - 10 }),
    sprite('scroll', { picture, w, h, color: state === 'rewarded' ? 0xcfc8cc : 0xffffff }),
    sprite('deed', { picture: `guild/deed_${ConditionType}`, w: sign, h: sign, y: top - head }),
    label('name', { text: Name, font: 'serif', size: letters, bold: true, color: ink.dark, y: line(0) }),
    label('conditionDesc', { text: Desc, size: 22, bold: true, color: ink.soft, y: line(42) }),
    sprite('bar', { picture: 'kit/bar', w: bar, h: 18, y: line(78) }),
    sprite('fill', {
      picture: state === 'open' ? 'kit/bar_gold' : 'kit/bar_good',
      w: (bar - 4) * (progress / Count),
      h: 14,
      anchorX: 0,
      x: 2 - bar / 2,
      y: line(78),
    }),
    layout(
      'progress',
      { y: line(106) },
      label('progressCountLabel', { text: String(progress), size: 21, bold: true, color: ink.dark }),
      label('progressTotalLabel', { text: `/${Count}`, size: 21, color: ink.soft }),
    ),
    layout(
      'rewards',
      { gapX: 8, y: line(168) },
      ...Reward!.map(({ Id, Count: count }) => itemSlot({ item_id: Id, count }, 82)),
    ),
    node('state', { y: 92 - top }, stateOf(state)),
  )
}

function refresh(): Kid {
  return layout(
    'refresh',
    { gapX: 10, y: -396 },
    sprite('consumeicon', { picture: 'item/10036', w: 50, h: 50 }),
    label('lbTaskCounsume', { text: 'x3', size: 26, bold: true, color: color.ice, outline: 2 }),
    commonButton('btnRefresh', { text: '刷新任务', kind: 'second', w: 220, h: 62 }),
  )
}

function guildTaskView(): Node {
  const fire = (x: number) => sprite('fire', { picture: 'guild/fire', x, y: -250, scale: 1.2 })
  // The scrolls are spread by the layout, while their y comes from scroll(). map() also passes an
  // index and the array, which scroll() ignores as it takes only the task.
  const { root } = fullScreen(
    'MyGuildWin',
    '公会',
    fire(-700),
    fire(700),
    layout('content', { gapX: 26 }, ...tasks.map(scroll)),
    refresh(),
    guildTabs(1),
  )
  return onGround('guild/court', root)
}

export default [page('guild_tasks', guildTaskView)]
