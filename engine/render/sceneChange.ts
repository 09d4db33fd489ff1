import type { Node } from '#engine/nodes/node'
import { scenes } from '#engine/scenes'
import type { Curtains } from './curtains'
import type { Pictures } from './painting/pictures'

/** Milliseconds for which the last scene may stay: until buttons are there, and until large pictures are. */
const long = 2000
const short = 1500
const fade = 250

/**
 * Keeps the last scene on the screen until frames and buttons of the next one are painted, then fades that in. A scene
 * without a name is painted, so that the next one finds its pictures, but never shown.
 */
export class SceneChange {
  private scene: Node | null = null
  private since = 0
  private isHeld = false

  constructor(
    private readonly canvas: HTMLCanvasElement,
    private readonly pictures: Pictures,
    private readonly curtains: Curtains,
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
    this.pictures.largestFirst = !scenes.name || this.isHeld
    if (!scenes.name) return true
    if (!this.isHeld) return false
    const patience = this.pictures.awaitsButtons() ? long : short
    if (this.pictures.awaited > 0 && now - this.since < patience) return true
    this.isHeld = false
    this.pictures.largestFirst = false
    this.curtains.lift()
    this.canvas.animate([{ opacity: 0.2 }, { opacity: 1 }], { duration: fade, easing: 'ease-out' })
    return false
  }
}
