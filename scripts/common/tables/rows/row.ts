/** An amount of an item, the form of every reward, cost and requirement. */
export interface ItemPair {
  Id: number
  Count: number
}

export interface Range {
  Min: number
  Max: number
}

/** An attribute that a card or skill asks for. */
export interface StatReq {
  StatType: number
  Value: number
  UseBaseValue?: boolean
}

/** A game animation and how long the battle waits for it, in milliseconds. */
export interface AnimationParam {
  AnimType: number
  WaitTime?: number
}

/** 0 and 1, or a boolean. */
export type Flag = boolean | number

/** What the exporter writes at the head of a table; nobody reads it. */
export interface TableHeader {
  Tool: string
  Version: string
  DoNotUseThis: never[]
}
