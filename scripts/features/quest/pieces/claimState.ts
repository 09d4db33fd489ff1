import { UserDataMgr } from '#core/player/UserDataMgr'

/** Not to be had yet, to be had now, taken. */
export type ClaimState = 'waiting' | 'claimable' | 'claimed'

export function claimStateOf(questId: number): ClaimState {
  const { questData } = UserDataMgr
  if (questData.questIsComplete(questId)) return 'claimable'
  return questData.questIsRewarded(questId) ? 'claimed' : 'waiting'
}

const order: ClaimState[] = ['claimable', 'waiting', 'claimed']

/** What brings something now comes first, what is done last, each group as it was. */
export function byClaim<T>(all: readonly T[], questOf: (each: T) => number): T[] {
  const states = new Map(all.map(each => [each, claimStateOf(questOf(each))]))
  return order.flatMap(state => all.filter(each => states.get(each) === state))
}

/** The same for tasks; those that the player never had are left out. */
export function inClaimOrder(questIds: Iterable<number>): number[] {
  const { questMap, questRewardedMap } = UserDataMgr.questData
  const known = [...new Set(questIds)].filter(id => questMap.has(id) || questRewardedMap.has(id))
  return byClaim(known, id => id)
}
