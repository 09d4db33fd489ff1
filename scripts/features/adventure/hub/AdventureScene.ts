import { UserDataMgr } from '#core/UserDataMgr'
import { SceneBase } from '#ui/scene/SceneBase'
import { WinMgr } from '#ui/windows/WinMgr'
import { WSQZDataMgr } from '../data/WSQZDataMgr'

/** The home of everything that happens away from the lobby and its modes. */
export class AdventureScene extends SceneBase {
  protected override _bgMusicName = ['fight_force']
  protected override _bgUrl = 'popup/bg_adventure'

  override start(): void {
    if (!this.isTargetScene) return
    super.start()
    WinMgr.showWin(WinMgr.AdventureWin, WinMgr.Hide)
    this.returnToMap()
  }

  /** Whoever comes from a battle of the adventure goes on where it was fought. */
  private returnToMap(): void {
    const mapId = UserDataMgr.wsqzData.lastBattleMapId
    const map = WSQZDataMgr.getMapData(mapId)
    if (!map) return
    WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
    WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, map.LandId)
    WinMgr.showWin(WinMgr.MapZoneWin, WinMgr.Hide, mapId)
  }
}
