/*
 * Sets the picture on the card's figure node and answers taps on it. showPicture and showSide
 * switch the mark on, whereas showFigure changes it just where it is already on. What a tap does
 * depends on the mode: in 2v2 it toggles the side sign, and where identities are guessed it opens
 * the bar for guessing.
 */
import { ForceFilterBarComp } from '#battle/seats/guess/ForceFilterBarComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, Sprite, sprite } from '#engine'
import type { HeroCardComp } from './HeroCardComp'
import { onMarkTap } from './onTap'

/** The mark that tells for whom a hero fights: his side, or the identity that is known or guessed. */
export class SeatFigure {
  constructor(private readonly card: HeroCardComp) {}

  private get mark(): Node | null {
    return this.card.figureNode
  }

  /**
   * The condition is a function, so it is asked anew as the game goes on: once the role's figure
   * is known, a guess is no longer offered.
   */
  follow(): void {
    if (this.mark)
      onMarkTap(
        this.mark,
        () => this.tap(),
        () => TableDataMgr.is2v2 || this.mayBeGuessed,
      )
  }

  showPicture(picture: string): void {
    const { mark } = this
    if (!mark) return
    mark.active = true
    const shown = mark.get(Sprite) ?? mark.add(Sprite)
    shown.picture = picture
  }

  /** Only where identities are shown at all. */
  showFigure(figure: number): void {
    const shown = this.mark?.active ? this.mark.get(Sprite) : null
    if (shown) shown.picture = `battle/hero/hero_figure_${figure}`
  }

  showSide(isEnemy: boolean): void {
    const { mark } = this
    if (!mark) return
    mark.active = true
    // The sign is a child of the mark, and tap finds it as the first child. An enemy gets
    // bg_zhenying_01, everybody else 02.
    mark.addChild(sprite('side', { picture: `battle/hero/bg_zhenying_0${isEnemy ? 1 : 2}` }).node)
  }

  /** A companion of an adventure. */
  showTeam(offsetY: number): void {
    this.showPicture('battle/hero/bg_zhenying_02')
    if (this.mark) Object.assign(this.mark, { x: -75, y: 110 + offsetY })
  }

  private get mayBeGuessed(): boolean {
    return TableDataMgr.isZSZB && !BattleMgr.getRoleById(this.card.roleId)?.figure
  }

  tap(): void {
    const { mark } = this
    const side = mark?.children[0]
    if (TableDataMgr.is2v2) {
      if (side) side.active = !side.active
    } else if (mark && this.mayBeGuessed) {
      const bar = ForceFilterBarComp.show(this.card.roleId)
      // The bar hangs on the card and not on the mark, so the mark's own position is added: a mark
      // at x 10 puts it at 80.
      if (bar) this.card.node.addChild(Object.assign(bar, { x: mark.x + 70, y: mark.y }))
    }
  }
}
