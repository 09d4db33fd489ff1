/*
 * Takes tiles from GameCore's pool, gives them a card id and checks what their nodes then show.
 * Most checks go through the setters that lists use, since one assignment to cardId renews name,
 * frame, requirements, art and ownership together. The running battle, the player's cards, the
 * server's clock and the pool are shared by the tests, and the hook after each test resets the
 * battle and the pool. Where a result appears only after some frames, the test advances the world
 * that startWidgets returns.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { runningBattle } from '#core/runningBattle'
import { Button, Opacity, scenes } from '#engine'
import { gamedef } from '#schema/messages'
import { startWidgets } from '#test/widgets'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuildCardComp } from './BuildCardComp'
import { CardAttributeComp } from './CardAttributeComp'

afterEach(() => {
  runningBattle.current = null
  GameCore.clearCardPool()
})

/**
 * Not yet in the scene, so a card id that is set on it leaves the art unloaded.
 */
const view = () => GameCore.getBuildCardNode()!.need(BuildCardComp)
/**
 * Joins the scene before it gets a card, so the art is loaded as soon as the id is set.
 */
const shown = () => scenes.root.addChild(view().node).need(BuildCardComp)
/** It asks for strength 5, and there is a moving form of it. */
const spear = 1002
const movingSpear = 91002
const plain = 1007

test('the requirements are those of the card that is shown last', async () => {
  await startWidgets()
  const card = shown()
  card.cardId = spear
  // No clear comes between the two ids. The column is emptied before it is filled, so the one
  // badge left sits at the top place, 50, and not below those of the spear.
  card.cardId = 1050
  expect(card.buildComp.children.map(badge => [badge.y, badge.get(CardAttributeComp)?.icon.picture])).toEqual([
    [50, 'base/card/attri_1'],
  ])
  card.cardId = plain
  expect(card.buildComp.children).toEqual([])
})

// Having exactly enough counts as enough: 5 > 4 gives the red digits, while 5 > 5 is false and
// gives the green ones.
test.each([
  [4, 'r'],
  [5, 'g'],
])('with strength %i the digits of a requirement of 5 are "%s"', async (strength, ink) => {
  const world = await startWidgets()
  // The hero id must not be 0, because a seat without a hero is not compared at all.
  const selfRole = { hero_id: 1, strength, intellect: 0, speed: 0, isPreFaceUp: () => false }
  // Must stand before the card id is set, as a badge compares itself with the running battle while
  // it is being made.
  runningBattle.current = { selfRole, isDuijue: true, getCardJinZhiBuffRemain: () => 0 }
  shown().cardId = spear
  world.advance(0.1)
  const digit = world.need('requirements').find('digit_0')!
  expect(digit.components.map(part => (part as { picture?: string }).picture)).toEqual([`base/card/attri_${ink}_5`])
})

test('a moving card hides its still picture, and gives way to a still card', async () => {
  const world = await startWidgets()
  const card = shown()
  card.cardId = movingSpear
  world.advance(0.1)
  expect([card.img.node.active, world.find('runtimespine')?.shown]).toEqual([false, true])
  // The same view changes from a moving card to a still one, so the figure must be stopped and
  // removed, or it would lie over the picture.
  card.cardId = spear
  world.advance(0.1)
  expect([card.img.node.active, world.find('runtimespine')]).toEqual([true, null])
})

test('a card filled before its list opens draws its art when it is shown', async () => {
  await startWidgets()
  const card = view()
  card.cardId = plain
  expect(card.cardImg.resName).toBe('')
  // Entering the scene enables the view, which finds its art not yet drawn and loads it now.
  scenes.root.addChild(card.node)
  expect(card.cardImg.resName).toBe(`card/${CardDataMgr.GetBuildCardData(plain)?.TemplateId}`)
})

test('ownership follows the player, until the card is put away', async () => {
  await startWidgets()
  const card = shown()
  card.cardId = plain
  expect(card.isOwn).toBe(false)
  UserDataMgr.buildCardData.addBuildcards([{ card_id: plain, count: 1, expire_time: 0 } as never])
  expect([card.isOwn, card.node.find('notOwned')?.active]).toEqual([true, false])
  // The next change finds the node inactive: the view only notes that it is behind and stops
  // listening, so isOwn stays true until the node is active again.
  card.node.active = false // out of its list's view
  UserDataMgr.buildCardData.deleteBuildcards([plain])
  expect(card.isOwn).toBe(true)
  card.node.active = true
  expect(card.isOwn).toBe(false)
  // Shows that the view listens again after it has caught up, and did not just read the cards
  // once.
  UserDataMgr.buildCardData.addBuildcards([{ card_id: plain, count: 1, expire_time: 0 } as never])
  expect(card.isOwn).toBe(true)
  GameCore.returnBuildCardNode(card.node)
  UserDataMgr.buildCardData.deleteBuildcards([plain])
  expect(card.isOwn).toBe(true)
})

test('a lent card counts down until it becomes his own', async () => {
  await startWidgets()
  const card = shown()
  const own = (expire_time: number) =>
    UserDataMgr.buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: plain, count: 1, expire_time })])
  // The end is a point on the server's clock, in seconds. 5000 seconds are 1 hour and 23 minutes,
  // of which only the hour is shown; 4990 seconds later 10 are left.
  own(GameCore.serverTimeStamp + 5000)
  card.cardId = plain
  expect(card.countdownLabel.countdownLabel.text).toBe('1小时')
  GameCore.serverTimeStamp += 4990
  GameCore.emit(GameCore.SECOND_TICK)
  expect(card.countdownLabel.countdownLabel.text).toBe('10秒')
  // An end of 0 means that the card has no time limit, so the countdown goes.
  own(0)
  expect(card.countdownLabel.node.active).toBe(false)
})

test('a view belongs to one owner; one that became a button is not used again', async () => {
  await startWidgets()
  const [card, pressed] = [shown(), shown()]
  pressed.node.add(Button)
  // The first card is returned twice but may be handed out only once, or two lists would share a
  // node. The pressed one carries a Button and is not taken back.
  for (const { node } of [card, card, pressed]) GameCore.returnBuildCardNode(node)
  const next = [view(), view()]
  expect(next[0]).toBe(card)
  expect([card, pressed]).not.toContain(next[1])
})

test('a view that burnt away is whole again when it is used again', async () => {
  await startWidgets()
  const card = shown()
  card.cardId = plain
  card.isUsed = true
  // Hides all children but the art, so the next user depends on the view being reset.
  card.prepareBurn()
  expect(card.over.active).toBe(false)
  GameCore.returnBuildCardNode(card.node)
  const again = shown()
  expect(again).toBe(card)
  expect([again.over.active, again.usedNode.active, again.cardName.text]).toEqual([true, false, ''])
  again.cardId = plain
  expect(again.img.node.active).toBe(true)
})

test("a card's information starts from its tile; without a card there is none", async () => {
  await startWidgets()
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const card = shown()
  card.node.x = 70
  // No template belongs to this id, so there is nothing to open a window for.
  card.cardId = 5
  card.showCardInfoWin()
  expect(open).not.toHaveBeenCalled()
  card.cardId = movingSpear
  card.showCardInfoWin()
  const tmplId = CardDataMgr.GetBuildCardData(movingSpear)?.TemplateId
  const param = { tmplId, isDynamic: true, enableOwnStatu: true }
  expect(open).toHaveBeenCalledWith(WinMgr.CARDINFO, 0, param, null, false, { x: 70, y: 0 }, scenes.root, 154)
})

test('a card that is used again brightens under the pointer', async () => {
  const world = await startWidgets()
  const first = shown()
  first.cardId = spear
  first.recover()
  const again = shown()
  expect(again).toBe(first)
  // The card must be owned, and its id set, before the glow is switched on: the light is chosen at
  // that moment from both.
  UserDataMgr.buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: spear })])
  // Setting the id also makes the view follow the pointer again, which the hover below needs.
  again.cardId = spear
  again.isPlayAnimation = true
  const glow = () => again.quailtyCardNode?.get(Opacity)?.value ?? 0
  const calm = glow()
  world.hover(again.node)
  expect(glow()).toBeGreaterThan(calm)
})
