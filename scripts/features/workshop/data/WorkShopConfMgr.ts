/*
 * Loads the workshop's table into static maps, then answers look-ups and builds the sentences of
 * skill parts from them. `init` has to run once the table is there, because the getters read the
 * maps and not the table. Option ids form a tree with two decimal digits to a level, so a parent
 * is computed by division while children are collected during `init`. A part's type picks the
 * event, condition or action map, and its option id picks the row there.
 */
import { nextAction, partSentence, valueLabel } from '#common/designedSkills/skillSentence'
import { EcaType } from '#common/GameEnum'
import { JsonUtil } from '#common/tables/JsonUtil'
import type {
  EcaOptionRow,
  EcaParameterRow,
  EcaRow,
  WorkshopActivityConfRow,
  WorkshopGlobalConfRow,
  WorkshopTable,
} from '#common/tables/rows/workshop'
import type { client } from '#schema/messages'

/** 0 above the roots. */
const parentOf = (optionId: number) => Math.floor(optionId / WorkShopConfMgr.option_stride)

/** What a designer may use: the rules of a design, the tree of a skill's parts, and their sentences. */
export class WorkShopConfMgr {
  static readonly ConfName = 'workshop'
  /** An option's parent is its id without the last two digits. */
  static readonly option_stride = 100
  /** Its value is the option of the action that follows. */
  static readonly PARAMETERID_ACTION = nextAction
  /**
   * Compared with the `Id` of a condition's row, not with the option id under which that row is
   * stored.
   */
  static readonly NO_CONDITION_ID = 4006

  static heroDesignData: WorkshopGlobalConfRow | null = null
  static readonly activityData = new Map<number, WorkshopActivityConfRow>()
  static readonly optionMap = new Map<number, EcaOptionRow>()
  /** The children of an option, as they come in the table. */
  static readonly optionDataMap = new Map<number, number[]>()
  static readonly parameterMap = new Map<number, EcaParameterRow>()
  static readonly eventDataMap = new Map<number, EcaRow>()
  static readonly conditionDataMap = new Map<number, EcaRow>()
  static readonly actionDataMap = new Map<number, EcaRow>()

  static get confData(): WorkshopTable | undefined {
    return JsonUtil.get(WorkShopConfMgr.ConfName)
  }

  /**
   * Leaves the maps as they are when the table is not there. A second run replaces rows with the
   * same key but removes none.
   */
  static init(): void {
    const table = WorkShopConfMgr.confData
    if (!table) return
    // The first row holds the rules; an empty list gives null.
    WorkShopConfMgr.heroDesignData = table.WorkshopGlobalConf[0] ?? null
    for (const row of table.WorkshopActivityConf) WorkShopConfMgr.activityData.set(row.Id, row)
    for (const row of table.EcaOption) {
      WorkShopConfMgr.optionMap.set(row.Id, row)
      WorkShopConfMgr.addToParents(row.Id)
    }
    for (const row of table.parameter) WorkShopConfMgr.parameterMap.set(row.Id, row)
    // Events, conditions and actions are stored by `OptionType`, so that a part's `optionId` finds
    // its row directly. Of two rows with the same `OptionType` the later one stays.
    for (const row of table.event) WorkShopConfMgr.eventDataMap.set(row.OptionType, row)
    for (const row of table.condition) WorkShopConfMgr.conditionDataMap.set(row.OptionType, row)
    for (const row of table.action) WorkShopConfMgr.actionDataMap.set(row.OptionType, row)
  }

  /**
   * Climbs from the option to its root and enters each id under its parent. For 10203 it enters
   * 10203 under 102, then 102 under 1, and stops there because the parent of 1 is 0. An ancestor
   * thus gets its place in the tree even if it has no row of its own.
   */
  private static addToParents(optionId: number): void {
    const { optionDataMap } = WorkShopConfMgr
    for (let id = optionId, parent = parentOf(id); parent; id = parent, parent = parentOf(id)) {
      const siblings = optionDataMap.get(parent) ?? []
      // Options of one branch climb through the same ancestors, so without this check 102 would be
      // entered under 1 once for every option below it.
      if (!siblings.includes(id)) siblings.push(id)
      optionDataMap.set(parent, siblings)
    }
  }

  static getActivityData(activityId: number): WorkshopActivityConfRow | undefined {
    return WorkShopConfMgr.activityData.get(activityId)
  }

  static getOptionData(optionId: number): EcaOptionRow | undefined {
    return WorkShopConfMgr.optionMap.get(optionId)
  }

  /** Nothing for a leaf. */
  static getChildOptionIds(optionId: number): number[] | undefined {
    return WorkShopConfMgr.optionDataMap.get(optionId)
  }

  /** Nearest first. */
  static getParentOptionIds(optionId: number, includeSelf = true): number[] {
    const ids: number[] = []
    // 10203 gives 10203, 102, 1, or 102, 1 without itself. An id of 0 gives an empty list.
    for (let id = includeSelf ? optionId : parentOf(optionId); id; id = parentOf(id)) ids.push(id)
    return ids
  }

  static getParameterData(parameterId: number): EcaParameterRow | undefined {
    return WorkShopConfMgr.parameterMap.get(parameterId)
  }

  static getEvent(optionId: number): EcaRow | undefined {
    return WorkShopConfMgr.eventDataMap.get(optionId)
  }

  static getCondition(optionId: number): EcaRow | undefined {
    return WorkShopConfMgr.conditionDataMap.get(optionId)
  }

  static getAction(optionId: number): EcaRow | undefined {
    return WorkShopConfMgr.actionDataMap.get(optionId)
  }

  static getEcaData(type: EcaType, optionId: number): EcaRow | undefined {
    if (type === EcaType.Event) return WorkShopConfMgr.getEvent(optionId)
    if (type === EcaType.Condition) return WorkShopConfMgr.getCondition(optionId)
    return type === EcaType.Action ? WorkShopConfMgr.getAction(optionId) : undefined
  }

  static getParamLabel(param: client.WorkShopParamValue): string {
    return valueLabel(param, WorkShopConfMgr.getParameterData(param.id))
  }

  /** The sentence of one part; unless it is plain, each word that can be changed is a link. */
  static getEcaDesc(part: client.WorkShopECAItemData | null | undefined, isPlain = false): string {
    // A type or option of 0 counts as not chosen yet and gives no text.
    if (!part?.ecaType || !part.optionId) return ''
    const row = WorkShopConfMgr.getEcaData(part.ecaType, part.optionId)
    // Plain text leaves this condition out. With links it is still written, so that the player can
    // click it.
    const isSilent = isPlain && row?.Type === EcaType.Condition && row.Id === WorkShopConfMgr.NO_CONDITION_ID
    if (!row || isSilent) return ''
    // The look-up is handed over as a bare function. That works because it names the class instead
    // of using `this`; keep it so.
    return partSentence(row, part, WorkShopConfMgr.getParameterData, isPlain ? undefined : linked)
  }

  /** Its words can be chosen only once it belongs to a skill. */
  static getPreview(part: client.WorkShopECAItemData): string {
    const row = WorkShopConfMgr.getEcaData(part.ecaType, part.optionId)
    return row ? partSentence(row, part, WorkShopConfMgr.getParameterData, open) : ''
  }
}

const open = (_: number, label: string) => `<color=#8FC8FF>${label}</color>`
/**
 * The parameter's id travels in `param`, which tells the click handler which word was meant. This
 * constant and `open` may stand below the class because they are read only when a sentence is
 * built.
 */
const linked = (id: number, label: string) => `<u><color=#FFC046 click="onClickEca" param="${id}">${label}</color></u>`
