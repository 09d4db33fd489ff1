// The windows in which a running battle tells more about a seat, a boss or an identity.

import { makeCard } from '#battle/scripted/scriptedBattle'
import { BattleMgr } from '#battle/state/BattleMgr'
import { BossInfoWin } from '#battle/windows/boss/BossInfoWin'
import bossInfoWin from '#battle/windows/boss/bossInfoWin.layout'
import { TmzsWin } from '#battle/windows/choose/TmzsWin'
import tmzsWin from '#battle/windows/choose/tmzsWin.layout'
import { DuelCardWin } from '#battle/windows/duel/DuelCardWin'
import duelCardWin from '#battle/windows/duel/duelCardWin.layout'
import { FallenWin } from '#battle/windows/fallen/FallenWin'
import fallenWin from '#battle/windows/fallen/fallenWin.layout'
import { FigureInfoWin } from '#battle/windows/figures/FigureInfoWin'
import figureInfoWin from '#battle/windows/figures/figureInfoWin.layout'
import { BattlingInfoWin } from '#battle/windows/info/BattlingInfoWin'
import battlingInfoWin from '#battle/windows/info/battlingInfoWin.layout'
import { SurrendWin } from '#battle/windows/surrender/SurrendWin'
import surrenderWin from '#battle/windows/surrender/surrenderWin.layout'
import { type Node, node } from '#engine'
import { cmsg, gameconf, logicmsg } from '#schema/messages'
import { battleTable } from '../battleTable'
import { page } from '../page'
import { buff, lay, modes, sampleBattle } from '../sampleBattle'

/**
 * Puts a window in the middle of a page of the full size, with nothing behind it.
 */
const shown = (window: Node) => node('page', { w: 1600, h: 900 }, window)
const { CZTEquip } = gameconf.CardZoneType

/**
 * Fills the second seat with everything the window can tell, and only then opens it. `heroId` goes
 * to the window alone: the seat keeps hero 13 either way, and the page of the hidden seat passes
 * 0.
 */
function seatInfo(heroId: number): Node {
  const [, other] = sampleBattle(2)
  if (!other) return shown(node('nobody'))
  other.hero_id = 13
  Object.assign(other, { maxHp: 30, strength: 6, intellect: 8, speed: 5, pubCardCount: 4, buildCardCount: 2 })
  lay(other, CZTEquip, 16, 28)
  for (const id of [2, 40, 90]) buff(other, id, { duration: 2, mark: 2, caster_id: 1 })
  BattleMgr.selfRole!.hero_id = 62
  const user_info = { user_id: 2, nickname: '北境来客', gender: 1, vip_level: 4, is_vip_active: true, rank: 12 }
  // Filed under 2, the same number as the `user_id` inside.
  BattleMgr.userBattleInfo.set(2, new cmsg.CNotifyTableInfo.TableUser({ user_info }))
  const window = battlingInfoWin()
  window.need(BattlingInfoWin).show(other.id, heroId)
  return shown(window)
}

function bossBook(): Node {
  const window = bossInfoWin()
  window.need(BossInfoWin).show()
  return shown(window)
}

function identities(): Node {
  const roles = sampleBattle(6, modes.identity)
  // Gives the six roles their figures in seat order and numbers their seats from 1 to 6. One
  // figure, 4, appears twice.
  for (const [i, figure] of [4, 1, 2, 3, 4, 100].entries()) Object.assign(roles[i]!, { figure, fixedViewSeat: i + 1 })
  const window = figureInfoWin()
  window.need(FigureInfoWin).show(20)
  // The hero is chosen only after the window is open, and the event announces it, so the page also
  // shows how the window takes in a later choice.
  roles[3]!.hero_id = 62
  BattleMgr.emit('NOTIFY_SETHERO', roles[3]!.id)
  return shown(window)
}

/**
 * Opens a duel between the two seats in its first state. If `isDecided`, the result follows half a
 * second later; otherwise the window is left waiting.
 */
function duel(isDecided: boolean): Node {
  const [own, other] = sampleBattle(2)
  own!.hero_id = 62
  other!.hero_id = 13
  // `makeCard` is called after `sampleBattle`, and the ids it gives are the ones the result below
  // refers to.
  const [king, seven] = [makeCard(78, { suit: 2, num: 13 }), makeCard(79, { suit: 3, num: 7 })]
  const window = duelCardWin()
  const view = window.need(DuelCardWin)
  view.show(1, 2)
  view.updateInfo(new logicmsg.CNotifyOperateResult({ opt_role_id: 2, datas: [0, 0] }), false)
  if (isDecided) {
    // Two groups of three, one for each side. In both, the card's id is followed by its number: 13
    // for the king and 7 for the seven.
    const datas = [1, king.id, 13, 0, seven.id, 7]
    view.after(0.5, () => view.updateInfo(new logicmsg.CNotifyOperateResult({ datas }), true))
    // Closing is given nothing to do, so the result stays on the page.
    view.onClose = () => {}
  }
  return node('page', { w: 1600, h: 900 }, battleTable(), window)
}

/**
 * The battle is set up first, since both the window and the table drawn behind it are made after
 * it.
 */
function exchange(): Node {
  sampleBattle(2)
  const window = tmzsWin()
  window.need(TmzsWin).show(15, 3, 0, 0, [false])
  return node('page', { w: 1600, h: 900 }, battleTable(), window)
}

/**
 * Needs no battle, because the whole message is passed in. The window is the page itself, without
 * the frame that `shown` adds.
 */
function fallen(): Node {
  const window = fallenWin()
  window.need(FallenWin).show('败于潘(敌)的【火球】')
  return window
}

/**
 * Three seats in boss mode, set up before the window opens.
 */
function surrender(): Node {
  sampleBattle(3, modes.boss)
  const window = surrenderWin()
  window.need(SurrendWin).show()
  return shown(window)
}

export default [
  page('battle/seat', () => seatInfo(13)),
  page('battle/hidden seat', () => seatInfo(0)),
  page('battle/boss book', bossBook),
  page('battle/identities', identities),
  page('battle/duel decided', () => duel(true)),
  page('battle/duel waiting', () => duel(false)),
  page('battle/exchange', exchange),
  page('battle/fallen', fallen),
  page('battle/surrender', surrender),
]
