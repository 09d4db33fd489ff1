import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'

const [thor, ring] = [13, 1000]

keepUp('gods, cards, skins and decks', [
  [WinMgr.BAG],
  [WinMgr.HEROBOOKWIN],
  [WinMgr.HEROBOOKINFOWIN, 1],
  [WinMgr.SKINBOOKWIN],
  [WinMgr.BOOKSKINDETAILWIN, 1, 413001],
  [WinMgr.ILLUSTRATEDBOOK],
  [WinMgr.HeroDetail, thor],
  [WinMgr.SkinDetail, 10013001],
  [WinMgr.HEROFULLSKIN, 10013001],
  [WinMgr.BuildDetail, ring],
  [WinMgr.BUILDWIN],
  [WinMgr.SELECT_BUILD],
  [WinMgr.EditBuildWin, () => [UserDataMgr.deckData.commonDeck]],
])
