/*
 * Opens the choice of mode for a trial, or tells the player why none is possible.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** Asks in which mode a design is to be tried. */
export function startTrial(designId: number, heroId: number): void {
  const modes = WorkShopConfMgr.heroDesignData?.HeroTrialMode ?? []
  // A design that is not found counts as one without skills. This is checked before the modes, so
  // only one message appears.
  if (!WorkShopDataMgr.instance.getWorkshopHeroInfo(designId)?.spell_ids.length) {
    GameCore.addActionInfo(words_ch.hero_play_nodata)
  } else if (!modes.length) GameCore.addActionInfo(words_ch.hero_play_noMode)
  else WinMgr.showWin(WinMgr.SelectMode, WinMgr.None, modes, designId, heroId)
}
