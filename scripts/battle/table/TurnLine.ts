import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Component, type Node, type RichText, register } from '#engine'

/** Who acts, as long as the player himself is asked for nothing. */
export class TurnLine extends Component {
  text!: RichText
  plate!: Node
  /** The player's own prompt stands in the same place. */
  ownPrompt!: Node
  // What the text was made for
  private acting: RoleData | undefined
  private living = 0

  override update(): void {
    const acting = this.ownPrompt.shown ? undefined : BattleMgr.roles.find(({ isActioning }) => isActioning)
    const living = BattleMgr.aliveRoleCount
    if (acting !== this.acting || living !== this.living) {
      Object.assign(this, { acting, living })
      this.text.text = tellTurn(acting)
    }
    this.plate.active = !this.ownPrompt.shown && this.text.text !== ''
  }
}
register('TurnLine', TurnLine)

function tellTurn(acting: RoleData | undefined): string {
  if (BattleMgr.selfRole?.isDead) return words_ch.turn_fallen
  if (!acting) return ''
  return StringUtils.Format(words_ch.turn_of, acting.heroNameDesc) + tellWait(acting)
}

/** Where turns go from seat to seat, who waits reads how long. */
function tellWait(acting: RoleData): string {
  if (!BattleMgr.isDuijue || acting.isSelf || !BattleMgr.selfRole) return ''
  let others = 0
  for (let seat = BattleMgr.getNextSeat(acting.seat); seat !== acting.seat; seat = BattleMgr.getNextSeat(seat)) {
    const role = BattleMgr.getRoleBySeat(seat)
    if (role?.isSelf) return others ? StringUtils.Format(words_ch.turn_wait, others) : words_ch.turn_next
    if (!role?.isDead) others++
  }
  return ''
}
