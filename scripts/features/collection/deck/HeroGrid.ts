import { Component } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { BuildHeroComp } from './BuildHeroComp'

const tile = { width: 191, height: 266 }
const gap = 14
/** Of a tile: smaller ones are no pleasure, larger ones are not painted sharply. */
const [smallest, largest] = [0.775, 1.235]

/** The largest tiles with which all can be seen at once; if those would be too small, the list scrolls. */
export function tileScale(count: number, width: number, height: number, of = tile): number {
  const scales = Array.from({ length: 12 }, (_, i) => {
    const across = (width - gap) / (i + 1) - gap
    const down = (height - gap) / Math.ceil(count / (i + 1)) - gap
    return Math.min(across / of.width, down / of.height)
  })
  return Math.min(largest, Math.max(smallest, ...scales))
}

/** Few heroes are shown large, many small, so that they fill the list. */
export class HeroGrid extends Component {
  ctrl!: ListViewCtrl
  scale = 1
  private _count = 0

  /** Told before the tiles are made. */
  set count(count: number) {
    this._count = count
    this.onResize()
  }

  override onResize(): void {
    const { ctrl, node } = this
    this.scale = tileScale(this._count, node.width, node.height)
    ctrl.initListCtrl(tile.width * this.scale, tile.height * this.scale, gap, gap)
    for (const item of ctrl.items) item.need(BuildHeroComp).scale = this.scale
  }
}
