/*
 * Sends move notices through CardMoves and checks where the cards fly, what the listeners of the
 * zones hear and what the model holds afterwards. Each test builds on table(), which starts a
 * battle, puts one seat at a known point and collects the batches handed to playCardMove. The
 * positions are read after a batch has been centred, so the expected numbers are the final ones.
 */
import { expect, test, vi } from 'vitest'
import * as cardFlights from '#battle/playback/cardFlights'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { CardMoveData } from '#battle/state/cards/CardMoveData'
import { gameconf, type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { CardMoves } from './CardMoves'

const { CZTPile, CZTStack } = gameconf.CardZoneType
const pile = 1
const stack = 3
const hand = (role: number) => role * 100 + 4

async function table() {
  const battle = await startBattle()
  for (const [id, type] of [
    [pile, CZTPile],
    [stack, CZTStack],
  ] as const) {
    // CardMoves looks its target zone up here and picks the handler by type. Without the entry a
    // move to the stack would end right after the model has changed.
    BattleMgr.cardZoneData.set(id, new logicmsg.CardZone({ id, type }))
  }
  const shown = new ShownTable()
  const flown: CardMoveData[][] = []
  vi.spyOn(cardFlights, 'playCardMove').mockImplementation((_, moves) => void flown.push([...moves]))
  // The seat hangs in the flight layer itself, so its middle converts to x 300 and y 200, the
  // target in the expected numbers.
  const seat = battle.seatCard(2).node
  shown.cardMove.addChild(seat)
  Object.assign(seat, { x: 300, y: 200 })
  const moves = new CardMoves(shown.table)
  const move = (data: Init<logicmsg.MoveCard>, end_mark = true) =>
    moves.onNotifyMovecard(new logicmsg.CNotifyMoveCard({ data, end_mark }))
  const places = () => flown.flat().map(({ fromPos, toPos }) => [fromPos?.x, toPos?.x, toPos?.y])
  return { ...battle, shown, moves, move, places }
}

test('hidden cards fly side by side from the middle to the seat that gets them', async () => {
  const { move, places, role, shown } = await table()
  move({ from_zone_id: pile, to_zone_id: hand(2), category_card_count: { 1: 3 }, total_card_count: 3 })
  // The cards start at 0, 20 and 40 and aim at 300, 320 and 340. Half the width of the row, 20, is
  // then taken off each x.
  expect(places()).toEqual([
    [-20, 280, 200],
    [0, 300, 200],
    [20, 320, 200],
  ])
  expect(role(2).pubCardCount).toBe(3)
  expect(shown.named('updatePileCount')).toEqual([[-3]])
})

test('two notices of one batch fly together at its end', async () => {
  const { move, places } = await table()
  const one = { from_zone_id: pile, to_zone_id: hand(2), category_card_count: { 1: 1 } }
  move(one, false)
  expect(places()).toEqual([])
  move(one)
  // The second notice carries the row on, from 0 to 20 and from 300 to 320, and half the width is
  // now 10.
  expect(places()).toEqual([
    [-10, 290, 200],
    [10, 310, 200],
  ])
})

test('the own hand says where its card starts, the centre brings it in by itself', async () => {
  const { move, places, deal } = await table()
  const card = deal(78)
  const heard: unknown[] = []
  // A listener of the zone that is left may replace fromPos. It runs before the listeners of the
  // zone reached, so those read 5 and 6.
  BattleMgr.on(`from${hand(1)}`, () => (BattleMgr.cardsMoveFromPos[0]!.fromPos = { x: 5, y: 6 }), heard)
  BattleMgr.on(`to${stack}`, () => heard.push(BattleMgr.cardsMoveFromPos[0]!.fromPos), heard)
  move({ from_zone_id: hand(1), to_zone_id: stack, cards: [{ id: card.id, template_id: 78 }] })
  expect(heard).toEqual([{ x: 5, y: 6 }])
  // The stack has no owner, so aim puts nothing into a batch and playCardMove is not called.
  expect(places()).toEqual([])
  expect([BattleMgr.getCardIdsByZone(hand(1)), BattleMgr.getCardIdsByZone(stack), card.zone?.id]).toEqual([
    [],
    [card.id],
    stack,
  ])
})

test('the content of a hand is added to what the seat holds', async () => {
  const { moves, role } = await table()
  const heard: unknown[][] = []
  BattleMgr.on(`to${hand(1)}`, (...args) => heard.push(args), heard)
  const cards = [{ id: 5, template_id: 78 }]
  moves.onCardZoneInfo(new logicmsg.CNotifyCardZoneInfo({ zone_id: hand(1), cards, category_card_count: { 1: 1 } }))
  expect(heard).toEqual([[null, [5], { 1: 1 }]])
  expect([role(1).pubCardCount, BattleMgr.getGamecardById(5)?.spell?.roleId]).toEqual([1, 1])
})

test('a used card acts when it has arrived', async () => {
  const { move, deal, shown } = await table()
  const card = deal(78)
  const cards = [{ id: card.id, template_id: 78 }]
  BattleMgr.lastUseCard = new logicmsg.CNotifyUseCard({ src_role_id: 1, cards, targets: [{ target_id: 2 }] })
  move({ from_zone_id: hand(1), to_zone_id: stack, cards })
  expect(shown.uses).toEqual([])
  const { loop } = await import('#engine')
  // At sixty steps a second the delay of 0.2 seconds takes twelve steps; the thirteenth makes sure
  // it has passed.
  for (let i = 0; i < 13; i++) loop.step()
  expect(shown.uses).toEqual([[2, 1, [2], null, card.id]])
})
