import type { DirectionType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'

/** Marks a node that is explained once: the scene darkens all but it and points at it. */
export class GuidePromptComp extends Component {
  /** Its group times 10000, and its number in the group. */
  pid = 0
  /** The last of its group: once it was read, the group is not shown again. */
  isFinished = false
  posx = 0
  posy = 0
  offsetx = 0
  offsety = 0
  arrowDirection: DirectionType | 0 = 0
  /** 1: a circle round the node, 2: a box. */
  focusType = 1
  /** Whose hero the text names, or which force. */
  roleId = 0
  force = 0
  /** Shows as soon as it is there. */
  activeByLogic = false

  override start(): void {
    if (!this.pid) return
    if (this.activeByLogic || this.pid === UserDataMgr.guideData.guidePromptId) this.show()
    else GameCore.onGuidePrompt(this.pid, this.show, this)
  }

  private show(): void {
    GameCore.currentScene?.showGuidePrompt(this)
  }

  override onDestroy(): void {
    GameCore.currentScene?.hideGuidePrompt(this)
  }
}
