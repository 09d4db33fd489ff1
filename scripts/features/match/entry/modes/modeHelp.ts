import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { WinMgr } from '#ui/windows/WinMgr'
import type { ModeChoice } from './ModeChoice'

/** Its rules are not those of a plain match. */
export const needsHelp = ({ modeId, competitionId }: ModeChoice) =>
  !!competitionId ||
  ModeDataMgr.isFactionBattle(modeId) ||
  ModeDataMgr.isCaiquan(modeId) ||
  ModeDataMgr.isZSZB(modeId) ||
  ModeDataMgr.isLadder2v2(modeId)

export function backgroundOf({ modeId, competitionId, season }: ModeChoice): string {
  if (competitionId) return 'popup/bg_competition'
  if (season) return 'popup/bg_match'
  if (ModeDataMgr.isArena(modeId)) return 'popup/bg_ladderMath'
  if (ModeDataMgr.isCaiquan(modeId)) return 'popup/bg_caiquan'
  return ModeDataMgr.isFactionBattle(modeId) ? 'popup/bg_faction' : 'popup/bg_match'
}

export function showHelp({ modeId, competitionId }: ModeChoice): void {
  if (competitionId) WinMgr.showWin(WinMgr.competitionRuleWin)
  else WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, modeId)
}

/** Who comes to a tournament or to the battle of stones for the first time reads how it is played. */
export function showHelpOnce(choice: ModeChoice): void {
  const { modeId, competitionId } = choice
  if (!competitionId && !ModeDataMgr.isCaiquan(modeId)) return
  const key = `${LocalDataMgr.firstShowHelp}${modeId}_${GameCore.myUserData.userId}`
  if (LocalDataMgr.getStrogeValueByKey(key)) return
  LocalDataMgr.setStrogeValueByKey(key, '1')
  showHelp(choice)
}
