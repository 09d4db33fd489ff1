import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { meetStrangers, ofFriends, ofLine, own, readLetters, useDesktop, withoutLetters } from './news'

keepUp('players, spirits and adventures', [
  [WinMgr.BLOCKWIN],
  [WinMgr.ACCEPTFRIEND],
  [WinMgr.TRUMPETWIN],
  [WinMgr.USER],
  [WinMgr.USERLEVELWIN],
  [WinMgr.SETTING],
  [WinMgr.GAMERECORD, 2],
  [WinMgr.HeroSpiritListWin],
  [WinMgr.HeroSpiritDetailWin, 1],
  [WinMgr.HeroSpiritReshapeWin, 7],
  [WinMgr.HeroSpiritRECRUIT],
  [WinMgr.ExpeditionWin],
  [WinMgr.TreasuryWin],
  [WinMgr.AdventureWin],
  [WinMgr.LandWin],
  [WinMgr.LandMapWin, 1],
])

keepUp('ranks and guilds', [[WinMgr.RANK], [WinMgr.RANKReward], [WinMgr.GuildWin]], { ...own, ...ofLine })
keepUp('friends', [[WinMgr.SOCIAL]], own, meetStrangers)
keepUp('friends beside the lobby', [[WinMgr.FRIEND_WIN_PC]], ofFriends, useDesktop)
keepUp('letters', [[WinMgr.MAIL]], withoutLetters, readLetters)
