import { expect, test } from 'vitest'
import { WinMgr } from '#ui/windows/WinMgr'
import { staleWindows } from './staleWindows'

test('an open window shows what a new one shows: the collection and the shop', { timeout: 400_000 }, async () => {
  const stale = await staleWindows([
    [WinMgr.BAG],
    [WinMgr.BUILDWIN],
    [WinMgr.HEROBOOKWIN],
    [WinMgr.ILLUSTRATEDBOOK],
    [WinMgr.HeroDetail, 13],
    [WinMgr.BOOKWIN],
    [WinMgr.SKINBOOKWIN],
    [WinMgr.SHOP],
    [WinMgr.RECRUIT],
    [WinMgr.RECHARGE, 2],
    [WinMgr.shopCardPrefab],
    [WinMgr.DeckWin, 2],
  ])
  expect(stale, stale.join('\n')).toEqual([])
})
