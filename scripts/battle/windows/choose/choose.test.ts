/*
 * Plays the windows that ask or show something in a simulated battle, and checks mainly what they
 * send. The card choices share startChoice, which starts the battle, opens the window and hands
 * back its cards; the other windows are built from their layouts in the test itself. Where only
 * the effect of one step matters, the list of sent messages is emptied or measured just before it.
 * Notices for role 1 concern the player's own seat.
 */
import { expect, test, vi } from 'vitest'
import { CardArea } from '#battle/hand/cards/CardArea'
import { onRemoveTimebar } from '#battle/notices/seats'
import type { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { scenes } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { HandcardInfoWin } from './HandcardInfoWin'
import handcardInfoWin from './handcardInfoWin.layout'
import { RoleInfoWin } from './RoleInfoWin'
import roleInfoWin from './roleInfoWin.layout'
import { SelectCardWindow } from './SelectCardWindow'
import { SelectSuitWin } from './SelectSuitWin'
import selectCardWindow from './selectCardWindow.layout'
import selectSuitWin from './selectSuitWin.layout'

const { CZTEquip, CZTHand } = gameconf.CardZoneType
const bow = 14

/**
 * Role 2 offers two hidden hand cards and one worn bow. One or two cards may be chosen, unless the
 * caller's values, which are spread last, say otherwise.
 */
async function startChoice(more: Init<logicmsg.CAskChooseCard>) {
  const world = await startWidgets()
  const battle = await startBattle()
  const worn = battle.deal(bow, { role: 2, zone: CZTEquip })
  const zones = [
    { zone_id: battle.role(2).getZoneIdByType(CZTHand), card_count: 2 },
    { zone_id: battle.role(2).getZoneIdByType(CZTEquip), cards: [{ id: worn.id }] },
  ]
  const window = scenes.root.addChild(selectCardWindow()).need(SelectCardWindow)
  window.show(new logicmsg.CAskChooseCard({ datas: zones, min_count: 1, max_count: 2, ...more }))
  world.advance(0.5)
  // The areas are added in the order of the zones, so the hidden hand comes first and the
  // equipment second.
  const [hidden, face] = window.content.children.map(area => area.need(CardArea).cards)
  return { world, window, zones, worn, backs: hidden!, worns: face!, ...battle }
}

test('cards are answered by zone, and one too many gives up the first', async () => {
  const { world, window, zones, worn, backs, worns, sent } = await startChoice({})
  // Nothing is chosen yet and at least one card is needed, so confirm is off. Cancel is hidden
  // because the question doesn't allow it.
  expect([window.confirm.interactable, window.cancel.node.active]).toEqual([false, false])
  // Three taps meet a maximum of two, so the worn card pushes out the first hidden one. What
  // remains is one card that is only counted and one that is named by its id.
  for (const card of [backs[0]!, backs[1]!, worns[0]!]) world.tap(card)
  window.onConfirm()
  expect(sent.at(-1)).toMatchObject({
    name: 'CReqChooseCard',
    message: {
      datas: [
        { zone_id: zones[0]!.zone_id, card_count: 1, cards: [] },
        { zone_id: zones[1]!.zone_id, card_count: 0, cards: [worn.id] },
      ],
    },
  })
})

test('where nothing is to be chosen the only button ends the look', async () => {
  // With both limits at 0 there is no choice to make, so cancel stays hidden although it is
  // allowed, and confirm takes over its part by sending the cancel.
  const { window, sent } = await startChoice({ min_count: 0, max_count: 0, can_cancel: true })
  expect([window.confirm.interactable, window.cancel.node.active]).toEqual([true, false])
  window.onConfirm()
  expect(sent.at(-1)!.name).toBe('CReqCancel')
})

test('a second tap on a window that closes answers nothing more', async () => {
  const { world, window, sent } = await startChoice({ can_cancel: true })
  const before = sent.length
  world.tap(window.cancel.node)
  // The second tap has to fail on a button that is already off. The list below then shows that the
  // first tap sent its one cancel and no more.
  expect(() => world.tap(window.cancel.node)).toThrow('is off')
  expect(sent.slice(before).map(({ name }) => name)).toEqual(['CReqCancel'])
})

test('a countdown that ends closes the window without an answer', async () => {
  const { world, window, sent } = await startChoice({ wait_time: { wait_time: 1 } })
  const before = sent.length
  // The wait is 1 second and no card was tapped, so there is nothing complete to play when it runs
  // out.
  world.advance(1.5)
  expect([window.alive, sent.length]).toEqual([false, before])
})

test('a choice that a computer has made for the player leaves no window behind', async () => {
  const { world, window } = await startChoice({ wait_time: { wait_time: 15 } })
  // A second kind of window is opened beside the first, because one notice has to close both.
  const suits = scenes.root.addChild(selectSuitWin()).need(SelectSuitWin)
  suits.show(new logicmsg.CAskOperate(), { spellName: '', promptAsking: '' } as Spell)
  onRemoveTimebar(new logicmsg.CNotifyRemoveTimeBar({ role_id: [1] }))
  world.advance(0.5)
  expect([window.alive, suits.alive]).toEqual([false, false])
})

test('what lies chosen answers when the time is over, unless that was settled behind a hidden page', async () => {
  const choose = async (leave: () => void) => {
    const { world, worns, sent } = await startChoice({ wait_time: { wait_time: 9 } })
    world.tap(worns[0]!)
    // Emptied after the tap, so the names returned come from leave and the countdown alone.
    sent.length = 0
    leave()
    world.advance(9)
    return sent.map(({ name }) => name)
  }
  // The notice settles the question first. Then the timers run on for 9 seconds without
  // world.advance, as they do on a page that isn't drawn, and the chosen card must not go out
  // afterwards.
  const settled = () => {
    onRemoveTimebar(new logicmsg.CNotifyRemoveTimeBar({ role_id: [1] }))
    vi.advanceTimersByTime(9000)
  }
  // One chosen card is within the limits of 1 and 2, so the plain countdown sends it; the settled
  // question sends nothing.
  expect([await choose(() => {}), await choose(settled)]).toEqual([['CReqChooseCard'], []])
})

test('a suit has to be named before it is sent', async () => {
  await startWidgets()
  const { sent } = await startBattle()
  const window = scenes.root.addChild(selectSuitWin()).need(SelectSuitWin)
  window.show(new logicmsg.CAskOperate(), { spellName: '', promptAsking: '' } as Spell)
  expect(window.confirm.interactable).toBe(false)
  // The second suit replaces the first, so the answer holds 3 alone.
  window.selectSuit(null, 1)
  window.selectSuit(null, 3)
  window.onConfirm()
  expect(sent.at(-1)).toMatchObject({ name: 'CReqOperate', message: { datas: [3] } })
})

test("a card that a foe takes from the partner's hand leaves the window too", async () => {
  await startWidgets()
  const { role, sent } = await startBattle()
  const window = scenes.root.addChild(handcardInfoWin()).need(HandcardInfoWin)
  window.show(2)
  // Plays the server's reply to the look: one card for each id, all made from the same template.
  const tell = (...ids: number[]) =>
    GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPLOOKHANDCARD, { card: ids.map(id => ({ id, template_id: bow })) })
  tell(1, 2, 3)
  // Plays a move out of role 2's hand on the event that carries the id of that zone. One card
  // leaves unless the caller says otherwise.
  const leave = (move: Init<logicmsg.MoveCard>) =>
    BattleMgr.emit(`from${role(2).handZoneId}`, new logicmsg.MoveCard({ total_card_count: 1, ...move }))
  // This move names its card, so just that one of the three goes and two are left.
  leave({ cards: [{ id: 1 }] })
  expect(window.cardContainer.children.length).toBe(2)
  sent.length = 0
  // This move counts a card without naming it, so the window can't tell which one to take away and
  // asks for the hand again.
  leave({})
  expect(sent).toMatchObject([{ name: 'CReqLookHandCard', message: { dest_role_id: 2 } }])
})

test('who watches a choice sees the cards, and answers nothing', async () => {
  // Set before any window is made: RoleInfoWin reads it as it is built, and SelectCardWindow when
  // it is shown.
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  const { world, window, worns, sent } = await startChoice({ can_cancel: true })
  world.tap(worns[0]!)
  // Both buttons are hidden even though the question allows a cancel, because a spectator can't
  // operate.
  expect([window.confirm.node.active, window.cancel.node.active]).toEqual([false, false])
  const look = scenes.root.addChild(roleInfoWin()).need(RoleInfoWin)
  look.show(15, 1)
  sent.length = 0
  // A player's close would send an empty answer here. For a spectator the look counts as over from
  // the start.
  look.onClose()
  expect(sent).toEqual([])
})

test('a tap on a hero who sits nowhere tells nothing', async () => {
  const world = await startWidgets()
  await startBattle()
  // The call is replaced and recorded, so the test can tell that the tap never got that far.
  const tell = vi.spyOn(WinMgr, 'showBattleinfoNatvie').mockReturnValue()
  vi.spyOn(UserDataMgr.guideData, 'isFinishAll', 'get').mockReturnValue(true)
  const window = scenes.root.addChild(roleInfoWin()).need(RoleInfoWin)
  // The card is filled from the hero tables by its id, and no role of the battle stands behind it.
  window.show(15, 1)
  world.steps(3)
  world.tap(window.heroCard.node)
  expect(tell).not.toHaveBeenCalled()
})

test('a look at a hidden hero that the server has ended is answered no more', async () => {
  await startWidgets()
  const { sent } = await startBattle()
  // Each call opens a window of its own, so the flag set by the notice in one case can't reach the
  // other.
  const close = (isOver: boolean) => {
    const window = scenes.root.addChild(roleInfoWin()).need(RoleInfoWin)
    window.show(15, 1)
    sent.length = 0
    if (isOver) onRemoveTimebar(new logicmsg.CNotifyRemoveTimeBar({ role_id: [1] }))
    window.onClose()
    return sent.map(({ name }) => name)
  }
  // Left open by the server, the look is answered once with an empty CReqOperate. After the notice
  // the close is silent.
  expect([close(false), close(true)]).toEqual([['CReqOperate'], []])
})
