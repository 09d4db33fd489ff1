import { DirectionType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { word } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, clamp, type Node, type Point, type RichText, view } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { Box } from './boxOf'
import { inTwoLines } from './inTwoLines'

const usualSpeaker = 22
const minWidth = 372
/** For the speaker and the rims. */
const paddingX = 220
const shadowWidth = 28
const sightGap = 12
const besideEnemy = 124
/** The speaker is so much higher than the frame. */
const headroom = 100
const ringRoom = 40
/** Between the tail and a corner. */
const tailRoom = 50
/** From the frame to the tip of its tail, and on to the frame of the target. */
const tailLength = 50
const frameRim = 8
/** From its middle, or its sides, to the edge of the screen: the speaker is higher than the frame. */
const margins = { left: 10, right: 10, top: 155, bottom: 100 }

/** A hint beside what it is about, with the god who gives it. Its left edge is its place. */
export class GuideOperateDialogView extends Component {
  bg!: Node
  heroImg!: RuntimeImg
  dialogText!: RichText
  tail!: Node
  private said = ''

  /** What the present step of the tutorial says. */
  set dialog(text: string) {
    if (text === this.said) return
    const { currentIndexedId } = UserDataMgr.guideData
    this.say(text, GuideConf.getGuideDataByIndexedId(currentIndexedId)?.dialogAvatarId)
    AudioMgr.inst.playDub(`guide_${currentIndexedId}`, null, true)
  }

  setData(wordsKey: string, heroId = usualSpeaker): void {
    this.say(word(wordsKey) ?? this.said, heroId)
    if (wordsKey) AudioMgr.inst.playDub(wordsKey, null, true)
  }

  private say(text: string, heroId = usualSpeaker): void {
    const { node, bg, heroImg, dialogText } = this
    this.said = text
    dialogText.text = inTwoLines(text)
    heroImg.load(`guide/guide_small_hero_${heroId}`)
    node.width = Math.max(minWidth, Math.ceil(dialogText.textWidth) + paddingX)
    bg.width = node.width + shadowWidth
  }

  /** On a side of its target, moved by an offset, and always on the screen. */
  standBeside(target: Box, side: DirectionType, [dx = 0, dy = 0]: readonly number[] = []): void {
    const { node } = this
    const { width, height } = node
    const far = { x: target.w / 2, y: (target.h + height) / 2 }
    const middle = target.x - width / 2
    const places = {
      [DirectionType.left]: { x: target.x - far.x - width, y: target.y },
      [DirectionType.right]: { x: target.x + far.x, y: target.y },
      [DirectionType.top]: { x: middle, y: target.y - far.y },
      [DirectionType.bottom]: { x: middle, y: target.y + far.y },
    }
    const { left, right, top, bottom } = margins
    const [leftmost, rightmost] = [left - view.width / 2, view.width / 2 - width - right]
    let x = places[side].x + dx
    let y = places[side].y + dy
    // Nothing of what is explained is covered.
    const reach = (height + target.h) / 2
    if (Math.abs(y - target.y) < reach - frameRim) {
      if (side === DirectionType.left) x = Math.min(x, target.x - far.x - tailLength - width)
      if (side === DirectionType.right) x = Math.max(x, target.x + far.x + tailLength)
    } else if (y > target.y) y = Math.max(y, target.y + reach + tailLength)
    if ((side === DirectionType.left || side === DirectionType.right) && x !== clamp(x, leftmost, rightmost)) {
      // It would lie over what it is about.
      if (target.y > 0) this.standBeside(target, DirectionType.top, [0, -headroom])
      else this.standBeside(target, DirectionType.bottom, [0, ringRoom])
      return
    }
    node.x = clamp(x, leftmost, rightmost)
    node.y = clamp(y, bottom - view.height / 2, view.height / 2 - top)
    this.pointTo(target)
  }

  /** The tail leaves the frame where the target is nearest. */
  pointTo(target: Point): void {
    const { node, tail } = this
    const { width, height, scaleX: scale } = node
    const [x, y] = [(target.x - node.x) / scale, (target.y - node.y) / scale]
    tail.active = true
    if (Math.abs(y) < height / 2) Object.assign(tail, { x: x < 0 ? 0 : width, y: 0, angle: x < 0 ? -90 : 90 })
    else {
      const side = y < 0 ? -1 : 1
      Object.assign(tail, { x: clamp(x, tailRoom, width - tailRoom), y: (side * height) / 2, angle: y < 0 ? 0 : 180 })
    }
  }

  /** About nothing that can be seen. */
  standFree(y: number, [dx = 0, dy = 0]: readonly number[] = []): void {
    this.tail.active = false
    this.node.x = Math.floor(-this.node.width / 2) + dx
    this.node.y = y + dy
  }

  /** Above the cards in play, of which it may speak, and beside the enemy, who sits in the middle. */
  standAbove({ x, y, h }: Box): void {
    this.node.x = x + besideEnemy
    this.node.y = y + (h + this.node.height) / 2 + sightGap
  }

  /** Moves to the side of the hand that points, where there is room. */
  giveWayTo(hand: Box): void {
    const { node } = this
    const reach = hand.w / 2 + sightGap
    const [from, to] = [hand.x - reach, hand.x + reach]
    const isBeside = node.x >= to || node.x + node.width <= from
    if (isBeside || Math.abs(node.y - hand.y) >= (node.height + hand.h) / 2) return
    const hasRoomLeft = from - node.width >= margins.left - view.width / 2
    node.x = hasRoomLeft ? from - node.width : to
    // Off the buttons that the hand points at.
    node.y = Math.max(node.y, hand.y)
  }
}
