/*
 * Shows a line of speech with a portrait in a bubble whose height follows the text. One call to
 * show sets up everything for the chosen edge, and clear lets go of the portrait's picture.
 */
import { DialogType } from '#common/enums'
import { Component, type Label, type Node, register } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

export const ORACLE = 100001
const lowest = 100
/** The frame's shadow belongs to its picture. */
const shadow = 28

/** Somebody speaks from the left or the right edge of the screen. */
export class GuideDialogView extends Component {
  bg!: Node
  dialogLabel!: Label
  avatarImg!: RuntimeImg

  show(text: string, side: DialogType = DialogType.enemy, avatarId = ORACLE): void {
    const { node, bg, dialogLabel, avatarImg } = this
    const isRight = side === DialogType.enemy
    node.active = true
    node.anchorX = isRight ? 1 : 0
    bg.anchorX = node.anchorX
    bg.x = isRight ? 30 : -30
    dialogLabel.node.x = isRight ? -532 : 180
    avatarImg.node.x = isRight ? -64 : 64
    avatarImg.load(`guide/avatar/${avatarId}`)
    dialogLabel.text = text
    // Measured after the text is set. A text 50 high gives max(100, 80) + 28 = 128, one 90 high
    // gives 120 + 28 = 148.
    bg.height = Math.max(lowest, Math.trunc(dialogLabel.node.height) + 30) + shadow
  }

  clear(): void {
    this.avatarImg.unLoad()
  }
}
register('GuideDialogView', GuideDialogView)
