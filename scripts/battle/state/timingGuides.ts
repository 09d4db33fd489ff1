/*
 * Picks the guide step for a moment of the battle and shows, ends or hides it through the prompt
 * view in BattleState. The choice passes over guides that are finished, meant for another round or
 * without a target, then goes by priority. Finished guides are remembered by guide id, but the
 * running step by indexed id, so the two must not be mixed. An index of 0 means that no step runs.
 */
import { GuideTargetType, GuideTimingType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { BattleState } from './BattleState'
import type { GuideTarget } from './battleViews'
import { getMyCardCountBy, getSelfTargetCards, hasComboCard } from './cards/cardQueries'

const { CardCategoryType, CardZoneType } = gameconf
/** It is always ready, but worth a hint only with public cards at hand. */
const morishenpan = 200075 // 末日审判

/** The step that the mode shows at this moment, 0 for none. */
export function getTimingGuideId(timing: GuideTimingType): number {
  let best = 0
  // Lower than any number, so that a guide with priority 0 or below can still be chosen.
  let bestPriority = Number.NEGATIVE_INFINITY
  for (const guideId of GuideConf.getGuideIdsByTiming(timing, BattleState.instance?.gameMode) ?? []) {
    if (BattleState.finishedTimingGuideIds.has(guideId)) continue
    const first = GuideConf.getFirstIndexedIdBy(guideId)
    const row = GuideConf.getGuideDataByIndexedId(first)
    // A startRound of 0 or none fits every round.
    if (!row || (row.startRound && row.startRound !== BattleState.gameRound)) continue
    const priority = row.priority ?? 0
    // The first of equals wins: priorities 1, 3, 3 give the second guide. The target is looked for
    // only when the priority would win.
    if (priority <= bestPriority || !guideHasTarget(row, timing)) continue
    best = first
    bestPriority = priority
  }
  return best
}

export function guideHasTarget({ targetType, targetSpellId }: GuideConfRow, timing: GuideTimingType): boolean {
  if (timing === GuideTimingType.Comboing) return hasComboCard()
  // Apart from combos, only the moment of free action needs a target; other timings pass at once.
  if (timing !== GuideTimingType.ActionActive) return true
  if (!targetSpellId) return false
  if (targetType === GuideTargetType.handCard) {
    return getSelfTargetCards(CardZoneType.CZTHand, targetSpellId).length > 0
  }
  if (targetType !== GuideTargetType.heroSpell) return false
  if (targetSpellId === morishenpan) return getMyCardCountBy(null, CardCategoryType.CCATTPublic) > 0
  return BattleState.selfRole?.getSpell(targetSpellId)?.activated ?? false
}

export function showTimingGuide(indexedId: number, target: GuideTarget, markFinished = false): void {
  BattleState.currentTimingIndexId = indexedId
  BattleState.guidePromptView?.showTimingGuide(indexedId, target, markFinished)
}

/** The step ends; the view shows the next one or the previous one when asked to. */
export function clearTimingGuide(advance = false, back = false): void {
  // Without a running step the view is not asked to advance or go back.
  if (!BattleState.currentTimingIndexId) return
  // Set to 0 before the view is told, so that a step which it may start in answer keeps its own
  // index.
  BattleState.currentTimingIndexId = 0
  BattleState.guidePromptView?.hideTimingGuide(advance, back)
}

export function addFinishTimingGuide(guideId: number): void {
  BattleState.finishedTimingGuideIds.add(guideId)
  // Changes only the state; the view is not told to hide.
  BattleState.currentTimingIndexId = 0
}

/** The step goes on when its view comes back. */
export function hideTimingGuide(): void {
  BattleState.guidePromptView?.hideTimingGuide()
}

/**
 * Switches off only the view's node; the index of the running step stays.
 */
export function hideTimingGuide2(): void {
  if (BattleState.guidePromptView) BattleState.guidePromptView.node.active = false
}
