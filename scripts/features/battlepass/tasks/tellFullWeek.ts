import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'

/** Says why tasks that are taken now bring no experience. */
export function tellFullWeek(): void {
  if (UserDataMgr.bpData.isWeekFull) GameCore.addActionInfo(words_ch.bp_week_full)
}
