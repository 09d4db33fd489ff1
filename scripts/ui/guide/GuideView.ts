import { ClickAnimateType, ClickAreaType, DialogType, type DirectionType, GuideType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Drawing, Glass, loop, type Node, type RichText, register, type Touch, view } from '#engine'
import { forInput } from '#ui/describe/forInput'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { type Box, boxOf } from './boxOf'
import type { GuideDialogView } from './GuideDialogView'
import type { GuideOperateDialogView } from './GuideOperateDialogView'
import { GuidePointer } from './GuidePointer'
import { LiftedNode } from './LiftedNode'

const shadeAlpha = 0.72
const hintHeight = -100
const textHeight = -136
const fingertipRadius = 5

/**
 * Shows the steps of the tutorial over a scene: what is to be touched, why, and who says so. Until it is touched,
 * nothing else can be.
 */
export class GuideView extends Component {
  /** Darkens all but the shape that is cut out of it. */
  graphic!: Drawing
  maskNode!: Node
  /** Stands on the target, with a light and a hand. */
  focusNode!: Node
  operateText!: RichText
  operateDialogView!: GuideOperateDialogView
  dialog!: GuideDialogView
  /** It works at any time. */
  free: Node | null = null
  /** The row of cards in play: what is said of them does not cover them. */
  cards: Node | null = null
  /** Each step is shown once, unless something came between. */
  private shownId = 0
  private wasInterrupted = false
  /** What is on the screen, or about to be: each showing is one of its own. */
  private showing: symbol | null = null
  private row: GuideConfRow | null = null
  private target: Node | null = null
  private lifted: LiftedNode | null = null

  private get pointer(): GuidePointer {
    return this.focusNode.need(GuidePointer)
  }

  /** What the player has to touch, while he is waited for. */
  get awaited(): Node | null {
    return this.row && !isTimed(this.row) ? this.target : null
  }

  get isForcing(): boolean {
    return !!this.awaited && !this.row?.optional
  }

  show(indexedId: number, target: Node | null = null): void {
    if (indexedId === this.shownId && !this.wasInterrupted) return
    this.clear()
    this.node.active = true
    this.shownId = indexedId
    this.wasInterrupted = false
    this.showing = Symbol()
    const row = GuideConf.getGuideDataByIndexedId(indexedId)
    if (!row?.optional) {
      this.node.on('touch-start', this.onTouchStart, this)
      this.node.on('touch-end', this.onTouchEnd, this)
    }
    if (row?.delay) this.after(row.delay / 1000, () => this.begin(row, target))
    else this.begin(row, target)
  }

  /** In a window that is still being painted, the hand would point at what lies behind; one that leaves is still seen. */
  private begin(row: GuideConfRow | undefined, target: Node | null): void {
    const { showing } = this
    if (WinMgr.lastPopupWindow?.isClosing) this.nextFrame(() => this.begin(row, target))
    else loop.whenSeen(() => showing === this.showing && this.layOut(row, target))
  }

  private layOut(row: GuideConfRow | undefined, target: Node | null): void {
    const hasArea = row?.clickAreaType !== undefined
    if (!row || (hasArea && !target?.shown && !isTimed(row))) {
      this.hide()
      return
    }
    this.row = row
    this.target = target
    this.hint(row)
    this.speak(row)
    if (isTimed(row)) this.endAfter((row.lifeTime ?? 0) / 1000)
    else if (!row.optional) this.darken(row)
    if (hasArea && target) this.mark(row, target)
    this.follow()
  }

  /** Whoever reads a tip by then gets the same time once more. */
  private endAfter(seconds: number): void {
    this.after(seconds, () => {
      if (TipsMgr.currentTip) this.after(seconds, () => this.gotoNext())
      else this.gotoNext()
    })
  }

  // What is said

  private hint({ operatePrompt = '', operatePromptType, promptPosOffset = [] }: GuideConfRow): void {
    const { operateText, operateDialogView } = this
    operateDialogView.node.active = operatePrompt !== '' && !!operatePromptType
    if (operateDialogView.node.active) {
      operateDialogView.dialog = forInput(operatePrompt)
      operateDialogView.standFree(hintHeight, promptPosOffset)
      return
    }
    const [dx = 0, dy = 0] = promptPosOffset
    operateText.text = forInput(operatePrompt)
    operateText.node.x = dx
    operateText.node.y = textHeight + dy
  }

  /** The player's own god speaks for him in the tutorial. */
  private speak(row: GuideConfRow): void {
    const isOwn = row.dialogType === DialogType.self && !GuideConf.isTimingGuide(row)
    this.dialog.speak(row, isOwn ? UserDataMgr.guideData.ownHeroId : 0)
  }

  // What is meant

  /** A round target stays light. Others keep their surroundings, which say what they are. */
  private darken({ clickAreaType, clickArea }: GuideConfRow): void {
    if (clickAreaType !== ClickAreaType.circle && clickAreaType !== undefined) return
    // It moves with the target and must still cover the screen.
    const [w, h] = [view.width * 2, view.height * 2]
    this.maskNode.active = true
    this.graphic.clear().rect(-w / 2, -h / 2, w, h, 0x060a1a, shadeAlpha)
    if (clickArea?.radius) this.graphic.hole(0, 0, clickArea.radius)
  }

  private mark(row: GuideConfRow, target: Node): void {
    this.pointer.startPlayFocus(row)
    if (row.clickAreaType !== ClickAreaType.node || !target.parent) return
    this.lifted = new LiftedNode(target, target.parent, this.node, 1)
    // Before it does what it does, and perhaps is gone.
    target.on('capture:touch-end', this.onTargetTapped, this)
  }

  override update(): void {
    this.follow()
  }

  /** Windows grow in, and cards rise. */
  private follow(): void {
    const { row, target, lifted } = this
    if (!row) return
    const side = row.followTargetDirection as DirectionType | 0 | undefined
    if (!side && this.cards?.children.length) this.operateDialogView.standAbove(boxOf(this.cards, this.node))
    if (!target) return
    if (!(lifted?.place ?? target).shown) {
      if (isTimed(row)) this.letGo()
      else this.hide()
      return
    }
    lifted?.follow()
    const box = this.targetBox(target)
    if (side) this.operateDialogView.standBeside(box, side, row.promptPosOffset)
    const isRound = row.clickAreaType === ClickAreaType.circle
    const radius = row.clickArea?.radius ?? 0
    this.pointer.layoutArrow(isRound ? { ...box, w: radius, h: radius } : box, this.offsetOf(row, box))
    if (!side && this.pointer.hand.active) this.giveWayTo(boxOf(this.pointer.hand, this.node))
    this.maskNode.x = box.x
    this.maskNode.y = box.y
  }

  /** Nothing is written where the hand points. */
  private giveWayTo(hand: Box): void {
    const { operateDialogView, operateText } = this
    if (operateDialogView.node.active) operateDialogView.giveWayTo(hand)
    const { node: text, textWidth } = operateText
    const reach = (hand.w + textWidth) / 2
    const isClear = Math.abs(text.x - hand.x) >= reach || Math.abs(text.y - hand.y) >= (hand.h + text.height) / 2
    if (operateText.text && !isClear) text.x = hand.x - reach
  }

  /** The table counts from the target's own point, which need not be its middle. */
  private offsetOf({ animatePosOffset: [dx = 0, dy = 0] = [] }: GuideConfRow, box: Box): [x: number, y: number] {
    const { target, lifted } = this
    if (!target) return [dx, dy]
    const point = this.node.pointFrom(lifted?.place ?? target, 0, 0)
    return [dx && point.x - box.x + dx, dy && point.y - box.y + dy]
  }

  private targetBox(target: Node): Box {
    return boxOf(this.lifted?.place ?? target, this.node)
  }

  // Touches

  private isMeant(touch: Touch): boolean {
    const { row, target } = this
    if (!row || !target || row.clickAreaType === ClickAreaType.node) return false
    const { x, y } = this.node.toLocal(touch.x, touch.y)
    const box = this.targetBox(target)
    const area = row.clickArea ?? {}
    if (row.clickAreaType === ClickAreaType.circle) {
      const near = (at: number, middle: number) => Math.max(at, Math.min(at + fingertipRadius, middle)) - middle
      return Math.hypot(near(x, box.x), near(y, box.y)) <= (area.radius ?? 0)
    }
    const { width = box.w, height = box.h, x: dx = 0, y: dy = 0 } = area
    const { anchorX, anchorY } = target
    const left = box.x + (anchorX - 0.5) * box.w - anchorX * width + dx
    const bottom = box.y + (anchorY - 0.5) * box.h - anchorY * height + dy
    return x >= left && x <= left + width && y >= bottom && y <= bottom + height
  }

  private isFree(touch: Touch): boolean {
    return this.isOver(this.free, touch)
  }

  /** What can be seen through the overlay may feel a finger that stays. */
  private isSeen(touch: Touch): boolean {
    return this.isOver(this.node.get(Glass)?.shown, touch)
  }

  private isOver(node: Node | null | undefined, touch: Touch): boolean {
    if (!node?.shown) return false
    const { x, y } = this.node.toLocal(touch.x, touch.y)
    const box = boxOf(node, this.node)
    return Math.abs(x - box.x) <= box.w / 2 && Math.abs(y - box.y) <= box.h / 2
  }

  private onTouchStart(touch: Touch): void {
    if (this.isFree(touch)) {
      touch.pass()
      return
    }
    if (touch.target !== this.node || !this.row) return
    const isForced = !isTimed(this.row)
    if (this.isSeen(touch) || (isForced && this.isMeant(touch))) touch.pass()
    else if (isForced) touch.stop()
  }

  private onTouchEnd(touch: Touch): void {
    const { row, target } = this
    if (touch.target !== this.node || !row || this.isFree(touch)) return
    touch.stop()
    // What lies below has felt the finger, but the step says what the tap does.
    touch.take(this.node)
    if (isTimed(row)) {
      AudioMgr.inst.playClick()
      this.gotoNext()
    } else if (target && this.isMeant(touch)) {
      target.emit('guideClicked', target)
      this.gotoNext()
    } else if (row.clickAnimateType === ClickAnimateType.CIRCLE) this.pointer.insist()
  }

  /** What explains itself by now is read before the lesson goes on. */
  private onTargetTapped(touch: Touch): void {
    // Any other tap hides the tip.
    if (this.row && isTimed(this.row) && TipsMgr.currentTip) touch.stop()
    else this.gotoNext()
  }

  // The end of a step

  gotoNext(): void {
    this.clear()
    this.node.active = false
    UserDataMgr.guideData.saveAndgotoNext()
  }

  /** Something came between: the step is shown again when its target is. */
  hide(): void {
    this.wasInterrupted ||= !!this.showing
    this.clear()
    this.node.active = false
  }

  private clear(): void {
    const { node } = this
    this.stopTimers()
    this.letGo()
    this.showing = null
    this.row = null
    node.off('touch-start', this.onTouchStart, this)
    node.off('touch-end', this.onTouchEnd, this)
    this.graphic.clear()
    this.maskNode.active = false
    this.operateText.text = ''
    this.operateDialogView.node.active = false
    this.dialog.clear()
  }

  private letGo(): void {
    const { target, lifted } = this
    this.target = null
    this.lifted = null
    target?.off('capture:touch-end', this.onTargetTapped, this)
    lifted?.putBack()
    this.pointer.hide()
  }
}

const isTimed = ({ guideType }: GuideConfRow) => guideType === GuideType.time

register('GuideView', GuideView)
