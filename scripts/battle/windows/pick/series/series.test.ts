/*
 * Plays through the pick windows of a series, one against one and two against two, without a real
 * server. Messages come in either as events of GameCore or through the last GameSocket, and the
 * requests that the window sends are collected and compared. State in BattleMgr has to be set
 * before the window is shown or the event sent that makes it read that state. Time passes in two
 * ways: by emitted second ticks for the countdown, and by advancing the world for what runs on
 * frames.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { type Node, scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { SelectHeroWinBest1v1 } from './SelectHeroWinBest1v1'
import { SelectHeroWinBest2v2 } from './SelectHeroWinBest2v2'
import selectHeroWinBest1v1 from './selectHeroWinBest1v1.layout'
import selectHeroWinBest2v2 from './selectHeroWinBest2v2.layout'

const series = 11
const twoAgainstTwo = 16

/**
 * What is given in more comes last and replaces the defaults, even the heroes: the last ask of the
 * test with four players passes an empty list and brings its own heroes with life points.
 */
const ask = (role_id: number, heroes: number[] = [], more: Init<logicmsg.CAskSelectHero> = {}) =>
  new logicmsg.CAskSelectHero({ role_id, wait_time: 2, heroes: heroes.map(id => ({ id })), ...more })
const askBan = (role_id: number) => new logicmsg.CAskBanHero({ role_id, wait_time: { wait_time: 2 } })
const tick = (times: number) => {
  for (let i = 0; i < times; i++) GameCore.emit(GameCore.SECOND_TICK)
}

async function startPick(mode: number, seats: number) {
  const world = await startWidgets()
  const { sent } = await startBattle({ mode, seats })
  // The first half of the seats gets figure 1 and the rest figure 2: with four seats, 1 and 2
  // stand against 3 and 4. The hero id 0 means that nobody has chosen yet.
  for (const role of BattleMgr.roles) Object.assign(role, { figure: role.seat > seats / 2 ? 2 : 1, hero_id: 0 })
  // Drops what the start of the battle has sent, so the tests see just the requests of the window.
  sent.length = 0
  // Taking the requests also empties the list, so each call gives what was sent since the last
  // one.
  return { world, requests: () => sent.splice(0).map(({ name, message }) => ({ name, ...message })) }
}

const tiles = ({ items }: ListViewCtrl) => items.map(item => item.need(HeroItemComp))
const mark = ({ heroAliveState }: HeroItemComp) => heroAliveState.node.active && heroAliveState.picture

test('a series begins with bans, whose end closes nothing; then the time for the choice runs', async () => {
  const { world, requests } = await startPick(series, 2)
  for (const user_id of [7, 8])
    BattleMgr.banHeroMap.set(user_id, new logicmsg.CNotifyBanHeroList.Data({ user_id, hero_id: [user_id, 1] }))
  const window = scenes.root.addChild(selectHeroWinBest1v1()).need(SelectHeroWinBest1v1)
  window.show(null, askBan(1))
  window.onClickBanHero()
  // Nothing was touched, yet hero 8 is named: he is the first in the list [8, 1] of user 8.
  expect(requests()).toMatchObject([{ name: 'CReqBanHero', user_id: 8, hero_id: 8, src_role_id: 1 }])
  // A refused ban gives the button back for another try; the accepted one further down leaves it
  // locked.
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPBANHERO, { error_code: 1 })
  expect(window.btnBan.interactable).toBe(true)
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPBANHERO, {})
  expect(window.btnBan.interactable).toBe(false)
  // Five ticks are more than the wait of two seconds. The countdown stops at 0 instead of going
  // below it, and the window stays.
  tick(5)
  expect([window.node.alive, window.countdownLabel.num]).toEqual([true, 0])
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_BAN, askBan(1))
  const banned = new logicmsg.CNotifyBanHeroResult.Data({ user_id: 8, hero_id: 8, op_user_id: 7 })
  BattleMgr.banHeroId.set(8, [8])
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO, banned)
  expect(window.btnBan.interactable).toBe(false)
  // Called directly, past the locked button. Hero 8 is banned by now, so the offer has moved on to
  // hero 1.
  window.onClickBanHero()
  expect(requests()).toMatchObject([{ name: 'CReqBanHero', hero_id: 1 }])

  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask(2, [1]))
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask(1, [7, 1], { decks: [{ id: 4, hero_id: 7 }] }))
  // The ban button was there a moment ago.
  expect(window.btnConfrim.interactable).toBe(false)
  // The button becomes usable within this time, so a tap meant for the ban button cannot confirm a
  // hero by accident. Deck 4 is sent because it belongs to hero 7.
  world.advance(0.6)
  world.tap(window.btnConfrim.node)
  expect(requests()).toMatchObject([{ name: 'CReqSelectHero', hero_id: 7, deck_id: 4 }])
  // Two ticks use up the wait of two seconds, and the window closes with the third.
  tick(2)
  expect(window.node.alive).toBe(true)
  tick(1)
  expect(window.node.alive).toBe(false)
})

test('later battles of a series show who has won and lost', async () => {
  await startPick(series, 2)
  const user_data = [
    { user_id: 7, hero_id: 3 },
    { user_id: 8, hero_id: 4 },
  ]
  // The second game has no winner yet, so it adds neither a win nor a loss; that is why the counts
  // below are 1 and 0 after two entries.
  for (const [battle_seq, battle_data] of [{ win_user_id: 7, user_data }, { user_data }].entries())
    BattleMgr.bestOfN1v1BattleState.set(battle_seq, new logicmsg.CNotifyBestOfN1v1BattleState({ battle_data }))
  BattleMgr.banHeroId.set(7, [5])
  // He has left the room: the computer plays on for him.
  const user_info = { user_id: 8, nickname: '北境来客' }
  BattleMgr.userBattleInfo.set(8, new cmsg.CNotifyTableInfo.TableUser({ user_info }))
  BattleMgr.instance!.askSelectHero = ask(2, [1])
  const window = scenes.root.addChild(selectHeroWinBest1v1()).need(SelectHeroWinBest1v1)
  window.show(ask(1, [1, 2]), null)
  // The pool 1 and 2 comes first, then the banned 5, then 3, who won the first game.
  expect(tiles(window.own.ctrl).map(({ heroId }) => heroId)).toEqual([1, 2, 5, 3])
  expect(tiles(window.own.ctrl).map(mark)).toEqual([false, false, 'battle/hero/bg_jy', 'battle/hero/icon_winner'])
  expect(tiles(window.enemy.ctrl).map(mark)).toEqual([false, 'battle/hero/icon_defeated'])
  expect([window.own.lbWinCount.text, window.enemy.lbWinCount.text]).toEqual(['1胜', '0胜'])
  expect(window.enemy.nickName.text).toBe('北境来客')

  // The answer to the player's own choice brings up the waiting view; the window closes when the
  // battle is reported as running.
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPSELECTHERO, { hero_id: 1 })
  expect([window.selectNode.active, window.selectHeroWaitingView.node.active]).toEqual([false, true])
  const { BATTLE_ING } = logicmsg.CNotifyBestOfN1v1BattleState.State
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYBESTOFN1V1BATTLESTATE, { state: BATTLE_ING })
  expect(window.node.alive).toBe(false)
})

const heads = ({ items }: ListViewCtrl) => items.map(item => item.need(LadderHeroItemComp))
const touch = (node: Node) => node.emit('touch-end')

test('four players act in turn: nobody bans or chooses while another one is asked', async () => {
  const { requests } = await startPick(twoAgainstTwo, 4)
  for (const user_id of [9, 10])
    BattleMgr.banHeroMap.set(user_id, new logicmsg.CNotifyBanHeroList.Data({ user_id, hero_id: [user_id, 1] }))
  const window = scenes.root.addChild(selectHeroWinBest2v2()).need(SelectHeroWinBest2v2)
  const [left, right] = window.areas
  window.show(null, askBan(2))
  expect([window.titleLabel.text, window.banBtn.interactable]).toEqual([words_ch.btn_bero2v2_friend, false])
  // Role 2 is being asked, so this touch on the list of user 10 must have no effect. The first
  // request below proves it by naming user 9.
  touch(right.ctrl.items[0]!)
  const tellBan = (ban: Init<logicmsg.CNotifyBanHeroResult.Data>) =>
    GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO, new logicmsg.CNotifyBanHeroResult.Data(ban))
  tellBan({ user_id: 9, hero_id: 9, op_user_id: 8 })
  // Hero 9 is gone after the partner's ban, so hero 1 of user 9 is offered without a touch. The
  // touch on the right list then turns the second request to user 10.
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_BAN, askBan(1))
  window.onClickBanConfirm()
  touch(right.ctrl.items[1]!)
  window.onClickBanConfirm()
  expect(requests()).toMatchObject([
    { name: 'CReqBanHero', user_id: 9, hero_id: 1 },
    { name: 'CReqBanHero', user_id: 10, hero_id: 1 },
  ])
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPBANHERO, {})
  tellBan({ user_id: 10, hero_id: 1, op_user_id: 7 })
  expect([heads(right.ctrl)[1]!.isBan, window.selectRoleItemArr.map(({ banNode }) => banNode.active)]).toEqual([
    true,
    [true, true, false, false],
  ])

  // His partner chooses first: the player can only look.
  const battle = BattleMgr.instance!
  // Hero 1 has deck 4 of his own. Hero 2 has none, so the later request for him falls back on the
  // common deck 5.
  battle.updateRoleHeroList(1, [1, 2], [
    { id: 4, hero_id: 1 },
    { id: 5, is_common: true },
  ] as never)
  battle.updateRoleHeroList(2, [3, 4], [])
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask(2))
  expect(requests()).toMatchObject([{ name: 'CReqPreSelectHero', hero_id: 1, deck_id: 4 }])
  // While the partner is asked, a touch sends nothing; the same touch counts as soon as role 1 is
  // asked.
  touch(left.ctrl.items[1]!)
  expect(requests()).toEqual([])
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask(1))
  touch(left.ctrl.items[1]!)
  // A touch on a hero of the partner's list does not choose him but recommends him to role 2.
  touch(right.ctrl.items[0]!)
  expect(requests()).toMatchObject([
    { name: 'CReqPreSelectHero', hero_id: 2, deck_id: 5 },
    { name: 'CReqSelectHeroRecommend', hero_id: 3, dest_role_id: 2 },
  ])
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, { src_role_id: 3, hero_id: 2, is_confirmed: true })
  expect(heads(left.ctrl).map(({ isPreselect }) => isPreselect)).toEqual([true, false])
  // Foes may have the same hero, partners may not.
  expect(window.confirmBtn.interactable).toBe(true)
  // For the window the player still stands on hero 1, as the server has not yet reported his
  // change to 2. So the partner's hero 1 locks the button, and the next notice frees it.
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, { src_role_id: 2, hero_id: 1, is_confirmed: true })
  expect(window.confirmBtn.interactable).toBe(false)
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, { src_role_id: 1, hero_id: 2 })
  expect(window.confirmBtn.interactable).toBe(true)
  const foe = window.selectRoleItemArr[2]!
  expect(foe.selectRoleAttr.active).toBe(true)
  // What his god will have in this battle, however late it is told.
  GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask(3, [], { heroes: [{ id: 2, hp: 77 }] }))
  expect(foe.lb_hp.text).toContain('77')
})

test('when a partner lets his turn pass, the next one still finds the heroes to choose from', async () => {
  await startPick(twoAgainstTwo, 4)
  BattleMgr.instance!.updateRoleHeroList(1, [1, 2], [])
  const open = (roleId: number) => {
    const window = scenes.root.addChild(selectHeroWinBest2v2()).need(SelectHeroWinBest2v2)
    window.show(ask(roleId), null)
    return window
  }
  const first = open(2)
  // The third tick ends the partner's wait of two seconds and closes his window; the one opened
  // afterwards must still list both heroes.
  tick(3)
  expect([first.alive, heads(open(1).areas[0].ctrl).length]).toEqual([false, 2])
})
