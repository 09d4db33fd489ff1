import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { GuildDataMgr } from '#features/guild/data/GuildDataMgr'
import { spend } from '#features/guild/spend'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TabPageView } from '#ui/windows/TabPageView'
import type { GuildTaskItem } from './GuildTaskItem'

const { QTGuildDaily } = gameconf.QuestType
const { QTTReward } = gameconf.QuestTagType
/** Without a bounty the server deals so many tasks, or none at all. */
const withoutBounty = 2

/** The day's tasks, open or done. They keep their places whatever becomes of them. */
function tasksOfToday(): { bounty: number; plain: number[] } {
  const { questMap, questRewardedMap } = UserDataMgr.questData
  const rows = [...new Set([...questMap.keys(), ...questRewardedMap.keys()])]
    .sort((a, b) => a - b)
    .flatMap(id => QuestDataMgr.getQuestData(id) ?? [])
    .filter(({ QuestType }) => QuestType === QTGuildDaily)
  const isBounty = ({ Tag }: (typeof rows)[number]) => !!Tag?.includes(QTTReward)
  return {
    bounty: rows.findLast(isBounty)?.QuestId ?? 0,
    plain: rows.filter(row => !isBounty(row)).map(({ QuestId }) => QuestId),
  }
}

/** What the guild asks of its members today. */
export class GuildTaskView extends TabPageView {
  taskSpecial!: GuildTaskItem
  taskNormal: GuildTaskItem[] = []
  content!: Node
  /** In place of the tasks. */
  flag!: Node
  lbflag!: Label
  consumeicon!: RuntimeImg
  lbTaskCounsume!: Label
  btnRefresh!: CommonBtn

  override updateView(): void {
    this.updateTaskView()
    this.updateNum()
  }

  updateTaskView(): void {
    const { bounty, plain } = tasksOfToday()
    const hasTasks = bounty > 0 || plain.length === withoutBounty
    this.content.active = hasTasks
    this.flag.active = !hasTasks
    this.lbflag.text = words_ch.guildNoFlag
    // Signing in has its place at the guild's fire.
    const { GuildSignInQuestId } = GuildDataMgr.globalData
    for (const [i, item] of this.taskNormal.entries()) this.fill(item, plain[i] === GuildSignInQuestId ? 0 : plain[i])
    this.fill(this.taskSpecial, bounty)
    this.centreBounty()
  }

  /** It hangs behind the first of the others. */
  private centreBounty(): void {
    const [first, ...others] = this.taskNormal.toSorted((a, b) => Number(b.node.active) - Number(a.node.active))
    for (const [i, item] of [first, this.taskSpecial, ...others].entries()) if (item) item.node.index = i
  }

  /** What the player has to pay for other tasks with. */
  updateNum(): void {
    const { DailyQuestRefreshItem } = GuildDataMgr.globalData
    this.consumeicon.load(ItemDataMgr.getItemIconRes(DailyQuestRefreshItem.Id))
    this.lbTaskCounsume.text = String(UserDataMgr.getItemCount(DailyQuestRefreshItem.Id))
  }

  private fill(item: GuildTaskItem, questId = 0): void {
    item.node.active = questId > 0
    if (questId) item.questId = questId
  }

  onClickRefresh(): void {
    spend(GuildDataMgr.globalData.DailyQuestRefreshItem, this.btnRefresh, () => WebSocketMgr.instance.ReqGuildRefresh())
  }
}
