/*
 * Draws one pool's tab from two inputs, the row and whether it is selected. Each setter stores its
 * value and redraws, so they can be set in either order; until a row is there, the selection is
 * merely remembered.
 */
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import type { RecruitConfRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type Sprite } from '#engine'

/** The poster of a pool. */
export class RecruitTabComp extends Component {
  icon!: Sprite
  /** Seen while the pool is chosen. */
  selectedIcon!: Node
  /** The pool gives a free draw. */
  warningNode!: Node
  private row: RecruitConfRow | null = null
  private isSelected = false

  get data(): RecruitConfRow | null {
    return this.row
  }
  set data(row: RecruitConfRow | null) {
    this.row = row
    this.updateView()
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    this.isSelected = selected
    this.updateView()
  }

  updateView(): void {
    if (!this.row) return
    this.selectedIcon.active = this.isSelected
    this.updateFreeRecruit(UserDataMgr.instance.recruitIsFree(this.row.Id))
    // The picture's name is built from state and id: row 3, when selected, loads
    // popup/recruit/tab_selected_3. Other pools keep the icon they have.
    if (RecruitDataMgr.isForever(this.row)) {
      this.icon.picture = `popup/recruit/tab_${this.isSelected ? 'selected' : 'normal'}_${this.row.Id}`
    }
  }

  updateFreeRecruit(isFree: boolean): void {
    this.warningNode.active = isFree
  }

  override onDestroy(): void {
    // Without a row, a late updateView returns before it touches a node.
    this.row = null
  }
}
