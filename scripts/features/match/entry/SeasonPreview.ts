/*
 * Fills two rows of slots for a ladder season: a section of its reward list, starting at the first
 * reward not yet collected, and the hero quests of that ladder. updateView takes a ModeChoice and
 * leaves everything as it was if the choice has no season. Both rows hide a slot without data,
 * fill the others and let mark show what can be collected. The slot arrays are not filled here,
 * and their lengths decide how much is shown.
 */
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node } from '#engine'
import { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ItemComp } from '#ui/tiles/items/ItemComp'
import type { ModeChoice } from './modes/ModeChoice'

const { LADDER_HERO_QUEST_STATUS_COMPLETE, LADDER_HERO_QUEST_STATUS_REWARD } = gamedef.LadderHeroQuestStatus

interface Slot {
  root: Node
  name: Label
  /** There is something to collect. */
  ready: Node
}
export interface RewardSlot extends Slot {
  item: ItemComp
}
export interface QuestSlot extends Slot {
  head: RuntimeImg
  done: Node
}

/** The rewards of the season that come next, and the gods of today. */
export class SeasonPreview extends Component {
  seasonName!: Label
  rewards: RewardSlot[] = []
  quests: QuestSlot[] = []

  updateView({ season, record, ladderType }: ModeChoice): void {
    if (!season) return
    this.seasonName.text = season.Name
    // Before the first game there is no record yet, but there are rewards.
    this.showRewards(record ?? new gamedef.LadderData({ season_id: season.SeasonId, ladder_type: ladderType }))
    this.showQuests(ladderType)
  }

  private mark({ name, ready }: Slot, isReady: boolean): void {
    ready.active = isReady
    name.color = isReady ? GameStyles.color_yellow : GameStyles.color_label_normal
  }

  private showRewards({ season_id, ladder_type, rank, rank_rewards }: gamedef.LadderData): void {
    const rows = ModeDataMgr.getLadderReward(season_id, ladder_type)
    // A falsy entry in rank_rewards counts as not collected; -1 comes back when no such row is
    // left.
    const next = rows.findIndex(row => !rank_rewards[row.Rank])
    const first = next < 0 ? rows.length : next
    // The start is pulled back so that the last slots stay filled: with 10 rows, 4 slots and first
    // = 8 it is min(8, 6) = 6, which shows rows 6 to 9. With 3 rows and 4 slots the difference is
    // -1, which slice would count from the end, hence the outer max.
    const shown = rows.slice(Math.max(0, Math.min(first, rows.length - this.rewards.length)))
    for (const [i, slot] of this.rewards.entries()) {
      const row = shown[i]
      const prize = row?.Reward?.[0]
      slot.root.active = !!prize
      if (!row || !prize) continue
      slot.item.item = { item_id: prize.Id, count: prize.Count }
      slot.item.isRewarded = !!rank_rewards[row.Rank]
      slot.name.text = ModeDataMgr.getLadderScoreByRank(row.Rank)?.Name ?? ''
      this.mark(slot, row.Rank <= rank && !rank_rewards[row.Rank])
    }
  }

  private showQuests(ladderType: number): void {
    const quests = UserDataMgr.ladderData.getQuestType(ladderType)?.quests ?? []
    for (const [i, slot] of this.quests.entries()) {
      const quest = quests[i]
      slot.root.active = !!quest
      if (!quest) continue
      // REWARD greys the head and shows the done node, while COMPLETE lights the ready mark below,
      // so a slot shows at most one of the two.
      const isDone = quest.status === LADDER_HERO_QUEST_STATUS_REWARD
      slot.head.loadHeroHead(quest.hero_id)
      slot.head.gray = isDone
      slot.done.active = isDone
      slot.name.text = HeroDataMgr.getHeroCard(quest.hero_id)?.Name ?? ''
      this.mark(slot, quest.status === LADDER_HERO_QUEST_STATUS_COMPLETE)
    }
  }
}
