// The pass of the season: its track, its shop, its tasks, and what can be bought for it.
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { BattlepassAdvanceRewardWin } from '#features/battlepass/offers/BattlepassAdvanceRewardWin'
import { BattlepassBuyAdvanceWin } from '#features/battlepass/offers/BattlepassBuyAdvanceWin'
import { BattlepassBuyLevelWin } from '#features/battlepass/offers/BattlepassBuyLevelWin'
import bpAdvanceRewardWin from '#features/battlepass/offers/bpAdvanceRewardWin.layout'
import bpBuyAdvanceWin from '#features/battlepass/offers/bpBuyAdvanceWin.layout'
import bpBuyLevelWin from '#features/battlepass/offers/bpBuyLevelWin.layout'
import { BattlepassTaskView } from '#features/battlepass/tasks/BattlepassTaskView'
import { BattlepassWin } from '#features/battlepass/window/BattlepassWin'
import battlepassWin from '#features/battlepass/window/battlepassWin.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'
import { sampleQuest } from '../../questParts'

const coin = 10014
/**
 * Purchases so far, by shop item id.
 */
const bought = { 65: 2, 67: 5 }
const levelGoods = 60
/**
 * Two below the level of 19 that pass() sets, so the rewards of levels 18 and 19 are still open.
 */
const claimed = 17

/** By the place of its tab. */
function pass(tab = 0): Node {
  // Levels count from 1 and the array from 0, hence i + 1: the keys run from 1 to 17. A reward
  // time other than 0 is what sets these levels apart.
  const rewards = Object.fromEntries(Array.from({ length: claimed }, (_, i) => [i + 1, { reward_time: 1 }]))
  // Season, coins, purchases and quests go into the shared player data before the window is made.
  // Each page built on pass() writes them anew.
  UserDataMgr.bpData.data = new gamedef.BattlePass({ season_id: 3, level: 19, exp: 1860, rewards })
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: coin, count: 1450 })])
  for (const [id, buy_count] of Object.entries(bought)) {
    // Object.entries hands the keys over as strings, so the id is turned back into a number for
    // the message.
    const data = { shop_item_id: Number(id), buy_count }
    UserDataMgr.instance.updateShopLimitData(new gamedef.UserShopItemLimitData({ data }))
  }
  sampleQuest(110, 'claimable')
  sampleQuest(111, 'waiting', 1)
  sampleQuest(112, 'claimed')
  const window = battlepassWin()
  window.need(BattlepassWin).show()
  window.need(BattlepassWin).tabGroup.selectTabByIndex(tab)
  return window
}

/**
 * Works on the window that pass(2) has already shown. The two weekly quests are set before the
 * inner tab is switched, so the list for the week is chosen with them in place.
 */
function weekTasks(): Node {
  const window = pass(2)
  sampleQuest(130, 'claimable')
  sampleQuest(131, 'waiting', 2)
  window.getDeep(BattlepassTaskView)!.tabGroup.selectTabByIndex(1)
  return window
}

/**
 * The upper window arrives already built, as arguments are evaluated first, and pass() fills the
 * player data after that. Callers therefore call show() on it once over() has returned, when the
 * data is there.
 */
const over = (window: Node) => node('screen', { w: 1600, h: 900 }, pass(), window)

function levels(): Node {
  const screen = over(bpBuyLevelWin())
  const window = screen.getDeep(BattlepassBuyLevelWin)!
  window.show(levelGoods)
  // Set after show(), so the page ends at 11 whatever number the window starts with.
  window.countSelector.num = 11
  return screen
}

function advance(): Node {
  const screen = over(bpBuyAdvanceWin())
  screen.getDeep(BattlepassBuyAdvanceWin)!.show()
  return screen
}

/**
 * One window serves two pages: true gives pass_rewards and false gives pass_last_day.
 */
function rewards(isPreview: boolean): Node {
  const screen = over(bpAdvanceRewardWin())
  screen.getDeep(BattlepassAdvanceRewardWin)!.show(isPreview)
  return screen
}

/**
 * pass is wrapped in a function so that its tab stays at the default, whatever the caller might
 * hand over.
 */
export default [
  page('pass', () => pass()),
  page('pass_shop', () => pass(1)),
  page('pass_tasks', () => pass(2)),
  page('pass_week', weekTasks),
  page('pass_levels', levels),
  page('pass_advance', advance),
  page('pass_rewards', () => rewards(true)),
  page('pass_last_day', () => rewards(false)),
]
