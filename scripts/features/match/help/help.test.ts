/*
 * Opens the help and public card windows in a running lobby and checks what a player would see.
 * Each test starts a lobby of its own through begin, shows a window, lets time pass and then reads
 * nodes, texts or picture names from the world.
 */
import { expect, test } from 'vitest'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { startLobby } from '#test/battles/scenes'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

async function begin() {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  // Takes away what the lobby may have opened by itself, so that the window under test stands
  // alone.
  WinMgr.clear()
  return world
}

test('rules of two pages turn round', async () => {
  const world = await begin()
  WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, 1)
  world.advance(0.4)
  // Looks for the visible board anew at each call, since turning a page changes which one is
  // active.
  const shown = () =>
    world
      .need('HelpWin/boards')
      .children.find(board => board.active)!
      .need(RuntimeImg).resName
  const seen = [shown()]
  // Two taps on two pages must end where they began.
  for (let i = 0; i < 2; i++) {
    world.tap('HelpWin/next')
    seen.push(shown())
  }
  // Eight characters are just enough for the name with its page number, as in "caiquan0".
  expect(seen.map(path => path.slice(-8))).toEqual(['caiquan0', 'caiquan1', 'caiquan0'])
})

// The undefined row stands for a caller that names no mode and so gets the default of show.
test.each([
  [undefined, '外神驱逐', '选择路线'],
  [7, '双人对决', '与队友并肩'],
  [31, '单人对决', '选择神灵'],
])('the board that modes without their own share says what mode %s is about', async (mode, ...words) => {
  const world = await begin()
  WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, mode)
  world.advance(0.4)
  expect(world.texts('HelpWin')).toEqual(expect.arrayContaining(words))
  const [board] = world.need('HelpWin/boards').children
  // With a single page the arrow is inactive, and the test expects find to give null for it.
  expect([board!.need(RuntimeImg).resName, world.find('HelpWin/next')]).toEqual([
    'popup/playInstructions/pve_map_0',
    null,
  ])
})

test('a board that modes share is headed by the name of the mode', async () => {
  const world = await begin()
  const { MODE_CAIQUAN } = ModeDataMgr
  for (const [mode, name] of [
    [8, '诸神伐魔'],
    [10, '势力战天梯'],
    [MODE_CAIQUAN, '灵石猜拳'],
  ] as const) {
    WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, mode)
    world.advance(0.4)
    expect(world.texts('HelpWin')).toContain(name)
    // Closes the window before the next mode, so that its name cannot come from the round before.
    WinMgr.clear()
  }
})

test('public cards are listed by kind and suit', async () => {
  const world = await begin()
  WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, 3)
  world.advance(0.4)
  const count = () => world.need('pubcardWin/cards/content').children.length
  const all = count()
  world.tap('kinds/tab_3')
  const effects = count()
  // Both bounds are needed: above zero shows that the filter has not emptied the list, below the
  // whole that it has left something out.
  expect(effects).toBeGreaterThan(0)
  expect(effects).toBeLessThan(all)
  // The kind chosen before still holds, so this checks both filters together.
  world.tap('suits/tab_3')
  expect(count()).toBeGreaterThan(0)
})
