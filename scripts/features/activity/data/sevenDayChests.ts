import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'

/** What the points of the first seven days open; the last one is the great prize. */
export function sevenDayChests(): number[] {
  const quests = QuestDataMgr.getQuestIdsByType(gameconf.QuestType.QTNewbie) ?? []
  return quests
    .filter(id => {
      const { NewbieScore, RewardReqMinCreateRoleDay } = QuestDataMgr.getQuestData(id) ?? {}
      return !NewbieScore && !RewardReqMinCreateRoleDay
    })
    .sort((a, b) => a - b)
}
