/*
 * Dresses another player's seat from his role data. attach empties otherUINode, fills it anew with
 * equipment, time bar and buff area, and then adds what the game mode calls for, leaving the mark
 * to SeatFigure. The hand button hangs on the card's own node instead, so it outlives that
 * emptying, and addOtherUI decides afresh whether it is seen. The setters and the force filter
 * methods do nothing as long as their part has not been made.
 */
import { TimeBarSmall } from '#battle/seats/attachments/TimeBarSmall'
import { OtherEquipArea } from '#battle/seats/equip/OtherEquipArea'
import { ForceFilterComp } from '#battle/seats/guess/ForceFilterComp'
import { BuffArea } from '#battle/seats/icons/BuffArea'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node, sprite } from '#engine'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import type { HeroCardComp } from './HeroCardComp'
import { onMarkTap, onTap } from './onTap'
import type { SeatFigure } from './SeatFigure'

const guessed = ({ figureGuess }: RoleData) => `battle/hero/hero_figure_${figureGuess}`

/** What hangs on the seat of somebody else: his equipment, time and effects, and what the mode adds. */
export class SeatAttachments {
  private buffArea: Node | null = null
  private handButton: Node | null = null
  private forceFilter: ForceFilterComp | null = null

  constructor(
    private readonly card: HeroCardComp,
    private readonly figure: SeatFigure,
  ) {}

  attach(role: RoleData): void {
    const { otherUINode } = this.card
    if (!otherUINode) return
    otherUINode.destroyChildren()
    otherUINode.active = !role.isSelf
    // The player's own seat stops here with its node emptied and hidden; at most its mark gets a
    // picture.
    if (role.isSelf) {
      if (TableDataMgr.isZSZB) this.figure.showPicture(role.isOwn ? '' : guessed(role))
      return
    }
    const equip = otherUINode
      .addChild(node('equipment', GameCore.isNative ? { y: 46 } : { x: 6, y: 8 }))
      .add(OtherEquipArea)
    equip.setTips = !GameCore.isNative
    equip.roleId = role.id
    const time = this.add('prefabs/game/timebarSmall', 0, -157)
    if (time) {
      time.active = false
      time.need(TimeBarSmall).follow(role)
    }
    this.buffArea = this.add('prefabs/game/buffArea', -105, 10)
    this.buffArea?.need(BuffArea).initEvent(role)
    this.addModeExtra(role)
  }

  /**
   * Gives null when the prefab yields no node, and the callers then go on without that part. The
   * assertion holds because attach has checked otherUINode before anything comes here.
   */
  private add(prefab: string, x: number, y: number): Node | null {
    const made = createPrefabNode(prefab)
    return made && this.card.otherUINode!.addChild(Object.assign(made, { x, y }))
  }

  /**
   * The modes are tried in this order and the first that fits wins, so a 2v2 game gets neither the
   * force filter nor a guessed picture.
   */
  private addModeExtra(role: RoleData): void {
    if (TableDataMgr.is2v2) {
      this.figure.showSide(BattleMgr.isEnemy(role.id))
      this.addOtherUI(role)
    } else if (TableDataMgr.isBattleBoss) {
      if (role.isBoss) return
      this.forceFilter ??= this.add('prefabs/game/forceFilter', -75, 109)?.need(ForceFilterComp) ?? null
      if (!this.forceFilter) return
      this.forceFilter.roleId = role.id
      this.forceFilter.updateView()
    } else if (TableDataMgr.isZSZB) this.figure.showPicture(guessed(role))
  }

  /** Teammates may look at each other's cards. */
  addOtherUI(role: RoleData): void {
    const isTeammate = !role.isSelf && !BattleMgr.isEnemy(role.id) && !TableDataMgr.isSpectator
    // The button is made once for the card. Later calls just switch it through handIsOpen, so its
    // tap handlers are not registered twice.
    if (isTeammate && !this.handButton) {
      const button = sprite('lookAtHand', { picture: 'battle/hero/btn_cksp', y: 164 }).node
      this.handButton = this.card.node.addChild(button)
      const look = () => this.onTouchShowHandCard()
      onTap(button, look)
      // The number of cards leads to them, too.
      const count = this.card.cardCountArea?.node
      // The button's visibility is the condition for this second way in, so hiding the button
      // closes both.
      if (count) onMarkTap(count, look, () => button.active)
    }
    this.handIsOpen = isTeammate
  }

  /**
   * The role id is read at the tap, not when the button is made, so the window follows whoever
   * holds the seat by then.
   */
  private onTouchShowHandCard(): void {
    WinMgr.showWin(WinMgr.HANDCARDINFOWIN, WinMgr.None, this.card.roleId)
  }

  /** The fallen have no hand to look at. */
  set handIsOpen(isOpen: boolean) {
    if (this.handButton) this.handButton.active = isOpen
  }

  updateForceFilter(): void {
    this.forceFilter?.updateView()
  }

  dropForceFilter(): void {
    this.forceFilter?.node.destroy()
    this.forceFilter = null
  }

  set buffIsRight(isRight: boolean) {
    if (this.buffArea) this.buffArea.x = isRight ? 102 : -104
  }
}
