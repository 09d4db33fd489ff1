import type { RoleData } from '#battle/state/RoleData'
import { Component, type Node, register } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'

/** The time that somebody else has left. */
export class TimeBarSmall extends Component {
  /** Its width shrinks. */
  progress!: Node
  /** Rides on the end of the bar. */
  label!: Node
  private fullWidth = 0
  private isCounting = false
  private total = 0
  private startedAt = 0

  override onLoad(): void {
    this.fullWidth = this.progress.width
  }

  /** Counts whenever the server waits for the role. */
  follow(role: RoleData): void {
    role.on('wait', this.showCountDown, this)
    role.on('waitOver', this.hide, this)
  }

  showCountDown(seconds: number): void {
    if (seconds <= 0) {
      this.hide()
      return
    }
    this.total = seconds
    this.startedAt = performance.now() - WebSocketMgr.instance.delay
    this.isCounting = true
    this.node.active = true
  }

  hide(): void {
    if (!this.isCounting) return
    this.isCounting = false
    this.node.active = false
    this.total = 0
  }

  /** By the clock, which runs on while the page is in the background. */
  override update(): void {
    if (!this.isCounting) return
    const left = this.total - (performance.now() - this.startedAt) / 1000
    if (left <= 0) {
      this.hide()
      return
    }
    const { progress, label } = this
    progress.width = this.fullWidth * (left / this.total)
    label.x = progress.x + progress.width - 1
    label.y = 0
  }
}
register('TimeBarSmall', TimeBarSmall)
