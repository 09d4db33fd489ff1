/*
 * Plays through the life of popup windows in a simulated lobby: how they stack, wait in the queue,
 * answer, close and give the scene back. A test starts its own lobby, opens windows through WinMgr
 * or a server notice, and then reads the state of the stack. world.advance() lets time pass, so
 * what is expected before it has to hold at once, and what is expected after it may need loading
 * or animation. Where the lobby may have opened windows of its own, WinMgr.clear() comes first.
 */
import { expect, test, vi } from 'vitest'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { JsonUtil } from '#common/tables/JsonUtil'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { Button, type Node, node, scenes } from '#engine'
import { AnnounceWin } from '#features/announce/AnnounceWin'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef } from '#schema/messages'
import { startLobby } from '#test/battles/scenes'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { CommonTips } from '#ui/tips/CommonTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { BaseWindow } from './BaseWindow'
import { ConfirmWin } from './ConfirmWin'
import { pressClose } from './pressClose'
import type { WindowKey } from './WindowKeys'
import { WinMgr } from './WinMgr'

const button = (callback: () => void) => ({ btnName: '好', callback })

/** The item that grants something of that kind. */
const itemFor = (type: gameconf.ItemType, isWanted: (effect: number) => boolean) =>
  JsonUtil.get('item')!.ItemConf.find(row => row.ItemType === type && isWanted(row.EffectId ?? 0))!.Id

// With one more thing beside the three, the reveal window names it itself and nothing follows.
// With five more, a second window has to list them.
test.each([
  { others: [100099], windows: ['newGet'] },
  { others: [100099, 10017, 10044, 10045, 10047], windows: ['newGet', 'getItem'] },
])(
  'one gift takes one window: $others.length more things beside a hero, a card and a skin',
  async ({ others, windows }) => {
    const { world, server } = await startLobby()
    const { ITCardHero, ITCardBuild, ITSkinHero } = gameconf.ItemType
    const hero = itemFor(ITCardHero, () => true)
    const card = itemFor(ITCardBuild, id => CardDataMgr.GetBuildCardData(id)?.Quality === 4)
    const skin = itemFor(ITSkinHero, id => HeroDataMgr.getHeroSkinData(id)?.Quality === 4)
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
      change_reason: gamedef.ItemChangeReason.ICR_QUEST_REWARD,
      get_items: [hero, card, skin, ...others].map(Id => ({ Id, Count: 1 })),
    })
    world.advance(0.5)
    expect(world.texts('newGet').includes('同时获得')).toBe(windows.length === 1)
    // Two taps lead on from the first of the three revealed things.
    for (let i = 0; i < 2; i++) world.tap('newGet/next')
    const seen: string[] = []
    // The bound of 9 ends the loop if a window keeps coming back, so that the test fails instead
    // of hanging.
    while (WinMgr.hasPopup && seen.length < 9) {
      // A window's name may be a path; its last part is compared.
      seen.push(WinMgr.lastPopupName.split('/').at(-1)!)
      WinMgr.lastPopupWindow?.handleClose()
      world.advance(0.5)
    }
    expect(seen).toEqual(windows)
  },
)

// The confirm callback clears all windows while its own dialog is still in the stack, so clear()
// closes that dialog a second time. By then answer() has emptied both buttons, and no cancel may
// follow the yes.
test('a dialog answers once, even when the answer closes every window', async () => {
  const { world } = await startLobby()
  const answers: string[] = []
  const ask = () =>
    WinMgr.showConfirm(
      '?',
      button(() => {
        answers.push('yes')
        WinMgr.clear()
      }),
      button(() => answers.push('no')),
    )
  ask()
  world.advance(0.5)
  world.tap('confirmWin/ok')
  world.advance(0.5)
  expect([answers, WinMgr.hasPopup]).toEqual([['yes'], false])
  // The other way round: nobody has answered yet when clear() closes the dialog, and that counts
  // as a cancel.
  ask()
  WinMgr.clear()
  expect(answers).toEqual(['yes', 'no'])
})

// No tap comes before this dialog that could have put the tip away. place() has to hide it, and
// does so in the same step, hence no advance.
test('a question that comes by itself is not covered by the tip that is being read', async () => {
  await startLobby()
  TipsMgr.showTip(CommonTips, 'CommonTips', '…')
  WinMgr.showConfirm('?')
  expect(TipsMgr.currentTip).toBeNull()
})

// answer() catches the error and hands it to report(), then the close goes on. The tap still
// throws here because the reported error is meant to reach the test.
test('a dialog closes although its answer fails', async () => {
  const { world } = await startLobby()
  WinMgr.showConfirm(
    '?',
    button(() => {
      throw new Error('broken')
    }),
  )
  world.advance(0.5)
  expect(() => world.tap('confirmWin/ok')).toThrow('broken')
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

test('a question grows with its text, which covers neither the headline nor the buttons', async () => {
  const { world } = await startLobby()
  // Five characters sixty times make 300, far more than the dialog has room for. makeRoom() adds
  // the surplus to the panel: a text 276 high exceeds 176 by 100, so the panel grows by 100 and
  // the parts above and below move by 50 each.
  WinMgr.showConfirm('是否确认？'.repeat(60))
  world.advance(0.5)
  // Upper edge for 1, lower edge for -1. It takes y as the middle of a part and as growing
  // upwards.
  const edge = (part: string, side: 1 | -1) => {
    const { height, y } = world.need(`confirmWin/${part}`)
    return y + (side * height) / 2
  }
  expect(edge('content', 1)).toBeLessThan(edge('title', -1))
  expect(edge('content', -1)).toBeGreaterThan(edge('buttons', 1))
  expect(edge('panel', -1)).toBeLessThan(edge('buttons', -1))
})

// These 25 characters need two lines. evenOut() narrows the text in steps of 20 until a third line
// would appear, then takes the last step back. A width below 400 shows that the first line has
// given some of its characters to the second.
test('no single letter is left for the last line of a question', async () => {
  await startLobby()
  const { content } = WinMgr.showConfirm('您的构筑卡数量不足，无法在游戏中使用，是否确定保存')!.need(ConfirmWin)
  expect([content.lineCount, content.textWidth < 400]).toEqual([2, true])
})

test('what a question is about lies within its frame, however much it is', async () => {
  const { world } = await startLobby()
  // Wider than the 560 a subject may take: it is scaled by 560 / 900 and ends up 560 wide, so the
  // panel must be wider than 600 to pass.
  const goods = node('goods', { w: 900, h: 118 })
  WinMgr.showConfirm('?')!.need(ConfirmWin).showSubject(goods)
  expect(goods.width * goods.scaleX).toBeLessThan(world.need('confirmWin/panel').width - 40)
})

test('a window takes the touches that miss its parts', async () => {
  const { world } = await startLobby()
  WinMgr.showWin(WinMgr.AnnounceWin)
  world.advance(0.5)
  // This tap has to succeed: it proves that the list can be reached, so the refusal further down
  // is due to the dialog alone.
  world.tap('announceWin/list')
  WinMgr.showConfirm('?')
  world.advance(0.5)
  expect(() => world.tap('announceWin/list')).toThrow('covered by')
})

test('while a question waits for its answer nothing leads past it', async () => {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  world.advance(1)
  // Closes what the lobby may have opened by itself, so that the question below is the one on top.
  WinMgr.clear()
  GameCore.currentScene!.updateConfirm()
  world.advance(0.5)
  world.tap('sysnode/mail')
  expect(WinMgr.lastPopupName).toBe('confirmWin')
  WinMgr.clear()
  // The same tap as before, now without a question. It opens the mail, so the button works and it
  // was the question that held it back.
  world.tap('sysnode/mail')
  expect(WinMgr.lastPopupName).toBe(WinMgr.MAIL)
})

// ConfirmWin sets updateCurrency to false and so leaves the bar alone. The second ask() of the
// pair puts a dialog on a dialog, where the answer must still come from the window further below.
test('a question leaves the currency bar as the window below has it', async () => {
  const { world } = await startLobby()
  const ask = () => {
    WinMgr.showConfirm('?')
    world.advance(0.5)
    return world.find('currencyview') !== null
  }
  expect(ask()).toBe(true)
  WinMgr.showWin(WinMgr.BUILDWIN)
  expect([ask(), ask()]).toEqual([false, false])
  WinMgr.showWin(WinMgr.BAG)
  expect(ask()).toBe(true)
  // The bag closes from beneath the last dialog. The bar has to follow the window that is now next
  // below, which shows none.
  WinMgr.closeTargetWin(WinMgr.BAG)
  world.advance(0.5)
  expect(world.find('currencyview')).toBeNull()
})

test('what grows in a window comes to rest where it belongs, also in the first window', async () => {
  const { world } = await startLobby()
  // Gives the place of the last day once its animation is over. It is read with no window opened
  // before it and then above another one; place() switches the layer on before it adds the window,
  // so both must agree.
  const lastDay = () => {
    WinMgr.showWin(WinMgr.ACTIVITYSEVENSHOP)
    world.advance(2)
    const { x, y } = world.need('logins/day7')
    return [x, y]
  }
  const alone = lastDay()
  WinMgr.closeWin()
  WinMgr.showWin(WinMgr.AnnounceWin)
  expect(lastDay()).toEqual(alone)
})

test('the ground of a window goes with it, though another one stays open above', async () => {
  const { world } = await startLobby()
  WinMgr.showWin(WinMgr.BAG)
  WinMgr.showWin(WinMgr.AnnounceWin)
  world.advance(0.5)
  // The announcement has no ground of its own: dim() falls back to the topmost window below that
  // has one, here the bag. With the bag gone it finds none and clears the picture.
  expect(WinMgr.bg?.picture).not.toBe('')
  WinMgr.closeTargetWin(WinMgr.BAG)
  world.advance(0.5)
  expect([WinMgr.lastPopupName, WinMgr.bg?.picture]).toEqual([WinMgr.AnnounceWin, ''])
})

test('closing everything opens nothing that waited', async () => {
  const { world } = await startLobby()
  // The first request takes the queue and opens; the other two wait. clear() has to drop them
  // instead of opening the next one as a normal close would.
  for (let i = 0; i < 3; i++) WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  expect(WinMgr.hasOnePop).toBe(true)
  WinMgr.clear()
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

// Six windows lie in the stack. While clear() runs, closeWin() returns before it shows a new top,
// and the scene is told once at the end. The spy is set after the opening so that it counts the
// closing alone.
test('the scene hears once that all windows have closed', async () => {
  const { world } = await startLobby()
  for (let i = 0; i < 3; i++) {
    WinMgr.showConfirm('?')
    WinMgr.showWin(i === 1 ? WinMgr.bindDescWin : WinMgr.AnnounceWin)
  }
  const back = vi.spyOn(GameCore.currentScene!, 'backScene')
  WinMgr.clear()
  world.advance(0.5)
  expect(back).toHaveBeenCalledTimes(1)
})

test.each<WindowKey>([WinMgr.BAG, WinMgr.AnnounceWin])(
  '%s opens anew when it is asked for while it closes',
  async key => {
    const { world } = await startLobby()
    WinMgr.showWin(key)
    world.advance(0.5)
    const first = WinMgr.lastPopup
    WinMgr.lastPopupWindow?.onClose()
    // Asked for in the same step in which the old one begins to close. isPopWin() does not count a
    // closing window, so a new one is built instead of showAgain() being called on one that is
    // about to vanish.
    WinMgr.showWin(key)
    world.advance(0.5)
    expect([first?.alive, WinMgr.lastPopupName, WinMgr.hasOnePop]).toEqual([false, key, true])
  },
)

test('a window that closed before its pictures came does not begin', async () => {
  const { world } = await startLobby()
  const init = vi.spyOn(BaseWindow.prototype, 'init')
  class Album extends BaseWindow {
    override resPath = 'album'
  }
  const album = scenes.root.addChild(node('album')).add(Album)
  album.show()
  // Closed in the step in which it was shown, before its pictures can have come. Their later
  // arrival must not call init().
  album.handleClose()
  world.advance(0.5)
  expect(init).not.toHaveBeenCalled()
})

test('a late answer that closes a closed window opens nothing that waits', async () => {
  const { world } = await startLobby()
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  WinMgr.showWinInQueue(WinMgr.bindDescWin)
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  const first = WinMgr.lastPopupWindow
  first?.handleClose()
  // The first close brings the second window from the queue. If this repeated one counted as well,
  // the third would open, too.
  first?.handleClose()
  world.advance(0.5)
  expect([WinMgr.lastPopupName, WinMgr.hasOnePop]).toEqual([WinMgr.bindDescWin, true])
})

test('a window that leads to another scene stays until that one is there, or is known not to come', async () => {
  const { world } = await startLobby()
  const { popupLayer } = GameCore
  const window = WinMgr.showWin(WinMgr.AnnounceWin)!
  // Without a popup layer closeWin() takes the scene to be changing: the window leaves the stack
  // but is kept in sight. Once the scene stays after all, the kept window has to be destroyed.
  GameCore.popupLayer = null
  window.handleClose()
  world.advance(0.5)
  expect([window.node.shown, WinMgr.hasPopup]).toEqual([true, false])
  GameCore.popupLayer = popupLayer
  GameCore.currentScene!.stay()
  expect(window.alive).toBe(false)
})

test('what waits does not cover a gift when a window closes below it', async () => {
  const { world, server } = await startLobby()
  const below = WinMgr.showWin(WinMgr.BAG)!
  server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
    change_reason: gamedef.ItemChangeReason.ICR_PAY_BUY,
    get_items: [{ Id: GameCore.goldID, Count: 1 }],
  })
  // The queue is empty here. Were it moved on, it would count as free and the next request would
  // open over the gift. The gift still lies on top, and the bag is not what the queue waited for,
  // so closeWin() just shows the top again.
  below.handleClose(false)
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
  WinMgr.lastPopupWindow!.handleClose()
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.AnnounceWin)
})

test('whoever went on from a window that had waited sees the next one, too', async () => {
  const { world } = await startLobby()
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  const first = WinMgr.lastPopupWindow!
  WinMgr.showWin(WinMgr.RECRUIT)
  // The counterpart of the test above: this window did come from the queue. Its close has to free
  // the queue although another window covers it, or the next request would wait for nothing.
  first.handleClose()
  WinMgr.showWinInQueue(WinMgr.bindDescWin)
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe(WinMgr.bindDescWin)
})

test('a window that cannot show itself leaves, and those behind it come', async () => {
  await startLobby()
  // Fails a single time; the second call runs the real show(). openNew() has to take the broken
  // window out and free the queue before it throws the error on, otherwise the second request
  // would just be queued.
  const broken = vi.spyOn(AnnounceWin.prototype, 'show').mockImplementationOnce(() => {
    throw new Error('broken')
  })
  expect(() => WinMgr.showWinInQueue(WinMgr.AnnounceWin)).toThrow('broken')
  expect(WinMgr.hasPopup).toBe(false)
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  expect([broken.mock.calls.length, WinMgr.lastPopupName]).toEqual([2, WinMgr.AnnounceWin])
})

test('a thousand windows leave nothing behind', async () => {
  const { world } = await startLobby()
  const count = (node: Node): number => node.children.reduce((sum, child) => sum + count(child), 1)
  const partsOf = (node: Node): unknown[] => [...node.components, ...node.children.flatMap(partsOf)]
  const listening = vi.spyOn(GameCore.eventMgr, 'on')
  const cycle = (times: number) => {
    for (let i = 0; i < times; i++) {
      WinMgr.showWin(WinMgr.AnnounceWin)
      WinMgr.showConfirm('?')
      world.steps(1)
      WinMgr.clear()
      world.steps(1)
    }
  }
  // Two rounds first, so that what is created once and kept is already part of the count. The 500
  // rounds after that open two windows each.
  cycle(2)
  const before = count(scenes.root)
  listening.mockClear()
  cycle(500)
  expect(count(scenes.root)).toBe(before)
  // The lobby's own parts listen anew each time they are seen again.
  const standing = new Set(partsOf(scenes.root))
  // The third argument of on() is the listener's owner. An owner that is alive but no longer part
  // of the scene tree would be left behind by a closed window.
  const targets = new Set(listening.mock.calls.map(([, , target]) => target as { alive?: boolean }))
  expect([...targets].filter(target => target?.alive && !standing.has(target))).toEqual([])
})

test('the scene is back behind a dialog that follows a full-screen window', async () => {
  const { world } = await startLobby()
  const back = vi.spyOn(GameCore.currentScene!, 'backScene')
  // The scene is hidden when the camera's mask lacks the layer bit of its background: with layer
  // 4, a mask of 11 gives 0 and hides it, a mask of 15 gives 4 and shows it.
  const hidden = () => (scenes.camera.mask & scenes.root.find('bg')!.layer) === 0
  WinMgr.showWinInQueue(WinMgr.NEWGET, WinMgr.None, [{ Id: 1, Count: 1 }])
  WinMgr.showWinInQueue(WinMgr.AnnounceWin)
  world.advance(0.5)
  expect(hidden()).toBe(true)
  WinMgr.lastPopupWindow?.handleClose()
  world.advance(0.5)
  expect([WinMgr.lastPopupName, hidden()]).toEqual([WinMgr.AnnounceWin, false])
  // Its own windows wait until this one has closed, too.
  expect(back).not.toHaveBeenCalled()
})

test('the next duel takes the place of the decided one', async () => {
  await startLobby()
  WinMgr.showDuelCard(1, 2)
  const decided = WinMgr.lastPopup
  // The decided duel is still the top window, so openAgain() closes it and opens a new one. No
  // time passes: the exchange has to be complete at once.
  WinMgr.showDuelCard(2, 1)
  expect([decided?.alive, WinMgr.lastPopup?.alive, WinMgr.lastPopupName]).toEqual([false, true, WinMgr.duelCardWin])
})

test('by the same key a player goes on from one new god to the next', async () => {
  const { world } = await startLobby()
  const [first, second] = [13, 57].map(hero => ({
    Id: itemFor(gameconf.ItemType.ITCardHero, id => id === hero),
    Count: 1,
  }))
  WinMgr.showWin(WinMgr.NEWGET, WinMgr.None, [first!, second!])
  const names: string[][] = []
  while (WinMgr.hasPopup && names.length < 9) {
    world.advance(1)
    // Two characters with a line break between them have length 3, which picks the names out of
    // the other texts.
    names.push(world.texts('newGet').filter(text => text.length === 3))
    // The first press leads from one god to the next, the second closes the window; hence two
    // names.
    expect(pressClose()).toBe(true)
    world.advance(1)
  }
  expect(names).toEqual([['索\n尔'], ['哪\n吒']])
})

test.each([
  ['gods', gamedef.ItemChangeReason.ICR_HERO_RECRUIT, WinMgr.GET_DRAWITEM],
  ['things for gold', gamedef.ItemChangeReason.ICR_RECRUIT_BY_GOLD, WinMgr.GET_GOLD_ITEM_DRAWITEM],
  ['spirits', gamedef.ItemChangeReason.ICR_HERO_SPIRIT_RECRUIT, WinMgr.HeroSpiritDrawWin],
])(
  'a gift waits until the player has seen which %s he drew, also after a god was revealed',
  async (_, reason, drawn) => {
    const { world, server } = await startLobby()
    const get_items = [{ Id: itemFor(gameconf.ItemType.ITCardHero, () => true), Count: 1 }]
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, { change_reason: reason, get_items })
    // The reveal opens and closes between the draw and its result. Its close must not let the gift
    // that comes next pass before the result.
    WinMgr.showWin(WinMgr.NEWGET, WinMgr.None, get_items)?.handleClose()
    world.advance(0.5)
    server.tell(ProtoBufId.CMSG_CNOTIFYGETITEMS, {
      change_reason: gamedef.ItemChangeReason.ICR_QUEST_REWARD,
      get_items: [{ Id: GameCore.goldID, Count: 1 }],
    })
    expect(WinMgr.lastPopupName).toBe(drawn)
    WinMgr.lastPopupWindow?.handleClose()
    world.advance(0.5)
    expect(WinMgr.lastPopupName).toBe(WinMgr.GET_ITEM)
  },
)

test('the topmost window can be closed by a key, unless something lies on it', async () => {
  const { world } = await startLobby()
  WinMgr.clear()
  expect(pressClose()).toBe(false)
  WinMgr.showWin(WinMgr.BAG, WinMgr.Hide)
  world.advance(1)
  // Neither a cancel button nor a close button: the key is used up, yet the dialog stays until it
  // is confirmed.
  WinMgr.showConfirm(
    '?',
    button(() => {}),
    null,
    false,
  )
  world.advance(0.5)
  expect(pressClose()).toBe(true)
  world.advance(0.5)
  expect(WinMgr.lastPopupName).toBe('confirmWin')
  world.tap('confirmWin/ok')
  world.advance(0.5)
  const cancelled = vi.fn()
  // With a cancel button the key cancels, even though the close button is hidden. The press after
  // that reaches the bag below.
  WinMgr.showConfirm('?', button(vi.fn()), button(cancelled), false)
  world.advance(0.5)
  expect([pressClose(), cancelled.mock.calls.length]).toEqual([true, 1])
  world.advance(0.5)
  expect(pressClose()).toBe(true)
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

test('the same key closes a menu, then what lies in the window, and a hidden button hides no other', async () => {
  const { world } = await startLobby()
  WinMgr.clear()
  const window = WinMgr.showWin(WinMgr.BAG, WinMgr.Hide)!
  world.advance(1)
  // An inactive close button that comes early in the window. The search has to pass over it and
  // still find the one that can be pressed.
  window.node.children[0]!.addChild(node('close', { active: false }))
  const closed = vi.fn()
  const inner = node('close', { w: 80, h: 80 })
  inner.add(Button)
  inner.on('click', closed)
  const panel = window.node.addChild(node('list', {}, node('panel', {}, inner)))
  const menu = window.node.addChild(node('menu'))
  menu.on('back', () => menu.destroy())
  menu.add(OpenMenu)
  // One press does one thing, from the top down: first the menu goes and the inner button hears
  // nothing, then that button is clicked, and after its panel is gone the window itself closes.
  expect([pressClose(), menu.alive, closed.mock.calls.length]).toEqual([true, false, 0])
  expect([pressClose(), closed.mock.calls.length]).toEqual([true, 1])
  panel.destroy()
  expect(pressClose()).toBe(true)
  world.advance(0.5)
  expect(WinMgr.hasPopup).toBe(false)
})

test.each([
  ['a bag that is just closing', () => WinMgr.showWin(WinMgr.BAG), 1, true],
  ['what two players wait for together', () => WinMgr.showWin(WinMgr.MatchStartInfoWin, WinMgr.None, [], 3), 0, true],
  ['the sign of waiting', () => GameCore.showLoading(), 0, true],
  ['a chapter of the tutorial', () => WinMgr.showWin(WinMgr.GuideInfoWin, WinMgr.None, 1), 0, false],
])('from %s the way back stays in the game, unless it began there', async (_, open, presses, stays) => {
  const { world } = await startLobby()
  WinMgr.clear()
  open()
  world.advance(1)
  // The bag gets one press to begin closing, and the next follows without any time between.
  // pressClose() answers true when the press was used up in the game and false when the way back
  // may lead out of it.
  for (let i = 0; i < presses; i++) pressClose()
  expect(pressClose()).toBe(stays)
})

test('a window is heard once as it opens, by a sound of its own where it has one', async () => {
  await startLobby()
  const play = vi.spyOn(AudioMgr.inst, 'playOpening')
  WinMgr.showWin(WinMgr.SETTING)
  WinMgr.showWin(WinMgr.QUEST)
  WinMgr.showConfirm('?')
  // place() plays the sound for windows and dialogs alike, so three openings give three entries; a
  // sound played twice would show up as a fourth.
  expect(play.mock.calls.flat()).toEqual(['ui_open', 'ui_task', 'ui_open'])
})
