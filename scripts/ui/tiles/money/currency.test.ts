/*
 * Checks the money widgets, the warning dots and the masks over closed modes on real nodes. Each
 * test starts its own widgets with a chosen player, shows a prefab or layout in the scene, and
 * then changes data or sends events. Data and event are separate steps here: a widget is expected
 * to follow once the event is sent. Spies stand in where a window, a warning or a prompt would
 * otherwise answer.
 */
import { expect, test, vi } from 'vitest'
import { BannerItemType, WarningEvent } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Label, type Node, node, RichText, Sprite, scenes } from '#engine'
import { gameconf } from '#schema/messages'
import { logIn } from '#test/players/player'
import { startWidgets } from '#test/widgets'
import { FuncOpenComponet } from '#ui/controls/marks/FuncOpenComponet'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { buyRow } from '#ui/look/controls'
import currencyBar from '#ui/look/currencyBar'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuyRow } from './BuyRow'
import { Currencyitemcomp } from './Currencyitemcomp'
import { CurrencyView } from './CurrencyView'
import { PriceViewComp } from './PriceViewComp'

const gold = gameconf.CurrencyType.CURTGold
const show = (made: Node) => scenes.root.addChild(made)
const text = (made: Node) => made.getDeep(RichText)?.text ?? made.getDeep(Label)?.text

test('the bar counts what the window on top asks for, once', async () => {
  const world = await startWidgets({ items: [{ item_id: 10017, count: 4 }] })
  const view = show(currencyBar()).need(CurrencyView)
  world.steps(2)
  // Two rounds with the same lists: the second must replace the first, not add to it.
  for (let i = 0; i < 2; i++) view.updateCurrencyItem([10017], [BannerItemType.workshopScoreVip])
  // The fixed currency node and one extra from each list.
  expect(view.node.children).toHaveLength(3)
  const counter = view.node.getDeep(Currencyitemcomp)!
  expect(counter.countLabel.text).toBe('4')
  // The count is changed in place, so the label learns of it through the event below.
  UserDataMgr.itemData.getItemById(10017)!.count = 9
  GameCore.emit(GameCore.UPDATE_ITEM)
  expect(counter.countLabel.text).toBe('9')
  view.updateCurrencyItem(null)
  expect(view.node.children).toHaveLength(1)
})

test('more is bought in one window only', async () => {
  await startWidgets()
  // With null for a window, addClick has nothing to give the map id to and ends there.
  const opened = vi.spyOn(WinMgr, 'showWin').mockReturnValue(null)
  const counter = show(createPrefabNode('prefabs/common/currencyitemview')!).need(Currencyitemcomp)
  counter.itemId = 10017
  expect(counter.btnAdd.active).toBe(true)
  counter.addClick()
  // From here quick buy counts as open, so the second tap must return before showWin.
  vi.spyOn(WinMgr, 'isPopWin').mockReturnValue(true)
  counter.addClick()
  expect(opened).toHaveBeenCalledTimes(1)
})

test.each([
  { owned: 50, price: 50, enough: true },
  { owned: 49, price: 50, enough: false },
])('$owned pay $price: $enough, as coin or as the item of that coin', async ({ owned, price, enough }) => {
  await startWidgets({ user: { currency: { [gold]: owned } } })
  // The same purse is read once as a currency and once as the count of the gold item; both must
  // give the same text.
  for (const unit of [{ currencyType: gold }, { itemId: GameCore.goldID }]) {
    const view = show(createPrefabNode('prefabs/common/priceview')!).need(PriceViewComp)
    // The price comes last, because its setter redraws the text from the unit and the flag set
    // before it.
    Object.assign(view, { showOwnCount: true }, unit, { price })
    expect(view.isEnough).toBe(enough)
    expect(text(view.node)).toBe(`<color=${enough ? '#47ff7f' : '#FF6B6B'}>${owned}</color>/${price}`)
  }
})

test('a red dot follows its own event and parameter only', async () => {
  const world = await startWidgets()
  let due = false
  const asked = vi.spyOn(UserDataMgr.instance, 'userDataNeedwarning').mockImplementation(() => due)
  const badge = show(node('button')).add(WarningComponent, { warningType: WarningEvent.mail, param: 3 })
  world.steps(2)
  due = true
  // The warning is already due, so the dot stays off only because the badge ignores another type's
  // event.
  GameCore.emitWarning(WarningEvent.friend)
  expect(badge.node.children[0]?.active).toBe(false)
  GameCore.emitWarning(WarningEvent.mail)
  expect([badge.node.children[0]?.active, badge.node.getDeep(Sprite)?.picture]).toEqual([
    true,
    'base/baseui/icon_warning',
  ])
  expect(asked).toHaveBeenLastCalledWith(WarningEvent.mail, 3)
  badge.setData(WarningEvent.pbpass)
  due = false
  // A pbpass badge must ask again on this event too: the warning stopped being due after setData,
  // and the dot has to be off now.
  GameCore.emitWarning(WarningEvent.pbPassWeek)
  expect(badge.node.children[0]?.active).toBe(false)
  due = true
  // The new type brings its own picture at once, without an event.
  badge.setData(WarningEvent.recruit)
  expect(badge.node.getDeep(Sprite)?.picture).toBe('base/baseui/bg_mf')
  badge.node.destroy()
  world.steps(1)
  // Earlier questions are forgotten, so the last check sees only what the destroyed badge would
  // still ask.
  asked.mockClear()
  GameCore.emitWarning(WarningEvent.recruit)
  expect(asked).not.toHaveBeenCalled()
})

test('a button has the dots of those that lie hidden behind it', async () => {
  const world = await startWidgets()
  let due = false
  vi.spyOn(UserDataMgr.instance, 'userDataNeedwarning').mockImplementation(kind => due && kind === WarningEvent.mail)
  const hidden = node('mail').add(WarningComponent, { warningType: WarningEvent.mail })
  // The menu is given no type of its own, so its dot can come only from the badge listed as
  // hidden.
  const menu = show(node('menu')).add(WarningComponent, { hidden: [hidden] })
  world.steps(2)
  const isOn = () => {
    // The menu is told to look again before its dot is read.
    GameCore.emitWarning(WarningEvent.mail)
    return menu.node.children[0]!.active
  }
  due = true
  expect(isOn()).toBe(true)
  // The warning is still due, but an inactive entry no longer counts for the menu.
  hidden.node.active = false
  expect(isOn()).toBe(false)
})

test('a closed mode says from which level it opens; small masks write smaller', async () => {
  await startWidgets({ user: { level: 1 } })
  // The widths lie on either side of the step: 299 must get smaller letters than 300.
  const sizes = [299, 300].map(width => {
    const mask = show(createPrefabNode('prefabs/common/functionMask')!).need(FuncOpenComponet)
    mask.setData(6, width, 100)
    expect(mask.levelLimit.text).toContain('级解锁')
    return mask.levelLimit.size
  })
  expect(sizes[0]).toBeLessThan(sizes[1]!)
})

test.each([
  { modeId: 17, told: '2025-02-01' },
  { modeId: 34, told: '10级解锁' },
])('a tap on closed mode $modeId tells "$told"', async ({ modeId, told }) => {
  await startWidgets({ user: { level: 1 } })
  const prompt = vi.spyOn(GameCore, 'addActionInfo').mockReturnValue()
  // Makes sure of the starting point: the tap below is about a mode that is closed to this player.
  expect(ModeDataMgr.modeIsOpen(modeId)).toBe(false)
  const mask = show(createPrefabNode('prefabs/common/functionMask')!).need(FuncOpenComponet)
  mask.setData(modeId, 158, 202)
  mask.onClick()
  expect(prompt.mock.calls[0]?.[0]).toContain(told)
})

test('what can be bought follows the purse, the limit and the picker', async () => {
  const world = await startWidgets({ user: { currency: { [gold]: 500 } } })
  const row = show(buyRow('buying').node).need(BuyRow)
  const bought: number[] = []
  row.node.on('buy', count => bought.push(count))
  row.offer = { price: 200, currencyType: gold }
  world.steps(2)
  // In this order: the most that can be chosen, the count, the price text, and whether the button
  // can be pressed.
  const state = () => [row.countSelect.max, row.count, text(row.priceview.node), row.buyBtn.interactable]
  // 500 gold at 200 apiece pays for 2, the count starts at 1, and so the total is 200.
  expect(state()).toEqual([2, 1, '<color=#ffffff>200</color>', true])
  world.tap('buying/add')
  world.tap('buying/buyBtn')
  expect([state()[2], bought]).toEqual(['<color=#ffffff>400</color>', [2]])
  // 100 gold pays for none, yet one piece stays on offer: the count falls from 2 to 1, the price
  // turns red and the button still works.
  logIn({ user: { currency: { [gold]: 100 } } })
  GameCore.emitUserInfo()
  expect(state()).toEqual([1, 1, '<color=#FF6B6B>200</color>', true])
  // With none left the free choice ends at 0, and so does the count. The price is still that of
  // one piece, and the button is off.
  row.offer = { price: 200, currencyType: gold, left: 0, isFree: true }
  expect(state().slice(1)).toEqual([0, '<color=#FF6B6B>200</color>', false])
  // 100 gold pays for 2 at 50 apiece, so the least of 3 gives way to 2.
  row.offer = { price: 50, currencyType: gold, least: 3 }
  expect(row.count).toBe(2)
  logIn({ user: { currency: { [gold]: 500 } } })
  GameCore.emitUserInfo()
  // Now 10 can be paid, so the least of 3 holds again and lifts the count from 2 to 3, for 150.
  expect(state()).toEqual([10, 3, '<color=#ffffff>150</color>', true])
})
