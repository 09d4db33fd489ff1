import { BattleMgr } from '#battle/state/BattleMgr'
import { GameStyles } from '#common/GameStyles'
import { word, words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Node, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A tab of the record: one seat, or all of them. */
export class RecordHeroComp extends Component {
  tabLabel!: Label
  /** Under the head of the seat, or alone in the middle. */
  plate!: Node
  headImg!: RuntimeImg
  private viewSeat = 0
  private role = 0
  private isSelected = false

  /** 0 shows all lines. */
  get viewSeatId(): number {
    return this.viewSeat
  }
  set viewSeatId(seat: number) {
    this.viewSeat = seat
    this.tabLabel.text = seat ? (word(`num_${seat}`) ?? '') : words_ch.all
    this.plate.y = seat ? -25 : 0
    this.updateHeadImg()
  }

  /** Who left the table keeps his seat in the record until somebody else takes it. */
  get roleId(): number {
    return this.role
  }

  get select(): boolean {
    return this.isSelected
  }
  set select(selected: boolean) {
    this.isSelected = selected
    this.node.need(Sprite).picture = `battle/ui/bg_db_0${selected ? 1 : 2}`
    this.tabLabel.color = selected ? GameStyles.color_white_pure : GameStyles.color_blue3
  }

  updateHeadImg(): void {
    this.headImg.node.active = this.viewSeat > 0
    if (this.viewSeat) this.role = BattleMgr.getRoleIdByViewSeat(this.viewSeat) ?? this.role
    const role = BattleMgr.getRoleById(this.role)
    if (role) this.headImg.loadHeroHead(role.hero_id, true)
  }
}
