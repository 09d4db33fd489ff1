/*
 * Turns a notice of gained experience into a running level bar. levelSegments cuts the gain into
 * one stretch for each level touched, and fillBar chains these into a single tween that it starts
 * and returns. The experience before the battle is not in the notice, so it is worked out as the
 * total less the change.
 */
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { type Label, type Node, type Tween, tween } from '#engine'
import type { cmsg } from '#schema/messages'

const progressWidth = 510
/** For all levels together, and once more for the last. */
const barSeconds = 0.6

interface Segment {
  level: number
  from: number
  to: number
  total: number
}

const expBefore = ({ total_exp, change_exp }: cmsg.CNotifyUpdateExp) => Number(total_exp) - Number(change_exp)

/** The stretches that the bar runs through, one for each level. */
export function levelSegments(notice: cmsg.CNotifyUpdateExp): Segment[] {
  const { total_exp, level } = notice
  const before = expBefore(notice)
  const origin = UserConfMgr.getLevelByExp(before)
  const segments: Segment[] = []
  // A gain from level 3 to level 5 gives three stretches: 3 from where it stood, 4 and 5 from
  // zero. If the level before lies above the notice's level, there are none, and fillBar then sets
  // just the level text.
  for (let each = origin; each <= level; each++) {
    const start = UserConfMgr.getExpNextLevel(each, each === origin ? before : 0)
    const end = UserConfMgr.getExpNextLevel(each, Number(total_exp))
    segments.push({ level: each, from: each === origin ? start.exp : 0, to: end.exp, total: end.expTotal })
  }
  return segments
}

interface Bar {
  /** What fills it. */
  readonly progressaUITrans: Node
  /** Rides on its end. */
  readonly progressLabel: Node
  readonly levelLabel: Label
  readonly levelExpLabel: Label
}

/** The bar fills up with the experience of a battle, level by level. */
export function fillBar(bar: Bar, notice: cmsg.CNotifyUpdateExp): Tween<Node> {
  const { progressaUITrans: fill, progressLabel, levelLabel, levelExpLabel } = bar
  const segments = levelSegments(notice)
  // One stretch takes 0.6 seconds, and so does each of two; three take 0.3 each. The lower bound
  // of 1 avoids dividing by zero for a single stretch.
  const each = barSeconds / Math.max(1, segments.length - 1)
  // A total of 0 counts as 1 to avoid dividing by zero. 50 of 200 gives 127.
  const widthOf = (exp: number, total: number) => Math.trunc((exp / (total || 1)) * progressWidth)
  const begin = ({ level, from, total }: Segment) => {
    levelLabel.text = String(level)
    progressLabel.active = true
    fill.width = widthOf(from, total)
  }
  levelLabel.text = String(UserConfMgr.getLevelByExp(expBefore(notice)))
  // Set at once, so the old width is not seen before the tween first runs. Each stretch calls
  // begin again, which throws the bar back to its own start.
  if (segments[0]) begin(segments[0])
  const filling = tween(fill)
  for (const segment of segments) {
    const { from, to, total } = segment
    filling
      .call(() => begin(segment))
      .to(each, { width: widthOf(to, total) }, 'linear', share => {
        levelExpLabel.text = `${Math.trunc(from + (to - from) * share)}/${total}`
        // The fill grows from its left end, so x plus width is its right end: -255 + 127 - 1 =
        // -129.
        progressLabel.x = fill.x + fill.width - 1
      })
  }
  return filling.start()
}
