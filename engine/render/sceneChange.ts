import type { Node } from '#engine/nodes/node'
import { scenes } from '#engine/scenes'
import type { Pictures } from './painting/pictures'
import type { WindowReveals } from './windowReveals'

/** The last scene may stay for so long: until frames and buttons are there, and until large pictures are. */
const maxBareMs = 5000
const maxPictureWaitMs = 1500
const fadeMs = 250
/** On a fast line the first scene comes sooner, and need not wait until another picture is drawn. */
const namelessDelayMs = 800

/**
 * The transition between scenes: keeps the last one on the screen until frames and buttons of the next one are painted,
 * then fades that in. A scene without a name is shown only once it is whole: the next one has the same pictures, and may
 * come sooner.
 */
export class SceneChange {
  private scene: Node | null = null
  private since = 0
  private isHeld = false
  /** The next one takes its place without a fade: it goes on with the same picture. */
  private showsNameless = false

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly pictures: Pictures,
    private readonly reveals: WindowReveals,
  ) {}

  /** Whether the player sees the running scene, and not still the last one. */
  get isDone(): boolean {
    return scenes.root === this.scene && !this.isHeld
  }

  /** Whether the new scene may not be drawn yet. */
  holds(now: number): boolean {
    if (scenes.root !== this.scene) {
      this.scene = scenes.root
      this.since = now
      this.isHeld = true
    }
    if (this.isHeld && !this.waits(now)) {
      this.isHeld = false
      this.reveals.lift()
      if (!this.showsNameless) {
        this.canvas.animate([{ opacity: 0.2 }, { opacity: 1 }], { duration: fadeMs, easing: 'ease-out' })
      }
      this.showsNameless = !scenes.name
    }
    this.pictures.largestFirst = this.isHeld
    return this.isHeld
  }

  private waits(now: number): boolean {
    if (this.reveals.presses) return false
    if (!scenes.name) return this.pictures.awaited > 0 || now - this.since < namelessDelayMs
    const patience = this.pictures.isBare() ? maxBareMs : maxPictureWaitMs
    return this.pictures.awaited > 0 && now - this.since < patience
  }
}
