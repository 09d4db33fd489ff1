/*
 * Shows the open quests of one pool as two parallel lists, names on one side and reward tiles on
 * the other. The category picks a tag and a background, the tag yields quest ids, and isNext
 * leaves those whose turn it is. A pool without quests hides the whole node.
 */
import { ClientQuestTagType } from '#common/enums'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Layout, RichText, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { RecruitQuestReward } from './RecruitQuestReward'

const { RCTHero, RCTBuildCard } = gameconf.RecruitCategoryType
const pools: Record<number, { tag: ClientQuestTagType; ground: string }> = {
  [RCTHero]: { tag: ClientQuestTagType.QuestHeroRecruit, ground: 'popup/recruit/bg_db_l' },
  [RCTBuildCard]: { tag: ClientQuestTagType.QuestBuildCardRecruit, ground: 'popup/recruit/bg_db_h' },
}

/** The next quest of a quest line shows once the one before is rewarded. */
function isNext(questId: number): boolean {
  const { questData } = UserDataMgr
  // Just the first entry of PrevQuests is looked at. In a line A, B, C with A rewarded, B alone
  // passes: A is done and C waits for B.
  const [before] = QuestDataMgr.getQuestData(questId)?.PrevQuests ?? []
  return !questData.questIsRewarded(questId) && (!before || questData.questIsRewarded(before))
}

/** The guarantees of a pool: what comes after so many draws. */
export class RecruitQuests extends Component {
  questBg!: Sprite
  questDesc!: Layout
  questRewardItem!: Layout

  show(category: number): void {
    const pool = pools[category]
    if (pool) this.questBg.picture = pool.ground
    const quests = pool && QuestDataMgr.getQuestIdsByClientTag(pool.tag)
    this.node.active = !!quests?.length
    if (!quests?.length) return
    // Both lists are emptied together, because add appends and a second show would otherwise
    // repeat the rows.
    for (const list of [this.questDesc, this.questRewardItem]) list.node.destroyChildren()
    for (const id of quests.filter(isNext)) this.add(id)
  }

  private add(questId: number): void {
    const text = createPrefabNode('prefabs/win/recruit/recruitQuestItem')
    const reward = createPrefabNode('prefabs/win/recruit/recruitQuestReward')
    // Nothing is added unless both prefabs were made, so that names and rewards keep matching by
    // position.
    if (!text || !reward) return
    text.need(RichText).text = QuestDataMgr.getQuestData(questId)?.Name ?? ''
    this.questDesc.node.addChild(text)
    this.questRewardItem.node.addChild(reward).need(RecruitQuestReward).init(questId)
  }
}
