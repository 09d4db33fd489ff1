import { noCondition } from '#common/designedSkills/skillSentence'
import { EcaType, type HeroSpellType } from '#common/GameEnum'
import { client } from '#schema/messages'
import type { DesignedSkill } from './power'

/** An option of the designers' tree with the values that were chosen for its parameters. */
export type Part = readonly [option: number, values?: Readonly<Record<number, number>>]

export interface Sentence {
  type: HeroSpellType
  event?: number
  condition?: Part
  action: Part
  /** What the action leads to. */
  next?: Part
}

const part = (ecaType: EcaType, [optionId, values = {}]: Part) =>
  new client.WorkShopECAItemData({
    ecaType,
    optionId,
    params: Object.entries(values).map(([id, value]) => ({ id: Number(id), value })),
  })

/** A skill as a designer would have put it together. */
export const written = ({ type, event, condition = [noCondition], action, next }: Sentence): DesignedSkill => ({
  type,
  rule: new client.WorkShopECAData({
    event: event ? part(EcaType.Event, [event]) : null,
    condition: part(EcaType.Condition, condition),
    action: part(EcaType.Action, action),
    child_action: next ? part(EcaType.Action, next) : null,
  }),
})
