import type { RoleData } from '#battle/state/roles/RoleData'
import { Component, type Sprite } from '#engine'

/** From the identity that was dealt to the one that it became. */
export class FigureInfoChangItem extends Component {
  figureSp!: Sprite
  figureOriginal!: Sprite

  updateView({ figure, originFigure }: RoleData): void {
    this.figureSp.picture = `battle/zszb/f_${figure}`
    this.figureOriginal.picture = `battle/zszb/f_${originFigure}`
  }
}
