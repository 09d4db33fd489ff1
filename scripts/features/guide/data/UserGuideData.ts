import { LocalDataMgr } from '#common/device/LocalDataMgr'
import type { GuideTimingType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { GuideConfRow } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { GuideComp } from '#ui/guide/GuideComp'

/**
 * How far the player has come in the tutorial, and the way from step to step. Guides are played one after the other;
 * lessons that a screen begins by itself stand beside them, and each is given once.
 */
export class UserGuideData {
  // What is explained once on a device
  static readonly GP_2V2 = 1
  static readonly GP_BATTLEBOSS = 2
  static readonly GP_2V2_enemy = 3
  static readonly GP_2V2_friend = 4
  static readonly GP_BATTLEBOSS_BOSS = 5
  static readonly GP_BATTLEBOSS_FACEDOWN_SELF = 6
  static readonly GP_BATTLEBOSS_ENEMY = 7
  static readonly GP_BATTLEBOSS_FRIEND = 8
  static readonly GP_BATTLEBOSS_FACEDOWN_OTHER = 9
  static readonly GP_BUFF = 10
  static readonly GP_SELECTHERO_1V1 = 11
  /** Of each group, the counter of how often it was read to its end. */
  static readonly guidePromptData: Readonly<Partial<Record<number, string>>> = {
    [UserGuideData.GP_2V2]: LocalDataMgr.GuidePrompt_2v2,
    [UserGuideData.GP_BATTLEBOSS]: LocalDataMgr.GuidePrompt_BATTLEBOSS,
    [UserGuideData.GP_2V2_enemy]: LocalDataMgr.GuidePrompt_2v2_enemy,
    [UserGuideData.GP_2V2_friend]: LocalDataMgr.GuidePrompt_2v2_friend,
    [UserGuideData.GP_BATTLEBOSS_BOSS]: LocalDataMgr.GuidePrompt_BATTLEBOSS_boss,
    [UserGuideData.GP_BATTLEBOSS_FACEDOWN_SELF]: LocalDataMgr.GuidePrompt_BATTLEBOSS_faceDown_self,
    [UserGuideData.GP_BATTLEBOSS_ENEMY]: LocalDataMgr.GuidePrompt_BATTLEBOSS_enemy,
    [UserGuideData.GP_BATTLEBOSS_FRIEND]: LocalDataMgr.GuidePrompt_BATTLEBOSS_friend,
    [UserGuideData.GP_BATTLEBOSS_FACEDOWN_OTHER]: LocalDataMgr.GuidePrompt_BATTLEBOSS_faceDown_other,
    [UserGuideData.GP_BUFF]: LocalDataMgr.GuidePrompt_Buff,
    [UserGuideData.GP_SELECTHERO_1V1]: LocalDataMgr.GuidePrompt_SelectHero_1v1,
  }
  static readonly promptStride = 10_000

  /** The highest of the guides that are played in order. */
  finishedGuideId = 0
  /** True before anybody logged in; much of the game waits for it. */
  isFinishAll = true
  /** The prompt that is due in a battle; 0 for none. */
  guidePromptId = 0
  /** The lessons that were given, beside the guides played in order. */
  timingGuideIds: readonly number[] = []
  private _currentIndexedId = 0
  /** Answers to saved steps count only if there were guides left to play at the login. */
  private hearsSaves = false

  initGuide(step: number, finishedOptional: readonly number[] = []): void {
    this.finishedGuideId = step
    this.isFinishAll = step >= GuideConf.lastGuideid
    this.hearsSaves = !this.isFinishAll
    this.timingGuideIds = finishedOptional
  }

  clear(): void {
    this.finishedGuideId = 0
    this._currentIndexedId = 0
    this.isFinishAll = false
    this.hearsSaves = false
    this.timingGuideIds = []
  }

  // Where the player is

  /** The next of the guides that are played in order. */
  get currentGuideId(): number {
    return this.finishedGuideId + 1
  }

  /** The step that is on, 0 when none is. */
  get currentIndexedId(): number {
    return this._currentIndexedId
  }
  /** The scene and the nodes that the step points at hear of it. Steps that the table lacks are passed over. */
  set currentIndexedId(indexedId: number) {
    if (!GuideConf.getGuideDataByIndexedId(indexedId)) return
    this._currentIndexedId = indexedId
    GameCore.emit(GameCore.ACTIVATE_GUIDE, 0, indexedId)
    GameCore.emitGuide(indexedId)
    console.log(`新手引导当前步骤：${indexedId}`)
  }

  private get current(): GuideConfRow | undefined {
    return GuideConf.getGuideDataByIndexedId(this._currentIndexedId)
  }

  get currentIndexHasStop(): boolean {
    return !!this.current?.hasStopAction
  }

  /** A lesson that a screen began by itself is on. */
  get timingGuideActive(): boolean {
    return GuideConf.getGuideId(this._currentIndexedId) > GuideConf.TIMING_GUIDE
  }

  isFinished(indexedId: number): boolean {
    const guideId = GuideConf.getGuideId(indexedId)
    return guideId < GuideConf.TIMING_GUIDE && guideId < this.finishedGuideId
  }

  /** The step that is on belongs to the same guide. */
  isTargetGuide(indexedId: number): boolean {
    return GuideConf.getGuideId(this._currentIndexedId) === GuideConf.getGuideId(indexedId)
  }

  /** While guides are left, this step points at the node; those of lessons always do. */
  checkAndAddGuide(node: Node, indexedId: number, onlyScene = false, isTiming = false): void {
    if ((this.isFinishAll && !isTiming) || !GuideConf.getGuideDataByIndexedId(indexedId)) return
    const guide = node.get(GuideComp) ?? node.add(GuideComp, { onlyScene, isTiming })
    guide.addGuideId(indexedId)
  }

  // From step to step

  /** The scene introduces the next guide. */
  activateGuide(): void {
    GameCore.emit(GameCore.ACTIVATE_GUIDE, this.currentGuideId)
  }

  gotoNext(): void {
    const left = this._currentIndexedId
    if (!left) {
      this.begin(GuideConf.getFirstIndexedIdBy(this.currentGuideId))
      return
    }
    WebSocketMgr.instance.ReqGuideLog(JSON.stringify({ gid: left }))
    const next = GuideConf.getNextGuideIndexedId(left)
    if (next) {
      this.currentIndexedId = next
      return
    }
    this.isFinishAll = true
    this._currentIndexedId = 0
    GameCore.emit(GameCore.NOTIFY_BACK_LOBBYSCENE)
  }

  private begin(first: number): void {
    if (!GuideConf.getGuideDataByIndexedId(first)?.autoPass) {
      this.currentIndexedId = first
      return
    }
    this._currentIndexedId = first
    this.gotoNext()
  }

  gotoPrev(): void {
    if (this._currentIndexedId % GuideConf.stride > 1) this.currentIndexedId = this._currentIndexedId - 1
  }

  /** The player did what the step asked for. Some steps have an end that the scene plays before it goes on. */
  saveAndgotoNext(): void {
    const { current } = this
    if (current?.needSave && GuideConf.isTimingGuide(current)) {
      this.saveTimingGuide(current.guideId)
      this.gotoNext()
      return
    }
    if (current?.needSave) this.saveGuide(current.guideId, current.guideId === 1 ? this.ownHeroId : 0)
    if (current?.hasStopAction) GameCore.emit(GameCore.NOTIFY_GUIDE_STEP_COMPLETE, this._currentIndexedId)
    else this.gotoNext()
  }

  /** The god whose head the player has chosen; he speaks for him. */
  get ownHeroId(): number {
    const head = GameCore.myUserData.baseInfo?.avatar_data?.head_item_id
    return (head && HeroDataMgr.getHeroIdByHeadId(head)) || 0
  }

  /** A battle of the tutorial has ended. */
  finishCurrentGuide(): void {
    const { current } = this
    if (current?.needSave && !GuideConf.isTimingGuide(current)) this.saveGuide(current.guideId, 0)
    this.gotoNext()
  }

  skipGuide(): void {
    this.isFinishAll = true
    this.finishedGuideId = GuideConf.lastGuideid
    // No step of the table: nothing is shown any more.
    this._currentIndexedId = GuideConf.lastGuideid
    WebSocketMgr.instance.ReqGuideReward(GuideConf.lastGuideid, 0)
    GameCore.gotoLobby()
  }

  private saveGuide(guideId: number, heroId: number): void {
    if (guideId <= this.finishedGuideId) return
    this.finishedGuideId = guideId
    WebSocketMgr.instance.ReqGuideReward(guideId, heroId)
  }

  onSaved({ error_code, client_step }: cmsg.CRespSaveGuideStep): void {
    if (!this.hearsSaves) return
    if (error_code) GameCore.addActionInfo(words_ch.UserGuideData + error_code)
    // The answer to a saved lesson names no step.
    else if (client_step) this.finishedGuideId = client_step
  }

  // Lessons that a screen begins by itself

  startTimingGuide(indexedId: number): void {
    this.currentIndexedId = indexedId
  }

  timingIsFinished(guideId: number): boolean {
    return this.timingGuideIds.includes(guideId)
  }

  saveTimingGuide(guideId: number): void {
    if (this.timingIsFinished(guideId)) return
    this.timingGuideIds = [...this.timingGuideIds, guideId]
    WebSocketMgr.instance.ReqGuideReward(0, 0, this.timingGuideIds)
  }

  /** The first step of the most urgent lesson for this moment outside of battles, 0 when none is left. */
  getTimingGuideIndexedId(timing: GuideTimingType): number {
    const left = (GuideConf.getGuideIdsByTiming(timing) ?? []).filter(guideId => !this.timingIsFinished(guideId))
    const urgency = (first: number) => GuideConf.getGuideDataByIndexedId(first)?.priority ?? 0
    const firsts = left.map(guideId => GuideConf.getFirstIndexedIdBy(guideId))
    return firsts.reduce((best, first) => (best && urgency(first) <= urgency(best) ? best : first), 0)
  }

  // Prompts of battles

  updatePromptId(group: number): void {
    const { guidePromptData, promptStride } = UserGuideData
    this.guidePromptId = guidePromptData[group] ? group * promptStride + 1 : 0
  }

  gotoNextPrompt(): void {
    if (this.guidePromptId) GameCore.emitGuidePrompt(++this.guidePromptId)
  }

  savePrompt(promptId: number): void {
    const { guidePromptData, promptStride } = UserGuideData
    const key = guidePromptData[Math.floor(promptId / promptStride)]
    if (key) LocalDataMgr.setStrogeValueByKey(key, LocalDataMgr.getStorageValue(key) + 1)
  }
}
