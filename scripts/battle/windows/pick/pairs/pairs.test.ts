/*
 * Plays the pick of two partners against a test socket: startPick opens the window and feeds it
 * three offers, and the tests then tap tiles, pass in the server's notices and compare the
 * requests sent, the marks on the tiles and the confirm button. Requests gather in one list that
 * each reading empties, so a test often reads it once just to clear it before the step it wants to
 * look at. The later tests cover the deck window and the chat bubbles over the gods.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { PartnerHeroes } from './PartnerHeroes'
import { SelectHeroDeckItemComp } from './SelectHeroDeckItemComp'
import { SelectHeroDeckWin } from './SelectHeroDeckWin'
import { SelectHeroWin2v2 } from './SelectHeroWin2v2'
import selectHeroWin2v2 from './selectHeroWin2v2.layout'
import selectheroDeckWin from './selectheroDeckWin.layout'

const { ChatChannelTable, ChatChannelTeam, ChatChannelWorld } = gameconf.ChatChannelType
/**
 * The two modes differ in the tabs, which stand over the heroes in this one and are gone on the
 * ladder.
 */
const casual = 7
const ladder = 6
const common = { id: 9, is_common: true, cards: [1] }
const own = (id: number, hero_id: number) => ({ id, hero_id, cards: [id] })
const badge = 'battle/selectbest2v2/bg_ts_'

const itemsOf = ({ ctrl }: PartnerHeroes) => ctrl.items.map(item => item.need(LadderHeroItemComp))
const item = (list: PartnerHeroes, heroId: number) => itemsOf(list).find(each => each.heroId === heroId)!
const badgeOf = ({ statuSp }: LadderHeroItemComp) => (statuSp.node.active ? statuSp.picture.replace(badge, '') : '')

/** Roles 1 and 2 are partners. The player has the heroes 1 to 3, his partner 2 and 4. */
async function startPick(decks: Init<gamedef.Deck>[] = [own(5, 2), own(6, 2), own(7, 1), common], wantedHero = 0) {
  await startWidgets()
  const { sent } = await startBattle({ mode: casual, seats: 4 })
  // Seats 1 and 2 share figure 1, seats 3 and 4 figure 2; hero_id 0 means that nobody has chosen
  // yet.
  for (const role of BattleMgr.roles) Object.assign(role, { figure: role.seat > 2 ? 2 : 1, hero_id: 0 })
  const ask = (role_id: number, ids: number[], offered: Init<gamedef.Deck>[]) =>
    new logicmsg.CAskSelectHero({ role_id, wait_time: 30, heroes: ids.map(id => ({ id })), decks: offered })
  // Drops what the start of the battle has sent. The array itself must stay the same, since
  // requests reads from it later.
  sent.length = 0
  UserDataMgr.matchData.wantedHero = wantedHero
  const window = scenes.root.addChild(selectHeroWin2v2()).need(SelectHeroWin2v2)
  // The window opens with the offer of an enemy, which sets it up but fills neither list.
  window.show(ask(3, [1, 2], []))
  window.updateSelectData(ask(2, [2, 4], [common]))
  window.updateSelectData(ask(1, [1, 2, 3], decks))
  return {
    window,
    choose: (choice: Init<logicmsg.CNotifyPreSelectHero>) =>
      GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPRESELECTHERO, choice),
    advise: (advice: Init<logicmsg.CNotifySelectHeroRecommend>) =>
      GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYSELECTHERORECOMMEND, advice),
    tap: (list: PartnerHeroes, heroId: number) => item(list, heroId).node.emit('touch-end'),
    requests: () => sent.splice(0).map(({ name, message }) => ({ name, ...message })),
  }
}

test('the hero with most decks is thought of at once; with the common deck alone everybody is listed', async () => {
  const { window, requests } = await startPick()
  // Hero 2 has two decks and hero 1 has one; hero 3, with the common deck alone, is left out under
  // the tab of own decks.
  expect(itemsOf(window.own).map(({ heroId }) => heroId)).toEqual([2, 1])
  // The partner is offered the common deck alone, so his list goes to the other tab and shows
  // everybody.
  expect(itemsOf(window.teamer).map(({ heroId }) => heroId)).toEqual([2, 4])
  expect(requests()).toMatchObject([{ name: 'CReqPreSelectHero', hero_id: 2, deck_id: 5, src_role_id: 1 }])
  expect(window.btnConfirm.interactable).toBe(false)
})

test('on a ladder, where no tabs stand over them, the heroes begin higher', async () => {
  const topOf = async (mode: number) => {
    const world = await startWidgets()
    await startBattle({ mode, seats: 4 })
    const window = scenes.root.addChild(selectHeroWin2v2()).need(SelectHeroWin2v2)
    window.show(new logicmsg.CAskSelectHero({ role_id: 1, wait_time: 30, heroes: [{ id: 1 }], decks: [common] }))
    world.steps(1)
    const { node } = window.own.ctrl
    // The upper edge of the list, wherever its anchor lies; y grows upwards.
    return node.toWorld(0, (1 - node.anchorY) * node.height).y
  }
  expect((await topOf(ladder)) - (await topOf(casual))).toBeGreaterThan(40)
})

test('the god with whom the player wants to fight is thought of, and shown without a deck of his own, too', async () => {
  // Hero 3 has only the common deck 9, so he is listed once reveal has changed the tab.
  const { window, requests, choose } = await startPick(undefined, 3)
  expect(requests()).toMatchObject([{ name: 'CReqPreSelectHero', hero_id: 3, deck_id: 9 }])
  expect(itemsOf(window.own).map(({ heroId }) => heroId)).toContain(3)
  choose({ src_role_id: 1, hero_id: 3, deck_id: 9, is_confirmed: true })
  expect(UserDataMgr.matchData.wantedHero).toBe(0)
  expect(window.titleLabel.text).toBe(words_ch.selectHero_title_waiting)
})

test('until the server answers, a filter leads to another first hero, but takes nobody back whom the player tapped', async () => {
  const { window, requests, tap } = await startPick()
  const thoughtOf = (force: number) => {
    window.own.force = force
    window.own.filter()
    return requests().map(request => 'hero_id' in request && request.hero_id)
  }
  requests()
  // No answer has come, so myPreSelectHeroId is still 0 and each filter may propose its own first
  // hero: 1 for force 1, then 2 again for all.
  expect([thoughtOf(1), thoughtOf(0)]).toEqual([[1], [2]])
  tap(window.own, 1)
  requests()
  expect(thoughtOf(2)).toEqual([])
})

test('partners advise each other, and the hero of one is lost to the other', async () => {
  const { window, choose, advise, tap, requests } = await startPick()
  choose({ src_role_id: 1, hero_id: 2, deck_id: 5 })
  advise({ src_role_id: 2, dest_role_id: 1, hero_id: 1 })
  // Role 3 is an enemy, so his hero 1 is not lost to the player: the mark of the advice stays, and
  // hero 2 can still be confirmed.
  choose({ src_role_id: 3, hero_id: 1, is_confirmed: true })
  expect([badgeOf(item(window.own, 1)), window.btnConfirm.interactable]).toEqual(['hytj', true])
  // The server had already answered for hero 2, so no request is given up; the button locks
  // because both partners would hold the same hero.
  choose({ src_role_id: 2, hero_id: 2, deck_id: 9, is_confirmed: true })
  expect([item(window.own, 2).bgSp.grey, window.btnConfirm.interactable]).toEqual([true, false])
  requests()
  const told = vi.spyOn(GameCore, 'addActionInfo')
  tap(window.teamer, 4)
  tap(window.own, 2)
  // The tap in the partner's list brings only a message, since he has confirmed; the one on the
  // hero he took does nothing.
  expect([told.mock.calls.length, requests()]).toEqual([1, []])

  tap(window.own, 1)
  choose({ src_role_id: 1, hero_id: 1, deck_id: 7 })
  window.clickSelect()
  expect(requests()).toMatchObject([
    { name: 'CReqPreSelectHero', hero_id: 1, deck_id: 7 },
    { name: 'CReqSelectHero', hero_id: 1, deck_id: 7, src_role_id: 1 },
  ])
  choose({ src_role_id: 1, hero_id: 1, deck_id: 7, is_confirmed: true })
  expect(badgeOf(item(window.own, 1))).toBe('yxz')
  expect([window.selectNode.active, window.selectHeroWaitingView.node.children.length]).toEqual([false, 4])
})

test.each([true, false])(
  'a tap on a hero whom the partner takes leads back to the one before, known: %s',
  async isKnown => {
    const { window, choose, tap } = await startPick()
    const before = { src_role_id: 1, hero_id: 2, deck_id: 6 }
    const learn = () => {
      // giveUp reads the choice from heroChoices, while the window itself hears the notice, so
      // both are fed.
      BattleMgr.instance!.heroChoices.set(1, new logicmsg.CNotifyPreSelectHero(before))
      choose(before)
    }
    if (isKnown) learn()
    tap(window.own, 1)
    // Hero 1 is only requested so far. giveUp falls back on hero 2 with deck 6 if that is known;
    // otherwise the view stays empty until learn brings it.
    choose({ src_role_id: 2, hero_id: 1, deck_id: 9, is_confirmed: true })
    if (!isKnown) learn()
    const { selfRoleComp, btnConfirm } = window
    expect([selfRoleComp.heroId, selfRoleComp.deck?.id, btnConfirm.interactable]).toEqual([2, 6, true])
  },
)

test('who comes back finds what he and his partner have thought of', async () => {
  const { requests } = await startPick()
  requests()
  const known = { src_role_id: 1, hero_id: 2, deck_id: 6 }
  BattleMgr.instance!.heroChoices.set(1, new logicmsg.CNotifyPreSelectHero(known))
  const back = scenes.root.addChild(selectHeroWin2v2()).need(SelectHeroWin2v2)
  const heroes = [{ id: 1 }, { id: 2 }]
  // The known choice is replayed before the heroes are listed, so deck 6 shows instead of the
  // first one, 5, and nothing is asked.
  back.show(new logicmsg.CAskSelectHero({ role_id: 1, wait_time: 30, heroes, decks: [own(5, 2), own(6, 2), common] }))
  expect([back.selfRoleComp.heroId, back.selfRoleComp.deck?.id, requests()]).toEqual([2, 6, []])
})

test('another deck goes to the server with the hero; the one in use is the last of the list', async () => {
  const { window, choose, requests } = await startPick()
  choose({ src_role_id: 1, hero_id: 2, deck_id: 5 })
  const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  window.selfRoleComp.clickChangeDeck()
  const choice = scenes.root.addChild(selectheroDeckWin()).need(SelectHeroDeckWin)
  // The slice cuts off the window's key and the argument after it, and keeps the hero, his decks,
  // the common ones and the id of the deck in use.
  choice.show(...(opened.mock.calls[0]!.slice(2, 6) as Parameters<SelectHeroDeckWin['show']>))
  const rows = choice.ctrl.items.map(row => row.need(SelectHeroDeckItemComp))
  // The rows hold the decks 6, 9 and 5, so the second one is the common deck.
  expect(rows.map(row => row.usedNode.active)).toEqual([false, false, true])
  requests()
  rows[1]!.clickUse()
  expect(requests()).toMatchObject([{ name: 'CReqPreSelectHero', hero_id: 2, deck_id: 9 }])
  // Both role views heard the event, but the partner's has no decks and ignores it.
  expect([window.selfRoleComp.deck?.id, window.teamerRoleComp.deck]).toEqual([9, null])
})

test.each([
  [ChatChannelTable, 1],
  [ChatChannelTeam, 1],
  [ChatChannelWorld, 0],
])('of what a partner says in channel %i the player sees %i lines over his god', async (channel, lines) => {
  const { window } = await startPick()
  // User 8 is the partner here; the sender's id counts, not the 0 that comes with the event.
  const line = new gamedef.ChatMessage({ msg: '你好', sender: { user_id: 8 } })
  GameCore.emit(GameCore.CHAT_MSG, channel, 0, line)
  expect(window.teamerRoleComp.speech.children.length).toBe(lines)
})

test('what partners say stands over their own gods', async () => {
  const { window } = await startPick()
  for (const choice of [window.selfRoleComp, window.teamerRoleComp]) {
    choice.showChat(new gamedef.ChatMessage({ msg: '你好' }), choice === window.selfRoleComp)
    const bubble = choice.speech.children[0]!.toWorld(0, 0)
    expect(Math.abs(bubble.x - choice.art.node.toWorld(0, 0).x)).toBeLessThan(20)
    expect(bubble.y).toBeGreaterThan(choice.node.toWorld(0, 0).y)
  }
})
