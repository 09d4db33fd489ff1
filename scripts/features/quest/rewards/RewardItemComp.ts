import { GameStyles } from '#common/GameStyles'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { claimQuest } from '#features/quest/pieces/claimQuest'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** The chest of a quest: what is left to do for it, whether it can be opened, and whether it was. */
export class RewardItemComp extends BaseComponent {
  rewardIcon!: Sprite
  /** Lies over an opened chest. */
  bg_rewarded!: Node
  scoreLabel!: Label
  /** The light below, where it is larger than what can be touched. */
  ground: Sprite | null = null
  /** Shows how far the player is, not only how much it takes. */
  showCurrentCount = false
  private quest = 0

  get questId(): number {
    return this.quest
  }
  set questId(id: number) {
    this.quest = id
    this.udpateView()
  }

  /** The owner calls it when quests have changed. */
  udpateView(): void {
    const { questData } = UserDataMgr
    const needed = QuestDataMgr.getQuestFirstCondition(this.quest)?.Count ?? 0
    const done = questData.getQuestProgress(this.quest)
    const isRewarded = questData.questIsRewarded(this.quest)
    const isReady = !isRewarded && questData.questIsComplete(this.quest)
    this.scoreLabel.text = this.showCurrentCount ? `${done}/${needed}` : String(needed)
    this.scoreLabel.color = isReady ? GameStyles.color_white_pure : GameStyles.color_normal
    this.bg_rewarded.active = isRewarded
    const ground = this.ground ?? this.node.need(Sprite)
    ground.picture = isReady ? 'base/baseui/bg_reward2' : 'base/baseui/bg_reward'
    const { node } = this.rewardIcon
    if (isReady) {
      this.rewardIcon.picture = '' // the moving chest takes its place
      if (node.children.length === 0) EfeMgr.playBoxChest(node, true)
      return
    }
    node.destroyChildren()
    this.rewardIcon.picture = isRewarded ? 'base/baseui/rewarded' : 'base/baseui/reward'
  }

  /** Opens the chest, or shows what is in it. */
  getReward(): void {
    if (UserDataMgr.questData.questIsComplete(this.quest)) {
      claimQuest(this.quest)
      return
    }
    const row = QuestDataMgr.getQuestData(this.quest)
    if (row?.Reward) WinMgr.showWin(WinMgr.ITEMPACK, WinMgr.None, row.Reward, row.Name, false)
  }
}
