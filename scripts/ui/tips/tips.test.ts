/*
 * Checks tips and effects on real widgets in a simulated scene. Each test starts its own world,
 * then opens tips through TipsMgr or by hovering over a card, moves time on by hand and reads the
 * texts or nodes that result. Several tests open the same tip twice, because nodes are reused and
 * leftovers of the first showing would only appear in the second.
 */
import { afterEach, expect, test } from 'vitest'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { runningBattle } from '#core/runningBattle'
import { input, Node, Opacity, scenes } from '#engine'
import { cmsg, gameconf } from '#schema/messages'
import { startWidgets } from '#test/widgets'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { RuntimeNode } from '#ui/runtime/RuntimeNode'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { CardTips } from './CardTips'
import { CommonTips } from './CommonTips'
import type { HeroSeat } from './HeroTips'
import { HeroTips } from './HeroTips'
import { ItemNativeTips } from './ItemNativeTips'
import { TipsMgr } from './TipsMgr'

afterEach(() => {
  // The battle is shared module state; left in place, it would reach the tests that follow.
  runningBattle.current = null
})

test('the tip of an item counts what the player has, and forgets the item before', async () => {
  const world = await startWidgets({
    user: { currency: { [gameconf.CurrencyType.CURTGold]: 700 } },
    items: [{ item_id: 10017, count: 4 }],
  })
  const now = 1_000_000
  GameCore.serverTimeStamp = now
  // Opens the tip anew for each item but on the same node, so every call also tests that the texts
  // before it are replaced.
  const texts = (item_id: number, expire_time = 0) => {
    TipsMgr.showTip(ItemNativeTips, 'ItemNativeTips', { item_id, count: 1, expire_time })
    return world.texts('ItemNativeTips')
  }
  expect(texts(GameCore.goldID)).toContain('已拥有:700')
  expect(texts(10017)).toContain('已拥有:4')
  UserDataMgr.itemData.deleteItem(new cmsg.CNotifyDeleteItem({ item_id: [10017] }))
  // The tip is not opened again here: the new count arrives through the listener that show
  // registered.
  expect(world.texts('ItemNativeTips')).toContain('已拥有:0')
  // This item's count is hidden, so the label left by the item before must be gone too.
  expect(texts(300013).join()).not.toContain('已拥有')
  expect(texts(10061, now + 30)).toContain('剩余有效时间：30秒 ')
  GameCore.serverTimeStamp = now + 1
  // The clock alone changes nothing on screen; the tick makes the open tip compute 30 - 1 = 29
  // seconds.
  GameCore.emit(GameCore.SECOND_TICK)
  expect(world.texts('ItemNativeTips')).toContain('剩余有效时间：29秒 ')
  // Without an expire_time the countdown of the item before must vanish.
  expect(texts(10017).join()).not.toContain('剩余')
  expect(texts(5).join()).not.toContain('洗炼石')
})

test('the tip goes with the card that is taken away under the pointer', async () => {
  const world = await startWidgets()
  const card = scenes.root.addChild(createBuildcard()!).need(BuildCardComp)
  card.cardId = 1007
  world.hover(card.node)
  expect(TipsMgr.currentTip).not.toBeNull()
  // The pointer does not move, so the card itself has to take its tip away when it becomes empty.
  card.cardId = 0
  expect(TipsMgr.currentTip).toBeNull()
})

test('the tip follows the card under the pointer, and does not go with another one', async () => {
  const world = await startWidgets()
  // Two cards with the same content, 400 apart, so that only the pointer decides whose tip is
  // open.
  const [left, right] = [0, 400].map(x => {
    const card = scenes.root.addChild(createBuildcard()!).need(BuildCardComp)
    card.node.x = x
    card.cardId = 1007
    return card
  }) as [BuildCardComp, BuildCardComp]
  world.hover(left.node)
  world.hover(right.node)
  right.cardId = 1004
  world.steps(2)
  // The card changed while its tip was open, and the tip has to show the new name without another
  // hover.
  expect(world.texts('CardTips')[0]).toBe(right.cardName.text)
  left.node.active = false
  // The open tip belongs to the right card, so hiding the left one must not close it.
  expect(TipsMgr.currentTip).not.toBeNull()
})

test('the tip of what is chosen hides neither that nor what lies beside and below it', async () => {
  const world = await startWidgets()
  const card = scenes.root.addChild(createBuildcard()!).need(BuildCardComp)
  card.tipOver = true
  card.cardId = 1007
  const { node } = card
  const half = node.height / 2
  // One place low on the screen with room above the card, and one high up where the tip has to go
  // below.
  const sides = [-200, 340].map(y => {
    node.y = y
    // Moves the pointer off the card first, so that the next hover enters it again and places the
    // tip anew.
    input.hover(900, 0)
    world.hover(node)
    const tip = TipsMgr.currentTip!
    // A tip hangs down from its y. The first value says that its bottom is above the card's top,
    // the second that its top is below the card's bottom.
    return [tip.y - tip.height >= y + half, tip.y <= y - half]
  })
  expect(sides).toEqual([
    [true, false],
    [false, true],
  ])
})

test('each tip comes out of the dark, also when the one before was still coming', async () => {
  const world = await startWidgets()
  const light = () => TipsMgr.showTip(CommonTips, 'CommonTips', '一')!.need(Opacity)
  light()
  world.steps(15)
  // The second call returns the same node, whose fade from 0 to 255 is still under way after 15
  // steps.
  const next = light()
  world.steps(1)
  // One step into a fade of half a second the value is still small; had the first fade gone on, it
  // would be well above 20.
  expect(next.value).toBeLessThan(20)
})

test('what comes under a mouse that rests explains itself once that moves', async () => {
  await startWidgets()
  const card = scenes.root.addChild(createBuildcard()!).need(BuildCardComp)
  card.cardId = 1007
  card.node.x = 900
  input.hover(0, 0)
  // The card slides under the resting pointer, which is not a movement of the mouse.
  card.node.x = 0
  input.lookAgain()
  // Looking again by itself opens no tip; the smallest real movement afterwards does.
  expect(TipsMgr.currentTip).toBeNull()
  input.hover(1, 0)
  expect(TipsMgr.currentTip).not.toBeNull()
})

test('the tip of a seat tells the present numbers and how often a skill is left', async () => {
  const world = await startWidgets()
  const role: HeroSeat = {
    heroData: { Id: 13, Name: '索尔', Force: 2, MainStat: 0, Strength: 9, Speed: 1, Intellect: 2 },
    spellIds: [...HeroDataMgr.getHeroCard(13)!.SpellIds!, 424242],
    skinId: 0,
    // Three uses allowed and one made leave 3 - 1 = 2, the number expected in the text.
    getSpellUseData: () => ({ max_used_times_in_game: 3, used_times_in_game: 1 }),
  }
  TipsMgr.showTip(HeroTips, 'HeroTips', { role })
  expect(world.texts('HeroTips').join()).toContain('(还剩2次)')
  // The same hero by id alone has no use data, so no remaining count may appear.
  TipsMgr.showTip(HeroTips, 'HeroTips', { heroId: 13 })
  expect(world.texts('HeroTips').join()).not.toContain('还剩')
})

test('the tip of a card tells what it asks for, and for how long it is forbidden', async () => {
  const world = await startWidgets()
  // Only the card with id 7 is forbidden, for 2 rounds.
  runningBattle.current = { selfRole: null, isDuijue: true, getCardJinZhiBuffRemain: id => (id === 7 ? 2 : 0) }
  const spear = cardOfTemplate(16)!
  // The template's card gets id 7, so the ban applies to it and its condition is listed as well.
  TipsMgr.showTip(CardTips, 'CardTips', { ...spear, id: 7 })
  expect(world.texts('CardTips')).toContain('禁止：2回合后可使用')
  expect(world.texts('CardTips').join()).toContain('条件：力量5')
  // Suit and number are set by hand, so the picture's name must end in the 10 given here.
  TipsMgr.showTip(CardTips, 'CardTips', { ...cardOfTemplate(1)!, suit: gameconf.CardSuitType.CSTClub, num: 10 })
  expect(world.texts('CardTips').join()).not.toMatch(/禁止|条件|没有点数/)
  expect(world.need('CardTips/number').components).toContainEqual(
    expect.objectContaining({ picture: 'tips/cardtips/b10' }),
  )
  // A number of 0 stands for a card without one, which the tip puts into words.
  TipsMgr.showTip(CardTips, 'CardTips', { ...cardOfTemplate(78)!, num: 0 })
  expect(world.texts('CardTips').join()).toContain('没有点数')
})

test('an effect holder keeps what it shows already, and changes between moving and still art', async () => {
  const world = await startWidgets()
  const holder = scenes.root.addChild(new Node('holder')).add(RuntimeNode)
  // The size is set before the effect is shown, and the scale of 0.5 below is expected for this
  // size.
  holder.node.width = 211
  holder.node.height = 147
  holder.showVipEff(90007, gameconf.ItemType.ITTitle)
  const [first] = holder.node.children
  expect(first?.scale).toBe(0.5)
  holder.showVipEff(90007, gameconf.ItemType.ITTitle)
  // Asking again for the same effect must keep the very same node instead of building a second.
  expect(holder.node.children).toEqual([first])
  holder.showVipEff(1, gameconf.ItemType.ITTitle)
  // A different id replaces the effect and destroys the old node.
  expect(first?.alive).toBe(false)
  holder.showLandEff(1, true)
  holder.showLandEff(1, false)
  world.advance(0.1)
  // After the change to still art both nodes exist, but only the image is active.
  expect(holder.node.children.map(({ name, active }) => [name, active])).toEqual([
    ['runtimeImg', true],
    ['runtimespine', false],
  ])
})

test('the preview of a sticker stays as long as the tip', async () => {
  const world = await startWidgets()
  const sticker = 10063
  TipsMgr.showItemPreViewTips(sticker)
  // Four seconds pass without a touch, so the tip stays open and the sticker must not have shrunk
  // away.
  world.advance(4)
  expect(world.need('ItemPreviewTips/figure/sticker').scale).toBeGreaterThan(0.9)
})

test('effects: the light of rare heroes is smaller, only rare cards shine when picked', async () => {
  const world = await startWidgets()
  const parent = scenes.root.addChild(new Node('parent'))
  EfeMgr.playUltraEff(EfeMgr.card_quality_highest, parent)
  expect(parent.children[0]?.scale).toBe(0.7)
  parent.destroyChildren()
  let ended = 0
  // One of the three cards gets no effect: it adds no child, and its callback is not run either.
  for (const card of [1004, 1001, 1000]) EfeMgr.instance.playJJCCardEff(parent, card, () => ended++)
  expect(parent.children).toHaveLength(2)
  world.advance(2)
  // After two seconds both effects have reported their end and removed themselves.
  expect([ended, parent.children]).toEqual([2, []])
})

test('a text flies up and is gone', async () => {
  const world = await startWidgets()
  const parent = scenes.root.addChild(new Node('parent'))
  EfeMgr.instance.playFlyTip('+1', null, { x: 5, y: 10 }, parent)
  world.advance(0.5)
  const [line] = parent.children
  // Half a second lifts the text by 35, from 10 to 45, while x stays as given.
  expect([line?.x, Math.round(line!.y), world.texts('parent')]).toEqual([5, 45, ['+1']])
  // At 1.1 seconds in total the text has removed its own node.
  world.advance(0.6)
  expect(parent.children).toEqual([])
})
