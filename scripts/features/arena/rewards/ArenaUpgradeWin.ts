/*
 * Shows the cup for the number of wins a battle has just brought: its picture, its name from the
 * arena reward table and a shine behind it. The window key declared at the end ties the prefab
 * path to the parameters of show, so a change to them reaches the typed window arguments too.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { Label } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'

const shine = 'UI/arenaupgradwin/jjc_cup_shine'

/** The cup that a won battle of the arena brought. */
export class ArenaUpgradeWin extends BaseWindow {
  override leadsOn = true
  override isBlur = true
  override hideBanner = true
  cup!: RuntimeImg
  cupName!: Label
  cupSpine!: RuntimeSpine

  override show(modeId: number, winCount: number): void {
    super.show()
    // With no arena for the mode, the window is open by now but cup, name and shine stay as the
    // layout left them.
    const arena = ModeDataMgr.getArenaDataByModeId(modeId)
    if (!arena) return
    // The results of a battle tell the wins before it.
    const wins = winCount + 1
    this.cup.load(`arena_cup/${wins}`, true)
    this.cupName.text = ModeDataMgr.getArenaRewardByWin(arena.ArenaType, wins)?.Name ?? ''
    const { cupSpine } = this
    // The opening animation hands over to the endless loop through its callback, so the loop
    // cannot cut it short.
    cupSpine.loadAndPlay(shine, 'animation', false, () => cupSpine.loadAndPlay(shine, 'loop', true), false)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/arena/arenaUpgradeWin': Parameters<ArenaUpgradeWin['show']>
  }
}
