/*
 * Ends battles with chosen winners and checks which windows are queued, whether the lobby is
 * called and whether messages are still held back. Most tests go through ended(), which sends the
 * notice at once and returns look() to let the table's time pass. What a test sets up between the
 * two still counts for the windows, because they are chosen only after the last look.
 */
import { expect, test, vi } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import { RoleData } from '#battle/state/roles/RoleData'
import type { HandlerData } from '#common/HandlerData'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { loop } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf } from '#schema/messages'
import { modes, startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { hear } from '#test/players/player'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameOver } from './GameOver'

const { GRTWin, GRTLose } = gameconf.GameResultType
const { ITCardBuild, ITCardHero, ITExp, ITCurrency } = gameconf.ItemType

/** Ends a battle with who has won by user; the best players are marked. */
async function ended(
  { mode = modes.duel, seats = 2 }: { mode?: number; seats?: number },
  winners: readonly number[],
  best: readonly number[] = [],
  users?: readonly number[],
) {
  await startBattle({ mode, seats })
  const shown = new ShownTable()
  const windows: unknown[][] = []
  // The windows are caught with their arguments instead of being opened, so the order of this list
  // is the order of the queue.
  vi.spyOn(WinMgr, 'showWinInQueue').mockImplementation((...args: unknown[]) => void windows.push(args))
  const left = vi.spyOn(GameCore, 'gotoLobby').mockReturnValue()
  // Seats count from 1 in the order of the users. A list of other users leaves the player of this
  // battle without a result.
  const results = (users ?? BattleMgr.roles.map(({ userId }) => userId)).map((user_id, i) => ({
    user_id,
    seat_id: i + 1,
    result: winners.includes(user_id) ? GRTWin : GRTLose,
    is_mvp: best.includes(user_id),
  }))
  new GameOver(shown.table).onGameover(new cmsg.CNotifyGameOver({ mode_id: mode, results }))
  // Sixty steps make a second: 1.4 seconds are 84 steps, still short of the 90 after which the
  // windows come, and 0.2 more make 96.
  const look = (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) loop.step()
  }
  return { windows, left, look, shown }
}

test('after a last look the windows of the end follow each other; of two best players the later is shown', async () => {
  const { windows, look } = await ended({ mode: modes.twoAgainstTwo, seats: 4 }, [7, 9], [7, 9])
  look(1.4)
  expect([windows, WebSocketMgr.instance.isCaching]).toEqual([[], true])
  look(0.2)
  expect(windows.map(([window]) => window)).toEqual([WinMgr.MVP_WIN, WinMgr.GAME_RESULT])
  // Users 7 and 9 are both marked, and the later entry is taken. The result window after it still
  // gets the player's own entry, 7.
  expect(windows[0]![2]).toMatchObject({ user_id: 9 })
  expect(windows[1]![2]).toMatchObject({ user_id: 7 })
  // The messages are still held, since only closing the result window lets them go and here nobody
  // closes it.
  expect([GameCore.lastGameIsWin, WebSocketMgr.instance.isCaching]).toEqual([true, true])
})

test('a boss battle first tells which side has won', async () => {
  const { windows, look } = await ended({ mode: modes.boss, seats: 3 }, [8])
  look(1.6)
  // User 8 has won and the player has not, yet he too sees the window of the winning side first.
  expect([windows[0]![0], GameCore.lastGameIsWin]).toEqual(['prefabs/win/battle/campWin', false])
})

test('who has no result of his own goes back to the lobby, and nothing waits for him', async () => {
  // The results name users 20 and 21 only, so the player finds no entry of his own.
  const { windows, left, look } = await ended({}, [21], [], [20, 21])
  look(1.6)
  expect([windows, left.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([[], 1, false])
})

test('a spectator reads who has won, and sees no window', async () => {
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  const { windows, left, look, shown } = await ended({}, [7])
  // Takes the markup out of the banner's text, so that the bare words are compared.
  const told = shown.named('playWinners').map(([text]) => String(text).replace(/<[^>]+>/g, ''))
  expect([told, shown.named('playEnd')]).toEqual([[`${BattleMgr.getRoleById(1)!.heroName}获胜`], []])
  look(1.6)
  // The player who is watched has a result, but the spectator's branch comes first: the messages
  // go on, with neither a window nor the lobby.
  expect([windows, left.mock.calls.length, WebSocketMgr.instance.isCaching]).toEqual([[], 0, false])
})

test('of a large side that has won, a spectator reads the gods alone', async () => {
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  vi.spyOn(RoleData.prototype, 'playerName', 'get').mockReturnValue('七个字的名字啊')
  const toldOf = async (winners: readonly number[]) => {
    const { look, shown } = await ended({ mode: modes.identity, seats: 8 }, winners)
    // Runs past the last look, so that the hold of the first battle is released before the second
    // one starts.
    look(1.6)
    // Splitting gives one part more than the name occurs: two names make three parts, and no name
    // leaves one.
    return String(shown.named('playWinners')[0]![0]).split('七个字的名字啊').length - 1
  }
  // Two winners are named with their players. A third one leaves the heroes alone, so the player's
  // name is not found.
  expect([await toldOf([7, 8]), await toldOf([7, 8, 9])]).toEqual([2, 0])
})

test('a battle of the tutorial ends its guide, and the messages go on when the result is closed', async () => {
  const { windows, look } = await ended({}, [7])
  const { guideData } = UserDataMgr
  // The guide is set after the notice but still in time, as it is read when the 1.5 seconds are
  // over.
  guideData.initGuide(0, [])
  guideData.currentIndexedId = 1001
  const [hero, build, exp, coins] = [ITCardHero, ITCardBuild, ITExp, ITCurrency].map(type => {
    // The ids come from the item table, because the rewards are sorted by the type found there.
    const { Id } = [...ItemDataMgr.itemMap.values()].find(({ ItemType }) => ItemType === type)!
    return { Id, Count: 1 }
  })
  // The rewards stand in the reverse order of their windows, so the expected list shows that they
  // are sorted by type.
  const row = { guideId: 1, stepId: 1, needSave: 1, Reward: [coins!, exp!, build!, hero!] }
  vi.spyOn(GuideConf, 'getGuideDataByIndexedId').mockReturnValue(row)
  look(1.6)
  expect(windows.map(([window, , shown]) => [window, shown])).toEqual([
    [WinMgr.NEWGET, [hero]],
    [WinMgr.NEWGET, [build]],
    [WinMgr.GAME_RESULT, expect.objectContaining({ user_id: 7 })],
  ])
  expect(guideData.finishedGuideId).toBe(1)
  // Behind the first three arguments come the handler for closing, the result type and the rewards
  // that had no window. Experience is in none of the lists.
  const [closed, , others] = windows[2]!.slice(3) as [HandlerData, number, unknown]
  expect([others, WebSocketMgr.instance.isCaching]).toEqual([[coins], true])
  closed.run()
  expect(WebSocketMgr.instance.isCaching).toBe(false)
})

test('only the rewards of this battle belong to its result', async () => {
  await startBattle()
  BattleMgr.instance!.gameId = 5n
  const told = hear(GameCore.NOTIFY_GAMERESULT_DATA)
  const over = new GameOver(new ShownTable().table)
  // Battle 4 is not the running one, so its mark is not kept and nobody is told; only the notice
  // of battle 5 is heard.
  over.onGameOverReward(new cmsg.CNotifyUserPersonalGameReward({ game_id: 4n, mark: 1 }))
  over.onGameOverReward(new cmsg.CNotifyUserPersonalGameReward({ game_id: 5n, mark: 2 }))
  expect([told.length, UserDataMgr.instance.lastGameResultProtectMark]).toEqual([1, 2])
})
