/*
 * Shows one mode as a picture with its name, and covers it while the mode isn't open. The answer
 * of setData tells the window whether to listen for clicks.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { Component, type Label } from '#engine'
import { FuncOpenComponet } from '#ui/controls/marks/FuncOpenComponet'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/**
 * Slightly smaller than the tile of 162 by 205 that it covers.
 */
const shade = { width: 158, height: 202 }

/** A mode for which rooms can be opened. */
export class RoomModeItem extends Component {
  img!: RuntimeImg
  nameLabel!: Label
  modeId = 0

  /** Answers whether it can be chosen. */
  setData(modeId: number): boolean {
    this.modeId = modeId
    const mode = ModeDataMgr.getModeByid(modeId)
    this.img.load(`mode/mode_${mode?.ResId}`)
    this.nameLabel.text = mode?.Name ?? ''
    const isOpen = ModeDataMgr.modeIsOpen(modeId)
    if (!isOpen) this.cover()
    return isOpen
  }

  private cover(): void {
    const mask = createPrefabNode('prefabs/common/functionMask')
    // Without the mask the mode merely looks open; setData answers false all the same.
    if (!mask) return
    this.node.addChild(mask).need(FuncOpenComponet).setData(this.modeId, shade.width, shade.height)
  }
}
