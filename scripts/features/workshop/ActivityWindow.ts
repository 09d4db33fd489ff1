import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WorkShopDataMgr } from './data/WorkShopDataMgr'

const currentActivity = () => WorkShopDataMgr.instance.baseInfo?.activity_id ?? 0

/** A window about a design of the present activity: it closes when the next one begins. */
export abstract class ActivityWindow extends BaseWindow {
  private readonly activity = currentActivity()

  override show(...args: unknown[]): void {
    super.show(...args)
    GameCore.on(GameCore.WORKSHOP_CHANGED, this.closeWhenOver, this)
  }

  private closeWhenOver(): void {
    if (!this.activity || currentActivity() === this.activity) return
    GameCore.addActionInfo(words_ch.workshop_activity_over)
    this.handleClose()
  }
}
