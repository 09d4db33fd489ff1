/*
 * Ties the quest data into the game: it builds the tables, fills the data at login, passes server
 * notices on to it, and answers when the two red dots are lit. At login the quests are stored in
 * the order they arrive, and the ready step sorts them afterwards. The two lobby buttons open
 * their windows, and the journey's button also decides whether it is shown.
 */
import { FunctionId, WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { QuestDataMgr } from './data/QuestDataMgr'
import { UserQuestData } from './data/UserQuestData'

const { UserDataType } = gamedef

/**
 * Adds the part to the shared type alone; the object itself is made under parts below.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    questData: UserQuestData
  }
}

/** Once shown, the journey stays until the game is started anew. */
function journeyIsOn(): boolean {
  const player = UserDataMgr.instance
  if (UserDataMgr.questData.hasNewBieQuest() && player.checkIsFunctionOpen(FunctionId.RookieJourney)) {
    // Asking has a lasting effect: the mark is set to 0 and stays so after the quests are gone.
    // Below, just a mark of 1 hides the button.
    player.newbieTraveMark = 0
  }
  return player.newbieTraveMark !== 1
}

export default {
  tables: () => QuestDataMgr.init(),
  parts: { questData: new UserQuestData() },
  sync: {
    [UserDataType.UDTQuest]: ({ quests }) => {
      // Pushed without looking for known ids, so the data must be empty before a login or quests
      // would be listed twice.
      for (const quest of quests) {
        UserDataMgr.questData.quests.push(quest)
        UserDataMgr.questData.questMap.set(quest.quest_id, quest)
        UserDataMgr.questData.initQuestData(quest)
      }
    },
    [UserDataType.UDTRewardedQuest]: ({ rewarded_quests }) => {
      for (const quest of rewarded_quests) {
        UserDataMgr.questData.questRewarded.push(quest)
        UserDataMgr.questData.questRewardedMap.set(quest.quest_id, quest)
      }
    },
  },
  notices: {
    [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTPROGRESS]: notice => UserDataMgr.questData.updateQuestProgress(notice),
    [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTSTATUS]: notice => UserDataMgr.questData.updateQuestStatu(notice),
    [ProtoBufId.CMSG_CNOTIFYUPDATEQUESTDATA]: notice => UserDataMgr.questData.updateQuestData(notice),
    // The record is optional in the notice, and the update reads its id at once, so an empty
    // notice is dropped here.
    [ProtoBufId.CMSG_CNOTIFYUPDATEREWARDEDQUESTDATA]: ({ datas }) => {
      if (datas) UserDataMgr.questData.updateRewardedQuest(datas)
    },
    [ProtoBufId.CMSG_CNOTIFYREMOVEQUEST]: notice => UserDataMgr.questData.removeQuest(notice),
  },
  warnings: {
    // Exclusive card quests are asked separately because they are kept in the hero data and are
    // missing from the count of completed daily ones.
    [WarningEvent.quest_win_lobby]: () =>
      UserDataMgr.heroData.exclusiveCompleteQuestIds.size > 0 ||
      UserDataMgr.questData.getCompleteQuestCount(WarningEvent.quest_win_lobby) > 0 ||
      UserDataMgr.activityData.isLevelGiftRed,
    [WarningEvent.newBielevel]: () =>
      UserDataMgr.questData.hasNewBieTravelReward() || UserDataMgr.questData.newBieCompleteIds.length > 0,
  },
  ready: () => UserDataMgr.questData.sordQuests(),
  lobby: {
    showDailyQuest: {
      place: 'column',
      order: 2,
      text: '任务',
      functionId: FunctionId.QUEST,
      warning: WarningEvent.quest_win_lobby,
      press: () => void WinMgr.showWin(WinMgr.QUEST),
    },
    onClickNewBie: {
      place: 'events',
      order: 4,
      text: '新手历程',
      functionId: FunctionId.RookieJourney,
      warning: WarningEvent.newBielevel,
      isOn: journeyIsOn,
      press: () => void WinMgr.showWin(WinMgr.newBieWin, WinMgr.Hide),
    },
  },
} satisfies Feature
