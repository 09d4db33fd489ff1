import type { SeatTimeBar } from '#battle/state/battleViews'
import { Component, type Node, register } from '#engine'

/** The time that somebody else has left. */
export class TimeBarSmall extends Component implements SeatTimeBar {
  /** Its width shrinks. */
  progress!: Node
  /** Rides on the end of the bar. */
  label!: Node
  private fullWidth = 0
  private isCounting = false
  private total = 0
  private passed = 0

  override onLoad(): void {
    this.fullWidth = this.progress.width
  }

  showCountDown(seconds: number): void {
    if (seconds <= 0) {
      this.hide()
      return
    }
    this.total = seconds
    this.passed = 0
    this.isCounting = true
    this.node.active = true
  }

  hide(): void {
    if (!this.isCounting) return
    this.isCounting = false
    this.node.active = false
    this.total = 0
    this.passed = 0
  }

  override update(dt: number): void {
    if (!this.isCounting) return
    if (this.passed >= this.total) {
      this.hide()
      return
    }
    const { progress, label } = this
    progress.width = this.fullWidth * (1 - this.passed / this.total)
    label.x = progress.x + progress.width - 1
    label.y = 0
    this.passed += dt
  }
}
register('TimeBarSmall', TimeBarSmall)
