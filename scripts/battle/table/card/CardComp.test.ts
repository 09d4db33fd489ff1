/*
 * Puts single cards on the scene's root and reads back what they show: pictures, positions,
 * running skeletons, calls to open a window. Each test starts the widgets anew and moves time on
 * by hand, with steps for counted frames and advance for seconds, so that slides, shades and long
 * presses can be checked at known moments. Changes are made on the view or on its card, and the
 * latter reach the view through the listeners that init sets.
 */
import { expect, test, vi } from 'vitest'
import { Card } from '#battle/state/cards/Card'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, input, Skeleton, scenes } from '#engine'
import { startWidgets } from '#test/widgets'
import { CardAttributeComp } from '#ui/tiles/cards/CardAttributeComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { CardComp } from './CardComp'

/** It asks for strength 5. */
const bow = 14

/**
 * Every card gets the id 12, which the long press test expects back as instanceCardId. Template 0
 * gives a view without a card.
 */
function shown(template: number, more: Partial<Card> = {}): CardComp {
  const view = scenes.root.addChild(CardComp.createNode()!).need(CardComp)
  view.init(template ? Object.assign(Card.create(12, template), more) : null)
  return view
}

/**
 * Looks only at direct children of the body and leaves out inactive ones, so a mark that is hidden
 * but kept does not count.
 */
const playing = (view: CardComp) =>
  view.body.children.flatMap(({ active, components }) => {
    const skeleton = components.find(one => one instanceof Skeleton)
    return active && skeleton ? `${skeleton.path.split('/').at(-1)} ${skeleton.playing}` : []
  })

test.each([
  ['heart', 1, 9, ['card/suit_1', 'card/r_9']],
  ['spade', 3, 13, ['card/suit_3', 'card/b_13']],
])('a %s shows suit and number in its ink', async (_, suit, num, pictures) => {
  await startWidgets()
  const { cardSuit, cardNum } = shown(78, { suit, num })
  expect([cardSuit.picture, cardNum.picture]).toEqual(pictures)
})

test('a build card shows what it asks for instead, and a hidden one its back', async () => {
  await startWidgets()
  const view = shown(bow)
  expect(view.cardSuit.node.active).toBe(false)
  expect(view.buildComp.children.map(badge => badge.get(CardAttributeComp)?.numLabel.num)).toEqual([5])
  view.isOpen = false
  // The back follows the isBuild flag, not the card: init left it false, so even this build card
  // shows back 1.
  expect([view.cardImg.resName, view.buildComp.children.length]).toEqual(['card/card_0_1', 0])
  view.init(null, true, true, true)
  expect(view.cardImg.resName).toBe('card/card_0_2')
})

test('a card lands in the eleventh frame, in its new size since the tenth', async () => {
  const world = await startWidgets()
  const view = shown(78)
  view.tarScale = 0.5
  view.setLayout(100, 50)
  world.steps(10)
  // The place is reckoned before the frame counter goes up and the size after it: the tenth step
  // puts x at 100 * 9 / 10 = 90, but the scale is already at 10 / 10 of its way.
  expect([view.node.x, view.scale]).toEqual([90, CardComp.PC_SCALE * 0.5])
  world.steps(1)
  expect([view.node.x, view.node.y, view.isMoving]).toEqual([100, 50, false])
  // The target and the node's place both match already, so no new slide starts.
  view.setLayout(100, 50)
  expect(view.isMoving).toBe(false)
})

test('the shade comes over a card that cannot be used, and goes', async () => {
  const world = await startWidgets()
  const view = shown(78)
  view.card!.activated = false
  world.advance(0.3)
  expect([view.mask.node.active, view.mask.picture]).toEqual([true, 'card/cardui_mask_8'])
  view.card!.activated = true
  // The shade runs backwards and its node goes off only when that clip is done, so time has to
  // pass first.
  world.advance(0.3)
  expect(view.mask.node.active).toBe(false)
})

test('a ban counts down under one seal, and a later one brings another', async () => {
  const world = await startWidgets()
  const view = shown(78)
  view.banRemain = 2
  world.advance(1)
  view.banRemain = 1
  expect([view.card!.banRemain, seals(view)]).toEqual([1, ['idle']])
  view.banRemain = 0
  // At 0 the old seal is let go and plays its exit, so 3 writes a second one beside it.
  view.banRemain = 3
  expect(seals(view)).toEqual(['exit', 'enter'])
  world.advance(1)
  expect(seals(view)).toEqual(['idle'])
})

const seals = (view: CardComp) =>
  view.body.children.filter(({ name }) => name === 'cardBanView').map(ban => ban.getDeep(Skeleton)!.playing)

test('the light of the combo hides that of the main stat for its time', async () => {
  await startWidgets()
  const view = shown(78)
  view.updateMainStauSpine(true)
  view.updateComboSpine(true)
  // Asked for again while the combo is lit, the main stat must stay dark.
  view.updateMainStauSpine(true)
  expect(playing(view)).toEqual(['kelianji animation'])
  view.updateComboSpine(false)
  expect(playing(view)).toEqual(['zhushuxing animation'])
})

test.each([
  [false, 0],
  [true, 1],
])('on phones, with all lessons learned: %s, a long press opens %i windows', async (isFinishAll, opened) => {
  const world = await startWidgets(undefined, { touch: true })
  const open = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  // Must come before shown, since init reads it once to allow long presses.
  UserDataMgr.guideData.isFinishAll = isFinishAll
  shown(78)
  input.down(0, 0)
  world.advance(0.29)
  expect(open).not.toHaveBeenCalled()
  world.advance(0.05)
  const card = { tmplId: 78, isDynamic: false, instanceCardId: 12 }
  expect(open.mock.calls).toEqual(Array(opened).fill([WinMgr.CARDINFO, WinMgr.None, card]))
})

test('a card for reuse forgets whose it was', async () => {
  await startWidgets()
  const { node, card } = shown(78)
  const view = node.need(CardComp)
  card!.activated = false
  for (let i = 0; i < 2; i++) CardComp.returnNode(node)
  // Set after the return: a listener that was still attached would make view.selected true.
  card!.selected = true
  expect([CardComp.createNode(), CardComp.createNode()].indexOf(node)).toBe(0)
  expect([view.activated, view.selected, view.cardId, view.mask.node.active]).toEqual([true, false, 0, false])
  expect(node.need(Clips).playing).toBe('')
  CardComp.clearPool()
})
