/*
 * Turns the guide table into static maps that most lookups then read, so init has to run before
 * them and again after the table changes. Multiplying by a thousand packs guide and step into one
 * key, and mode and moment into another. Battle guide rows are the exception: they are read from
 * the table at each call and do not depend on init.
 */
import { append, indexBy } from './indexing'
import { JsonUtil } from './JsonUtil'
import type { BattleGuideRow, GuideConfRow, RandomNameRow } from './rows'

/**
 * The index runs from 0 to length - 1, so the list must have at least one entry.
 */
const pick = <T>(list: readonly T[]): T => list[Math.floor(Math.random() * list.length)]!

/**
 * The steps of the tutorial. Guides below 100 are played in order; the others start when their moment comes. A step is
 * addressed by its indexed id: guide id times 1000 plus step id.
 */
export class GuideConf {
  static readonly ConfName = 'guide'
  static readonly stride = 1000
  static readonly TIMING_GUIDE = 100
  static readonly EditBuild_id = 101
  /** Guides below it are the tutorial battles. */
  static readonly lobbyStartGuideId = 4
  /**
   * The highest guide id below TIMING_GUIDE, or 0 if the table has none.
   */
  static lastGuideid = 0

  static guideData = new Map<number, GuideConfRow>()
  static guideStepData = new Map<number, GuideConfRow[]>()
  static timingGuide = new Map<number, number[]>()
  static randomNameData: RandomNameRow[] = []

  static init(): void {
    const table = JsonUtil.get(GuideConf.ConfName)
    GuideConf.randomNameData = table?.randomname ?? []
    GuideConf.guideData = indexBy(table?.GuideConf, GuideConf.getGuideIndexedId)
    GuideConf.guideStepData = new Map()
    GuideConf.timingGuide = new Map()
    GuideConf.lastGuideid = 0
    for (const row of table?.GuideConf ?? []) {
      append(GuideConf.guideStepData, row.guideId, row)
      // Guides from 100 up do not raise lastGuideid. Those without a timeType are missing from
      // timingGuide too, though their steps can still be found by id. Each step appends, so a
      // timed guide of two steps is listed twice.
      if (!GuideConf.isTimingGuide(row)) GuideConf.lastGuideid = Math.max(GuideConf.lastGuideid, row.guideId)
      else if (row.timeType) append(GuideConf.timingGuide, GuideConf.timingKey(row.timeType, row.modeId), row.guideId)
    }
  }

  private static timingKey(timeType: number, modeId = 0): number {
    // Mode 3 and moment 7 give 3007. Moments have to stay below 1000, or they would run into the
    // next mode's keys.
    return modeId * GuideConf.stride + timeType
  }

  static getGuideIndexedId(row: GuideConfRow): number {
    return row.guideId * GuideConf.stride + row.stepId
  }

  static getGuideId(indexedId: number): number {
    // Cuts off the step: 2026 / 1000 is 2.026 and becomes 2.
    return Math.trunc(indexedId / GuideConf.stride)
  }

  static getFirstIndexedIdBy(guideId: number): number {
    return guideId * GuideConf.stride + 1
  }

  static getGuideDataByIndexedId(indexedId: number): GuideConfRow | undefined {
    return GuideConf.guideData.get(indexedId)
  }

  static isTimingGuide(row: GuideConfRow): boolean {
    return row.guideId >= GuideConf.TIMING_GUIDE
  }

  /** The next step to play, 0 after the last one. */
  static getNextGuideIndexedId(indexedId: number): number {
    const guideId = GuideConf.getGuideId(indexedId)
    const steps = GuideConf.guideStepData.get(guideId)
    if (!steps) return 0
    // The number of rows stands for the last step id, so steps must be numbered from 1 without
    // gaps. After 1011 in a guide of 11 steps comes 2001.
    const next =
      steps.length > indexedId % GuideConf.stride ? indexedId + 1 : GuideConf.getFirstIndexedIdBy(guideId + 1)
    const row = GuideConf.guideData.get(next)
    if (!row) return 0
    // The recursion skips a whole run of automatic steps, even across guides, and gives 0 if the
    // run reaches the end.
    return row.autoPass ? GuideConf.getNextGuideIndexedId(next) : next
  }

  static getGuideIdsByTiming(timeType: number, modeId = 0): number[] | undefined {
    return GuideConf.timingGuide.get(GuideConf.timingKey(timeType, modeId))
  }

  static get BattleGuideDatas(): BattleGuideRow[] {
    return JsonUtil.get(GuideConf.ConfName)?.BattleGuide ?? []
  }

  static getBattleGuideData(guideId: number): BattleGuideRow | undefined {
    return GuideConf.BattleGuideDatas.find(row => row.guideId === guideId)
  }

  static getBattlleGuideData(guideId: number): BattleGuideRow | undefined {
    return GuideConf.getBattleGuideData(guideId)
  }

  static getRandomName(): string {
    const parts = GuideConf.randomNameData[0]
    if (!parts) return ''
    // The column is picked before the word, so each word of a short column turns up more often
    // than one of a long column.
    const prefix = pick([parts.prefix1, parts.prefix2, parts.prefix3])
    return pick(prefix) + pick(parts.mid) + pick(pick([parts.suffix1, parts.suffix2]))
  }
}
