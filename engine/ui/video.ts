import { filmAddress } from '#engine/assets/films'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import { type Overlaid, overlay } from './overlay'

/**
 * A film over the canvas. Emits 'ready', 'clicked' and 'completed' on its node; the last one once for every `play`,
 * also when there is no film or the browser refuses it.
 */
export class Video extends Component implements Overlaid {
  path = ''
  private _playing = false

  get playing(): boolean {
    return this._playing
  }

  play(): void {
    this._playing = true
    if (this.address) overlay.open(this)
    else this.completed()
  }

  get address(): string | undefined {
    return filmAddress(this.path)
  }

  /** Ends it without 'completed'. */
  stop(): void {
    this._playing = false
    overlay.close(this)
  }

  override onDisable(): void {
    if (this._playing) overlay.close(this)
  }

  override onEnable(): void {
    if (this._playing) overlay.open(this)
  }

  override onDestroy(): void {
    this.stop()
  }

  ready(): void {
    this.node.emit('ready', this)
  }

  clicked(): void {
    this.node.emit('clicked', this)
  }

  completed(): void {
    if (!this._playing) return
    this.stop()
    this.node.emit('completed', this)
  }

  unseen(): void {
    this.completed()
  }
}

export const video = make(Video)
