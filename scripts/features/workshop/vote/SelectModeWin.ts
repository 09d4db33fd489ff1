/*
 * Lets the player pick a mode and then asks the server for a trial of the design in it. show
 * builds one picture for each known mode, select remembers the choice and moves the frame, and
 * clickComfirn sends the request.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Button, type Node, sprite } from '#engine'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

const box = { w: 224, h: 280 }
/** Pictures leave room for it. */
const nameY = -104
/** The frame is this much up and to the left of the picture. */
const frameShift = 5

/** In which mode a design is tried. */
export class SelectModeWin extends ActivityWindow {
  override isBlur = true
  override updateCurrency = false
  override openingSound = ''
  container!: Node
  frame!: Node
  confirmBtn!: CommonBtn
  private _heroId = 0
  private _designId = 0
  private _selectModeId = 0

  override show(modeIds: readonly number[], designId: number, heroId: number): void {
    super.show()
    this._designId = designId
    this._heroId = heroId
    // Stays locked until select has a mode, so no trial is asked for with the initial id of 0.
    this.confirmBtn.interactable = false
    for (const id of modeIds) {
      const mode = ModeDataMgr.getModeByid(id)
      // An id missing from the mode table gets no picture.
      if (!mode) continue
      const name = Object.assign(tileName('name', { w: box.w - 20, y: nameY }), { text: mode.Name })
      const picture = this.container.addChild(sprite(`mode_${id}`, box, name).node)
      const img = picture.add(RuntimeImg, { decRefImmidiate: true, isEnableFit: true })
      img.load(`mode/mode_${mode.ResId}`)
      picture.add(Button)
      picture.on('click', () => this.select(mode.ModeId, picture))
    }
  }

  private select(modeId: number, picture: Node): void {
    this._selectModeId = modeId
    // Picture and frame count from the same origin because their parents coincide. For a picture
    // at (250, 0) the frame goes to (245, 5), and the light, which the layout sets off by (5, -5),
    // ends up exactly around it.
    Object.assign(this.frame, { active: true, x: picture.x - frameShift, y: picture.y + frameShift })
    this.confirmBtn.interactable = modeId > 0
  }

  clickComfirn(): void {
    const { _selectModeId: modeId, _designId: designId, _heroId: heroId } = this
    // Kept before the request goes out, so the choice is already there when the answer comes.
    TableDataMgr.instance.lastGameData = { modeId, designId, heroId }
    WebSocketMgr.instance.ReqWorkShopHeroTrial(designId, modeId, WorkShopDataMgr.instance.baseInfo?.activity_id ?? 0)
    this.handleClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/selectModeWin': Parameters<SelectModeWin['show']>
  }
}
