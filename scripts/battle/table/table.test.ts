/*
 * Tests the middle of the table, the discard pile and the display of round, pile and time. Most
 * tests of the middle send cards there by the same kind of move notice the battle gives, then
 * advance the clock of the test world and look at the views that are left. Places, scales and
 * opacities are read right after the notice for the start of a motion, and after some time for its
 * end.
 */
import { expect, test } from 'vitest'
import { board } from '#battle/scenes/table.pieces'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import { GameCore } from '#core/GameCore'
import { Effect, node, Opacity, scenes } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { startSeats } from '#test/battles/seats'
import { CardComp } from './card/CardComp'
import { GameInfoView } from './GameInfoView'
import { gameInfo } from './info/gameInfo.pieces'
import { StackCardArea } from './StackCardArea'

const [attack, defence] = [78, 79]
const [pile, discard, stack, removed] = [901, 902, 903, 904]

async function startMiddle() {
  const table = await startSeats()
  const { CZTPile } = gameconf.CardZoneType
  // The pile is entered with its type, so that a move out of it can be told from others; the area
  // learns its own three zones from initZoneEvent.
  BattleMgr.cardZoneData.set(pile, new logicmsg.CardZone({ id: pile, type: CZTPile }))
  const area = scenes.root.addChild(node('middle', { w: 760, h: 210 })).add(StackCardArea)
  table.world.steps(1)
  area.initZoneEvent(discard, stack, removed)
  // Reads the children anew at each call, because cards come and go between two checks.
  const views = () => area.node.children.map(child => child.need(CardComp))
  // Gives only the arriving half of a move, by default onto the stack and from zone 0. A test that
  // needs the leaving half sends it itself.
  const play = (card: Card, to = stack, from = 0) =>
    table.move('to', to, { from_zone_id: from, cards: [card] as never, type: 0, src_role_id: 1 })
  return { ...table, area, views, play }
}

test('the eighth card pushes out the oldest; what the player discards himself does not', async () => {
  const { area, deal, play, views } = await startMiddle()
  const cards = Array.from({ length: 8 }, () => deal(attack))
  for (const card of cards) play(card)
  expect(views().map(({ cardId }) => cardId)).toEqual(cards.slice(1).map(({ id }) => id))
  // Seven cards are left from before, and these two make nine, so cards added this way push
  // nothing out.
  area.addCardIds([deal(defence).id, deal(defence).id])
  expect(views().length).toBe(9)
})

test('a card from the pile appears in its place, large and faint, and shrinks', async () => {
  const { deal, play, views, world } = await startMiddle()
  play(deal(attack), stack, pile)
  const [view] = views()
  // No time has passed yet: the card has its final place but still the size and opacity it starts
  // with. A lone card of width w belongs at 0, as in rowOf, where (w - w) >> 1 is 0.
  expect([view!.node.x, view!.startScale, view!.node.need(Opacity).value]).toEqual([0, 1.6, 0])
  world.advance(0.6)
  expect([view!.scale, view!.node.need(Opacity).value]).toEqual([CardComp.PC_SCALE * 0.85, 255])
})

test('played cards set off where they lay, and stay in the shade when they leave the stack', async () => {
  const { deal, play, views, move, world } = await startMiddle()
  const card = deal(attack)
  // Has to be set before the card is played, since the view is put at this position as it arrives.
  BattleMgr.cardsMoveFromPos = [Object.assign(CardMoveData.create(), { fromPos: { x: -200, y: -300 } })]
  play(card)
  expect([views()[0]!.node.x, views()[0]!.node.y]).toEqual([-200, -300])
  world.advance(0.3)
  expect([views()[0]!.node.x, views()[0]!.node.y]).toEqual([0, 0])
  // The card leaves the stack and arrives at the discard pile in two notices; one view is expected
  // after both, and it is no longer activated.
  move('from', stack, { cards: [card] as never })
  play(card, discard, stack)
  expect(views().map(({ activated }) => activated)).toEqual([false])
})

test('a removed card burns where it lies, and the row closes up', async () => {
  const { deal, play, views, world } = await startMiddle()
  const [burnt, left] = [deal(attack), deal(defence)]
  play(burnt)
  play(left)
  play(burnt, removed)
  world.advance(0.5)
  // Half a second brings the effect to about a half, give or take 0.05; the further second is more
  // than the rest needs.
  expect(views()[0]!.face.need(Effect).amount).toBeCloseTo(0.5, 1)
  world.advance(1)
  // Two cards lay beside the middle, one on each side; the one that is left has moved to 0.
  expect(views().map(({ cardId, node: { x } }) => [cardId, x])).toEqual([[left.id, 0]])
})

test.each([
  ['stays', 1],
  ['goes again', 0],
])('a card out of nothing holds the messages, and %s', async (_, count) => {
  const { area, views, world } = await startMiddle()
  area.addVirtualCard(count, defence)
  // In both cases one card is seen at first and messages are held back; the count decides only
  // what is left after two seconds.
  expect([views().length, WebSocketMgr.instance.isCaching]).toEqual([1, true])
  world.advance(2)
  expect([views().length, WebSocketMgr.instance.isCaching]).toEqual([count, false])
})

test('a judged card tells how it went; the end of a combo sweeps the table', async () => {
  const { area, deal, play, views, world } = await startMiddle()
  const card = deal(attack)
  play(card)
  const result = logicmsg.JudgeResultType.JudgeResultTypeFailed
  BattleMgr.emit('NOTIFY_JUDGERESULT', new logicmsg.CNotifyJudgeResult({ card, result }))
  world.advance(0.6)
  expect(views()[0]!.activated).toBe(false)
  BattleMgr.emit('END_COMBO')
  // The area gives up the card as soon as the combo ends, while its view has another 0.3 seconds
  // to go.
  expect(area.getCardById(card.id)).toBeNull()
  world.advance(0.3)
  expect(views()).toEqual([])
})

test('the last card that was discarded lies on its pile', async () => {
  const { deal, play } = await startMiddle()
  const { discarded } = board(true)
  discarded.initZoneEvent(discard)
  const cards = [deal(defence), deal(attack)]
  // The move names one card, yet the count is to be 2, because both ids stand in the list of the
  // zone.
  BattleMgr.cards.set(
    discard,
    cards.map(({ id }) => id),
  )
  play(cards[1]!, discard)
  expect([discarded.count.text, discarded.top.cardId]).toEqual(['2', cards[1]!.id])
})

// The fourth round looks like the third: stars and mask stop growing at three.
test.each([
  [1, 1, 50],
  [2, 2, 100],
  [3, 3, 158],
  [4, 3, 158],
])('round %i shows %i stars', async (turn, stars, height) => {
  const { world } = await startSeats()
  const hud = scenes.root.addChild(gameInfo()).need(GameInfoView)
  expect(hud.node.active).toBe(false)
  hud.turn = turn
  world.advance(0.35)
  expect([hud.starNode.filter(({ active }) => active).length, hud.mask.height]).toEqual([stars, height])
})

test('the pile counts on, and so does the clock while the battle goes on', async () => {
  await startSeats()
  const hud = scenes.root.addChild(gameInfo()).need(GameInfoView)
  hud.turn = 1
  GameCore.serverTimeStamp = 10_000
  // 3725 seconds are one hour, two minutes and five seconds.
  hud.startTime = 10_000 - 3725
  hud.pileCount = 40
  hud.updatePileCount(-4)
  expect([hud.timeLabel.text, hud.pileCountLabel.text]).toEqual(['01:02:05', '36'])
  hud.stop()
  GameCore.serverTimeStamp += 30
  GameCore.emit(GameCore.SECOND_TICK)
  expect(hud.timeLabel.text).toBe('01:02:05')
  hud.goOn()
  // The 30 seconds that passed while the clock stood are left out: it goes on from 3725 to 3727,
  // not to 3757.
  GameCore.serverTimeStamp += 2
  GameCore.emit(GameCore.SECOND_TICK)
  expect(hud.timeLabel.text).toBe('01:02:07')
})
