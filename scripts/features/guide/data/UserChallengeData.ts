/*
 * Keeps the latest record of each challenge stage and works out progress from these records at
 * every read, so no separate count has to be kept in step.
 */
import { GameCore } from '#core/GameCore'
import type { cmsg, gamedef } from '#schema/messages'

/** Stages of the beginner challenge. */
export class UserChallengeData {
  private readonly stages = new Map<number, gamedef.BeginnerChallengeStage>()
  /** Waits until the window shows it. */
  itemDataRewardInfo: cmsg.CNotifyGetItems | null = null

  /**
   * An empty list changes nothing and tells nobody. Otherwise stages missing from the list stay,
   * and listeners hear once, after all are stored.
   */
  updateData(stages: readonly gamedef.BeginnerChallengeStage[]): void {
    if (stages.length === 0) return
    for (const stage of stages) this.stages.set(stage.stage_id, stage)
    GameCore.emit(GameCore.NOTIFY_CHALLENGE_DATA)
  }

  getStageDataById(stageId: number): gamedef.BeginnerChallengeStage | undefined {
    return this.stages.get(stageId)
  }

  private get passed(): number[] {
    return [...this.stages.values()].filter(stage => stage.is_passed).map(stage => stage.stage_id)
  }

  getFinishedCount(): number {
    return this.passed.length
  }

  /**
   * The highest passed id, not the latest win; the 0 stands in when none is passed.
   */
  get lastFinishedStageId(): number {
    return Math.max(0, ...this.passed)
  }

  clear(): void {
    this.stages.clear()
    this.itemDataRewardInfo = null
  }
}
