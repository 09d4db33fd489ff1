import type { Range, TableHeader } from './row'

/** A node of the picker's tree; the parent's id is this one without its last two digits. */
export interface EcaOptionRow {
  Id: number
  Name: string
}

export interface EcaParameterRow {
  Id: number
  ValueDefaultLabel?: string
  SpecifyValues?: { Value: number; Label: string }[]
  ValueRangeMin?: number
  ValueRangeMax?: number
  ParamType?: number
}

/** An event, condition or action, keyed by its leaf of the tree. */
export interface EcaRow {
  Id: number
  OptionType: number
  Name?: string
  /** Sentence with a placeholder per parameter. */
  Desc?: string
  Type: number
  Params?: number[]
}

export interface WorkshopGlobalConfRow {
  TotalPoint: number
  StrengthPointRequest: number
  IntellectPointRequest: number
  SpeedPointRequest: number
  AtkPointRequest: number
  HpPointRequest: number
  AttriMaxPoint: number
  AttriValueRange: Range
  HpRange: Range
  HeroSpellCount: number
  HeroSpellNameMaxLength: number
  HeroSpellIntroMaxLength: number
  HeroSpellDescMaxLength: number
  HeroSpellTypes: number[]
  DesignHeroNeedScore: number
  HeroTrialMode: number[]
}

export interface WorkshopActivityConfRow {
  Id: number
  StartTime: string
  EndTime: string
  DesignScore?: number
  Score?: number
  DesignHeroList: number[]
}

export interface WorkshopTable extends TableHeader {
  EcaOption: EcaOptionRow[]
  parameter: EcaParameterRow[]
  event: EcaRow[]
  condition: EcaRow[]
  action: EcaRow[]
  WorkshopGlobalConf: WorkshopGlobalConfRow[]
  WorkshopActivityConf: WorkshopActivityConfRow[]
}
