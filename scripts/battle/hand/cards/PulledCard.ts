import type { ButtonbarArea } from '#battle/hand/ButtonbarArea'
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { tellWhyNotRole } from '#battle/state/tellWhy'
import type { CardComp } from '#battle/table/card/CardComp'
import type { Node, Touch } from '#engine'

interface Hand {
  readonly buttonbarArea: ButtonbarArea
  onCardTapped(view: CardComp): void
}

function liesUnder(node: Node | null, { x, y }: Touch): boolean {
  if (!node?.shown) return false
  const point = node.toLocal(x, y)
  return node.contains(point.x, point.y)
}

/** A card on its way from the hand onto the table: it is used where it is let go, as by taps. */
export class PulledCard {
  private wasSelected = false

  constructor(private readonly hand: Hand) {}

  /** It is selected on its way, so that the seats show who may be chosen; false: it cannot be. */
  lift(view: CardComp): boolean {
    this.wasSelected = !!view.card?.selected
    view.hideTips()
    if (!this.wasSelected) this.hand.onCardTapped(view)
    return !!view.card?.selected
  }

  putBack(view: CardComp): void {
    if (!this.wasSelected && view.card?.selected) this.hand.onCardTapped(view)
  }

  drop(touch: Touch): void {
    const target = BattleMgr.roleSelectable && BattleMgr.roles.find(({ id }) => liesUnder(seatNode(id), touch))
    if (target && !target.activate) {
      tellWhyNotRole(target)
      return
    }
    if (target && !target.selected) target.tap()
    // Nobody strikes a friend by a slip of the hand.
    const isFriend = target && !target.isSelf && !BattleMgr.isEnemy(target.id)
    if (!isFriend && this.isReady) this.hand.buttonbarArea.onConfirm()
  }

  /** Nothing is left to choose. An answer may take more cards than it needs, and a lesson goes its own way. */
  private get isReady(): boolean {
    const spell = BattleMgr.lastOperateSpell
    if (!spell?.selectComplete || spell.operateDataWhenComplete || BattleMgr.currentTimingIndexId) return false
    return BattleMgr.isActive || BattleMgr.selectedCardIds.length === spell.cardFilter?.targetCntMax
  }
}
