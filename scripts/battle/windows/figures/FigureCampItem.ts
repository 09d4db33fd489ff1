import type { RoleData } from '#battle/state/roles/RoleData'
import { FigureInfoChangItem } from './FigureInfoChangItem'

/** Part of a larger view: there only while the identity differs from the dealt one. */
export class FigureCampItem extends FigureInfoChangItem {
  override updateView(role: RoleData): void {
    this.node.active = role.figure !== role.originFigure
    if (this.node.active) super.updateView(role)
  }
}
