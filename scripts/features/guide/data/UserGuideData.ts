import { GuideConf } from '#common/GuideConf'
import { LocalDataMgr } from '#common/LocalDataMgr'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { GuideComp } from '../GuideComp'

/** What is explained once on a device, with the counter of how often it was read to its end. */
const promptGroups: Partial<Record<number, string>> = {
  1: LocalDataMgr.GuidePrompt_2v2,
  2: LocalDataMgr.GuidePrompt_BATTLEBOSS,
  3: LocalDataMgr.GuidePrompt_2v2_enemy,
  4: LocalDataMgr.GuidePrompt_2v2_friend,
  5: LocalDataMgr.GuidePrompt_BATTLEBOSS_boss,
  6: LocalDataMgr.GuidePrompt_BATTLEBOSS_faceDown_self,
  7: LocalDataMgr.GuidePrompt_BATTLEBOSS_enemy,
  8: LocalDataMgr.GuidePrompt_BATTLEBOSS_friend,
  9: LocalDataMgr.GuidePrompt_BATTLEBOSS_faceDown_other,
  10: LocalDataMgr.GuidePrompt_Buff,
  11: LocalDataMgr.GuidePrompt_SelectHero_1v1,
}
const promptStride = 10_000

/** How far the player has come in the tutorial. */
export class UserGuideData {
  /** The highest of the guides that are played in order. */
  finishedGuideId = 0
  /** True before anybody logged in; much of the game waits for it. */
  isFinishAll = true
  /** The step on the screen, 0 when none is. */
  currentIndexedId = 0
  /** The prompt that is due in a battle; 0 for none. */
  guidePromptId = 0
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

  /** The step on the screen belongs to the same lesson. */
  isTargetGuide(step: number): boolean {
    const lesson = (indexedId: number) => Math.trunc(indexedId / GuideConf.stride)
    return lesson(this.currentIndexedId) === lesson(step)
  }

  /** While lessons are left, this step points at the node; those that screens begin by themselves always do. */
  checkAndAddGuide(node: Node, step: number, isTiming = false): void {
    if (this.isFinishAll && !isTiming) return
    const guide = node.get(GuideComp) ?? node.add(GuideComp)
    if (!guide.guideIds.includes(step)) guide.guideIds.push(step)
  }

  timingIsFinished(guideId: number): boolean {
    return this.timingGuideIds.includes(guideId)
  }

  // Prompts of battles

  updatePromptId(group: number): void {
    this.guidePromptId = promptGroups[group] ? group * promptStride + 1 : 0
  }

  gotoNextPrompt(): void {
    if (this.guidePromptId) GameCore.emitGuidePrompt(++this.guidePromptId)
  }

  savePrompt(promptId: number): void {
    const key = promptGroups[Math.floor(promptId / promptStride)]
    if (key) LocalDataMgr.setStrogeValueByKey(key, LocalDataMgr.getStorageValue(key) + 1)
  }
}
