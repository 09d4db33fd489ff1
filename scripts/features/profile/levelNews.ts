import { FunctionId } from '#common/GameEnum'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { UserConfMgr } from '#common/UserConfMgr'
import { words_ch } from '#common/words_ch'
import { features } from '#core/Feature'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'

const { QTExpLevel, QTJourneyLevelUp } = gameconf.QuestType
const { FIRST_CHARGE_BONUS, PUSH_NOTIFICATION_BUNDLE, ZSL, FLASH_SALE, DAILY_DEALS, LADDER, SHOP } = FunctionId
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

/** What the levels above the old one open, and the gifts that wait for them, each with its place. */
export function levelNews(oldLevel: number, newLevel: number): string[] {
  const isNew = (level = 0) => oldLevel < level && level <= newLevel
  const places = UserConfMgr.getFuncIds().filter(id => !unnamed.has(id) && isNew(UserConfMgr.getFunctionOpenLevel(id)))
  const modes = ModeDataMgr.Modes.filter(
    ({ ModeId, LevelReq, ClientFilterType }) =>
      ClientFilterType && isNew(LevelReq) && !ModeDataMgr.isLadder1v1(ModeId) && ModeDataMgr.modeIsOpen(ModeId),
  )
  const giftsOf = (type: gameconf.QuestType) =>
    (QuestDataMgr.getQuestIdsByType(type) ?? [])
      .filter(id => isNew(QuestDataMgr.getQuestFirstCondition(id)?.Count))
      .flatMap(id => QuestDataMgr.getQuestData(id)?.Reward ?? [])
      .map(({ Id, Count }) => (ItemDataMgr.getItemDataById(Id)?.Name ?? '') + (Count > 1 ? `×${Count}` : ''))
  const lines: [string, string[]][] = [
    [words_ch.level_opens, [...new Set([...places.map(nameOf), ...modes.map(({ Name }) => Name)])]],
    [words_ch.act_seven_tab3, giftsOf(QTExpLevel)],
    [words_ch.newbie_tab_1, giftsOf(QTJourneyLevelUp)],
  ]
  return lines.filter(([, names]) => names.length > 0).map(([title, names]) => `${title}：${names.join('、')}`)
}
