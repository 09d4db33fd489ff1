// Where gods, build cards and more are drawn, and what a pool holds.

import { type Node, node, sprite } from '#engine'
import { RecruitCardWin } from '#features/shop/recruit/pool/RecruitCardWin'
import { RecruitRateWin } from '#features/shop/recruit/pool/RecruitRateWin'
import recruitCardWin from '#features/shop/recruit/pool/recruitCardWin.layout'
import recruitRateWin from '#features/shop/recruit/pool/recruitRateWin.layout'
import { RecruitWin } from '#features/shop/recruit/RecruitWin'
import recruitWin from '#features/shop/recruit/recruitWin.layout'
import { gameconf } from '#schema/messages'
import currencyBar from '#ui/look/currencyBar'
import { page } from '../../page'

/**
 * The values go straight to the windows' show() and decide which category they open with.
 */
const { RCTHero, RCTBuildCard, RCTGold } = gameconf.RecruitCategoryType

/**
 * Each page gets a currency bar of its own, placed by Object.assign and added after the window so
 * that it lies above it.
 */
function shown(window: Node): Node {
  const night = sprite('night', { picture: 'bg/window', w: 2000, h: 900 })
  return node('page', { w: 1600, h: 900 }, night, window, Object.assign(currencyBar(), { x: 776, y: 407 }))
}

/**
 * show() runs before shown() puts the window into a page, so at that moment the window has no
 * parent from here. The recharge screen does it the other way round.
 */
function pool(category: number): Node {
  const window = recruitWin()
  window.need(RecruitWin).show(category)
  return shown(window)
}

/**
 * Opens the window of a pool's content directly, without the recruit window beneath it.
 */
function preview(): Node {
  const window = recruitCardWin()
  window.need(RecruitCardWin).show(RCTHero)
  return shown(window)
}

/**
 * Uses the gold category, whereas the preview of the content uses the hero one.
 */
function rates(): Node {
  const window = recruitRateWin()
  window.need(RecruitRateWin).show(RCTGold)
  return shown(window)
}

/**
 * The arrows carry the category, so one builder serves three pages; preview and rates need no
 * argument and are passed as they are.
 */
export default [
  page('recruit', () => pool(RCTHero)),
  page('recruit_cards', () => pool(RCTBuildCard)),
  page('recruit_gold', () => pool(RCTGold)),
  page('recruit_pool', preview),
  page('recruit_rates', rates),
]
