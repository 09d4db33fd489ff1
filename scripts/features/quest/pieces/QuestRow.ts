import type { ItemPair, QuestConditionConfRow, QuestConfRow } from '#common/tables/rows'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { questLinkto } from '#ui/ways/links'
import { type ClaimState, claimStateOf } from './claimState'
import type { RewardTiles } from './RewardTiles'

const minFillWidth = 16
const linkColor = 0xffd88c
const plainColor = 0xa9b7dd

/**
 * One task with the player's part in it: what it asks for, how far it is, what it brings, and what can be done about it.
 * Every list of tasks is made of these; `questRow` and `taskCard` lay them out. The owner calls `updateView` when quests
 * have changed; what the clock counts moves by itself.
 */
export class QuestRow extends Component {
  /** Lies under a task that can be claimed. */
  ready!: Node
  /** Points that the task gives: for the day, an event or the pass. Cards have no room for them. */
  scoreLabel: Label | null = null
  conditionDesc!: RichText
  progressCountLabel!: Label
  progressTotalLabel!: Label
  /** Fills the bar, and how long it gets. */
  progressBg: Sprite | null = null
  fillWidth = 0
  rewardLayout!: RewardTiles
  /** Lies over a task whose reward was taken. */
  mask!: Node
  getBtn!: CommonBtn
  /** The way to where the task can be done, or that it is not done. */
  statuLabel!: Label
  linkLine!: Node
  iconComplete!: Node
  private quest = 0
  private condition: QuestConditionConfRow | null = null
  private isFirst = true
  private isCounted = false

  get questId(): number {
    return this.quest
  }
  set questId(questId: number) {
    this.setData(questId)
  }

  /** Shows what a quest asks for first, or this one of its conditions. */
  setData(what: number | QuestConditionConfRow): void {
    const condition = typeof what === 'number' ? QuestDataMgr.getQuestFirstCondition(what) : what
    const questId = typeof what === 'number' ? what : what.QuestId
    this.quest = questId
    this.condition = condition
    this.isFirst = typeof what === 'number'
    this.updateView()
  }

  protected get row(): QuestConfRow | undefined {
    return QuestDataMgr.getQuestData(this.questId)
  }

  private get progress(): number {
    const { questData } = UserDataMgr
    if (this.isFirst) return questData.getQuestProgress(this.questId)
    return questData.getQuestConditonProgress(this.questId, this.condition?.ConditionId)
  }

  /** What the row shows was done. */
  protected get isMet(): boolean {
    return !!this.condition && this.progress >= this.condition.Count
  }

  /** All that the quest asks for was done. */
  get isComplete(): boolean {
    return UserDataMgr.questData.questIsComplete(this.questId)
  }

  get state(): ClaimState {
    return claimStateOf(this.questId)
  }

  updateView(): void {
    const { row, condition } = this
    if (!row || !condition) return
    this.conditionDesc.text = (condition.Desc ?? '') + this.limit(row)
    this.showRewards()
    this.updateConditionView()
    this.updateQuestStatu()
  }

  /** The clock counts it, with no word from the server. */
  set isTickCondition(isCounted: boolean) {
    if (isCounted === this.isCounted) return
    this.isCounted = isCounted
    if (isCounted) GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    else GameCore.off(GameCore.SECOND_TICK, this.onTick, this)
  }

  onTick(): void {
    this.showProgress()
  }

  /** For the day or an event; tasks without any show none. */
  protected get score(): number | undefined {
    return this.row?.Score
  }

  protected get items(): readonly ItemPair[] {
    return this.row?.Reward ?? []
  }

  private showRewards(): void {
    const { score, items } = this
    if (this.scoreLabel) this.scoreLabel.text = String(score ?? '')
    this.rewardLayout.show(items, this.state === 'claimed')
  }

  /** How often a task that comes again was done. */
  private limit({ QuestId, MaxCompleteCount = 1 }: QuestConfRow): string {
    if (MaxCompleteCount <= 1) return ''
    const times = UserDataMgr.questData.getRewardedQuestById(QuestId)?.rewarded_count ?? 0
    return StringUtils.Format(words_ch.bp_curweekLimit, times, MaxCompleteCount)
  }

  updateConditionView(): void {
    const { condition } = this
    const isOpen = UserDataMgr.questData.questMap.has(this.questId)
    this.isTickCondition = isOpen && !!condition && QuestDataMgr.conditonIsTick(condition)
    this.showProgress()
  }

  private showProgress(): void {
    const { condition, progress, progressBg: fill } = this
    if (!condition) return
    const { Count, ConditionType } = condition
    const unit = ConditionType === gameconf.QuestConditionType.QCTTodayOnlineTime ? words_ch.quest_condtion_2 : ''
    this.progressCountLabel.text = String(progress)
    this.progressTotalLabel.text = `/${Count}${unit}`
    if (!fill) return
    const share = Math.min(1, progress / Math.max(1, Count))
    fill.picture = share < 1 ? 'kit/bar_gold' : 'kit/bar_good'
    fill.node.active = share > 0
    fill.node.width = Math.max(minFillWidth, this.fillWidth * share)
  }

  updateQuestStatu(): void {
    const { state } = this
    const hasLink = !!this.row?.LinkTo?.length
    this.ready.active = this.getBtn.node.active = state === 'claimable'
    this.mask.active = this.iconComplete.active = state === 'claimed'
    this.statuLabel.node.active = state === 'waiting'
    this.statuLabel.node.need(Button).interactable = hasLink
    this.statuLabel.text = hasLink ? words_ch.goto : words_ch.incomplete
    this.statuLabel.color = hasLink ? linkColor : plainColor
    this.linkLine.active = hasLink
  }

  getRewawrd(): void {
    WebSocketMgr.instance.ReqQuestReward(this.questId)
  }

  linkTo(): void {
    const link = this.row?.LinkTo
    if (!link?.length) return
    questLinkto(link)
  }
}
