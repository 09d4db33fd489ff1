/*
 * Joins matches, ladders and teams to the rest of the game: the player data they keep, the server
 * messages that fill it, the warning dots and the entry in the lobby. Messages write into the
 * parts of UserDataMgr, and windows and dots read from there. A window that must wait for a scene
 * goes through onceSceneStands, and its callback checks the data again, because a match or a team
 * may be gone by then.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef } from '#schema/messages'
import { onceSceneStands } from '#ui/queues/whenFree'
import { WinMgr } from '#ui/windows/WinMgr'
import { UserLadderData } from './data/UserLadderData'
import { UserMatchData } from './data/UserMatchData'
import { UserTeamData } from './data/UserTeamData'
import { ladderNotices } from './ladderNotices'
import { teamNotices } from './teamNotices'

const { UserDataType } = gamedef

/**
 * Gives the parts registered below their types on UserDataMgr; the names must be the same as the
 * keys of parts.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    ladderData: UserLadderData
    teamData: UserTeamData
    matchData: UserMatchData
  }
}

const { LT1V1, LT2V2, TTRTFactionBattle } = gameconf.LadderType
const ladderTypes = [LT1V1, LT2V2, TTRTFactionBattle]

/** The lobby's entry leads to every ladder, so its dot names none. */
const onAny = (waits: (ladderType: number) => boolean) => (ladderType: number) =>
  ladderType ? waits(ladderType) : ladderTypes.some(waits)

/**
 * Relies on the rewards coming in rising order of Rank, since it stops at the first one the player
 * has not reached. At rank 5 with rewards for 3, 5 and 8, a taken 3 and an open 5 give true; if
 * both are taken, 8 ends the walk with false.
 */
function rankRewardWaits(ladderType: number): boolean {
  const own = UserDataMgr.ladderData.getLadderDataCurrentSeason(ladderType)
  if (!own) return false
  for (const { Rank } of ModeDataMgr.getLadderReward(own.season_id, ladderType)) {
    if (own.rank < Rank) return false
    if (!own.rank_rewards[Rank]) return true
  }
  return false
}

function heroQuestWaits(ladderType: number): boolean {
  const complete = gamedef.LadderHeroQuestStatus.LADDER_HERO_QUEST_STATUS_COMPLETE
  return UserDataMgr.ladderData.getQuestType(ladderType)?.quests.some(quest => quest.status === complete) ?? false
}

/** The player may have left it while a scene was on its way. */
function showTeam(modeId: number): void {
  // Asked at the time of showing, not when the news came.
  if (!UserDataMgr.teamData.isInTeam(modeId)) return
  WinMgr.clear()
  WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.None, modeId)
}

export default {
  parts: {
    ladderData: new UserLadderData(),
    teamData: new UserTeamData(),
    matchData: new UserMatchData(),
  },
  sync: {
    [UserDataType.UDTLadder]: ({ ladder_datas }) => UserDataMgr.ladderData.init(ladder_datas),
    [UserDataType.UDTLadderHeroDailyQuest]: ({ ladder_hero_daily_quest_data }) =>
      UserDataMgr.ladderData.setQusetData(ladder_hero_daily_quest_data),
  },
  notices: {
    ...ladderNotices,
    ...teamNotices,
    // Links close the match window, but the player still belongs to a team whose leader may start.
    [ProtoBufId.CMSG_CNOTIFYSTARTMATCH]: ({ mode_id }) => {
      const { matchData } = UserDataMgr
      // The old search is ended before the flag is set, so that the flag belongs to the new one.
      matchData.endSearch()
      matchData.isSearching = true
      onceSceneStands(() => {
        // Nothing opens if the search has ended during the wait. The found match is read now, so
        // one that came in meanwhile is passed on.
        if (matchData.isSearching) WinMgr.showWin(WinMgr.MatchReadyWin, WinMgr.None, mode_id, matchData.found)
      })
    },
    [ProtoBufId.CMSG_CNOTIFYLEAVEMATCH]: () => UserDataMgr.matchData.endSearch(),
    [ProtoBufId.CMSG_CNOTIFYTABLEINFO]: () => UserDataMgr.matchData.endSearch(),
    // Whoever leaves his guild meanwhile loses every window, but is still punished if he does not answer.
    [ProtoBufId.CMSG_CNOTIFYMATCHSUCCESS]: found => {
      const { matchData } = UserDataMgr
      // Kept as the very object received: the callback compares by identity, so a match that has
      // since been replaced or cleared opens no window. A ready window that already stands is not
      // opened a second time.
      matchData.found = found
      onceSceneStands(() => {
        const isOver = matchData.found !== found
        if (!isOver && !WinMgr.getWin(WinMgr.MatchReadyWin)) WinMgr.showWin(WinMgr.MatchReadyWin, WinMgr.None, 0, found)
      })
    },
  },
  warnings: {
    [WarningEvent.ladderReward]: rankRewardWaits,
    [WarningEvent.ladderTask]: heroQuestWaits,
    [WarningEvent.ladderTotal]: onAny(ladderType => heroQuestWaits(ladderType) || rankRewardWaits(ladderType)),
  },
  listen() {
    // Outside the lobby the mode is remembered and the team shown at once. In the lobby a new team
    // waits for the scene, while a team regained after a lost line opens nothing.
    GameCore.on(GameCore.TEAM_JOINED, (modeId, isBack) => {
      if (!GameCore.currentSceneIsLobby) {
        // After a login the lobby opens it, as after a battle.
        GameCore.lastMatchModeId = modeId
        showTeam(modeId)
      }
      // A lost line takes nobody away from what he was doing.
      else if (!isBack) onceSceneStands(() => showTeam(modeId))
    })
  },
  lobby: {
    clickCaiquan: {
      place: 'plates',
      order: 2,
      text: '猜拳',
      functionId: FunctionId.CAIQUAN,
      picture: 'kit/glyph_fist',
      keepsPopups: true,
      press: () => void WinMgr.showWin(WinMgr.LADDERWIN, WinMgr.Hide, ModeDataMgr.MODE_CAIQUAN),
    },
  },
} satisfies Feature
