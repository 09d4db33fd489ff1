import { replaceOrAppend } from './replaceOrAppend'

interface QuestNotice<Quest> {
  free_refresh_count: number
  last_refresh_time: number
  is_update_all: boolean
  quests: Quest[]
  delete_quest_ids: number[]
}

type QuestRecord<Quest> = Pick<QuestNotice<Quest>, 'free_refresh_count' | 'last_refresh_time' | 'quests'>

/** Brings a refreshable list of quests up to date. The ids to delete count in the same key. */
export function mergeQuests<Quest>(
  record: QuestRecord<Quest>,
  notice: QuestNotice<Quest>,
  key: (quest: Quest) => number,
): void {
  record.free_refresh_count = notice.free_refresh_count
  record.last_refresh_time = notice.last_refresh_time
  if (notice.is_update_all) {
    record.quests = notice.quests
    return
  }
  record.quests = record.quests.filter(quest => !notice.delete_quest_ids.includes(key(quest)))
  for (const quest of notice.quests) replaceOrAppend(record.quests, quest, key)
}
