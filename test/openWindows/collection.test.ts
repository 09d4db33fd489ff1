/*
 * Has keepUp compare the windows of the player's collection with new ones. A window stands here
 * more than once where other arguments make it show something else.
 */
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, own } from './news'

const [thor, change, ring, trumpet] = [13, 3, 1000, 10011]
const [godsToChoose, cardsToChoose] = [710001, 710002]

// Items and decks are looked up by functions when needed: they belong to the player who has
// entered, and keepUp enters a new one several times for each window.
keepUp('gods, cards, skins and decks', [
  [WinMgr.BAG],
  [WinMgr.USE_ITEM, () => [UserDataMgr.itemData.getItemById(trumpet)]],
  [WinMgr.USE_ITEM, () => [UserDataMgr.itemData.getItemById(trumpet), true]],
  [WinMgr.itemChooseGiftWin, godsToChoose],
  [WinMgr.itemChooseGiftWin, cardsToChoose],
  [WinMgr.HEROINFO, thor],
  [WinMgr.CARDINFO, { tmplId: ring }],
  [WinMgr.HEROBOOKWIN],
  [WinMgr.HEROBOOKINFOWIN, 1],
  [WinMgr.SKINBOOKWIN],
  [WinMgr.BOOKSKINDETAILWIN, 1, 10004001],
  [WinMgr.ILLUSTRATEDBOOK],
  [WinMgr.HeroDetail, thor],
  [WinMgr.SkinDetail, 10013001],
  [WinMgr.HEROFULLSKIN, 10013001],
  [WinMgr.HEROFULLSKIN, 10002001],
  [WinMgr.BuildDetail, ring],
  [WinMgr.BUILDWIN],
  [WinMgr.BUILDWIN, change],
  [WinMgr.SELECT_BUILD, null, null, null, true],
  [WinMgr.EditBuildWin, () => [UserDataMgr.deckData.commonDeck]],
])

/** A new deck closes it: it was made out of one of these. */
const { 'a new deck': _, ...others } = own
// All of ofLine is still in the news, so keepUp also tells much before the window has its answers.
keepUp('decks to follow', [[WinMgr.BuildRecommend, thor]], { ...others, ...ofLine })
