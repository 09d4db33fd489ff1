/*
 * Draws the stars of a rank: dim places on an arc and lit stars lying on them. maxCount lays out
 * the places and count sets the lit stars without a fade, so maxCount has to be set first.
 * updateCurrentCount moves from the present count to a new one with fades. All three stop a
 * running change before they touch the stars, so that two changes never work on the same nodes.
 */
import { Component, Node, Opacity, Sprite, type Tween, tween } from '#engine'

/**
 * Degrees between neighbours.
 */
const perAngle = 24
/** Of one star that comes or goes; the next one then follows. */
const fadeSeconds = 0.3

/** The stars of a rank on an arc whose middle lies lowest. 'starTweenComplete' on its node when a change was shown. */
export class LadderStars extends Component {
  radius = 238
  starSize = 88
  container!: Node
  private _maxCount = 0
  private _count = 0
  /** The places, from left to right. */
  private maxStars: Node[] = []
  private currentStars: Node[] = []
  private _tweens: Tween<Opacity>[] = []
  /**
   * Stars on their way out. They have already left currentStars but are still visible until their
   * fade or stop destroys them.
   */
  private _needRemoveNode: Node[] = []

  get maxCount(): number {
    return this._maxCount
  }
  set maxCount(count: number) {
    this.stop()
    this._maxCount = count
    for (const star of this.maxStars) star.destroy()
    this.maxStars = Array.from({ length: count }, (_, i) => {
      // Centres the row on 0: three places lie at -24, 0 and 24 degrees, four at -36, -12, 12 and
      // 36.
      const angle = ((i - (count - 1) / 2) * perAngle * Math.PI) / 180
      const place = { x: this.radius * Math.sin(angle), y: -this.radius * Math.cos(angle) }
      // The index puts the places at the front of the container, before stars that are still lit.
      return this.star('popup/ladder/bg_start', place, i)
    })
  }

  get count(): number {
    return this._count
  }
  /** Shown at once. */
  set count(count: number) {
    this.stop()
    this._count = count
    for (const star of this.currentStars) star.destroy()
    // Never lights more stars than there are places.
    this.currentStars = this.maxStars.slice(0, count).map(place => this.lit(place))
  }

  /** One star after the other. */
  updateCurrentCount(count: number): void {
    const before = this._count
    // Asking for the count already aimed at leaves a running fade alone.
    if (count === before) return
    this.stop()
    this._count = count
    if (count > before) {
      // From 1 to 3 the second and third place are lit, starting invisible.
      const won = this.maxStars.slice(before, count).map(place => this.lit(place, 0))
      this.currentStars.push(...won)
      this.fade(won, 255)
    } else {
      // From 5 to 3 the last two stars are cut off and turned round, so the outermost goes first.
      this._needRemoveNode = this.currentStars.splice(count).reverse()
      this.fade(this._needRemoveNode, 0, star => star.destroy())
    }
  }

  private fade(stars: Node[], value: number, done?: (star: Node) => void): void {
    // Star i waits for i fades of 0.3 seconds, so three stars take 0.9 seconds in all. A won star
    // also shrinks from 1.9 times its size to its own.
    this._tweens = stars.map((star, i) =>
      tween(star.need(Opacity))
        .wait(fadeSeconds * i)
        .to(fadeSeconds, { value }, 'linear', share => {
          // What was won comes with weight.
          if (value) star.scale = 1 + 0.9 * (1 - share) ** 2
        })
        .call(() => {
          done?.(star)
          // Reported once for the whole change, by its last star.
          if (i === stars.length - 1) this.node.emit('starTweenComplete')
        })
        .start(),
    )
  }

  private stop(): void {
    // The tweens are halted before their stars are destroyed. Leaving stars must be removed here,
    // as the step that would have done it no longer comes.
    for (const running of this._tweens) running.stop()
    this._tweens = []
    for (const star of this._needRemoveNode) star.destroy()
    this._needRemoveNode = []
  }

  private lit({ x, y }: Node, opacity = 255): Node {
    const star = this.star('popup/ladder/start', { x, y })
    star.add(Opacity, { value: opacity })
    return star
  }

  private star(picture: string, { x, y }: { x: number; y: number }, index?: number): Node {
    const star = new Node('star')
    Object.assign(star, { x, y, width: this.starSize, height: this.starSize })
    star.add(Sprite, { picture })
    return this.container.addChild(star, index)
  }

  /**
   * Keeps fades from running on after the component is gone.
   */
  override onDestroy(): void {
    this.stop()
  }
}
