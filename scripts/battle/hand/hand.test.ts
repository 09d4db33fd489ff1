/*
 * Plays the player's side of the table by taps and drags, and checks what the hand, skills,
 * equipment and button bar show and what is sent to the server. startHand builds the parts and
 * joins them to one battle. Cards are first dealt into the battle state and then announced to the
 * hand by draw; startActive or startSpellOperate opens a choice that taps can fill. The choice
 * lives in BattleMgr, where the tests read it back. Time passes only when a test moves it, and
 * answers of the server are played in through GameSocket.
 */
import { expect, test, vi } from 'vitest'
import { Asks } from '#battle/notices/Asks'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import type { CardComp } from '#battle/table/card/CardComp'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, input, Label, Node, Skeleton, scenes, view } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, logicmsg } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { GameSocket } from '#test/players/gameSocket'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { ownHand } from './cards/ownHand.pieces'
import { AskDyingHelp } from './choices/AskDyingHelp'
import { SpellComp } from './spells/SpellComp'

const { CZTEquip } = gameconf.CardZoneType
const { CSTDiamond, CSTSpade } = gameconf.CardSuitType
/** Templates of the card table */
const attack = 78
const defence = 79
const destroy = 7
const strength = 4
const heal = 13
const bow = 14
const dew = 316
const stop = 166
const thunderBelt = 324
/** A skill that has an effect near death */
const lotus = 200113
/** One that is offered when it can be used */
const thunder = 200023

/**
 * Without options this is a duel of two, played by touch. The parts are in the scene and have had
 * one step before they are bound to the player, his equipment zone and his skills.
 */
async function startHand({ touch = true, mode = modes.duel, seats = 2 } = {}) {
  const world = await startWidgets(undefined, { touch })
  const battle = await startBattle({ mode, seats })
  const layer = scenes.root.addChild(new Node('cardMove'))
  BattleMgr.cardMoveNode = layer
  const parts = ownHand()
  for (const node of parts.nodes) scenes.root.addChild(node)
  const hand = parts.operateArea
  // Alignment would move the hand again; the places expected below rest on a width of 1000 with
  // the middle at 0.
  hand.node.get(Align)!.enabled = false
  Object.assign(hand.node, { x: 0, y: -300, width: 1000 })
  world.steps(1)
  hand.initEvent(battle.self)
  parts.equipSelf.roleId = battle.self.id
  parts.spellArea.follow(battle.self)
  /** They come to the hand together. */
  const draw = (...cards: Card[]) => {
    // deal puts a card into the battle state; this event brings it into the hand. It carries no
    // move, just the ids.
    const { handZoneId } = battle.self
    BattleMgr.emit(
      `to${handZoneId}`,
      null,
      cards.map(({ id }) => id),
    )
    // Enough frames for the cards to come to rest, so that places can be compared afterwards.
    world.steps(12)
    return cards
  }
  // From left to right, as the views are kept by the hand.
  const order = () => hand.cardComps.map(({ card }) => card!.id)
  return { ...parts, ...battle, world, hand, draw, order }
}

/**
 * Rounded, since the places need not be whole numbers.
 */
const xs = (cards: readonly CardComp[]) => cards.map(({ node }) => Math.round(node.x))

test('cards lie side by side in the middle, and over each other when there are many', async () => {
  const { hand, deal, draw, world } = await startHand()
  const [only] = draw(deal(attack))
  expect(xs(hand.cardComps)).toEqual([0])
  only!.selected = true
  // The layout is worked out again when it is marked; the selected card then stands 30 higher than
  // the rest.
  hand.layoutmarkDirty = true
  world.steps(12)
  expect(hand.cardComps[0]!.node.y).toBe(30)
  draw(...Array.from({ length: 7 }, () => deal(attack)))
  // Eight cards now, with the first one. The outer two are 846 apart, about 121 for each of the
  // seven steps.
  expect([xs(hand.cardComps).at(0), xs(hand.cardComps).at(-1)]).toEqual([-423, 423])
})

test('a full hand keeps to its room when the window changes', async () => {
  const { hand, deal, draw, world } = await startHand()
  draw(...Array.from({ length: 8 }, () => deal(attack)))
  // The room is 300 narrower, 150 on each side, so the outer cards go from 423 to 273 and keep the
  // same distance of 77 to the edge.
  hand.node.width = 700
  view.fit(1600, 1200)
  world.steps(12)
  expect([xs(hand.cardComps).at(0), xs(hand.cardComps).at(-1)]).toEqual([-273, 273])
})

test('who hides cannot show himself before it is his turn', async () => {
  const { self, spellArea } = await startHand()
  self.isFaceDown = true
  // Turning the face up is a skill too, and it is offered once free play begins.
  expect(spellArea.activatedSpell).toBeNull()
  BattleMgr.startActive()
  expect(spellArea.activatedSpell?.spellId).toBe(SpellIds.FACEUP)
})

test.each([
  [3, [200, 124, 48]],
  [5, [260, 207, 154, 101, 48]],
])('%i skills stand one above the other, below the seat at the edge', async (count, heights) => {
  const { spellArea } = await startHand()
  spellArea.initSpell([200024, 200023, 200099, 200098, 200116].slice(0, count).map(id => SpellMaps.createSpell(id)))
  // The lowest stays at 48 and the steps shrink with the count: 76 for three skills, 53 for five.
  // With the wide step five would reach up to 352.
  expect(spellArea.spells.map(({ y }) => y)).toEqual(heights)
})

test('a skill is coloured while it has an effect for the player, whatever becomes of a foe with the same one', async () => {
  const { self, spellArea, deal } = await startHand()
  const foe = BattleMgr.getRoleById(2)!
  // Both have the same skills, so a button that listened to the wrong role would show here.
  for (const role of [self, foe]) for (const skill of [SpellIds.KUANGNU, lotus]) role.addSpell(skill)
  const coloured = () =>
    [SpellIds.KUANGNU, lotus].map(id => {
      const button = spellArea.spells.map(node => node.need(SpellComp)).find(({ spellId }) => spellId === id)
      // The grey of the background is what tells a skill without effect from a coloured one.
      return !button!.bgSp.grey
    })
  Object.assign(self, { intellect: 3, hp: 12 })
  expect(coloured()).toEqual([false, false])
  // The foe now meets both conditions, and the player's buttons must stay grey.
  Object.assign(foe, { intellect: 2, hp: 11 })
  expect(coloured()).toEqual([false, false])
  // At 2 and 11 the player meets them himself.
  Object.assign(self, { intellect: 2, hp: 11 })
  expect(coloured()).toEqual([true, true])
  // With this card worn the first skill keeps its colour at an intellect of 3, while the other
  // goes grey again at 12 hp.
  deal(thunderBelt, { zone: CZTEquip })
  Object.assign(self, { intellect: 3, hp: 12 })
  expect(coloured()).toEqual([true, false])
})

test('public cards stay before build cards: the first ones each to the left, later ones behind the last', async () => {
  const { deal, draw, order } = await startHand()
  const [a, b, c] = draw(deal(attack), deal(attack), deal(attack))
  // Each of the first three is put on the left, so the one that came first ends on the right.
  expect(order()).toEqual([c!.id, b!.id, a!.id])
  const [build] = draw(deal(bow))
  const [d, e] = draw(deal(defence), deal(defence))
  // The two defences come after the build card, yet stand before it: behind the last public card,
  // in the order of their coming.
  expect(order()).toEqual([c!.id, b!.id, a!.id, d!.id, e!.id, build!.id])
})

test.each([
  [4, [0, 1, 2]],
  [5, [1, 2, 0]],
])('with the mouse, %s pixels to the right end and back leave %j', async (first, places) => {
  // The mouse sorts cards by pulling them sideways, hence no touch here.
  const { hand, deal, draw, order, world } = await startHand({ touch: false })
  draw(deal(attack), deal(attack), deal(attack))
  const before = order()
  const { x, y } = hand.cardComps[0]!.node.toWorld(0, 0)
  input.down(x, y)
  input.move(x + first, y)
  // Four pixels still count as a click and change nothing. From five on the card is being pulled;
  // at 420 it is past the others and becomes the last.
  if (first >= 5) input.move(x + 420, y)
  world.steps(1)
  input.up(x + (first >= 5 ? 420 : first), y)
  world.steps(1)
  expect(order()).toEqual(places.map(place => before[place]))
})

test('while a card is pulled about, the others close the gap', async () => {
  const { hand, deal, draw, world } = await startHand({ touch: false })
  draw(...Array.from({ length: 8 }, () => deal(attack)))
  const [first, ...others] = hand.cardComps
  // The eight places before anything is pulled.
  const free = xs(hand.cardComps)
  const { x, y } = first!.node.toWorld(0, 0)
  input.down(x, y)
  // In small steps with a frame after each, so that the others can move up meanwhile.
  for (let moved = 10; moved <= 150; moved += 10) {
    input.move(x + moved, y)
    world.steps(1)
  }
  // The seven that remain stand on the first seven places; the free one is at the right end.
  expect(xs(others)).toEqual(free.slice(0, -1))
  input.up(x + 150, y)
})

test('in free play a card starts its operation, and a second tap takes it back', async () => {
  const { buttonbarArea, deal, draw, hand, seatCard, world } = await startHand()
  seatCard(2)
  // The foe needs a card, or there would be nobody to choose for this one.
  deal(defence, { role: 2 })
  const [card] = draw(deal(destroy))
  BattleMgr.startActive()
  // The activated card is also counted, because a turn without any usable one ends by itself.
  expect([card!.activated, BattleMgr.activeSpellCount > 0]).toEqual([true, true])
  world.tap(hand.cardComps[0]!.node)
  // The only possible seat is chosen by itself.
  expect([BattleMgr.lastOperateSpell, BattleMgr.selectedRoleIds]).toEqual([card!.spell, [2]])
  expect(buttonbarArea.confirm.interactable).toBe(true)
  world.tap(hand.cardComps[0]!.node)
  // The second tap ends the operation and the selection, but the card can be tapped again at once.
  expect([BattleMgr.lastOperateSpell, card!.selected, card!.activated]).toEqual([null, false, true])
})

test('a card that was played stays so while the answer is on its way', async () => {
  const { buttonbarArea, deal, draw, hand, seatCard, world } = await startHand()
  seatCard(2)
  deal(defence, { role: 2 })
  const [card] = draw(deal(destroy))
  BattleMgr.startActive()
  const tapCard = () => world.tap(hand.cardComps[0]!.node)
  tapCard()
  world.tap(buttonbarArea.confirm.node)
  // Once the answer is sent, neither the button nor a tap on the card may take it back.
  expect(buttonbarArea.cancel.interactable).toBe(false)
  tapCard()
  expect([card!.selected, BattleMgr.lastOperateSpell]).toEqual([true, card!.spell])
  // The server's answer frees the hand, and the same tap now puts the card down.
  GameSocket.last.tell(ProtoBufId.LOGICMSG_CRESPUSECARD)
  tapCard()
  expect([card!.selected, BattleMgr.lastOperateSpell]).toEqual([false, null])
})

test('nobody but a friend is healed, and nobody but an enemy struck, without being pointed at', async () => {
  const { buttonbarArea, deal, draw, hand, role, seatCard, world } = await startHand({
    mode: modes.twoAgainstTwo,
    seats: 4,
  })
  // All four seats need their views, since the choice of a target is looked at for each of them.
  for (const { id } of BattleMgr.roles) seatCard(id)
  const [heals, robs] = draw(deal(heal, { num: 13 }), deal(destroy, { num: 13 }))
  // The spies are set before anything is lit, in the same order as the views, so an index finds
  // the right one.
  const lit = hand.cardComps.map(view => vi.spyOn(view, 'updateComboSpine'))
  // Hurts one role and gives a card to another, then tries both cards in turn. At the end the hp
  // and the card count are put back, so that the second call starts from the same table.
  const offer = (hurt: number, holding: number) => {
    role(hurt).hp--
    deal(defence, { role: holding })
    BattleMgr.startActive()
    // Both cards have the number 13, which may follow a 2. Whether they shine therefore depends on
    // their targets.
    hand.findComboCard({ card_num: 2, no_limit: false })
    const found = [heals!, robs!].map(card => {
      const view = hand.getCardById(card.id)!
      // The last call tells how the light stands now; it is read before the tap can change it.
      const isLit = lit[hand.cardComps.indexOf(view)]!.mock.lastCall?.[0]
      world.tap(view.node)
      const offered = [isLit, [...BattleMgr.selectedRoleIds], buttonbarArea.confirm.interactable]
      // Puts the card down again, so that the next one does not find a seat already chosen.
      world.tap(view.node)
      return offered
    })
    role(hurt).hp++
    role(holding).pubCardCount = 0
    return found
  }
  const [friend, foe] = [2, 3]
  // A hurt foe and a friend with a card: both could be targets by the rules, but the player would
  // have to point at them himself.
  expect(offer(foe, friend)).toEqual([
    [false, [], false],
    [false, [], false],
  ])
  // Now the friend is hurt and the foe holds the card, and each card finds its one sensible target
  // without help.
  expect(offer(friend, foe)).toEqual([
    [true, [friend], true],
    [true, [foe], true],
  ])
})

test('who was chosen by himself stays chosen when the player taps him too, and goes with the second tap', async () => {
  const { deal, draw, hand, role, seatCard, world } = await startHand()
  seatCard(2)
  deal(defence, { role: 2 })
  draw(deal(destroy))
  BattleMgr.startActive()
  world.tap(hand.cardComps[0]!.node)
  // The first tap merely confirms the seat that was suggested; the second one crosses it out.
  const tapped = [1, 2].map(() => {
    role(2).tap()
    return [...BattleMgr.selectedRoleIds]
  })
  expect(tapped).toEqual([[2], []])
})

test.each([true, false])(
  'a card that is pulled onto the table is used, and nobody reads it (touch: %s)',
  async touch => {
    const { deal, draw, hand, seatCard, sent, world } = await startHand({ touch })
    seatCard(2)
    deal(defence, { role: 2 })
    const [card] = draw(deal(destroy))
    BattleMgr.startActive()
    const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
    const view = hand.cardComps[0]!
    const { x, y } = view.node.toWorld(0, 0)
    const pull = (up: number) => {
      input.down(x, y)
      // The finger rests 0.2 seconds at each of three points. Holding a card that long must not
      // open its description once it is being pulled.
      for (const at of [20, 250, up]) {
        input.move(x, y + at)
        world.advance(0.2)
      }
      input.up(x, y + up)
      world.steps(12)
    }
    // Up to 250 and back to the start: the card returns to its place and nothing is chosen.
    pull(0)
    expect([card!.selected, view.node.y, BattleMgr.lastOperateSpell]).toEqual([false, 0, null])
    // Let go at 300 the card is used at once, on the only possible target.
    pull(300)
    expect(sent.at(-1)).toMatchObject({
      name: 'CReqUseCard',
      message: { card_id: card!.id, targets: [{ target_id: 2 }] },
    })
    expect(opened).not.toHaveBeenCalled()
  },
)

test.each([
  ['the system takes the finger away', 0, () => input.cancel()],
  ['it was the right button', 2, () => input.up(0, 0)],
])('a card that is being pulled goes back to the hand, and is not used, when %s', async (_, button, end) => {
  // The right button exists only with the mouse, so touch is on for the first row alone.
  const { deal, draw, hand, seatCard, sent, world } = await startHand({ touch: button === 0 })
  seatCard(2)
  deal(defence, { role: 2 })
  const [card] = draw(deal(destroy))
  BattleMgr.startActive()
  const { node } = hand.cardComps[0]!
  const { x, y } = node.toWorld(0, 0)
  input.down(x, y, button)
  input.move(0, 0)
  // Pulling already starts the operation. The hand lies off the middle of the screen, so a card
  // held there has the opposite of its own height as its place.
  expect([BattleMgr.lastOperateSpell, node.y]).toEqual([card!.spell, -y])
  // From here on only what the end of the pull would send is recorded.
  sent.length = 0
  end()
  world.steps(12)
  expect([sent, card!.selected, BattleMgr.lastOperateSpell, node.y]).toEqual([[], false, null, 0])
})

test('whoever still holds a card in the air when his time is over does not answer the next question with it', async () => {
  const { deal, draw, hand, seatCard, self, sent, world } = await startHand()
  seatCard(2)
  deal(defence, { role: 2 })
  // The first card is held in the air; the second one will be the answer to the question.
  const [card] = draw(deal(destroy), deal(defence))
  BattleMgr.startActive()
  const { node } = hand.getCardById(card!.id)!
  const { x, y } = node.toWorld(0, 0)
  input.down(x, y)
  input.move(0, 0)
  // The time runs out while the finger is still down, and the next question starts before it is
  // lifted.
  BattleMgr.endOperate()
  const scene = self.getSpell(900002)!
  scene.parseAskData([1], 1, 2)
  BattleMgr.startSpellOperate(scene)
  // His defence card is selected for him.
  expect(scene.selectComplete).toBe(true)
  // The answer is complete, so letting go of the old card could send it by mistake. Nothing may be
  // sent, and the card falls back.
  sent.length = 0
  input.up(0, 0)
  world.steps(12)
  expect([sent, node.y]).toEqual([[], 0])
})

test.each([
  ['falls', (role: RoleData) => Object.assign(role, { isDead: true })],
  ['leaves', ({ id }: RoleData) => BattleMgr.deleteRole(id)],
])('who %s while the player aims at him is no target any more', async (_, go) => {
  const { buttonbarArea, deal, draw, hand, role, seatCard, world } = await startHand()
  seatCard(2)
  deal(defence, { role: 2 })
  draw(deal(destroy))
  BattleMgr.startActive()
  world.tap(hand.cardComps[0]!.node)
  expect([BattleMgr.selectedRoleIds, buttonbarArea.confirm.interactable]).toEqual([[2], true])
  // Kept before he goes, because a role that was deleted can no longer be looked up by its seat.
  const target = role(2)
  go(target)
  world.steps(1)
  // The seat is crossed out of the choice, the mark on him goes, and without a target there is
  // nothing to confirm.
  expect([BattleMgr.selectedRoleIds, target.selected, buttonbarArea.confirm.interactable]).toEqual([[], false, false])
})

test('a card that needs nobody takes the place of one that chose a seat, and what it becomes is explained', async () => {
  const { buttonbarArea, deal, draw, hand, seatCard, self, world } = await startHand()
  seatCard(2)
  deal(defence, { role: 2 })
  // Two cards of the same template. Under the skill below the diamond needs a seat and the spade
  // needs none.
  const [steals, strikes] = draw(deal(defence, { suit: CSTDiamond }), deal(defence, { suit: CSTSpade }))
  BattleMgr.startActive()
  BattleMgr.startSpellOperate(self.getSpell(200098)!) // plays cards as their suits say
  world.tap(hand.getCardById(steals!.id)!.node)
  expect(BattleMgr.selectedRoleIds).toEqual([2])
  world.tap(hand.getCardById(strikes!.id)!.node)
  // The seat chosen for the first card must go with it, or it would be sent along as the target of
  // the second.
  expect([BattleMgr.selectedCardIds, BattleMgr.selectedRoleIds]).toEqual([[strikes!.id], []])
  // The bar explains what the spade is played as, not the defence that is printed on it.
  expect(buttonbarArea.briefLabel.text).toContain('2点法术伤害')
})

test.each(['confirm', 'cancel'] as const)(
  'two taps on %s are one answer, however slow the line is, unless the server refuses',
  async button => {
    const { buttonbarArea, self, sent, world } = await startHand()
    const ask = () => {
      const giveCards = self.getSpell(100092)!
      // Each question has its number, and the answer carries it. That is how the requests are told
      // apart at the end.
      BattleMgr.question++
      giveCards.canCancel = true
      giveCards.parseAskData()
      buttonbarArea.timebar.showCountDown(20)
      BattleMgr.startSpellOperate(giveCards)
    }
    const tap = () => world.tap(buttonbarArea[button].node)
    // The type names one of the two keys, which is enough to look up the id of either answer.
    const answer = `LOGICMSG_CRESP${button === 'confirm' ? 'OPERATE' : 'CANCEL'}` as 'LOGICMSG_CRESPCANCEL'
    sent.length = 0
    ask()
    tap()
    world.advance(5)
    // Five seconds without an answer do not switch the button on again, and tapping one that is
    // off throws.
    expect(tap).toThrow('is off')
    expect(sent).toHaveLength(1)
    GameSocket.last.tell(ProtoBufId[answer])
    ask()
    tap()
    // A refusal opens the same question again.
    GameSocket.last.tell(ProtoBufId[answer], { error_code: 1 })
    world.advance(0.5)
    tap()
    // One answer to the first question and two to the second, the later of them after the refusal.
    expect(sent.map(({ message }) => (message as logicmsg.CReqCancel).question)).toEqual([1, 2, 2])
  },
)

test('in free play a skill can be put down that had to answer before', async () => {
  const { buttonbarArea, self, world } = await startHand()
  const skill = self.getSpell(100092)!
  // Left over from a question that had to be answered; in free play it must not bind the player.
  skill.canCancel = false
  BattleMgr.startActive()
  BattleMgr.startSpellOperate(skill)
  world.tap(buttonbarArea.cancel.node)
  // The skill is put down, while the turn itself goes on.
  expect([BattleMgr.lastOperateSpell, BattleMgr.isActive]).toEqual([null, true])
})

test('one card too many gives up the one selected first', async () => {
  const { deal, draw, hand, self, world } = await startHand()
  const [a, b, c] = draw(deal(defence), deal(defence), deal(defence))
  const ask = self.getSpell(1000002)! // discard
  // Exactly two cards are wanted, so a third one is too many.
  ask.cardFilter!.targetCntMin = 2
  ask.cardFilter!.targetCntMax = 2
  BattleMgr.startSpellOperate(ask)
  // New cards are put on the left, so the reversed row begins with the first one drawn. The copy
  // is needed because reverse would turn the hand's own list round.
  for (const { node } of [...hand.cardComps].reverse()) world.tap(node)
  // The third tap pushes out the first card, which must lose its own mark as well as its place in
  // the list.
  expect([BattleMgr.selectedCardIds, a!.selected]).toEqual([[b!.id, c!.id], false])
})

test('who is attacked finds his defence cards selected, if he has enough, and can take them back', async () => {
  const { buttonbarArea, deal, draw, hand, self, world } = await startHand()
  const [first] = draw(deal(defence))
  const scene = self.getSpell(900002)!
  // Ends the last question first and then asks again for two defences, so that each call selects
  // from the hand as it is by then.
  const ask = () => {
    BattleMgr.endOperate()
    scene.parseAskData([2], 1, 2)
    BattleMgr.startSpellOperate(scene)
    return [BattleMgr.selectedCardIds.length, buttonbarArea.confirm.interactable]
  }
  // One defence is not enough for two, and then none is selected rather than a part of the answer.
  expect([ask(), first!.selected]).toEqual([[0, false], false])
  draw(deal(attack), deal(defence), deal(defence))
  // Three defences are held by now, of which two are taken.
  expect(ask()).toEqual([2, true])
  const chosen = hand.cardComps.filter(({ card }) => card!.selected)
  expect(chosen.map(({ card }) => card!.id)).toEqual(BattleMgr.selectedCardIds)
  world.tap(chosen[0]!.node)
  // With one taken back the answer is incomplete and cannot be confirmed.
  expect([BattleMgr.selectedCardIds, buttonbarArea.confirm.interactable]).toEqual([[chosen[1]!.card!.id], false])
  // The first call empties the choice and says so; the second finds nothing left. The question
  // itself stays open.
  const left = [hand.takeBack(), BattleMgr.selectedCardIds.length, hand.takeBack()]
  expect([left, BattleMgr.lastOperateSpell]).toEqual([[true, 0, false], scene])
})

test('who may stop a card finds the first that can do so selected', async () => {
  const { buttonbarArea, deal, draw, hand } = await startHand()
  draw(deal(attack), deal(stop), deal(stop))
  // The notice goes in as if it came from the server, so the whole way from the question to the
  // selection is tried.
  new Asks(new ShownTable().table).onAskCancelCardEffect(
    new logicmsg.CAskCancelCardEffect({ waits: [{ role_id: 1 }], target_id: 1, wait_time: 8 }),
  )
  // The first from the left among the two that can do it; the attack card is passed over.
  const first = hand.cardComps.find(({ card }) => card!.spellId === SpellIds.JINZHI)!
  expect([BattleMgr.selectedCardIds, buttonbarArea.confirm.interactable]).toEqual([[first.card!.id], true])
})

test.each([
  ['may take neither of two skills', 0, true],
  ['has to use one of two skills', logicmsg.CNotifyTriggerSpell.Mark.CAN_NOT_CANCEL, false],
])('who %s sees so', async (_, mark, mayDecline) => {
  const { buttonbarArea, sent, world } = await startHand()
  // Two skills at once lead to a list of options instead of a single question.
  const datas = [SpellIds.WUSUOWEIJU, SpellIds.KUANGNU].map(spell_id => ({ role_id: 1, spell_id, mark }))
  new Asks(new ShownTable().table).onNotifyTriggerSpell(
    new logicmsg.CNotifyTriggerSpell({ wait_role_id: 1, wait_time: 9, datas }),
  )
  // The option to decline is there unless the mark forbids it.
  expect(world.texts(buttonbarArea.multiSelect.name).includes('取消')).toBe(mayDecline)
  if (!mayDecline) return
  sent.length = 0
  // Declining stands last in the list and is answered like a cancel, not like the use of a skill.
  world.tap(buttonbarArea.multiSelect.children.at(-1)!)
  expect(sent.map(({ name }) => name)).toEqual(['CReqCancel'])
})

test('what the mouse rests on tells of a ban and of a mark that come meanwhile', async () => {
  const { hand, deal, draw, buff, self, spellArea, world } = await startHand({
    touch: false,
    mode: modes.boss,
    seats: 3,
  })
  const [spear] = draw(deal(bow))
  // The tip opens before the ban exists, so it has to renew itself while the mouse rests there.
  world.hover(hand.cardComps[0]!.node)
  // The buff names the banned card by its id.
  buff(SpellIds.BUFF_JINZHI, { data: [spear!.id], duration: 2 })
  world.steps(2)
  expect(world.texts('CardTips')).toContain('禁止：2回合后可使用')
  self.isFaceDown = true
  self.addSpell(thunder)
  world.hover(spellArea.spells.find(button => button.need(SpellComp).spellId === thunder)!)
  // While he is hidden the tip invites him to mark the skill beforehand; once that is done the
  // invitation has to go.
  expect(world.texts('CardTips')).toContain('点击可预亮')
  self.addPreFaceUp(thunder)
  world.steps(2)
  expect(world.texts('CardTips')).not.toContain('点击可预亮')
})

test('a dying god is called by his name, and below it by his seat where another one bears it too', async () => {
  const { role, self } = await startHand()
  const asked = [1, 2].map(hero => {
    // With hero 1 the other role bears the same name as the dying one, so the seat is added. With
    // hero 2 the name alone is clear.
    role(2).hero_id = hero
    const help = new AskDyingHelp(null, self.id)
    help.parseAskData([], self.id)
    return [help.promptAsking.includes(`>${self.heroData!.Name}<`), help.cause]
  })
  expect(asked).toEqual([
    [true, '1号位(我)'],
    [true, ''],
  ])
})

test('of two equal cards that save the dying, a sealed one cannot be tapped', async () => {
  const { deal, draw, self } = await startHand()
  const [sealed, free] = draw(deal(dew), deal(dew))
  sealed!.banRemain = 1
  const help = new AskDyingHelp(null, self.id)
  // The question names the skill that both cards have in common, so the ban is the only difference
  // between them.
  help.parseAskData([free!.spellId], 2)
  BattleMgr.startSpellOperate(help)
  expect([sealed!.activated, free!.activated]).toEqual([false, true])
})

// A single attack is hinted while the foe has at most 3 cards, as 3 - 1 is below 3 and 4 - 1 is
// not. Of several, as many as he has cards are hinted, the lowest first: with 2 cards the 2 and
// the 5. With none it is still one.
test.each([
  [3, [9], [9]],
  [4, [9], []],
  [2, [9, 2, 5], [2, 5]],
  [4, [9, 2, 5], [9, 2, 5]],
  [0, [9, 2, 5], [2]],
])('against %i public cards, of the attack cards %j those worth playing are %j', async (others, own, hinted) => {
  const { hand, deal, draw, role } = await startHand()
  draw(...own.map(num => deal(attack, { num })))
  role(2).pubCardCount = others
  const shown = hand.cardComps.filter(view => {
    // The filter drops nothing here: the spy is truthy, so each view is wrapped and kept.
    const lit = vi.spyOn(view, 'updatePromptNode')
    return lit
  })
  BattleMgr.enableCardPrompt = true
  const scene = BattleMgr.selfRole!.getSpell(900002)!
  // The attack is made available with a weight above that of any card, since otherwise the best
  // card would be hinted instead of the attacks.
  vi.spyOn(scene, 'activated', 'get').mockReturnValue(true)
  vi.spyOn(scene, 'operateWeight', 'get').mockReturnValue(9999)
  BattleMgr.startActive()
  // The hints are cleared before they are set, so the last call is the one that counts.
  const lit = shown.filter(view => vi.mocked(view.updatePromptNode).mock.lastCall?.[0] === true)
  expect(lit.map(({ card }) => card!.num).sort()).toEqual([...hinted].sort())
})

/**
 * The paths of the animations in a node and below it. A hidden node gives none, nor does anything
 * within it.
 */
const burning = (node: Node): string[] =>
  node.shown
    ? [...node.components.flatMap(one => (one instanceof Skeleton ? one.path : [])), ...node.children.flatMap(burning)]
    : []

test.each([
  ['strongest', 0, '力量 +2'],
  ['cleverest', 1, '重铸'],
])('a card of strength, for a god who is %s: whether it shines, and what it is best for', async (_, stat, advice) => {
  const { buttonbarArea, hand, deal, draw, self, world } = await startHand()
  BattleMgr.enableCardPrompt = true
  draw(deal(strength))
  // After a lost line the cards are there first.
  self.mainStat = stat
  const [card] = hand.cardComps
  // Strength is attribute 0; for any other one the card is not lit.
  expect(burning(card!.node).includes('battle/zhushuxing/zhushuxing')).toBe(stat === 0)
  BattleMgr.startActive()
  world.tap(card!.node)
  // The option to gain strength needs somebody who gets it, here the player himself.
  self.setSelected(true)
  world.steps(1)
  // Looked up afresh at each call, so the second one sees what has become of the lights.
  const advised = () =>
    buttonbarArea.multiSelect.children
      .filter(option => burning(option).length > 0)
      .map(option => option.getDeep(Label)!.text)
  expect(advised()).toEqual([advice])
  // Switching the hints off puts out the advice that is already on the screen.
  UserDataMgr.settingData.enableOperatePrompt = false
  expect(advised()).toEqual([])
})

// A 9 follows a 5 and a 4 does not, unless any number is allowed. With nothing to shine the bar
// does not speak of a combo either.
test.each([
  [[4, 9], false, [9]],
  [[4, 9], true, [4, 9]],
  [[4], false, []],
])(
  'after a 5, the cards %j with any number allowed: %s, shine as %j and are spoken of',
  async (held, no_limit, shining) => {
    const { buttonbarArea, hand, deal, draw, self } = await startHand()
    draw(...held.map(num => deal(strength, { num })))
    // Set before free play starts, because that is when the cards that may follow are looked for.
    self.comboData = new logicmsg.RoleComboData({ is_open: true, can_combo: true, card_num: 5, no_limit })
    BattleMgr.startActive()
    const lit = hand.cardComps.filter(({ node }) => burning(node).includes('battle/kelianji/kelianji'))
    expect(lit.map(({ card }) => card!.num).sort()).toEqual(shining)
    expect(buttonbarArea.briefLabel.node.active).toBe(shining.length > 0)
  },
)

test('after a 5, who holds only higher cards that never follow reads so', async () => {
  const { buttonbarArea, deal, draw, self } = await startHand()
  // The 4 is too low to follow and so is not named. The other two have high enough numbers but are
  // of a kind that does not continue a combo.
  draw(deal(attack, { num: 12 }), deal(defence, { num: 11 }), deal(strength, { num: 4 }))
  self.comboData = new logicmsg.RoleComboData({ is_open: true, can_combo: true, card_num: 5 })
  BattleMgr.startActive()
  expect(buttonbarArea.briefLabel.text).toBe('【进攻】【防守】不能作为连击牌打出')
})

test('a question ends what the player was choosing: his cards are called by their own names again', async () => {
  const { deal, draw, hand, self, spellArea, world } = await startHand()
  const [card] = draw(deal(destroy, { suit: CSTSpade }))
  self.addSpell(SpellIds.QISHIERBIAN)
  BattleMgr.startActive()
  const skill = spellArea.node.children
    .map(button => button.need(SpellComp))
    .find(({ spell }) => spell?.id === SpellIds.QISHIERBIAN)!
  // Under the skill the spade bears another name in the hand, which shows whether the conversion
  // is still on.
  const isConverted = () => world.texts(hand.node.name).includes('【天罚】')
  world.tap(skill.node)
  world.steps(1)
  expect([skill.selected, isConverted()]).toEqual([true, true])
  const { SPELL } = logicmsg.CAskOperate.OperateType
  // A question about another role's attack comes while the skill is still being filled.
  new Asks(new ShownTable().table).onAskOperate(
    new logicmsg.CAskOperate({ wait_role: [1], spell_id: SpellIds.HENGSAO, spell_caster_id: 2, opt_type: SPELL }),
  )
  // The skill is put down, the name is its own again, and the card did not slip into the answer.
  expect([skill.selected, isConverted(), card!.selected]).toEqual([false, false, false])
})

test('a skill that was taken is not asked about again when the battle has waited for its card', async () => {
  const { buttonbarArea, deal, draw, world } = await startHand()
  draw(deal(defence))
  const asks = new Asks(new ShownTable().table)
  // Offers the same skill under the given question number and tells which operation runs
  // afterwards; undefined means the player is only being asked whether he wants it.
  const offer = (question: number) => {
    BattleMgr.question = question
    const datas = [{ spell_id: 200040 }] // costs a card
    asks.onNotifyTriggerSpell(new logicmsg.CNotifyTriggerSpell({ wait_role_id: 1, wait_time: 9, datas }))
    return BattleMgr.lastOperateSpell?.id
  }
  expect(offer(1)).toBeUndefined()
  // Taking the skill is remembered for question 1.
  world.tap(buttonbarArea.confirm.node)
  BattleMgr.endOperate()
  // Offered again under the same number it goes straight on to choosing the card. Under a new
  // number the player is asked first, as before.
  expect([offer(1), offer(2)]).toEqual([200040, undefined])
})

test('worn equipment is lit while its power is offered, and no longer', async () => {
  const { equipSelf, deal, self, world } = await startHand()
  const card = deal(bow, { zone: CZTEquip })
  // Dealing into the zone does not tell the equipment area; the event does.
  BattleMgr.emit(`to${self.getZoneIdByType(CZTEquip)}`, null, [card.id])
  const isLit = () => {
    // The slot chooses its light in its next update, so a frame has to pass first.
    world.steps(1)
    return burning(equipSelf.weapon.node).length > 0
  }
  expect(isLit()).toBe(false)
  BattleMgr.startTriggerSpell(card.spell!)
  expect(isLit()).toBe(true)
  // The end of the offer must mark the slot again, or its light would stay on.
  BattleMgr.endOperate()
  expect(isLit()).toBe(false)
})

test.each([
  ['duel', true],
  ['twoAgainstTwo', false],
] as const)('whoever switches the hints on in a battle of mode %s gets them: %s', async (mode, isShown) => {
  await startHand({ mode: modes[mode] })
  // The setting is the same in both rows; the mode decides whether it has any effect on the cards.
  UserDataMgr.settingData.enableOperatePrompt = true
  expect(BattleMgr.enableCardPrompt).toBe(isShown)
})

test('with nothing to do the turn ends by itself, unless something else is asked meanwhile', async () => {
  const { buttonbarArea, sent, world } = await startHand()
  const cancels = () => sent.filter(({ name }) => name === 'CReqCancel').length
  // The hand is empty and no skill can be used, so nothing is left to do in this turn.
  BattleMgr.startActive()
  const { confirm, endTurnNode, prompt } = buttonbarArea
  expect([confirm.node.active, endTurnNode.active, prompt.text]).toEqual([
    false,
    false,
    expect.stringContaining('回合将自动结束'),
  ])
  // The turn ends after two seconds: not yet at 1.9, but at 2.1, and with a single request.
  world.advance(1.9)
  expect(cancels()).toBe(0)
  world.advance(0.2)
  expect(cancels()).toBe(1)
  BattleMgr.startActive()
  // A countdown for something else calls the waiting end off, even though it is hidden again at
  // once. The count stays at the one request from before.
  buttonbarArea.timebar.showCountDown(5)
  buttonbarArea.timebar.hide()
  world.advance(3)
  expect(cancels()).toBe(1)
})

test.each([
  [30, { 16: 'blue', 15: 'yellow', 6: 'yellow', 5: 'red' }],
  [8, { 7: 'blue', 5: 'blue', 4: 'red' }],
])('a countdown of %i seconds changes its colour', async (total, colours) => {
  const { buttonbarArea, world } = await startHand()
  const { timebar } = buttonbarArea
  buttonbarArea.node.active = true
  timebar.showCountDown(total)
  let passed = 0
  // Whole numbers as keys are listed in rising order, so they are reversed to follow the time as
  // it runs down.
  for (const [left, colour] of Object.entries(colours).reverse()) {
    // Stops in the middle of the wanted second. Of 30 seconds, 16 are shown after 13.5, and 15
    // after one more. The half keeps small errors of the frames from mattering.
    const seconds = total - Number(left) - 0.5 - passed
    world.advance(seconds)
    passed += seconds
    expect([left, timebar.progressImg.picture]).toEqual([left, `battle/operate/timebar_${colour}`])
  }
})

test('the time to answer stands still while a lesson is read', async () => {
  const { buttonbarArea, world } = await startHand()
  const { timebar } = buttonbarArea
  buttonbarArea.node.active = true
  timebar.showCountDown(9)
  world.advance(1.5)
  BattleMgr.clock.stop()
  world.advance(20)
  BattleMgr.clock.goOn()
  world.advance(1)
  // Only 1.5 and 1 seconds count. Of 9 that leaves 6.5, shown as 6; the 20 seconds of reading are
  // left out.
  expect(timebar.seconds!.text).toBe('6')
})

test('the time to answer runs on while the page is in the background', async () => {
  const { buttonbarArea, world } = await startHand()
  const { timebar } = buttonbarArea
  timebar.showCountDown(15)
  // The clock moves on without a single frame. A countdown that added up its frames would still
  // stand near 15.
  vi.advanceTimersByTime(10_000)
  world.steps(1)
  // Ten seconds and one frame are gone, which leaves a little less than 5.
  expect(timebar.seconds!.text).toBe('4')
  vi.advanceTimersByTime(5000)
  world.steps(1)
  expect(timebar.node.active).toBe(false)
})

test('defences that lie chosen are played when the time is over, but nothing that is tried out in the own turn', async () => {
  const { buttonbarArea, deal, draw, hand, self, sent, world } = await startHand()
  // The strength card is the one tried out; the defence lies ready for the question later on.
  const [, tried] = draw(deal(defence), deal(strength))
  const runOut = () => {
    sent.length = 0
    buttonbarArea.timebar.showCountDown(3)
    world.advance(3.5)
    return sent.map(({ name, message }) => [name, message])
  }
  BattleMgr.startActive()
  world.tap(hand.getCardById(tried!.id)!.node)
  // The choice is complete, yet the end of the time in the own turn sends nothing.
  expect([BattleMgr.lastOperateSpell?.selectComplete, runOut()]).toEqual([true, []])
  const scene = self.getSpell(900002)!
  scene.parseAskData([1], 1, 2)
  BattleMgr.startSpellOperate(scene)
  const [chosen] = BattleMgr.selectedCardIds
  // For a question the selected defence is sent as the answer, just as if it had been confirmed.
  expect(runOut()).toEqual([['CReqOperate', expect.objectContaining({ datas: [chosen] })]])
})

test('nobody plays for the fallen any more', async () => {
  const { hand, self, world } = await startHand()
  hand.isTrusteeShip = true
  const shown = [true, false].map(isDead => {
    // The sign goes while he is dead and comes back with him, without being switched on again.
    self.isDead = isDead
    return world.find('trusteeship') !== null
  })
  expect(shown).toEqual([false, true])
})

test('what the player reads closes with a question, unless the computer answers', async () => {
  const { hand, buttonbarArea } = await startHand()
  const close = vi.spyOn(WinMgr, 'closeAsides')
  const closes = [true, false].map(isEntrusted => {
    hand.isTrusteeShip = isEntrusted
    // Forgets what entrusting itself may have closed, so that only the countdown is judged.
    close.mockClear()
    buttonbarArea.timebar.showCountDown(15)
    return close.mock.calls.length > 0
  })
  expect(closes).toEqual([false, true])
})

test('the sign over the cards tells whether the computer plays, or the battle waits for the player', async () => {
  const { hand, world } = await startHand()
  const told = [false, true].map(isWaiting => {
    // The same switch is used for both signs; whether the clock stands still decides which words
    // appear.
    if (isWaiting) BattleMgr.clock.stop()
    hand.isTrusteeShip = true
    // The point lies well above the cards. Only the sign of a waiting battle reaches that far, so
    // that a tap there is caught as well.
    return [...world.texts('trusteeship'), world.need('trusteeship').contains(0, 400)]
  })
  BattleMgr.clock.goOn()
  // A battle that waits goes on wherever he taps.
  expect(told).toEqual([
    [words_ch.battle_entrusted, false],
    [words_ch.battle_waits, true],
  ])
})

test('who watches has nothing to take back from the computer', async () => {
  const { hand, world } = await startHand()
  // Somebody who watches may see the computer play, but has no hand of his own to take over.
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  hand.isTrusteeShip = true
  expect(world.find('trusteeship')).toBeNull()
})

test('while a window asks, the bar shows the time and nothing of the question before', async () => {
  const { buttonbarArea, deal, draw, world } = await startHand()
  draw(deal(dew))
  BattleMgr.startActive()
  BattleMgr.endOperate()
  // A countdown without an operation, as when a window asks. The prompt and buttons of the free
  // play before must not come back with the bar.
  buttonbarArea.timebar.showCountDown(15)
  world.steps(1)
  // One frame has passed, so a little less than 15 is left, and the rest is rounded down.
  expect(world.texts(buttonbarArea.node.name)).toEqual(['14'])
})

test('equipment shows its rest, and an armour slot can be locked', async () => {
  const { equipSelf, deal, self, buff, world } = await startHand()
  const card = deal(bow, { zone: CZTEquip })
  BattleMgr.emit(`to${self.getZoneIdByType(CZTEquip)}`, null, [card.id])
  const { weapon, armor } = equipSelf
  expect(weapon.card).toBe(card)
  for (const [cd, text, locked] of [
    [9, '9', false],
    [10, '', true],
  ] as const) {
    // Nine is the longest rest shown as a number; from ten on the lock takes its place.
    vi.spyOn(card.spell!, 'cd', 'get').mockReturnValue(cd)
    // A replaced getter announces nothing, so the slot is told by hand to read the rest again.
    BattleMgr.emitSpellData(card.spell!.id, self.id)
    expect([weapon.cdLabel.text, weapon.lockIcon.active]).toEqual([text, locked])
  }
  buff(25)
  world.steps(1)
  // The slot is empty, so this cover comes from the lock and not from the rest of a card.
  expect(armor.cdNode.active).toBe(true)
})

test('a weapon that takes the place of another one stays when that leaves', async () => {
  const { equipSelf, deal, self } = await startHand()
  const zone = self.getZoneIdByType(CZTEquip)
  const [old, next] = [deal(bow, { zone: CZTEquip }), deal(bow, { zone: CZTEquip })]
  // Both arrive before either leaves, so the second takes the slot while the first is still in the
  // list.
  for (const { id } of [old, next]) BattleMgr.emit(`to${zone}`, null, [id])
  BattleMgr.emit(`from${zone}`, new logicmsg.MoveCard({ cards: [{ id: old.id }] }))
  // The old id is gone from the list, but the slot belongs to its successor and is left alone.
  expect([equipSelf.weapon.card, equipSelf.equipedCardIds]).toEqual([next, [next.id]])
  BattleMgr.emit(`from${zone}`, new logicmsg.MoveCard({ cards: [{ id: next.id }] }))
  expect(equipSelf.weapon.card).toBeNull()
})

test('a finger that stays on what the player wears shows the card, and uses nothing', async () => {
  const { equipSelf, deal, self, world } = await startHand()
  const card = deal(bow, { zone: CZTEquip })
  BattleMgr.emit(`to${self.getZoneIdByType(CZTEquip)}`, null, [card.id])
  const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const used = vi.fn()
  // Listens beside the slot itself: a long press must swallow the end of the touch, or the weapon
  // would be used as well.
  equipSelf.weapon.node.on('touch-end', used)
  // No way at all and half a second long, which is a press and not a pull.
  world.drag(equipSelf.weapon.node, 0, 0, 0.5)
  expect([opened.mock.calls.map(([key, , shown]) => [key, shown]), used.mock.calls]).toEqual([
    [[WinMgr.CARDINFO, { tmplId: bow, isDynamic: card.is_dynamic }]],
    [],
  ])
})
