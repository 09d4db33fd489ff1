// A pack for a level that was reached, for a few hours at a better price.

import { FunctionId } from '#common/GameEnum'
import { hourSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { ActTiggerGiftWin } from '#features/activity/offer/ActTiggerGiftWin'
import actTiggerGiftWin from '#features/activity/offer/actTiggerGiftWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'

const offer = 121
/**
 * 5 hours, 42 minutes and 18 seconds, a length of time and not a moment.
 */
const left = 5 * hourSeconds + 42 * 60 + 18

function triggerGift(): Node {
  UserDataMgr.instance.openFuncByType(FunctionId.FIRST_CHARGE_BONUS)
  // The offer stores the moment it ends, so the remaining time is added to the server's present
  // time.
  const end_time = GameCore.serverTimeStamp + left
  UserDataMgr.activityData.tiggerGiftShop = new gamedef.PersonalShop({
    shop_items: { [offer]: { left_count: 1, end_time } },
  })
  // The function is opened and the shop data stored before show(), so that the window finds the
  // offer when it fills itself.
  const window = actTiggerGiftWin()
  window.need(ActTiggerGiftWin).show()
  return window
}

export default [page('trigger_gift', triggerGift)]
