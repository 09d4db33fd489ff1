import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, own } from './news'

keepUp('players', [
  [WinMgr.BLOCKWIN],
  [WinMgr.ACCEPTFRIEND],
  [WinMgr.TRUMPETWIN],
  [WinMgr.USER],
  [WinMgr.USERLEVELWIN],
  [WinMgr.SETTING],
  [WinMgr.GAMERECORD, 2],
])

keepUp('ranks and guilds', [[WinMgr.RANK], [WinMgr.RANKReward], [WinMgr.GuildWin]], { ...own, ...ofLine })
