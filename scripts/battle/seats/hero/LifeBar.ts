import { Component, type Sprite, stopTweens, tween } from '#engine'

/** Below this share of the hit points the bar is red. */
const dangerShare = 0.35

/** The hit points that are left; what a blow took glows for a moment. */
export class LifeBar extends Component {
  fill!: Sprite
  trail!: Sprite

  show(share: number): void {
    const { fill, trail } = this
    Object.assign(fill, { share, picture: share < dangerShare ? 'kit/bar_low' : 'kit/bar_good' })
    stopTweens(trail)
    if (share >= trail.share) trail.share = share
    else tween(trail).wait(0.3).to(0.35, { share }, 'sineInOut').start()
  }
}
