// Where money turns into diamonds, VIP levels and daily cards.

import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ShopDataMgr } from '#core/shop/ShopDataMgr'
import { type Node, node, sprite } from '#engine'
import platformRechargingWin from '#features/shop/recharge/platformRechargingWin.layout'
import { RechargeChannelWin } from '#features/shop/recharge/RechargeChannelWin'
import { RechargeWin } from '#features/shop/recharge/RechargeWin'
import rechargeChannelWin from '#features/shop/recharge/rechargeChannelWin.layout'
import rechargeWin from '#features/shop/recharge/rechargeWin.layout'
import { VipGuildView } from '#features/shop/vip/VipGuildView'
import { VipUpgradeWin } from '#features/shop/vip/VipUpgradeWin'
import vipGuildView from '#features/shop/vip/vipGuildView.layout'
import vipUpgradeWin from '#features/shop/vip/vipUpgradeWin.layout'
import { gamedef } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'

/**
 * The picture is 2000 wide on a page of 1600, so it reaches 200 beyond either side.
 */
function shown(window: Node): Node {
  return node('page', { w: 1600, h: 900 }, sprite('night', { picture: 'bg/window', w: 2000, h: 900 }), window)
}

/**
 * Writes the VIP state into the shared UserDataMgr before the window is built. vipData.init() has
 * to come first, so that the level and times set below are what the window finds.
 */
function recharge(tab: number): Node {
  const { vipData } = UserDataMgr
  vipData.init()
  const now = GameCore.serverTimeStamp
  // The extra half day keeps the remaining time off a whole number: rounded down, it stays at 23
  // days for the next twelve hours.
  vipData.vipInfo = new gamedef.VipInfo({ level: 6, exp: 4520, active_time: now, expire_time: now + 23.5 * daySeconds })
  const window = rechargeWin()
  const screen = shown(window)
  window.need(RechargeWin).show(tab)
  screen.addChild(Object.assign(currencyBar(), { x: 776, y: 407 }))
  return screen
}

/**
 * Puts a second window on the recharge screen. The show step comes as a callback because
 * recharge(1) first resets the VIP data, and the window must hang in the screen before it is
 * shown.
 */
function over(window: Node, show: () => void): Node {
  const screen = recharge(1)
  screen.addChild(window)
  show()
  return screen
}

function pay(): Node {
  const window = rechargeChannelWin()
  // The `!` takes for granted that the shop data holds an entry with id 192; without one, show()
  // would get undefined.
  return over(window, () => window.need(RechargeChannelWin).show(ShopDataMgr.getShopDataById(192)!))
}

function guide(): Node {
  const window = vipGuildView()
  return over(window, () => window.need(VipGuildView).show())
}

function rise(): Node {
  const window = vipUpgradeWin()
  return over(window, () => {
    // Written inside the callback, after recharge(1) has run vipData.init(), and before show().
    // The new level 6 agrees with the level in vipInfo.
    UserDataMgr.vipData.vipUpgradeInfo = { oldLevel: 5, newLevel: 6 }
    window.need(VipUpgradeWin).show()
  })
}

/**
 * The tab number goes straight to RechargeWin. For recharge_waiting the callback is empty, so that
 * layout stays just as it was built.
 */
export default [
  page('recharge', () => recharge(1)),
  page('vip', () => recharge(2)),
  page('recharge_cards', () => recharge(3)),
  page('recharge_pay', pay),
  page('recharge_waiting', () => over(platformRechargingWin(), () => {})),
  page('vip_guide', guide),
  page('vip_rise', rise),
]
