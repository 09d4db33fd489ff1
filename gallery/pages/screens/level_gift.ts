// A market street: each stall opens at a level, with a gift above and an offer below.
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { QuestWin } from '#features/quest/window/QuestWin'
import questWin from '#features/quest/window/questWin.layout'
import { gamedef } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'
import { type ClaimState, sampleQuest } from '../../questParts'

/**
 * Id of the first quest; the states below belong to this id and the ones that follow, here 250 to
 * 256.
 */
const first = 250
const states: ClaimState[] = ['claimed', 'claimed', 'claimable', 'waiting', 'waiting', 'waiting', 'waiting']
const offer = 170

/**
 * Puts level, quest states and the bought offer into the shared stores before the window is built,
 * so that it finds them when it shows. These values stay in the stores afterwards. The tab is
 * chosen after show(), on the same QuestWin component.
 */
function levelGift(): Node {
  GameCore.myUserData.baseInfo!.level = 14
  states.forEach((state, i) => sampleQuest(first + i, state))
  const data = { shop_item_id: offer, buy_count: 1 }
  UserDataMgr.instance.updateShopLimitData(new gamedef.UserShopItemLimitData({ data }))
  const window = questWin()
  window.need(QuestWin).show()
  window.need(QuestWin).tabGroup.selectTabByIndex(1)
  return node('page', { w: 1600, h: 900 }, window, Object.assign(currencyBar(), { x: 784, y: 406 }))
}

export default [page('level_gift', levelGift)]
