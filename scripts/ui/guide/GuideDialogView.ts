import { DialogType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { AudioMgr } from '#core/AudioMgr'
import { Component, type Label, type Node, view } from '#engine'
import { isNotchScreen } from '#ui/motion/geometry'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { inTwoLines } from './inTwoLines'

const oracleHero = 100001
const usualHeight = 260
const minHeight = 100
/** The frame's shadow belongs to its picture. */
const shadowHeight = 28
/** Covers the edge of long phones. */
const cameraWidth = 45

/** Somebody speaks from the left or the right edge of the screen. */
export class GuideDialogView extends Component {
  /** As large as the bubble; its picture has a shadow round it. */
  bgUItrans!: Node
  bg!: Node
  dialogLabel!: Label
  avatarImg!: RuntimeImg

  /** What a step says; a god may speak in place of the step's own speaker. */
  speak(row: GuideConfRow, insteadId = 0): void {
    const { dialog, dialogType, dialogAvatarId, dialogPos } = row
    if (!dialog || !dialogType) {
      this.clear()
      return
    }
    AudioMgr.inst.playDub(`guide_${GuideConf.getGuideIndexedId(row)}`, null, true)
    this.show(dialog, dialogType, insteadId || dialogAvatarId)
    this.node.x = Math.floor(((dialogType === DialogType.self ? -1 : 1) * view.width) / 2)
    this.node.y = dialogPos?.y ?? usualHeight
  }

  show(text: string, side: DialogType = DialogType.enemy, avatarId = oracleHero): void {
    const { node, bgUItrans, bg, dialogLabel, avatarImg } = this
    const isRight = side === DialogType.enemy
    const hidden = Math.max(isNotchScreen() ? cameraWidth : 0, isRight ? view.coveredRight : view.coveredLeft)
    const inwards = isRight ? -hidden : hidden
    node.active = true
    node.anchorX = isRight ? 1 : 0
    bgUItrans.anchorX = node.anchorX
    bg.anchorX = node.anchorX
    bg.x = isRight ? 30 : -30
    bg.width = node.width + hidden
    dialogLabel.node.x = (isRight ? -532 : 180) + inwards
    avatarImg.node.x = (isRight ? -64 : 64) + inwards
    avatarImg.load(`guide/avatar/${avatarId}`)
    dialogLabel.text = inTwoLines(text)
    bgUItrans.height = Math.max(minHeight, Math.trunc(dialogLabel.node.height) + 30)
    bg.height = bgUItrans.height + shadowHeight
  }

  clear(): void {
    this.avatarImg.unLoad()
    this.node.active = false
  }
}
