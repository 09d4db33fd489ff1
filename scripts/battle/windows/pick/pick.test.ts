/*
 * Tests the pick of a hero up to the wait for the others: the order of the heroes, the countdown,
 * new gods, decks, and what is shown of a foe. startPick sets up a battle in which nobody has a
 * hero, opens the window with heroes 1 to 3 on offer and gives access to the requests that were
 * sent. Time passes by emitted second ticks or by advancing the world, and answers of the server
 * are played in through GameSocket.last.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { inPickOrder } from './pickOrder'
import { SelectHeroItemComp } from './SelectHeroItemComp'
import { SelectHeroWin } from './SelectHeroWin'
import selectHeroWin from './selectHeroWin.layout'

const own = (id: number, hero_id: number) => ({ id, hero_id, cards: [id] })
const common = { id: 9, is_common: true, cards: [1] }

async function startPick(ask: Init<logicmsg.CAskSelectHero>, prepare?: () => void) {
  const world = await startWidgets()
  const battle = await startBattle({ mode: 3 })
  // A player who has a hero gets only the waiting view, so the heroes are taken from all roles
  // before the window is shown.
  for (const role of BattleMgr.roles) role.hero_id = 0
  const window = scenes.root.addChild(selectHeroWin()).need(SelectHeroWin)
  const heroes = [1, 2, 3].map(id => ({ id }))
  // Runs before show, because the first choice is made there from what the player's data hold at
  // that moment.
  prepare?.()
  window.show(new logicmsg.CAskSelectHero({ role_id: 1, wait_time: 3, heroes, ...ask }))
  world.steps(1)
  const requests = () => battle.sent.filter(({ name }) => name === 'CReqSelectHero').map(({ message }) => message)
  return { world, window, requests, ...battle }
}

test('favourites come first, then the better heroes, else the order of the offer', async () => {
  await startWidgets()
  const quality: Record<number, number> = { 1: 2, 2: 4, 3: 1, 4: 3, 5: 4 }
  vi.spyOn(HeroDataMgr, 'getHeroCard').mockImplementation(id => ({ Id: id, Quality: quality[id!] }) as never)
  const uses = [
    { heroId: 1, useCount: 5 },
    { heroId: 2, useCount: 5 },
    { heroId: 3, useCount: 2 },
  ]
  vi.spyOn(UserDataMgr.instance, 'getOftenUseHero').mockReturnValue(uses)
  // Heroes 1 and 2 tie at 5 uses, and quality 4 beats 2. Hero 3 follows with 2 uses in spite of
  // the lowest quality; 5 and 4 have no uses and are sorted by quality, 4 before 3.
  expect(inPickOrder([1, 2, 3, 4, 5])).toEqual([2, 1, 3, 5, 4])
})

test('when the time is over the chosen hero goes into battle with his deck', async () => {
  const { window, requests } = await startPick({ decks: [common, own(5, 2)] })
  const seen = [window.countdownLabel.num]
  for (let i = 0; i < 4; i++) {
    GameCore.emit(GameCore.SECOND_TICK)
    seen.push(window.countdownLabel.num)
  }
  // The first tick still shows the full 3 seconds; the fourth reaches 0 and sends the request,
  // with deck 5 because it belongs to hero 2.
  expect(seen).toEqual([3, 3, 2, 1, 0])
  expect(requests()).toMatchObject([{ hero_id: 2, deck_id: 5, src_role_id: 1 }])
})

test('a window that opens late shows the time that is left, also after a page stood still', async () => {
  const ask = new logicmsg.CAskSelectHero({ role_id: 1, wait_time: 30, heroes: [{ id: 1 }] })
  const { window, world } = await startPick({ decks: [common] })
  BattleMgr.clock.begin(ask)
  world.advance(4)
  window.show(ask)
  expect(window.countdownLabel.num).toBe(26)
  world.advance(10)
  // One tick follows ten seconds, yet the label falls from 26 to 17: the count comes from the
  // clock and not from the number of ticks.
  GameCore.emit(GameCore.SECOND_TICK)
  expect(window.countdownLabel.num).toBe(17)
})

test('the seconds stand still while the server waits for who reads a lesson', async () => {
  const { window, requests } = await startPick({ decks: [common, own(5, 2)] })
  const pass = (seconds: number) => {
    for (let i = 0; i < seconds; i++) GameCore.emit(GameCore.SECOND_TICK)
    return window.countdownLabel.num
  }
  const left = pass(2)
  BattleMgr.clock.stop()
  // Sixty ticks are far more than the 3 seconds of the offer. If they counted, the time would be
  // over and a request sent.
  expect(pass(60)).toBe(left)
  BattleMgr.clock.goOn()
  expect([pass(1), requests()]).toEqual([left - 1, []])
})

test('a god who came lately waits behind the other tab, which says so until he has fought', async () => {
  const { window } = await startPick({ decks: [common, own(5, 2)] })
  const isTold = () => {
    window.onToggle()
    return window.newGods.active
  }
  expect(isTold()).toBe(false)
  UserDataMgr.heroData.addHeros([new gamedef.HeroCard({ hero_id: 3 })])
  expect(isTold()).toBe(true)
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPSELECTHERO, { hero_id: 3 })
  expect(isTold()).toBe(false)
})

// The columns are the name, the gods who came lately, the wanted hero and the expected one. The
// new gods are followed by the wish, and the last of them that is on offer wins: 1, 3, 0 gives 3,
// and 1, 3, 1 gives 1.
test.each([
  ['the favourite', [], 0, 2],
  ['the god who came last', [1, 3], 0, 3],
  ['whom the player asked for', [1, 3], 1, 1],
])('the choice begins with %s', async (_, fresh, wantedHero, expected) => {
  const { window } = await startPick({ decks: [common, own(5, 2)] }, () => {
    UserDataMgr.heroData.addHeros(fresh.map(hero_id => new gamedef.HeroCard({ hero_id })))
    UserDataMgr.matchData.wantedHero = wantedHero
  })
  expect(window.heroName.text).toBe(HeroDataMgr.getHeroCard(expected)!.Name)
})

test('on the common tab a hero keeps his own deck; the others can be taken instead', async () => {
  const { window } = await startPick({ decks: [common, own(5, 2), own(6, 2)] })
  const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  window.onTabClick(window.tabCommon)
  expect(window._selectedDeck?.id).toBe(5)
  window.changeDeckNode.emit('click')
  // The fifth argument of showWin carries the decks on offer. Deck 5 is in use and so left out,
  // which leaves the common one, 9, and 6.
  const offered = opened.mock.calls[0]![4] as { id: number }[]
  expect(offered.map(({ id }) => id)).toEqual([9, 6])
})

// Hero 2 is chosen at the start. Beside his deck 5, a common deck or a second one of his own is an
// alternative; a single deck leaves nothing to change to.
test.each([
  { decks: [own(5, 2), common], can: true },
  { decks: [own(5, 2), own(6, 2)], can: true },
  { decks: [own(5, 2)], can: false },
  { decks: [common], can: false },
])('another deck can be taken where there is one: $can', async ({ decks, can }) => {
  const { window } = await startPick({ decks })
  expect(window.changeDeckNode.active).toBe(can)
})

test('who has a hero already only waits', async () => {
  const { window } = await startPick({ decks: [common] })
  expect(window.selectHeroWaitingView.node.active).toBe(false)
  BattleMgr.selfRole!.hero_id = 3
  window.show(new logicmsg.CAskSelectHero({ role_id: 1, wait_time: 3, heroes: [{ id: 3 }], decks: [common] }))
  expect([window.selectNode.active, window.selectHeroWaitingView.node.children.length]).toEqual([false, 2])
})

test('while the others choose, a hero has the hit points with which he will fight', async () => {
  const { window } = await startPick({ decks: [common, own(5, 2)] })
  const { selfRole } = BattleMgr
  Object.assign(selfRole!, { hero_id: 2, hp: 9 })
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPSELECTHERO, { hero_id: 2 })
  expect(window.selectHeroWaitingView.node.getDeep(HeroItemComp)!.hpLabel.num).toBe(9)
})

test('who waits sees that a foe has chosen, but not whom', async () => {
  const { window, role } = await startPick({ decks: [common] })
  // Null stands for a hero that this player is not told. The picture must still change to
  // selected, while heroInfo stays empty.
  vi.spyOn(role(2), 'heroData', 'get').mockReturnValue(null)
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPSELECTHERO, { hero_id: 2 })
  const { selectStatu, heroInfo } = window.selectHeroWaitingView.node.children.at(-1)!.need(SelectHeroItemComp)
  expect(selectStatu.picture).toBe('battle/hero/selecting_hero')
  const done = new logicmsg.CNotifyPreSelectHero({ src_role_id: 2, is_confirmed: true })
  BattleMgr.instance!.heroChoices.set(2, done)
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, done)
  expect([selectStatu.picture, heroInfo.children]).toEqual(['battle/hero/selected_hero', []])
})
