/*
 * Pages through the build cards exclusive to one hero and shows for each either how to get it or
 * the state of its quest. Setting heroId loads the card ids and draws the first page. Each page
 * change sets the card and calls updateView, which picks the quest and leaves its details to
 * showQuest. The quest picked there is the one getReward asks for.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { PageComp } from '#ui/lists/PageComp'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { HeroPage } from './HeroPage'

/** The cards that belong to one god, and the quests that bring them. */
export class ExclusivebuildcardView extends HeroPage {
  effNode!: Node
  buildCardComp!: BuildCardComp
  pageComp!: PageComp
  prevNode!: Node
  nextNode!: Node
  cardCountLabel!: Label
  /** What the card does. */
  descLabel!: RichText
  questInfoText!: RichText
  questCountLabel!: Label
  getBtn!: CommonBtn
  /** On the button, while there is something to take. */
  spine!: RuntimeSpine
  rewardedNode!: Node
  private _cardIds: readonly number[] = []
  private _currentQuestId = 0

  override set heroId(heroId: number) {
    this._cardIds = CardDataMgr.getExclusiveBuildcard(heroId) ?? []
    const { length } = this._cardIds
    // A hero without such cards leaves the page as it is: no listener is added and no effect
    // started.
    if (length === 0) return
    this.pageComp.node.active = length > 1
    this.cardCountLabel.node.active = length > 1
    this.pageComp.node.on('pageChanged', this.onPagechanged, this)
    this.pageComp.max = length
    EfeMgr.playEffLoop(EfeMgr.exclusive, this.effNode)
    this.buildCardComp.node.on('touch-end', this.showCard, this)
    this.onPagechanged(0)
  }

  private showCard(): void {
    const { node, templateId: tmplId, isDynamic } = this.buildCardComp
    // The card's details open on native platforms only; elsewhere the touch does nothing.
    if (GameCore.isNative) openCardInfo(node, { tmplId, isDynamic })
  }

  private onPagechanged(index: number): void {
    const { length } = this._cardIds
    this.prevNode.active = index > 0
    this.nextNode.active = index < length - 1
    // The index starts at 0, so the first of three cards reads 1/3.
    this.cardCountLabel.text = `${index + 1}/${length}`
    this.buildCardComp.scale = 1.44
    // The card must be set before its templateId is read for the description on the next line.
    this.buildCardComp.cardId = this.currentCardId
    this.descLabel.text = cardOfTemplate(this.buildCardComp.templateId)?.descTmpl ?? ''
    this.updateView()
  }

  get currentCardId(): number {
    // An index without a card gives 0, as happens while the list is empty.
    return this._cardIds[this.pageComp.currentIndex] ?? 0
  }

  prevClick(): void {
    this.pageComp.prev()
  }

  nextClick(): void {
    this.pageComp.next()
  }

  /** A card that is got in another way has no quest. */
  override updateView(): void {
    const card = CardDataMgr.GetBuildCardData(this.currentCardId)
    // A text in HowToGet rules the quest out. Without one the first exclusive quest is taken, and
    // a card that has neither, or no row at all, gives 0.
    const quest = (!card?.HowToGet && card?.ExclusiveQuestIds?.[0]) || 0
    // Kept for getReward, which must ask for the quest of the card in view.
    this._currentQuestId = quest
    this.questCountLabel.node.active = quest > 0
    this.getBtn.node.active = quest > 0
    this.rewardedNode.active = false
    this.questInfoText.text = card?.HowToGet ?? ''
    // Comes last, because showQuest replaces the text, the button and the rewarded mark that were
    // just set to the state without a quest.
    if (quest) this.showQuest(quest)
  }

  private showQuest(questId: number): void {
    const { questData } = UserDataMgr
    // Each condition is paired with the player's progress once, and both the lines and the count
    // below use that pair. A missing Count is taken as 0.
    const conditions = (QuestDataMgr.getQuestCondition(questId) ?? []).map(({ ConditionId, Desc, Count = 0 }) => ({
      Desc,
      Count,
      done: questData.getQuestConditonProgress(questId, ConditionId),
    }))
    const lines = conditions.map(({ Desc = '', Count, done }) =>
      StringUtils.Format(words_ch.exclusiveQuestConditionDesc, Desc, done, Count),
    )
    this.questInfoText.text = lines.map(line => `${line}\n\n`).join('')
    // A condition is met when its progress equals its Count: 3 of 3 and 1 of 5 give 1/2.
    const met = conditions.filter(({ done, Count }) => done === Count).length
    this.questCountLabel.text = `${met}/${conditions.length}`
    const isRewarded = questData.questIsRewarded(questId)
    // A quest may be complete and already rewarded, so both are asked. That leaves three states:
    // rewarded hides the button, ready enables it with its animation, and anything else shows it
    // disabled.
    const isReady = !isRewarded && questData.questIsComplete(questId)
    this.rewardedNode.active = isRewarded
    this.getBtn.node.active = !isRewarded
    this.getBtn.interactable = isReady
    if (isReady) this.spine.loadAndPlay('UI/btn_common_claimed/btn_common_claimed', 'animation', true)
    else this.spine.stop()
  }

  getReward(): void {
    // Only the request is sent here; the page changes when updateView runs again.
    WebSocketMgr.instance.ReqQuestReward(this._currentQuestId)
  }
}
