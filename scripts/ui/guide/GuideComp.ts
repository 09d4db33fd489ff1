import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component } from '#engine'

/** The steps of the tutorial that point at this node. When one of them comes, the scene's overlay shows it here. */
export class GuideComp extends Component {
  guideIds: number[] = []
  /** Waits while a full-screen window covers the scene. */
  onlyScene = false
  /** Belongs to a lesson that a screen begins by itself, which players have after the tutorial too. */
  isTiming = false
  private readonly awaited = new Set<number>()

  override onEnable(): void {
    this.checkGuide()
  }

  override start(): void {
    this.updateGuide()
  }

  addGuideId(indexedId: number): void {
    if (this.guideIds.includes(indexedId)) return
    this.guideIds = [...this.guideIds, indexedId]
    this.updateGuide()
  }

  updateGuide(): void {
    const { guideData } = UserDataMgr
    if (guideData.isFinishAll && !this.isTiming) return
    for (const id of this.guideIds) {
      if (this.awaited.has(id) || guideData.isFinished(id)) continue
      this.awaited.add(id)
      GameCore.onGuide(id, this.onGuide, this)
    }
    if (this.node.shown) this.checkGuide()
  }

  /** The step may have come before the node. */
  private checkGuide(): void {
    const { currentIndexedId } = UserDataMgr.guideData
    if (this.guideIds.includes(currentIndexedId)) GameCore.showGuide(currentIndexedId, this.node)
  }

  private onGuide(indexedId: number): void {
    if (this.onlyScene && GameCore.currentSceneIsPopup) return
    if (this.node.shown) GameCore.showGuide(indexedId, this.node)
  }
}
