import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, stopTweens, tween } from '#engine'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

/** How far the bar is filled in each stage of a battle. In the last one the main attributes are awake. */
const stageHeights = [50, 100, 158]
const lastStage = stageHeights.length - 1
const rounds = 'UI/huiheguangxiao/huihe/huihe'
const stars = 'UI/huiheguangxiao/huihexingxing/huihexingxing'

/** The round, how long the battle lasts, and what is left in the pile. Its layout hides it until the first round. */
export class GameInfoView extends Component {
  pileCountLabel!: Label
  timeLabel!: Label
  turnLabel!: NumLabel
  /** In the order of the stages */
  starNode!: Node[]
  runSpine!: RuntimeSpine
  xinxinSpine!: RuntimeSpine
  /** Its height shows the stage. */
  mask!: Node
  private startedAt = 0
  /** 0 while the battle goes on. */
  private stoppedAt = 0
  private pile = 0

  override onLoad(): void {
    GameCore.on(GameCore.SECOND_TICK, this.showTime, this)
  }

  /** In seconds of the server's clock. */
  set startTime(seconds: number) {
    this.startedAt = seconds
    this.stoppedAt = 0
    this.showTime()
  }

  stop(): void {
    this.stoppedAt ||= GameCore.serverTimeStamp
  }

  /** What it has waited for its player does not count. */
  goOn(): void {
    if (this.stoppedAt) this.startTime = this.startedAt + GameCore.serverTimeStamp - this.stoppedAt
  }

  private showTime(): void {
    const passed = Math.max(0, (this.stoppedAt || GameCore.serverTimeStamp) - this.startedAt)
    this.timeLabel.text = DateUtils.countdownFormatToDate(this.startedAt ? passed : 0)
  }

  set pileCount(count: number) {
    this.pile = count
    this.pileCountLabel.text = String(count)
  }

  updatePileCount(change: number): void {
    this.pileCount = this.pile + change
  }

  set turn(round: number) {
    this.node.active = true
    const stage = Math.min(round - 1, lastStage)
    for (const [i, star] of this.starNode.entries()) star.active = i <= stage
    this.turnLabel.num = round
    stopTweens(this.mask)
    if (stage === 0) this.mask.height = 0
    tween(this.mask)
      .to(0.3, { height: stageHeights[stage] ?? 0 })
      .start()
    const isLast = stage === lastStage
    if (isLast) this.xinxinSpine.loadAndPlay(stars, 'huihexingxing', true)
    else this.xinxinSpine.stop()
    this.runSpine.loadAndPlay(rounds, isLast ? '3jieduan' : '12jieduan', true)
  }
}
