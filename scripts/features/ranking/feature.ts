/*
 * Ties the ranking to the rest of the game: two kinds of server answers, whole lists and single
 * places, go to GameRankMgr, and a button in the lobby's column opens the ranking window.
 */
import { FunctionId } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { ProtoBufId } from '#network/ProtoBufId'
import { WinMgr } from '#ui/windows/WinMgr'
import { GameRankMgr } from './GameRankMgr'

export default {
  notices: {
    [ProtoBufId.CMSG_CRESPRANKLIST]: page => GameRankMgr.instance.onRankList(page),
    [ProtoBufId.CMSG_CRESPUSERRANK]: place => GameRankMgr.instance.onUserRank(place),
  },
  lobby: {
    showRank: {
      place: 'column',
      order: 4,
      text: '排行',
      functionId: FunctionId.LEADERBOARD,
      press: () => void WinMgr.showWin(WinMgr.RANK),
    },
  },
} satisfies Feature
