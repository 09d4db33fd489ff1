import { LinkToType } from '#common/GameEnum'
import { placeOfCondition, placeOfItem, placeOfLink, placeOfQuest } from '#common/places'
import type { ItemPair, QuestConditionConfRow, QuestConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { row } from '#server/tables'
import { unlockLevel } from '#server/unlocks'

const levelOf = (place: number | undefined) => (place === undefined ? 0 : unlockLevel(place))
const levelOfItem = (id: number) => levelOf(placeOfItem[row('item', 'ItemConf', 'Id', id)?.ItemType ?? 0])

/** The level from which on a player can use all of this. */
export const levelToUse = (packs: readonly ItemPair[]): number => Math.max(0, ...packs.map(({ Id }) => levelOfItem(Id)))

function levelOfCondition({ ConditionType, Param = [] }: QuestConditionConfRow): number {
  if (ConditionType === gameconf.QuestConditionType.QCTUseItem) return Math.max(0, ...Param.map(levelOfItem))
  return levelOf(placeOfCondition[ConditionType])
}

/** The level from which on a player can do what a task asks, where it leads him. */
export function levelToDo(quest: QuestConfRow, conditions: readonly QuestConditionConfRow[]): number {
  const [kind = 0, parameter = 0] = quest.LinkTo ?? []
  const mode = kind === LinkToType.ladder ? row('mode', 'ModeConf', 'ModeId', parameter)?.LevelReq : 0
  const places = [placeOfQuest[quest.QuestType ?? 0], placeOfLink[kind]]
  return Math.max(mode ?? 0, ...places.map(levelOf), ...conditions.map(levelOfCondition))
}
