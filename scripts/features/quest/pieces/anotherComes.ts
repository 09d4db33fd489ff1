import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { claimStateOf } from './claimState'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
const words: Readonly<Record<number, string>> = {
  [ITCardHero]: words_ch.present_another,
  [ITCardBuild]: words_ch.present_another_card,
}

/** For players who have got by now what waits for them as a present: another god or card comes in its place. */
export function anotherComes(questId: number): string {
  if (claimStateOf(questId) === 'claimed') return ''
  const owned = QuestDataMgr.getQuestData(questId)?.Reward?.find(({ Id }) => UserDataMgr.isOwnItem(Id))
  return words[ItemDataMgr.getItemDataById(owned?.Id ?? 0)?.ItemType ?? 0] ?? ''
}
