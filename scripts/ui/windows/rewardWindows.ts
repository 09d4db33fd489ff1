import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { listReceived, type ShowItemData } from '#core/player/ShowItemData'
import { gameconf } from '#schema/messages'
import { OpenWindows } from './OpenWindows'
import { WindowKeys } from './WindowKeys'

/** So many more things find room beside a god who is revealed. */
const maxBeside = 4
const tripleBonus = 3

/** Everything of one reward notice, in the right order and behind what is being revealed. */
export function showGetItemWin(data: ShowItemData, queued = false): void {
  if (OpenWindows.lastPopupWindow?.celebrates) {
    // Whatever closed on top of it has freed the queue.
    OpenWindows.resetWinQueueFlag(false)
    initGetItemShow(data, false)
  } else if (OpenWindows.lastPopupName !== WindowKeys.GET_ITEM || data.notOnlyCommonItem) initGetItemShow(data)
  else if (queued) OpenWindows.showWinInQueue(WindowKeys.GET_ITEM, OpenWindows.None, data)
  else OpenWindows.showWin(WindowKeys.GET_ITEM, OpenWindows.None, data)
}

/** One gift, one window; only what finds no room beside what is revealed follows in a second one. */
export function initGetItemShow(data: ShowItemData, reset = true): void {
  if (reset) OpenWindows.resetWinQueueFlag()
  const revealed = [...data.newHero, ...data.newBuild, ...data.newSkin]
  const rest = {
    ...data,
    allHero: data.allHero.filter(each => !revealed.includes(each)),
    allBuild: data.allBuild.filter(each => !revealed.includes(each)),
    allSkin: data.allSkin.filter(each => !revealed.includes(each)),
  }
  const others = listReceived(rest)
  const isBeside = revealed.length > 0 && others.length <= maxBeside && !needsOwnWindow(rest)
  if (revealed.length > 0) {
    const beside = isBeside ? others : []
    OpenWindows.showWinInQueue(WindowKeys.NEWGET, OpenWindows.None, revealed, null, data.questId, beside)
  }
  if (others.length > 0 && !isBeside) OpenWindows.showWinInQueue(WindowKeys.GET_ITEM, OpenWindows.None, rest)
}

/** It says more than what came, or something follows when it closes. */
function needsOwnWindow({ getType, buy_bonus_multi, get_items }: ShowItemData): boolean {
  const isOfMap = ({ Id }: gameconf.ItemPack) =>
    ItemDataMgr.getItemDataById(Id)?.ItemType === gameconf.ItemType.ITOGExpelMapItem
  return getType > 0 || buy_bonus_multi >= tripleBonus || get_items.some(isOfMap)
}
