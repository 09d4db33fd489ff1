import type { ShowItemData } from '#core/ShowItemData'
import { gameconf } from '#schema/messages'
import { OpenWindows } from './OpenWindows'
import { WindowKeys } from './WindowKeys'

/** Everything of one reward notice, in the right order and behind what is being revealed. */
export function showGetItemWin(data: ShowItemData, queued = false): void {
  const top = OpenWindows.lastPopupName
  if (top === WindowKeys.NEWGET || top === WindowKeys.GET_DRAWITEM || top === WindowKeys.vipUpgradeWin) {
    initGetItemShow(data, false)
  } else if (top !== WindowKeys.GET_ITEM || data.notOnlyCommonItem) initGetItemShow(data)
  else if (queued) OpenWindows.showWinInQueue(WindowKeys.GET_ITEM, OpenWindows.None, data)
  else OpenWindows.showWin(WindowKeys.GET_ITEM, OpenWindows.None, data)
}

export function initGetItemShow(data: ShowItemData, reset = true): void {
  const { ITCardHero, ITCardBuild, ITSkinHero } = gameconf.ItemType
  if (reset) OpenWindows.resetWinQueueFlag()
  for (const fresh of [data.newHero, data.newBuild, data.newSkin]) {
    if (fresh.length > 0) OpenWindows.showWinInQueue(WindowKeys.NEWGET, OpenWindows.None, fresh, null, data.questId)
  }
  const kinds = [
    [data.allHero, data.heroReplaceItems, ITCardHero],
    [data.allBuild, data.buildReplaceItems, ITCardBuild],
    [data.allSkin, data.skinReplaceItems, ITSkinHero],
  ] as const
  for (const [all, replaced, type] of kinds) {
    if (all.length > 0 || replaced) OpenWindows.showWinInQueue(WindowKeys.GET_ITEM, OpenWindows.None, data, type)
  }
  if (data.get_items.length > 0 || data.replace_items.length > 0) {
    OpenWindows.showWinInQueue(WindowKeys.GET_ITEM, OpenWindows.None, data)
  }
}
