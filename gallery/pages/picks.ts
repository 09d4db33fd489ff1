// The windows in which heroes are banned and chosen for a battle.
import { serverAnswers } from '#battle/notices/serverAnswers'

import { BattleMgr } from '#battle/state/BattleMgr'
import { RoleData } from '#battle/state/roles/RoleData'
import { SelectHeroDeckWin } from '#battle/windows/pick/pairs/SelectHeroDeckWin'
import { SelectHeroWin2v2 } from '#battle/windows/pick/pairs/SelectHeroWin2v2'
import selectHeroWin2v2 from '#battle/windows/pick/pairs/selectHeroWin2v2.layout'
import selectheroDeckWin from '#battle/windows/pick/pairs/selectheroDeckWin.layout'
import { SelectHeroWin } from '#battle/windows/pick/SelectHeroWin'
import selectHeroWin from '#battle/windows/pick/selectHeroWin.layout'
import { SelectHeroWinBest1v1 } from '#battle/windows/pick/series/SelectHeroWinBest1v1'
import { SelectHeroWinBest2v2 } from '#battle/windows/pick/series/SelectHeroWinBest2v2'
import selectHeroWinBest1v1 from '#battle/windows/pick/series/selectHeroWinBest1v1.layout'
import selectHeroWinBest2v2 from '#battle/windows/pick/series/selectHeroWinBest2v2.layout'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, node } from '#engine'
import { cmsg, gamedef, logicmsg } from '#schema/messages'
import { page } from '../page'

const offered = [13, 62, 10, 19, 32, 43, 41, 1, 2, 3, 4, 5, 6, 7, 8, 9]
const others = [18, 26, 33, 19, 20, 45, 10, 15, 35, 3]
const cards = [1005, 1133, 1123, 1051, 1033, 1045, 1030, 1023]
/**
 * The order matters to the page with a single deck, which cuts out the second entry as the deck of
 * hero 13 and the first as the common one.
 */
const decks = [
  { id: 1, is_common: true, cards },
  { id: 2, hero_id: 13, name: '狼群猎月', cards },
  { id: 3, hero_id: 62, cards },
].map(deck => new gamedef.Deck(deck))
/**
 * Builds the request that a pick window is shown with. The role and its heroes differ from call to
 * call; the decks and the waiting time are the same for all.
 */
const ask = (role_id: number, ids: readonly number[]) =>
  new logicmsg.CAskSelectHero({ role_id, wait_time: 30, heroes: ids.map(id => ({ id })), decks })

/** The player's own seat is the first; the second one is his partner where there are four. */
export function startBattle(modeId: number, seats = 2): void {
  TableDataMgr.instance.gameMode = modeId
  BattleMgr.init(serverAnswers)
  for (let seat = 1; seat <= seats; seat++) {
    // Role, seat and user share one number here. A role that is there already is kept, so a
    // repeated call does not add a second one under the same id.
    if (!BattleMgr.getRoleById(seat)) BattleMgr.addRole(RoleData.create({ id: seat, seat, user_id: seat, zones: [] }))
    // The first half of the seats gets figure 1 and the second half figure 2: seats 1 and 2
    // against 3 and 4 of four, or 1 against 2 of two.
    BattleMgr.getRoleById(seat)!.figure = seat > seats / 2 ? 2 : 1
  }
  BattleMgr.selfRoleId = 1
}

/**
 * Adds to startBattle what the windows need to know about the people at the table. The four names
 * are entered even when only two seats are in play.
 */
function meet(modeId: number, seats: number): void {
  startBattle(modeId, seats)
  Object.assign(GameCore.myUserData.baseInfo!, { user_id: 1, nickname: '观星者' })
  const names = ['观星者', '云中君', '北境来客', '尼罗河渡']
  const user_info = names.map((nickname, i) => ({
    seat: i + 1,
    user_info: { user_id: i + 1, nickname, gender: 1, avatar_data: { head_item_id: 900061 } },
  }))
  // The same users are kept in two places, the table info and a map by seat, and the map is filled
  // from the message so that both agree.
  TableDataMgr.instance.tableInfo = new cmsg.CNotifyTableInfo({ game_mode: modeId, user_info })
  for (const user of TableDataMgr.instance.tableInfo!.user_info) BattleMgr.userBattleInfo.set(user.seat, user)
}

const screen = (window: Node) => node('page', { w: 1600, h: 900 }, window)

function single(): Node {
  startBattle(3)
  const window = selectHeroWin()
  window.need(SelectHeroWin).show(ask(1, offered))
  return screen(window)
}

function pairs(): Node {
  meet(7, 4)
  const window = selectHeroWin2v2()
  const choice = new logicmsg.CNotifyPreSelectHero({ src_role_id: 2, hero_id: 18, deck_id: 1 })
  // The partner's early choice is stored before the window is shown. The partner's own list of
  // heroes comes afterwards, through updateSelectData.
  BattleMgr.instance!.heroChoices.set(2, choice)
  window.need(SelectHeroWin2v2).show(ask(1, offered))
  window.need(SelectHeroWin2v2).updateSelectData(ask(2, others))
  return screen(window)
}

function deck(): Node {
  const window = selectheroDeckWin()
  // Hero 13 comes with one deck of its own and the common deck, each passed as a list of one.
  window.need(SelectHeroDeckWin).show(13, decks.slice(1, 2), decks.slice(0, 1), 2)
  return screen(window)
}

/** The third battle: each of the two has won one. */
function series(): Node {
  meet(11, 2)
  // User 1 wins battle 1 and user 2 wins battle 2. The heroes come out as 23 and 25 in the first
  // and 24 and 26 in the second, so none is used twice.
  for (const battle_seq of [1, 2]) {
    const user_data = [1, 2].map(user_id => ({ user_id, hero_id: 20 + 2 * user_id + battle_seq }))
    const battle_data = { battle_seq, win_user_id: battle_seq, user_data }
    const state = new logicmsg.CNotifyBestOfN1v1BattleState({ battle_seq, battle_data })
    BattleMgr.bestOfN1v1BattleState.set(battle_seq, state)
  }
  BattleMgr.banHeroId.set(2, [34])
  // The other side's request is left in the battle state, while the player's own is handed to
  // show. Both must be ready before the window opens.
  BattleMgr.instance!.askSelectHero = ask(2, others.slice(0, 4))
  const window = selectHeroWinBest1v1()
  window.need(SelectHeroWinBest1v1).show(ask(1, offered.slice(0, 6)), null)
  return screen(window)
}

function draft(): Node {
  meet(16, 4)
  const battle = BattleMgr.instance!
  for (const role of [1, 2]) battle.updateRoleHeroList(role, role === 1 ? offered : others, decks)
  // All four seats have banned a hero.
  for (const [i, hero_id] of [33, 41, 7, 24].entries()) {
    battle.heroBans.push(new logicmsg.CNotifyBanHeroResult.Data({ op_user_id: i + 1, hero_id }))
    const choice = new logicmsg.CNotifyPreSelectHero({ src_role_id: i + 1, hero_id: [13, 18, 22, 57][i] })
    // The fourth choice is not stored, so seat 4 is still undecided while the other three have
    // chosen.
    if (i < 3) battle.heroChoices.set(i + 1, choice)
  }
  const window = selectHeroWinBest2v2()
  window.need(SelectHeroWinBest2v2).show(ask(1, offered), null)
  return screen(window)
}

/** The player has tapped whom he wants to ban; his partner has banned already. */
function bans(): Node {
  meet(16, 4)
  for (const user_id of [3, 4]) {
    // Users 3 and 4 are the other side, and both get the same list.
    BattleMgr.banHeroMap.set(user_id, new logicmsg.CNotifyBanHeroList.Data({ user_id, hero_id: others }))
  }
  BattleMgr.instance!.heroBans.push(new logicmsg.CNotifyBanHeroResult.Data({ op_user_id: 2, hero_id: 41 }))
  const window = selectHeroWinBest2v2()
  const pick = window.need(SelectHeroWinBest2v2)
  // This window takes a request to pick first and a request to ban second, with null for the one
  // that does not apply. In the ban request the waiting time is nested in an object, unlike the
  // plain number of the pick request.
  pick.show(null, new logicmsg.CAskBanHero({ role_id: 1, wait_time: { wait_time: 20 } }))
  // The tap is sent to the node as an event, so it runs the window's own handler. It has to follow
  // show, and it throws if the second area has no first entry.
  pick.areas[1].first!.node.emit('touch-end')
  return screen(window)
}

export default [
  page('battle/pick', single),
  page('battle/pick of partners', pairs),
  page('battle/pick of a deck', deck),
  page('battle/pick in a series', series),
  page('battle/ban in turns', bans),
  page('battle/pick in turns', draft),
]
