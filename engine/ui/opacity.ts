import { make } from '#engine/nodes/build'
import { Change, markChanged } from '#engine/nodes/changes'
import { drawn } from '#engine/nodes/component'

/** 0 to 255, for its node and all that it holds. */
export class Opacity extends drawn({ value: 255 }) {
  /** Much fades all the time: pictures and texts are not drawn anew for it. */
  protected override changed(): void {
    if (this.node) markChanged(this.node, Change.fade)
  }
}

export const opacity = make(Opacity)
