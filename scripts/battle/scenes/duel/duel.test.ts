/*
 * Plays one duel from two hidden cards to the burnt pair, with the world's clock moved by hand.
 * Cards arrive through the zone event, whereas result and next question are passed straight to the
 * area's handlers. Each step relies on the state that the one before it left.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { scenes } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { startSeats } from '#test/battles/seats'
import { DuelCardArea } from './DuelCardArea'
import { DuelGroup } from './DuelGroup'
import { duelArea } from './duelArea.pieces'

const [attack, defence] = [78, 79]
/**
 * The same zone number goes to initZoneEvent and to the moves; otherwise the area would not hear
 * them.
 */
const duel = 905

test('duel cards wait face down, turn over, lie in pairs and burn when the next duel begins', async () => {
  const { deal, move, world } = await startSeats()
  const area = scenes.root.addChild(duelArea()).need(DuelCardArea)
  area.initZoneEvent(duel)
  for (const src_role_id of [2, 1]) move('to', duel, { cards: [], total_card_count: 1, src_role_id })
  const waiting = area.duel.children.map(child => child.need(CardComp))
  expect(waiting.map(({ cardId, srcRoleId }) => [cardId, srcRoleId])).toEqual([
    [0, 2],
    [0, 1],
  ])
  const { DRTWin, DRTLose } = gameconf.DuelResultType
  const [winner, loser] = [deal(attack), deal(defence)]
  // The loser comes first on purpose: the winner must still end up as firstCard.
  const data = [
    { roleId: 2, card: loser, result: DRTLose },
    { roleId: 1, card: winner, result: DRTWin },
  ]
  area.onShowResult(new logicmsg.CNotifyDuelResult({ data }))
  // One second passes before the cards leave the row; the rest gives them time to slide to their
  // places.
  world.advance(1.3)
  const group = area.duelInfo.children[0]!.need(DuelGroup)
  const placed = [group.firstCard!, group.lastCard!].map(({ cardId, node: { x, y } }) => [cardId, x, y])
  expect(placed).toEqual([
    [winner.id, 42, -8],
    [loser.id, -38, 30],
  ])
  expect(group.winName.text).toContain('(我)')
  BattleMgr.emit('CAskChooseUseCard', new logicmsg.CAskChooseUseCard({ cards: [loser] }))
  expect([group.firstCard!.activated, group.lastCard!.activated]).toEqual([false, true])
  area.onAskDuel(new logicmsg.CAskOperate({ ask_type: logicmsg.CAskOperate.CommonAskType.DUEL }))
  // Just longer than the fire's 1.5 seconds, after which the group's node is destroyed.
  world.advance(1.6)
  expect(area.duelInfo.children).toEqual([])
})
