import { ClientQuestTagType } from '#common/GameEnum'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'

const daysPerWeek = 7
export const weeks = [1, 2, 3, 4]

/** Which score the tasks of a week feed. */
export const trackOfWeek = (week: number) => week + 1

/** The last one stays open. */
export const weekOfDay = (day: number) => Math.min(weeks.length, Math.floor(day / daysPerWeek) + 1)

/** How long a week is still closed on this day of the role. */
export const daysUntil = (week: number, day: number) => (week - 1) * daysPerWeek - day

const quests = () => QuestDataMgr.getQuestIdsByClientTag(ClientQuestTagType.KaiFu) ?? []

export function tasksOfWeek(week: number): number[] {
  return quests().filter(id => {
    const { QuestScoreId, RewardReqMinCreateRoleDay = 0 } = QuestDataMgr.getQuestData(id) ?? {}
    return !!QuestScoreId && Math.floor(RewardReqMinCreateRoleDay / daysPerWeek) + 1 === week
  })
}

export function chestsOfWeek(week: number): number[] {
  const track = trackOfWeek(week)
  return quests().filter(
    id => !QuestDataMgr.getQuestData(id)?.QuestScoreId && QuestDataMgr.getQuestFirstCondition(id)?.Param?.[0] === track,
  )
}
