/*
 * Fills one reward tile from a quest id. The wording, picture and needed count come from the
 * quest's first condition, the count already done from the player's quest data. Text and bar are
 * both worked out from those two numbers, so init has to run again whenever the progress changes.
 */
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type RichText, type Sprite } from '#engine'
import { ChestItemTips } from '#features/collection/bag/ChestItemTips'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { gameconf } from '#schema/messages'

const { QCTDrawHero, QCTDrawBuildCard } = gameconf.QuestConditionType
const looks: Record<number, { type: string; picture: string }> = {
  [QCTDrawHero]: { type: words_ch.recruit_task1, picture: 'popup/newBie/day_1' },
  [QCTDrawBuildCard]: { type: words_ch.recruit_task3, picture: 'popup/newBie/day_2' },
}

/** What so many draws bring for certain, and how many are done. The server hands it out by itself. */
export class RecruitQuestReward extends Component {
  itemCount!: Label
  progress!: RichText
  typeLabel!: Label
  sprite!: Sprite
  bar!: Sprite

  init(questId: number): void {
    const condition = QuestDataMgr.getQuestFirstCondition(questId)
    const look = looks[condition?.ConditionType ?? 0]
    if (condition && look) {
      this.typeLabel.text = look.type
      this.sprite.picture = look.picture
      const { node } = this.sprite
      // Takes the tips component already on the sprite if there is one, so that running init twice
      // does not stack a second.
      const tips = node.get(ChestItemTips) ?? node.add(ChestItemTips)
      tips.init(condition.Desc ?? '')
    }
    this.itemCount.text = '1'
    const { questData } = UserDataMgr
    // A quest the player has no data for, or one without progress, counts as 0 done.
    const done = questData.getQuestById(questId)?.progress[0]?.count ?? 0
    const needed = condition?.Count ?? 0
    this.progress.text = questData.questIsRewarded(questId)
      ? ''
      : StringUtils.Format(words_ch.recruit_progress, done, needed)
    // Kept within 0 and 1: 12 of 50 gives 0.24, and 60 of 50 gives 1. Without a needed count the
    // bar stays empty instead of dividing by zero.
    this.bar.share = needed ? Math.min(1, done / needed) : 0
  }
}
