import { BattleMgr } from '#battle/state/BattleMgr'
import { GameStyles } from '#common/GameStyles'
import { word, words_ch } from '#common/words_ch'
import { Component, type Label, register, Sprite } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A tab of the record: one seat, or all of them. */
export class RecordHeroComp extends Component {
  tabLabel!: Label
  headImg!: RuntimeImg
  private viewSeat = 0
  private isSelected = false

  /** 0 shows all lines. */
  get viewSeatId(): number {
    return this.viewSeat
  }
  set viewSeatId(seat: number) {
    this.viewSeat = seat
    this.tabLabel.text = seat ? (word(`num_${seat}`) ?? '') : words_ch.all
    this.updateHeadImg()
  }

  get roleId(): number {
    return this.viewSeat ? (BattleMgr.getRoleIdByViewSeat(this.viewSeat) ?? 0) : 0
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
    const role = BattleMgr.getRoleById(this.roleId)
    if (role) this.headImg.loadHeroHead(role.hero_id, true)
    else this.headImg.node.active = false
  }
}
register('RecordHeroComp', RecordHeroComp)
