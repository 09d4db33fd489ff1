/*
 * Plays a small battle from the script helpers against the table's real views. startTable begins
 * the battle, seats two heroes, lays out the player's own hand and the stack, and returns the
 * handles; the test then moves cards, taps one and confirms it. Decisions end in mocked answers,
 * so nothing on the table moves until the script itself moves it.
 */
import { expect, test, vi } from 'vitest'
import { ownHand } from '#battle/hand/cards/ownHand.pieces'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import hero from '#battle/seats/hero/hero.layout'
import type { Answers } from '#battle/state/Answers'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { StackCardArea } from '#battle/table/StackCardArea'
import { GameCore } from '#core/GameCore'
import { Align, Node, scenes } from '#engine'
import { gameconf } from '#schema/messages'
import { startWidgets } from '#test/widgets'
import { beginBattle, makeCard, moveCards, takeSeat, zoneOf } from './scriptedBattle'

const { CZTHand, CZTStack } = gameconf.CardZoneType
/** Templates of the card table */
const [attack, dew] = [78, 13]

/** A table without a connection; `answers` remembers what the player decides. */
async function startTable() {
  const world = await startWidgets(undefined, { touch: true })
  const answers = { useCard: vi.fn(), useSpell: vi.fn(), cancel: vi.fn() }
  // beginBattle clears BattleMgr first, so whatever the test puts there, such as cardMoveNode and
  // the roles, has to follow it.
  beginBattle(answers as unknown as Answers)
  BattleMgr.cardMoveNode = scenes.root.addChild(new Node('cardMove'))
  // Only the seat with the user's own id becomes the player's. The negative ids still give
  // positive zones, because zoneOf takes the absolute value: -1 yields 100 plus the type, -2
  // yields 200 plus the type.
  const self = takeSeat(-1, 1, GameCore.myUserData.userId)
  const enemy = takeSeat(-2, 2, 0)
  for (const [i, role] of [self, enemy].entries()) {
    const seat = scenes.root.addChild(Object.assign(hero(), { x: 500, y: 200 - 400 * i }))
    seat.need(HeroCardComp).roleId = role.id
    role.hero_id = 13
  }
  const { nodes, operateArea, buttonbarArea, equipSelf, spellArea } = ownHand()
  for (const node of nodes) scenes.root.addChild(node)
  operateArea.node.get(Align)!.enabled = false
  Object.assign(operateArea.node, { x: 0, y: -300, width: 1000 })
  spellArea.follow(self)
  operateArea.initEvent(self)
  equipSelf.roleId = self.id
  const stack = Object.assign(new Node('stack'), { width: 760 })
  scenes.root.addChild(stack).add(StackCardArea).initZoneEvent(0, zoneOf(CZTStack), 0)
  world.steps(2)
  return { world, answers, self, enemy, operateArea, buttonbarArea, stack }
}

test('a script deals to both seats, and the player plays a card without a server', async () => {
  const { world, answers, self, enemy, operateArea, buttonbarArea, stack } = await startTable()
  const cards = [makeCard(dew, { suit: 1, num: 9 }), makeCard(attack, { suit: 2, num: 4 })]
  moveCards(cards, zoneOf(CZTHand, self), { x: 0, y: 300 })
  moveCards([makeCard(attack)], zoneOf(CZTHand, enemy))
  world.advance(1)
  // The enemy's card raises his count alone; operateArea holds views for the player's two cards
  // and no more.
  expect([operateArea.cardComps.length, self.pubCardCount, enemy.pubCardCount]).toEqual([2, 2, 1])

  // Wounded before the turn starts, so that the card played below has a use on the hero himself.
  Object.assign(self, { maxHp: 20, hp: 5 })
  BattleMgr.startActive()
  world.steps(1)
  world.tap(operateArea.getCardById(cards[0]!.id)!.node)
  world.tap(buttonbarArea.confirm.node)
  expect(answers.useCard).toHaveBeenCalledWith(cards[0]!.id, cards[0]!.spellId, [self.id], 0)

  // The mocked useCard answers nothing, so the card would stay in the hand without this move.
  moveCards([cards[0]!], zoneOf(CZTStack))
  world.advance(1)
  // Children without a CardComp yield an empty array, which flatMap drops.
  const played = stack.children.flatMap(node => node.get(CardComp)?.cardId ?? [])
  expect([operateArea.cardComps.length, self.pubCardCount, played]).toEqual([1, 1, [cards[0]!.id]])
})
