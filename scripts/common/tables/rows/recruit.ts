/*
 * Describes the recruit pools: each holds its own list of Params, whose entries must name a
 * RecruitType while costs and level requirement may be missing.
 */
import type { TableHeader } from './row'

export interface RecruitParam {
  RecruitType: number
  ReqItemId?: number
  ReqItemCount?: number
  GoldCost?: number
  DropId?: number
  LevelReq?: number
  VipExp?: number
}

export interface RecruitConfRow {
  Id: number
  Category: number
  Title: string
  /** Only pools that end have one. */
  EndTime?: string
  Params: RecruitParam[]
}

export interface RecruitTable extends TableHeader {
  RecruitConf: RecruitConfRow[]
}
