/*
 * Runs the overlay that explains things in a battle, in two ways that share its node and the pause
 * of the game. A prompt darkens the screen around a marked node and stays until it is
 * acknowledged; prompts that come at a bad moment queue up and are tried again when the player is
 * asked to act. A timed step points at a target without taking taps, and ends by its lifetime or
 * by a call. At most one of the two is current: prompt is set for the first, row, target and
 * timingId for the second.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { GuideTarget } from '#battle/state/battleViews'
import { ClickAnimateType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { word } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, Drawing, type Node, register, view } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { boxOf } from '#ui/guide/boxOf'
import type { GuideDialogView } from '#ui/guide/GuideDialogView'
import type { GuidePointer } from '#ui/guide/GuidePointer'
import type { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuidePromptDialog } from './GuidePromptDialog'

const shadeAlpha = 0.72
const circleFocus = 1
/** Round a marked box. */
const boxPadding = 8
const rimColor = 0xffd88c
const rimWidth = 3

/**
 * Explains what a battle shows for the first time: everything but the marked node is dark until the player taps. Modes
 * that teach show their steps here as well, and let the player go on meanwhile.
 */
export class GuidePromptView extends Component {
  /** Darkens all but the shape that is cut out of it. */
  graphic!: Drawing
  maskNode!: Node
  /** The rims round what is explained: a ring, or a frame. */
  focusNode!: Node
  rectTrans!: Node
  bubble!: GuidePromptDialog
  pointer!: GuidePointer
  dialog!: GuideDialogView
  private prompt: GuidePromptComp | null = null
  /**
   * Markers in the order they came; some may be gone by the time their turn comes.
   */
  private waiting: GuidePromptComp[] = []
  /**
   * The joined id of guide and step, or 0 while no step runs.
   */
  private timingId = 0
  private row: GuideConfRow | null = null
  private target: GuideTarget | null = null

  override onLoad(): void {
    view.on('resize', this.layNext, this)
    this.bubble.node.add(OpenMenu)
    // The way back counts as reading the prompt, just like a tap.
    this.bubble.node.on('back', this.acknowledge, this)
  }

  // Prompts that are shown once

  /**
   * In a battle they wait for the player's own turn: nothing of the others' shall pass in the dark. Nor do they cover a
   * window that he has opened.
   */
  show(marker: GuidePromptComp): void {
    // Modes that teach by timed steps don't show these prompts at all, nor do they queue them.
    if (TableDataMgr.isTimingGuideMode) return
    // Before the player has a hero there is no turn to wait for, so the prompt is shown at once.
    if (BattleMgr.selfRole?.hero_id && (!BattleMgr.isActive || WinMgr.hasPopup)) {
      this.waiting.push(marker)
      BattleMgr.on('askOperate', this.showNext, this)
      return
    }
    this.clearTiming()
    this.prompt = marker
    this.listen(true)
    this.node.active = true
    BattleMgr.answers?.read?.(true)
    this.layNext()
  }

  /** What is not there any more cannot be pointed at. */
  showNext(): void {
    if (!BattleMgr.isActive || BattleMgr.lastOperateSpell || this.prompt || WinMgr.hasPopup) return
    let next = this.waiting.shift()
    // Markers that were destroyed or hidden while waiting are dropped for good.
    while (next && !(next.alive && next.node.shown)) next = this.waiting.shift()
    if (next) this.show(next)
  }

  /** By then what has just been laid out stands in its place. */
  private layNext(): void {
    // The prompt is looked up when the frame comes, since it may have been closed or replaced by
    // then.
    this.nextFrame(() => {
      if (this.prompt?.alive) this.lay(this.prompt)
    })
  }

  /** A marker that goes takes only its own prompt along. */
  hide(marker = this.prompt): void {
    // A running step is not closed from here; hideTimingGuide does that.
    if (this.row || marker !== this.prompt) return
    if (this.prompt) BattleMgr.answers?.read?.(false)
    this.prompt = null
    this.node.active = false
  }

  private listen(on: boolean): void {
    const { node } = this
    // Removed first in either case, so that showing one prompt after another never leaves a tap
    // acknowledged twice.
    node.off('touch-start', this.keep, this)
    node.off('touch-end', this.acknowledge, this)
    if (!on) return
    node.on('touch-start', this.keep, this)
    node.on('touch-end', this.acknowledge, this)
  }

  private keep(): void {}

  private lay(marker: GuidePromptComp): void {
    const { graphic, maskNode, focusNode, rectTrans, bubble } = this
    const box = boxOf(marker.node, this.node)
    const isRound = marker.focusType === circleFocus
    // The shade covers the whole view around the centre, and the focused shape is cut out below.
    // It has to be redrawn whenever the box or the view's size changes.
    graphic.clear().rect(-view.width / 2, -view.height / 2, view.width, view.height, 0x060a1a, shadeAlpha)
    maskNode.active = true
    focusNode.active = isRound
    rectTrans.active = !isRound
    if (isRound) {
      // The circle takes its size from the width alone; a box 100 wide and 60 high gets a radius
      // of 50.
      const radius = Math.trunc(box.w / 2)
      Object.assign(focusNode, { x: box.x, y: box.y })
      focusNode
        .need(Drawing)
        .clear()
        .circle(0, 0, radius + rimWidth, rimColor)
        .hole(0, 0, radius)
      graphic.hole(box.x, box.y, radius)
    } else {
      // A box of 100 becomes 116 with its padding, and the rim drawn outside it reaches 122.
      const [width, height] = [box.w + boxPadding * 2, box.h + boxPadding * 2]
      const [x, y] = [-width / 2, -height / 2]
      Object.assign(rectTrans, { x: box.x, y: box.y, width, height })
      const frame = rectTrans.need(Drawing).clear()
      frame.rect(x - rimWidth, y - rimWidth, width + rimWidth * 2, height + rimWidth * 2, rimColor)
      frame.holeRect(x, y, width, height)
      graphic.holeRect(box.x + x, box.y + y, width, height)
    }
    const { posx, posy, arrowDirection, offsetx, offsety, isFinished } = marker
    const { width, height } = isRound ? { width: box.w, height: box.h } : rectTrans
    // The box is given by its centre, but the bubble counts from the lower left corner: centre 100
    // and width 116 give 42.
    const corner = { x: box.x - width / 2, y: box.y - height / 2 }
    const text = StringUtils.Format(word(`guidePrompt_${marker.pid}`), nameIn(marker))
    bubble.node.active = true
    bubble.setData({ ...corner, width, height }, text, posx, posy, arrowDirection, offsetx, offsety, isFinished)
  }

  private acknowledge(): void {
    // Kept before hide clears it, as the pid is still needed afterwards.
    const { prompt } = this
    if (!prompt) return
    const { guideData } = UserDataMgr
    // Closing comes before showNext, which does nothing while a prompt is set.
    this.hide()
    if (prompt.isFinished) {
      guideData.savePrompt(prompt.pid)
      // What was read need not be read again on the next seat.
      this.waiting = this.waiting.filter(({ pid }) => pid !== prompt.pid)
    } else guideData.gotoNextPrompt()
    this.showNext()
  }

  // Steps of modes that teach

  showTimingGuide(indexedId: number, target: GuideTarget, markFinished = false): void {
    // Asking again for the running step just makes the overlay visible; its delay and lifetime are
    // not started anew.
    if (indexedId === this.timingId) {
      this.node.active = true
      return
    }
    // This also stops the timers of the step before, so a delayed step that was replaced is not
    // laid out later.
    this.clearTiming()
    const row = GuideConf.getGuideDataByIndexedId(indexedId)
    if (!row) return
    BattleMgr.answers?.read?.(true)
    this.prompt = null
    // Taps no longer acknowledge anything, and the parts of a prompt are hidden, because the
    // player goes on playing during a step.
    this.listen(false)
    for (const part of [this.maskNode, this.focusNode, this.rectTrans, this.bubble.node]) part.active = false
    Object.assign(this, { timingId: indexedId, row, target })
    this.node.active = true
    if (markFinished) BattleMgr.finishedTimingGuideIds.add(row.guideId)
    // The table counts in milliseconds and the timer in seconds: a delay of 500 waits 0.5.
    if (row.delay) this.after(row.delay / 1000, () => this.layTiming(row, target))
    else this.layTiming(row, target)
  }

  private layTiming(row: GuideConfRow, target: GuideTarget): void {
    // The lifetime begins when the step appears, so the delay does not shorten it.
    if (row.lifeTime) this.after(row.lifeTime / 1000, () => this.hideTimingGuide(true))
    // A row without a dialog that asks to keep the old one leaves on screen what was said before.
    if (row.dialog || !row.keepDialog) this.dialog.speak(row)
    target.activeTimingGuide(this.timingId)
    // A target outside the scene can't be pointed at; the dialog and the lifetime run all the
    // same.
    if (!target.node.parent) return
    const { pointer } = this
    pointer.startPlayFocus(row)
    for (const part of [pointer.light.node, pointer.frame]) {
      part.active = row.clickAnimateType === ClickAnimateType.CIRCLE
    }
    // Puts the arrow in place right away instead of a frame later.
    this.update()
  }

  /**
   * The target may move while it is pointed at, so the arrow is placed anew in every update.
   */
  override update(): void {
    const { target, pointer } = this
    if (target?.node.shown && pointer.node.active) pointer.layoutArrow(boxOf(target.node, this.node))
  }

  /**
   * Closes the step and chooses which one is current next. From 120_001 advancing leads to 120_002
   * if the table has it, and otherwise finishes guide 120; back leads to the number below, if
   * there is one. With neither, the current step stays as it is.
   */
  hideTimingGuide(advance = false, back = false): void {
    // Read first, because clearTiming resets both.
    const { row, timingId } = this
    this.clearTiming()
    this.node.active = false
    if (!row) return
    const has = (indexedId: number) => GuideConf.getGuideDataByIndexedId(indexedId) !== undefined
    if (advance && has(timingId + 1)) BattleMgr.currentTimingIndexId = timingId + 1
    else if (advance) BattleMgr.addFinishTimingGuide(row.guideId)
    else if (back && has(timingId - 1)) BattleMgr.currentTimingIndexId = timingId - 1
  }

  private clearTiming(): void {
    const { target } = this
    // Only a running step has paused the game in this way, so only then is the pause given back.
    if (this.row) BattleMgr.answers?.read?.(false)
    this.stopTimers()
    this.timingId = 0
    this.row = null
    this.target = null
    // The target is told after the fields are cleared, so that whatever it calls in turn finds no
    // step running.
    target?.disableTimingGuide()
    this.pointer.hide()
  }
}

/**
 * The hero's name if the role is known, otherwise the word for its force, and an empty text if
 * there is neither.
 */
function nameIn({ roleId, force }: GuidePromptComp): string {
  return BattleMgr.getRoleById(roleId)?.heroName ?? word(`forcename_${force}`) ?? ''
}
register('GuidePromptView', GuidePromptView)
