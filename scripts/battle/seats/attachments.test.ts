/*
 * Tests what hangs on a hero's seat: the countdown, equipment, judge cards, buffs and their tips,
 * the hand that a judge sees, and the guesses about hidden heroes. Most tests start a table with
 * startSeats, send it moves or buff messages or change a role directly, and then read the nodes of
 * the seat. Time passes only through world.advance, so counting and layout can be checked at exact
 * moments.
 */
import { expect, test, vi } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardMoveData } from '#battle/state/cards/CardMoveData'
import { RoleData } from '#battle/state/roles/RoleData'
import { CardComp } from '#battle/table/card/CardComp'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { GameCore } from '#core/GameCore'
import { node, Sprite, scenes, Touch } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import { modes } from '#test/battles/battle'
import { startSeats } from '#test/battles/seats'
import { GuidePromptComp } from '#ui/guide/GuidePromptComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { HandCardRefereeView } from './attachments/HandCardRefereeView'
import { TimeBarSmall } from './attachments/TimeBarSmall'
import { EquipCardOtherComp } from './equip/EquipCardOtherComp'
import { HeroCardComp } from './hero/HeroCardComp'
import hero from './hero/hero.layout'
import { BuffComp } from './icons/BuffComp'
import { BuffTips } from './icons/BuffTips'

const { CZTEquip } = gameconf.CardZoneType
const [lightning, bow, spear, mirror, box] = [10, 14, 16, 23, 28]

test('a countdown shrinks evenly and hides itself', async () => {
  const { role, card, world } = await startSeats()
  const bar = card(2).node.getDeep(TimeBarSmall)!
  const { width } = bar.progress
  role(2).startWait(10)
  // After 2.5 of 10 seconds three quarters of the strip are left. The next step brings the sum to
  // 10.1, just past the end, where update hides the bar.
  world.advance(2.5)
  expect(bar.progress.width / width).toBeCloseTo(0.75, 1)
  world.advance(7.6)
  expect(bar.node.active).toBe(false)
})

test('equipment is listed by its kind; cards fly to the seat and from it', async () => {
  const table = await startSeats()
  const { deal, role, card, move, layer } = table
  BattleMgr.cardsMoveFromPos = [CardMoveData.create()]
  const zone = role(2).getZoneIdByType(CZTEquip)
  /** From top to bottom */
  const shown = () => {
    // The list is sorted by height, so the order of the children plays no part in the result.
    const entries = card(2)
      .node.find('equipment')!
      .children.toSorted((one, other) => other.y - one.y)
    return entries.map(entry => [entry.need(EquipCardOtherComp).card!.tmplId, Math.abs(entry.y)])
  }
  // Put on in the reverse of the expected order, which shows that the kind decides the place and
  // not the time of arrival.
  const worn = [box, mirror, spear].map(template => deal(template, { role: 2, zone: CZTEquip }))
  for (const one of worn) move('to', zone, { cards: [one] as never })
  expect(shown()).toEqual([
    [spear, 9],
    [mirror, 25],
    [box, 41],
  ])
  // The gap stays open: without the spear the mirror is still at 25 and the box at 41.
  move('from', zone, { cards: [worn[2]] as never })
  expect(shown()).toEqual([
    [mirror, 25],
    [box, 41],
  ])
  // The middle of the seat in the coordinates of the flight layer. Both ends match it, since cards
  // have by now flown to the seat and away from it.
  const seat = layer.pointFrom(card(2).node, 0, 0)
  expect([table.flight!.toPos, table.flight!.fromPos]).toEqual([seat, seat])
})

// Expected are the cool-down mark, its text and the mark for remaining turns. A cool-down of 12
// exceeds 9 and loses its number. During a cool-down the setter returns before it touches
// remainNode, so the false in the first two rows is the state the prefab starts with.
test.each([
  ['cools down for long', { cd: 12, existRemainTurn: -1 }, [true, '', false]],
  ['cools down', { cd: 3, existRemainTurn: -1 }, [true, '3', false]],
  ['breaks in two turns', { cd: 0, existRemainTurn: 2 }, [false, '0', true]],
  ['is plain', { cd: 0, existRemainTurn: -1 }, [false, '0', false]],
])('equipment that %s', async (_, spell, expected) => {
  const { deal } = await startSeats()
  const entry = createPrefabNode('prefabs/game/equipCardOther')!.need(EquipCardOtherComp)
  const card = deal(bow, { role: 2, zone: CZTEquip })
  // defineProperty puts the value on the spell itself, which works even where the class offers
  // just a getter. It has to happen before the card is set, because the setter reads the spell at
  // once.
  for (const [name, value] of Object.entries(spell)) Object.defineProperty(card.spell, name, { value })
  entry.card = card
  expect([entry.cdNode.active, entry.cdLabel.text, entry.remainNode.active]).toEqual(expected)
})

test('the judge card that came last stands first, and all fly from the row', async () => {
  const table = await startSeats()
  const { deal, role, card, move, layer } = table
  const row = card(2).node.find('buffArea')!
  const [first, second] = [deal(lightning), deal(bow)]
  // One message for each card, so that there is a first and a last arrival.
  for (const one of [first, second]) move('to', role(2).judgeZoneId, { cards: [one] as never })
  const pictures = row.children.map(icon => icon.need(Sprite).picture)
  expect(pictures).toEqual([`battle/hero/judge_${second!.spellId}`, `battle/hero/judge_${first!.spellId}`])
  move('from', role(2).judgeZoneId, { cards: [first] as never })
  expect(row.children.length).toBe(1)
  // The row's position counts within its parent, so it is the parent from which the point is
  // converted.
  expect(table.flight!.fromPos).toEqual(layer.pointFrom(row.parent!, row.x, row.y))
})

test('a buff keeps its icon while its number changes, and waits in grey', async () => {
  const { buff, card } = await startSeats()
  const icons = () =>
    card(2)
      .node.find('buffArea')!
      .children.map(icon => icon.need(BuffComp))
  buff(44, { id: 5, role_id: 2, stack: 2, wait_turn: 1 })
  expect(icons().map(({ icon }) => icon.grey)).toEqual([true])
  // The same id without wait_turn: the one icon stays, loses its grey and shows the stack of 3. A
  // second icon would make the list longer and fail the check.
  buff(44, { id: 5, role_id: 2, stack: 3 })
  expect(icons().map(({ icon, buff: shown }) => [icon.grey, shown?.stack])).toEqual([[false, 3]])
  buff(44, { id: 5, role_id: 2, type: logicmsg.CNotifyRoleBuffEffect.UpdateType.REMOVE })
  expect(icons()).toEqual([])
})

// The columns are the stored value, whether the game runs natively, and whether the guide prompt
// is expected.
test.each([
  ['for the first time', 0, false, true],
  ['after that', 1, false, false],
  ['on a phone', 0, true, false],
])('a buff is explained or not %s', async (_, read, isNative, expected) => {
  const { buff, card } = await startSeats()
  // Each key read from storage gives this value, so the test does not depend on the key's name.
  vi.spyOn(LocalDataMgr, 'getStorageValue').mockReturnValue(read)
  vi.spyOn(GameCore, 'isNative', 'get').mockReturnValue(isNative)
  buff(44, { id: 5, role_id: 2 })
  const [icon] = card(2).node.find('buffArea')!.children
  expect(icon!.get(GuidePromptComp) !== null).toBe(expected)
})

test('on a phone whoever reads what has an effect on a hero does not choose him', async () => {
  const { buff, card, role, world } = await startSeats({ touch: true })
  // Returning null keeps a real window from opening; only the calls are counted.
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  buff(44, { id: 5, role_id: 2 })
  // With a spell under way a tap on the seat could choose the hero as its target. Without it, the
  // zero for role.tap below would prove little.
  BattleMgr.startSpellOperate(role(1).getSpell(SpellIds.JINGONG_SCENE)!)
  const tapped = vi.spyOn(role(2), 'tap')
  world.tap(card(2).node.find('buffArea')!)
  expect([open.mock.calls.length, tapped.mock.calls.length]).toEqual([1, 0])
})

test('a buff that only harms the less clever hides while it has no effect', async () => {
  const { buff, card, role } = await startSeats()
  // The caster has 5. Against 7 the buff hides its icon, against 4 it shows it, and the change of
  // the role's value is enough, without another buff message.
  role(1).intellect = 5
  role(2).intellect = 7
  buff(18, { id: 5, role_id: 2, caster_id: 1 })
  const [icon] = card(2).node.find('buffArea')!.children
  expect(icon!.active).toBe(false)
  role(2).intellect = 4
  expect(icon!.active).toBe(true)
})

// A wait of one turn is worded as the next turn, a longer one with its number. The mark is a set
// of bits, so the duration is given together with the bit at MARK_DURATION.
test.each([
  [{ buff_id: 1, wait_turn: 1 }, '下回合【无法连击】'],
  [{ buff_id: 1, wait_turn: 3 }, '3回合后【无法连击】'],
  [{ buff_id: 1, mark: 1 << logicmsg.CNotifyRoleBuffEffect.Mark.MARK_DURATION, duration: 2 }, '剩余回合：2'],
  [{ buff_id: 1, caster_id: 2 }, '来源：'],
])('the tip of buff %o tells "%s"', async (buff, text) => {
  await startSeats()
  const tip = scenes.root.addChild(createPrefabNode('prefabs/tips/BuffTips')!).need(BuffTips)
  tip.show(new logicmsg.CNotifyRoleBuffEffect(buff))
  expect(tip.desc.plain).toContain(text)
  // The text hangs below the top edge, so its y is negative: a text 60 high at -20 gives 60 + 20 +
  // 10 = 90, with 10 as the lower margin.
  expect(tip.node.height).toBe(tip.desc.node.height - tip.desc.node.y + 10)
})

test('the judge sees a hand from the seat outwards; the pointed card takes its full width', async () => {
  const { role, deal, world } = await startSeats()
  const view = scenes.root.addChild(node('hand', { w: 300 })).add(HandCardRefereeView)
  // The ids must be in the hand before the role is set, because the setter builds views from those
  // it finds there.
  role(2).handCardIds.push(...[78, 79, 78, 79].map(template => deal(template, { role: 2 }).id))
  view.role = role(2)
  world.advance(0.3)
  const cards = view.node.children.map(child => child.need(CardComp))
  const { width } = cards[0]!
  // Four cards have three steps between them. If a card were 120 wide, the step would be (300 -
  // 120) / 3 = 60 and the places 0, -60, -120 and -180.
  const step = (300 - width) / 3
  const places = () => cards.map(card => Math.round(card.node.x - cards[0]!.node.x))
  // The first place is computed as -0, which toEqual tells apart from 0; the fallback turns it
  // into 0.
  expect(places()).toEqual([0, 1, 2, 3].map(i => Math.round(-i * step) || 0))
  cards[1]!.node.emit('mouse-enter', new Touch())
  world.advance(0.3)
  // The pointed card is the second, at -step, so the third moves a full width beyond it: -60 - 120
  // = -180 with the numbers above.
  expect(places()[2]).toBe(Math.round(-step - width))
  role(2).updateHandCard([{ id: cards[0]!.cardId }], true)
  expect(view.node.children.length).toBe(3)
})

test('forces are noted for each hidden seat; the touch that opens the bar does not close it', async () => {
  const { role, card, world } = await startSeats({ mode: modes.boss, seats: 3, heroId: 0 })
  const marks = (id: number) => card(id).node.find('forceFilter')!
  world.tap(marks(2))
  world.tap('guess_4')
  const picture = (id: number) => marks(id).child('filter_force_4')!.need(Sprite).picture
  // A tap on a force rules it out: the role no longer counts it as a guess and the seat shows its
  // dis picture.
  expect([role(2).hasGuessForce(4), picture(2)]).toEqual([false, 'battle/hero/filter_force_dis_4'])
  expect(world.find('forceFilterBar')).toBeNull()
  world.tap(marks(2))
  expect(world.need('guess_4').need(Sprite).grey).toBe(true)
  // Opened for another seat, the bar shows that seat's own notes, where force 4 is still possible.
  world.tap(marks(3))
  expect(world.need('guess_4').need(Sprite).grey).toBe(false)
})

test('what was noted of a hidden hero stands there after a lost line, and not in the next battle', async () => {
  await startSeats({ mode: modes.boss, seats: 3, heroId: 0 })
  // Builds role and seat anew under the given game id, as after a reconnect, and returns the
  // picture of force 4.
  const marksIn = (gameId: bigint) => {
    BattleMgr.instance!.gameId = gameId
    BattleMgr.addRole(RoleData.create({ id: 2, seat: 2, user_id: 8 }))
    const seat = scenes.root.addChild(hero())
    seat.need(HeroCardComp).roleId = 2
    return seat.find('forceFilter')!.child('filter_force_4')!.need(Sprite).picture
  }
  marksIn(5n)
  BattleMgr.getRoleById(2)!.removeGuessForce(4)
  // Game 5 finds the note again although its role is a new object; game 6 starts with all forces
  // open.
  expect([marksIn(5n), marksIn(6n)]).toEqual(['battle/hero/filter_force_dis_4', 'battle/hero/filter_force_4'])
})

test('an identity is guessed until it is known', async () => {
  const { role, card, world } = await startSeats({ mode: modes.identity, seats: 3 })
  const picture = () => card(2).figureNode!.need(Sprite).picture
  world.tap(card(2).figureNode!)
  world.tap('guess_4')
  expect(picture()).toBe('battle/hero/hero_figure_4')
  // Once the figure is known, it replaces the guess and a tap opens no bar.
  role(2).figure = 2
  world.tap(card(2).figureNode!)
  expect([picture(), world.find('forceFilterBar')]).toEqual(['battle/hero/hero_figure_2', null])
})
