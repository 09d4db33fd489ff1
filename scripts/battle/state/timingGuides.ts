import { GuideTargetType, GuideTimingType } from '#common/enums'
import { GuideConf } from '#common/GuideConf'
import type { GuideConfRow } from '#common/tables'
import { gameconf } from '#schema/messages'
import { BattleMgr } from './BattleMgr'
import type { GuideTarget } from './battleViews'

const { CardCategoryType, CardZoneType } = gameconf
/** It is always ready, but worth a hint only with public cards at hand. */
const MORISHENPAN = 200075

/** The step that the mode shows at this moment, 0 for none. */
export function getTimingGuideId(timing: GuideTimingType): number {
  let best = 0
  let bestPriority = Number.NEGATIVE_INFINITY
  for (const guideId of GuideConf.getGuideIdsByTiming(timing, BattleMgr.instance?.gameMode) ?? []) {
    if (BattleMgr.finishedTimingGuideIds.has(guideId)) continue
    const first = GuideConf.getFirstIndexedIdBy(guideId)
    const row = GuideConf.getGuideDataByIndexedId(first)
    if (!row || (row.startRound && row.startRound !== BattleMgr.gameRound)) continue
    const priority = row.priority ?? 0
    if (priority <= bestPriority || !hasTarget(row, timing)) continue
    best = first
    bestPriority = priority
  }
  return best
}

function hasTarget({ targetType, targetSpellId }: GuideConfRow, timing: GuideTimingType): boolean {
  if (timing === GuideTimingType.Comboing) return BattleMgr.hasComboCard()
  if (timing !== GuideTimingType.ActionActive) return true
  if (!targetSpellId) return false
  if (targetType === GuideTargetType.handCard) {
    return BattleMgr.getSelfTargetCards(CardZoneType.CZTHand, targetSpellId).length > 0
  }
  if (targetType !== GuideTargetType.heroSpell) return false
  if (targetSpellId === MORISHENPAN) return BattleMgr.getMyCardCountBy(null, CardCategoryType.CCATTPublic) > 0
  return BattleMgr.selfRole?.getSpell(targetSpellId)?.activated ?? false
}

export function showTimingGuide(indexedId: number, target: GuideTarget, markFinished = false): void {
  BattleMgr.currentTimingIndexId = indexedId
  BattleMgr.guidePromptView?.showTimingGuide(indexedId, target, markFinished)
}

/** The step ends; the view shows the next one or the previous one when asked to. */
export function clearTimingGuide(advance = false, back = false): void {
  if (!BattleMgr.currentTimingIndexId) return
  BattleMgr.currentTimingIndexId = 0
  BattleMgr.guidePromptView?.hideTimingGuide(advance, back)
}

export function addFinishTimingGuide(guideId: number): void {
  BattleMgr.finishedTimingGuideIds.add(guideId)
  BattleMgr.currentTimingIndexId = 0
}

/** The step goes on when its view comes back. */
export function hideTimingGuide(): void {
  BattleMgr.guidePromptView?.hideTimingGuide()
}

export function hideTimingGuide2(): void {
  if (BattleMgr.guidePromptView) BattleMgr.guidePromptView.node.active = false
}
