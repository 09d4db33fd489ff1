import { expect, test } from 'vitest'
import { startLobby } from '#test/scenes'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'

async function begin() {
  const { world } = await startLobby({ user: { level: 30, guide_step: 9999 } })
  WinMgr.clear()
  return world
}

test('rules of two pages turn round', async () => {
  const world = await begin()
  WinMgr.showWin(WinMgr.HelpWin, WinMgr.None, 1)
  world.advance(0.4)
  const shown = () =>
    world
      .need('HelpWin/boards')
      .children.find(board => board.active)!
      .need(RuntimeImg).resName
  const seen = [shown()]
  for (let i = 0; i < 2; i++) {
    world.tap('HelpWin/next')
    seen.push(shown())
  }
  expect(seen.map(path => path.slice(-8))).toEqual(['caiquan0', 'caiquan1', 'caiquan0'])
})

test('public cards are listed by kind and suit', async () => {
  const world = await begin()
  WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, 3)
  world.advance(0.4)
  const count = () => world.need('pubcardWin/cards/content').children.length
  const all = count()
  world.tap('kinds/tab_3')
  const effects = count()
  expect(effects).toBeGreaterThan(0)
  expect(effects).toBeLessThan(all)
  world.tap('suits/tab_3')
  expect(count()).toBeGreaterThan(0)
})
