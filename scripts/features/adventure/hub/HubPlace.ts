import { Component, type Node, Sprite, tween } from '#engine'

const hover = 0xffffff
const quiet = 0xdcdff0
const grey = 0x707690
/** Up and down, in units and seconds. */
const bob = { way: 6, seconds: 2.4 }

/** A place of the hub that floats in the clouds and lights up under the pointer. */
export class HubPlace extends Component {
  picture!: Node
  /** So that not all of them rise at once. */
  delay = 0
  private locked = false

  get isLocked(): boolean {
    return this.locked
  }
  set isLocked(locked: boolean) {
    this.locked = locked
    this.tint(locked ? grey : quiet)
  }

  override start(): void {
    const { node, picture, delay } = this
    this.tint(this.locked ? grey : quiet)
    node.on('mouse-enter', () => this.tint(this.locked ? grey : hover))
    node.on('mouse-leave', () => this.tint(this.locked ? grey : quiet))
    if (this.locked) return
    const { y } = picture
    const float = tween(picture)
      .to(bob.seconds, { y: y + bob.way }, 'sineInOut')
      .to(bob.seconds, { y }, 'sineInOut')
      .repeat()
    this.after(delay, () => float.start())
  }

  private tint(color: number): void {
    this.picture.need(Sprite).color = color
  }
}
