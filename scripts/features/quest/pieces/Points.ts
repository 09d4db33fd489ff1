import { Component, type Label, type Tween, tween } from '#engine'

/** Points that are seen to grow: the number counts up to its new value, and what follows it goes along. */
export class Points extends Component {
  label!: Label
  follow: ((points: number) => void) | null = null
  private shown = -1
  private motion: Tween<object> | null = null

  show(points: number): void {
    const from = this.shown
    if (points === from) return
    this.shown = points
    this.motion?.stop()
    if (from < 0 || points < from) this.draw(points)
    else {
      const count = (share: number) => this.draw(Math.round(from + (points - from) * share))
      this.motion = tween(this as object)
        .run(0.6, count, 'sineOut')
        .start()
    }
  }

  private draw(points: number): void {
    this.label.text = String(points)
    this.follow?.(points)
  }
}
