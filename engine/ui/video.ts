import { AudioSource } from '#engine/assets/audio'
import { filmAddress } from '#engine/assets/films'
import { loop } from '#engine/loop'
import { hasRig, Skeleton } from '#engine/motion/skeleton'
import { make } from '#engine/nodes/build'
import { Component } from '#engine/nodes/component'
import { Node } from '#engine/nodes/node'
import { designHeight, designWidth } from '#engine/scenes'
import { type Overlaid, overlay } from './overlay'

/** Long screens show all of it. */
const maxFilmWidth = 2000

/**
 * A film over the canvas. Where none is shipped, the skeleton of its path plays instead, with the sound of that path.
 * Emits 'ready', 'clicked' and 'completed' on its node; the last one once for every `play`, also when there is neither
 * or the browser refuses it.
 */
export class Video extends Component implements Overlaid {
  path = ''
  /** 0 to 1 */
  volume = 1
  private _playing = false
  private screen: Skeleton | null = null
  private readonly sound = new AudioSource()

  get playing(): boolean {
    return this._playing
  }

  play(): void {
    this._playing = true
    if (this.address) overlay.open(this)
    else if (hasRig(this.path)) this.showPainted()
    else this.completed()
  }

  get address(): string | undefined {
    return filmAddress(this.path)
  }

  /** Ends it without 'completed'. What is painted stands still until the node is hidden. */
  stop(): void {
    this._playing = false
    overlay.close(this)
    this.node.off('touch-end', this.clicked, this)
    this.screen?.stop()
    this.sound.stop()
  }

  private showPainted(): void {
    this.clearPainted()
    const screen = new Node('painted').add(Skeleton, { path: this.path })
    this.screen = screen
    this.node.addChild(screen.node)
    this.onResize()
    this.node.on('touch-end', this.clicked, this)
    // Its first picture is painted with all others of a new scene.
    screen.play('animation', { speed: 0 })
    loop.whenSeen(() => this.begin(screen))
  }

  private clearPainted(): void {
    this.screen?.node.destroy()
    this.screen = null
  }

  private begin(screen: Skeleton): void {
    if (!this._playing || screen !== this.screen) return
    screen.play('animation', { done: () => this.completed() })
    this.sound.path = this.path
    this.sound.volume = this.volume
    this.sound.play()
    this.ready()
  }

  /** Covers the node; one that is higher than the design sees all of that, and bars above and below. */
  override onResize(): void {
    if (!this.screen) return
    const { width, height } = this.node
    this.screen.node.scale = Math.min(width / designWidth, Math.max(width / maxFilmWidth, height / designHeight))
  }

  override onDisable(): void {
    if (this._playing) overlay.close(this)
    else this.clearPainted()
  }

  override onEnable(): void {
    if (this._playing && this.address) overlay.open(this)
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
