import { Button, Component, type Node, Sprite, stopTweens, tween } from '#engine'

const tints = { lock: 0x707690, animation: 0xdcdff0, hover: 0xffffff }
/** Up and down, in units and seconds. */
const bob = { way: 6, seconds: 2.4 }

/** A place of the hub that floats in the clouds and lights up under the pointer. */
export class HubPlace extends Component {
  picture!: Node
  /** So that not all of them rise at once. */
  delay = 0
  private state: keyof typeof tints | null = null
  private foot: number | null = null

  override onLoad(): void {
    this.node.on('mouse-enter', () => this.isLocked || this.play('hover'))
    this.node.on('mouse-leave', () => this.isLocked || this.play('animation'))
  }

  get isLocked(): boolean {
    return this.state === 'lock'
  }

  play(state: keyof typeof tints): void {
    const { picture } = this
    const wasStill = this.isLocked || !this.state
    const foot = (this.foot ??= picture.y)
    this.state = state
    picture.need(Sprite).color = tints[state]
    this.node.need(Button).interactable = !this.isLocked
    if (this.isLocked) {
      this.stopTimers()
      stopTweens(picture)
      picture.y = foot
    } else if (wasStill) this.after(this.delay, () => this.float(foot))
  }

  private float(foot: number): void {
    tween(this.picture)
      .to(bob.seconds, { y: foot + bob.way }, 'sineInOut')
      .to(bob.seconds, { y: foot }, 'sineInOut')
      .repeat()
      .start()
  }
}
