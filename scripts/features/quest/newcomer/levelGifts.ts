import type { QuestConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { type ClaimState, claimStateOf } from '#features/quest/pieces/claimState'
import { gameconf, gamedef } from '#schema/messages'

/** Each stands behind the one that has to be taken before it. */
export function levelGifts(): QuestConfRow[] {
  const ordered: QuestConfRow[] = []
  for (const id of QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTJourneyLevelUp) ?? []) {
    const row = QuestDataMgr.getQuestData(id)!
    const before = row.PrevQuests?.[0]
    if (before === undefined) ordered.push(row)
    else ordered.splice(ordered.findIndex(({ QuestId }) => QuestId === before) + 1 || 1, 0, row)
  }
  return ordered
}

/** A gift that can be taken already lets the next one be seen. */
export function giftStateOf({ QuestId, PrevQuests }: QuestConfRow): ClaimState | 'locked' {
  const { questData } = UserDataMgr
  const state = claimStateOf(QuestId)
  if (state !== 'waiting') return state
  if (!questData.getQuestById(QuestId)) return 'locked'
  const before = questData.getQuestById(PrevQuests?.[0] ?? 0)
  return before?.status === gamedef.QuestStatus.QUEST_STATUS_INCOMPLETE ? 'locked' : 'waiting'
}

/** The level that brings it, and in words. */
export const levelOf = ({ QuestId }: QuestConfRow): number => QuestDataMgr.getQuestFirstCondition(QuestId)?.Count ?? 0
export const wordsOf = ({ QuestId, Desc }: QuestConfRow): string =>
  StringUtils.Format(Desc ?? QuestDataMgr.getQuestFirstCondition(QuestId)?.Desc ?? '', '')
