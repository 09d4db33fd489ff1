/*
 * Shows one hero's card beside a countdown and, when it closes, sends an empty answer unless the
 * question is already settled. The flag that decides this starts as true for a spectator, and the
 * removal of the own seat's time sets it for a player. That listener is put up in show, so a
 * window that was never shown can't learn that its question is over.
 */
import type { TimeBar } from '#battle/hand/TimeBar'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** The hero behind a hidden seat. Closing the window ends the look. */
export class RoleInfoWin extends BaseWindow {
  override isTimed = true
  heroCard!: HeroCardComp
  timebar!: TimeBar
  /** An answer now would count for the next question; who watches never answers. */
  private isOver = TableDataMgr.isSpectator

  override show(seconds: number, heroId: number, datas: readonly number[] | null = null): void {
    super.show()
    this.timebar.showCountDown(seconds)
    BattleMgr.onRemoveTime(
      BattleMgr.selfRoleId,
      () => {
        this.isOver = true
      },
      this,
    )
    this.heroCard.init(HeroDataMgr.createHeroItem(heroId), UserDataMgr.heroData.getHeroSkinId(heroId))
    if (!datas) return
    // Values are read by place: 3 to 6 fill the four attributes, 8 gives hp its sign and 9 its
    // size. With 0 at place 8, an hp of 3 becomes -3.
    const [, , , atk = 0, strength = 0, intellect = 0, speed = 0, , isPositive = 0, hp = 0] = datas
    Object.assign(this.heroCard, { atk, strength, intellect, speed, hp: isPositive ? hp : -hp })
  }

  override onClose(): void {
    if (!this.isOver) BattleMgr.answers?.operate([])
    super.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/roleInfoWin': Parameters<RoleInfoWin['show']>
  }
}
