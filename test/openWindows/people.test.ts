/*
 * Sends windows about the player, other people, ranks and guilds through keepUp, with fewer
 * happenings where somebody else is shown.
 */
import { WebSocketMgr } from '#network/WebSocketMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, own } from './news'

const resident = 200_230
const headOfThor = 900_013

keepUp('players', [
  [WinMgr.BLOCKWIN],
  [WinMgr.ACCEPTFRIEND],
  [WinMgr.TRUMPETWIN],
  [WinMgr.USER],
  [WinMgr.USERLEVELWIN],
  [WinMgr.SETTING],
  [WinMgr.GAMERECORD, 2],
])

/** He goes on playing from day to day, which only a new window tells. */
keepUp('somebody else', [[WinMgr.USER, resident]], ofLine)
keepUp('ranks and guilds', [[WinMgr.RANK], [WinMgr.RANKReward], [WinMgr.GuildWin]], { ...own, ...ofLine })

keepUp('his own row', [[WinMgr.RANK], [WinMgr.competitionRankWin]], {
  'another head'({ server, player }) {
    // The server grants the head first, since the client's request right after it uses that very
    // item.
    server.console(`grant ${headOfThor}`, player.id)
    WebSocketMgr.instance.ReqUseItem(headOfThor, 1)
  },
})
