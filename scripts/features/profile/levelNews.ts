import { FunctionId } from '#common/GameEnum'
import type { ItemRecord } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { words_ch } from '#common/texts/words_ch'
import { features } from '#core/Feature'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'

const { QTExpLevel, QTJourneyLevelUp } = gameconf.QuestType
const { FIRST_CHARGE_BONUS, PUSH_NOTIFICATION_BUNDLE, ZSL, FLASH_SALE, DAILY_DEALS, LADDER, SHOP } = FunctionId
const { QUEST, RookieJourney } = FunctionId
/** Nobody has to be told that more is for sale; casual and ranked matches have their own names. */
const unnamed = new Set<number>([
  ...[FIRST_CHARGE_BONUS, PUSH_NOTIFICATION_BUNDLE, ZSL, FLASH_SALE, DAILY_DEALS],
  ...[UserConfMgr.ENTRY_NORMAL, UserConfMgr.ENTRY_LADDER],
])
/** What the lobby's entries without a button of a feature are called there. */
const entries: Readonly<Record<number, string>> = {
  [LADDER]: words_ch.lobby_ladder,
  [SHOP]: words_ch.lobby_shop,
  [UserConfMgr.ENTRY_ACTIVITY]: words_ch.lobby_activity,
}

function nameOf(id: number): string {
  const button = features.flatMap(({ lobby }) => Object.values(lobby ?? {})).find(each => each.functionId === id)
  return button?.text ?? entries[id] ?? UserConfMgr.getFunctionOpenById(id)?.Name ?? ''
}

export interface LevelNews {
  /** Places and modes. */
  opens: string[]
  /** Gifts that wait, each kind with the name of its place. */
  gifts: { place: string; items: ItemRecord[]; lead(): void }[]
}

/** What the levels above the old one bring. */
export function levelNews(oldLevel: number, newLevel: number): LevelNews {
  const isNew = (level = 0) => oldLevel < level && level <= newLevel
  const places = UserConfMgr.getFuncIds().filter(id => !unnamed.has(id) && isNew(UserConfMgr.getFunctionOpenLevel(id)))
  const modes = ModeDataMgr.Modes.filter(
    ({ ModeId, LevelReq, ClientFilterType }) =>
      ClientFilterType && isNew(LevelReq) && !ModeDataMgr.isLadder1v1(ModeId) && ModeDataMgr.modeIsOpen(ModeId),
  )
  /** Those for which the way has just opened: gifts of lower levels may have waited for that. */
  const giftsOf = (type: gameconf.QuestType, way: FunctionId) => {
    const opening = UserConfMgr.getFunctionOpenLevel(way)
    const counts = new Map<number, number>()
    for (const id of QuestDataMgr.getQuestIdsByType(type) ?? []) {
      if (UserDataMgr.questData.questIsRewarded(id)) continue
      const quest = QuestDataMgr.getQuestData(id)
      if (!isNew(Math.max(opening, QuestDataMgr.getQuestFirstCondition(id)?.Count ?? 0))) continue
      for (const { Id, Count } of quest?.Reward ?? []) counts.set(Id, (counts.get(Id) ?? 0) + Count)
    }
    return [...counts].map(([item_id, count]) => ({ item_id, count }))
  }
  return {
    opens: [...new Set([...places.map(nameOf), ...modes.map(({ Name }) => Name)])],
    gifts: [
      {
        place: words_ch.act_seven_tab3,
        items: giftsOf(QTExpLevel, QUEST),
        lead: () => void WinMgr.showWin(WinMgr.QUEST, WinMgr.Hide, 'actLevelView'),
      },
      {
        place: words_ch.newbie_tab_1,
        items: giftsOf(QTJourneyLevelUp, RookieJourney),
        lead: () => void WinMgr.showWin(WinMgr.newBieWin),
      },
    ],
  }
}
