import { expect, test } from 'vitest'
import { WinMgr } from '#ui/windows/WinMgr'
import { staleWindows } from './staleWindows'

test('an open window shows what a new one shows: players, guilds, spirits and adventures', {
  timeout: 400_000,
}, async () => {
  const stale = await staleWindows([
    [WinMgr.SOCIAL],
    [WinMgr.USER],
    [WinMgr.USERLEVELWIN],
    [WinMgr.GAMERECORD, 2],
    [WinMgr.RANK],
    [WinMgr.HeroSpiritListWin],
    [WinMgr.HeroSpiritDetailWin, 1],
    [WinMgr.HeroSpiritReshapeWin, 7],
    [WinMgr.HeroSpiritRECRUIT],
    [WinMgr.ExpeditionWin],
    [WinMgr.TreasuryWin],
    [WinMgr.AdventureWin],
    [WinMgr.LandWin],
    [WinMgr.LandMapWin, 1],
    [WinMgr.GuildWin],
    [WinMgr.MyGuildWin],
    [WinMgr.GuildRank],
  ])
  expect(stale, stale.join('\n')).toEqual([])
})
