/*
 * Turns a click on a word of the sentence into the window that changes it. The click brings a
 * parameter id as text: the action id opens the choice of a following action, any other the choice
 * of a value.
 */
import { Component } from '#engine'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import type { client } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

/** The words of a sentence that can be changed. */
export class EcaRichtextComp extends Component {
  data: client.WorkShopECAItemData | null = null

  onClickEca(_event: unknown, param: string): void {
    const { data } = this
    if (!data) return
    const id = Number(param)
    if (id === WorkShopConfMgr.PARAMETERID_ACTION)
      WinMgr.showWin(WinMgr.AddEca, WinMgr.None, data.ecaType, data.optionId)
    else WinMgr.showWin(WinMgr.SelectParam, WinMgr.None, id, data)
  }
}
