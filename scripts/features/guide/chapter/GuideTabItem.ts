import { Component, type Node, type Sprite } from '#engine'

const pictures = 'guidescene/battle_guide'

/** One chapter of the tutorial: done, the next one, or still closed. */
export class GuideTabItem extends Component {
  back!: Sprite
  sp!: Sprite
  spStatu!: Sprite
  /** Moves behind the chapter that is next. */
  light!: Node

  setData(guideId: number, isDone: boolean, isLocked: boolean): void {
    const isNext = !isDone && !isLocked
    this.back.picture = `${pictures}/bg_z_db_${isNext ? 'a' : 'b'}`
    this.sp.picture = `${pictures}/guide_tab_${guideId}_${isNext ? 'selected' : 'normal'}`
    this.light.active = isNext
    const { node } = this.spStatu
    node.active = !isNext
    this.spStatu.picture = isDone ? 'base/baseui/bg_yitongguan' : 'base/baseui/lock'
    Object.assign(node, isDone ? { x: 58, y: 34, scale: 1 } : { x: 74, y: 22, scale: 0.5 })
  }
}
