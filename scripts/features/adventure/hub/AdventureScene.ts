import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { HubScene } from '#ui/scene/HubScene'
import { WinMgr } from '#ui/windows/WinMgr'

/** The home of everything that happens away from the lobby and its modes. */
export class AdventureScene extends HubScene {
  protected override _bgMusicName = ['fight_force']
  protected override _bgUrl = 'popup/bg_adventure'

  override start(): void {
    if (!this.isTargetScene) return
    super.start()
    this.isReady = true
    this.openHub()
    this.returnToMap()
  }

  protected override openHub(): void {
    WinMgr.showWin(WinMgr.AdventureWin, WinMgr.Hide)
  }

  /** Whoever comes from a battle of the adventure goes on where it was fought. */
  private returnToMap(): void {
    const mapId = UserDataMgr.wsqzData.lastBattleMapId
    const map = WSQZDataMgr.getMapData(mapId)
    if (!map) return
    WinMgr.showWin(WinMgr.LandWin, WinMgr.Hide)
    WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, map.LandId)
    // Another device may have ended the way meanwhile.
    if (UserDataMgr.wsqzData.mapIsOpen(mapId)) WinMgr.showWin(WinMgr.MapZoneWin, WinMgr.Hide, mapId)
    else UserDataMgr.wsqzData.clearLastBattleData()
  }
}
