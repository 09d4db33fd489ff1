import { UIEffectName } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { Clips, type Label, type Sprite } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Names the function that the player's new level has opened. */
export class LevelOpenFuncWin extends BaseWindow {
  override leadsOn = true
  override openingSound = UIEffectName.open_function
  functionName!: Label
  /** What stands on the function's button in the lobby. */
  sign!: Sprite
  spine!: RuntimeSpine

  override show(closed: HandlerData, functionId: number): void {
    super.show()
    this._cb = closed
    this.sign.picture = functionId > 0 ? `lobby/ui/${functionId}` : ''
    if (functionId > 0) this.nextFrame(() => this.present(UserConfMgr.getFunctionOpenById(functionId)?.Name))
    else this.present(words_ch.vip_activeInfo)
  }

  private present(name: string | undefined): void {
    if (name === undefined) return
    this.functionName.text = name
    this.node.need(Clips).play('open')
  }

  /** The opening clip calls it when the name is there. */
  playEffSpine(): void {
    this.spine.loadAndPlay('UI/functionOpen/jsxgn/jsxgn')
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/levelOpenFuncWin': Parameters<LevelOpenFuncWin['show']>
  }
}
