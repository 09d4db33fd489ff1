/*
 * Turns a notice of gained experience into a bar that fills level by level. The notice is first
 * cut into segments, and then each segment plays one tween that starts the next when it ends. The
 * running tween is kept, so that a new notice or the end of the window can stop the chain.
 */
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { type Label, type Node, type Tween, tween } from '#engine'
import type { cmsg } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'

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
  for (let each = origin; each <= level; each++) {
    // The first level starts from the experience before the battle, and later ones start empty.
    const start = UserConfMgr.getExpNextLevel(each, each === origin ? before : 0)
    const end = UserConfMgr.getExpNextLevel(each, Number(total_exp))
    segments.push({ level: each, from: each === origin ? start.exp : 0, to: end.exp, total: end.expTotal })
  }
  return segments
}

/** A window whose bar fills up with the experience of a battle, level by level. */
export abstract class ExperienceWin extends BaseWindow {
  override openingSound = ''
  /** What fills the bar. */
  progressaUITrans!: Node
  /** Rides on the end of the bar. */
  progressLabel!: Node
  levelLabel!: Label
  levelExpLabel!: Label
  private _progressTween: Tween<Node> | null = null

  protected fillBar(notice: cmsg.CNotifyUpdateExp): void {
    this._progressTween?.stop()
    const segments = levelSegments(notice)
    this.levelLabel.text = String(UserConfMgr.getLevelByExp(expBefore(notice)))
    // With three segments each takes 0.6 / 2 = 0.3 seconds, 0.9 in all; a single one takes the
    // full 0.6.
    const each = segments.length > 1 ? barSeconds / (segments.length - 1) : barSeconds
    this.play(segments, each)
  }

  private play([segment, ...rest]: Segment[], each: number): void {
    // The list has run out, or was empty from the start; this ends the chain.
    if (!segment) return
    const { level, from, to, total } = segment
    const fill = this.progressaUITrans
    // A total of 0 is replaced by 1 to avoid a division by zero. With 50 of 200 the width is 127,
    // cut down from 127.5.
    const widthOf = (exp: number) => Math.trunc((exp / (total || 1)) * progressWidth)
    this.levelLabel.text = String(level)
    this.progressLabel.active = true
    fill.width = widthOf(from)
    this._progressTween = tween(fill)
      .to(each, { width: widthOf(to) }, 'linear', share => {
        this.levelExpLabel.text = `${Math.trunc(from + (to - from) * share)}/${total}`
        this.progressLabel.x = fill.x + fill.width - 1
      })
      .call(() => this.play(rest, each))
      .start()
  }

  override onDestroy(): void {
    super.onDestroy()
    this._progressTween?.stop()
  }
}
