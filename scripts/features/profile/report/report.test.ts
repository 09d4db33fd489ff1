/*
 * Fills in a report by touch and typing in a lobby, then looks at what would be posted and what
 * the player is told.
 */
import { expect, test, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Button } from '#engine'
import { HttpMgr } from '#network/HttpMgr'
import { startLobby } from '#test/battles/scenes'
import { WinMgr } from '#ui/windows/WinMgr'
import { reasons } from './GameReportWin'

async function start() {
  const { world } = await startLobby({ user: { user_id: 7 } })
  // Nothing goes out; the test calls the callback itself later.
  const post = vi.spyOn(HttpMgr, 'post').mockReturnValue()
  const said = vi.spyOn(GameCore, 'tellOnArrival')
  WinMgr.clear()
  WinMgr.showWin(WinMgr.GameReport, WinMgr.Hide, 900)
  world.advance(0.5)
  return { world, post, said }
}

test('three reasons at most, in the order of choice; the player hears whether it arrived', async () => {
  const { world, post, said } = await start()
  expect(world.need('gameReportWin/report').need(Button).interactable).toBe(false)
  // Four touches, so the first reason has to give way to the fifth.
  for (const reason of [1, 2, 3, 5]) world.tap(`gameReportWin/reason_${reason}`)
  world.type('gameReportWin/description', `  ${'字'.repeat(30)} `)
  // Only the 30 characters between the blanks count.
  expect(world.texts('gameReportWin')).toContain('70/100')
  world.tap('gameReportWin/report')
  const [url, done, record] = post.mock.calls[0]!
  expect(new URL(url).pathname).toBe('/api/bug_report')
  const desc = `${[2, 3, 5].map(i => `${reasons[i - 1]},`).join('')}${'字'.repeat(30)}`
  // Compared as entries, so the order of the fields is checked as well.
  expect(Object.entries(record)).toEqual([
    ['userid', 7],
    ['desc', desc],
    ['reported', 900],
  ])
  world.advance(0.5)
  // The window is gone before any answer has come.
  expect(world.find('gameReportWin')).toBeNull()
  expect(said).not.toHaveBeenCalled()
  // Refused and accepted are both played on the same callback, with the window already closed.
  done!(false)
  done!(true)
  expect(said.mock.calls.flat()).toEqual([words_ch.report_failed, words_ch.report_success])
})
