import { type Label, register, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestRow } from '#features/quest/pieces/QuestRow'
import { ink } from './ink'

/** A task of the guild on its scroll. */
export class GuildTaskItem extends QuestRow {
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
register('GuildTaskItem', GuildTaskItem)
