// For some days all gods follow the player who holds their token.

import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { daySeconds, hourSeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { ZslWin } from '#features/activity/token/ZslWin'
import zslWin from '#features/activity/token/zslWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'
import { lobby } from '../../parts'

/**
 * Two days and three hours, 183,600 in seconds, the unit that serverTimeStamp is added to below.
 */
const left = 2 * daySeconds + 3 * hourSeconds

function godsToken(isHeld: boolean): Node {
  // Counted from the server time at the moment of building, so the token has the same time left
  // whenever the page is opened.
  const expire_time = GameCore.serverTimeStamp + left
  const token = new gamedef.Item({ item_id: ItemDataMgr.GODSTOKENFREE, count: 1, expire_time })
  // Goes into the player's items before show, so the window opens with the token already there.
  if (isHeld) UserDataMgr.itemData.updateItem([token])
  const window = zslWin()
  window.need(ZslWin).show()
  return node('screen', { w: 1600, h: 900 }, lobby(), window)
}

export default [page('gods_token', () => godsToken(false)), page('gods_token_held', () => godsToken(true))]
