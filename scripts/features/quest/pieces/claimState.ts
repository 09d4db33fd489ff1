import { UserDataMgr } from '#core/UserDataMgr'

/** Not to be had yet, to be had now, taken. */
export type ClaimState = 'waiting' | 'claimable' | 'claimed'

export function claimStateOf(questId: number): ClaimState {
  const { questData } = UserDataMgr
  if (questData.questIsComplete(questId)) return 'claimable'
  return questData.questIsRewarded(questId) ? 'claimed' : 'waiting'
}

const order: ClaimState[] = ['claimable', 'waiting', 'claimed']

/** What brings something now first, what is done last, each group as it was. Quests that the player never had are left out. */
export function inClaimOrder(questIds: Iterable<number>): number[] {
  const { questData } = UserDataMgr
  const known = [...new Set(questIds)].filter(id => questData.questMap.has(id) || questData.questRewardedMap.has(id))
  return order.flatMap(state => known.filter(id => claimStateOf(id) === state))
}
