import { WinMgr } from '#ui/windows/WinMgr'
import { SceneBase } from './SceneBase'

/** A scene that consists of windows. Its hub lies below all others, and comes back whatever has closed it with them. */
export abstract class HubScene extends SceneBase {
  /** What the hub shows is there. */
  protected isReady = false

  protected abstract openHub(): void

  override update(): void {
    super.update()
    if (this.isReady && this.isTargetScene && !WinMgr.hasPopup) this.openHub()
  }
}
