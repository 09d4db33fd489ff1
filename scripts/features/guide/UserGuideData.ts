import { GuideConf } from '#common/GuideConf'

/** How far the player has come in the tutorial. */
export class UserGuideData {
  /** The highest of the guides that are played in order. */
  finishedGuideId = 0
  /** True before anybody logged in; much of the game waits for it. */
  isFinishAll = true
  /** The step on the screen, 0 when none is. */
  currentIndexedId = 0
  private timingGuideIds: readonly number[] = []

  initGuide(step: number, finishedOptional: readonly number[]): void {
    this.finishedGuideId = step
    this.isFinishAll = step >= GuideConf.lastGuideid
    this.timingGuideIds = finishedOptional
  }

  clear(): void {
    this.finishedGuideId = 0
    this.currentIndexedId = 0
    this.isFinishAll = false
    this.timingGuideIds = []
  }

  /** A lesson that a screen began by itself is on. */
  get timingGuideActive(): boolean {
    return this.currentIndexedId > GuideConf.TIMING_GUIDE * GuideConf.stride
  }

  timingIsFinished(guideId: number): boolean {
    return this.timingGuideIds.includes(guideId)
  }
}
