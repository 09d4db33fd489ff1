import type { Label, Sprite } from '#engine'
import { BattlepassTaskItem } from '#features/battlepass/tasks/BattlepassTaskItem'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { ink } from './ink'

/** A task of the guild on its scroll. It counts for the pass, too. */
export class GuildTaskItem extends BattlepassTaskItem {
  scroll!: Sprite
  nameLabel!: Label
  /** What is to be done, as a seal. */
  deed!: Sprite

  override updateView(): void {
    super.updateView()
    const { state } = this
    this.nameLabel.text = QuestDataMgr.getQuestData(this.questId)?.Name ?? ''
    this.deed.picture = `guild/deed_${QuestDataMgr.getQuestFirstCondition(this.questId)?.ConditionType}`
    this.scroll.color = state === 'claimed' ? ink.faded : 0xffffff
    this.progressBg!.picture = state === 'waiting' ? 'kit/bar_gold' : 'kit/bar_good'
    this.statuLabel.color = ink.dark
  }
}
