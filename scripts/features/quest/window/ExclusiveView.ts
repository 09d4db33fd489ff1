/*
 * Drives the page of cards bound to gods: a list of tiles, the chosen card in large, and the task
 * that brings it. `updateView` rebuilds and reorders the list and chooses its first card, while
 * `updateItem` refreshes the tiles, the owned count and the task without moving anything. Both
 * work from `selected` and `listed`, which therefore have to be set before tiles are made or
 * counts are drawn. A tap on a tile changes `selected` and redraws the large card and the task;
 * the button claims the task of whichever card is selected at that moment.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText, Sprite } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { claimQuest } from '#features/quest/pieces/claimQuest'
import { byClaim, claimStateOf } from '#features/quest/pieces/claimState'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { landOf } from '#ui/describe/landOf'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { TabPageView } from '#ui/windows/TabPageView'
import { ExclusiveBuildItem, questOfCard } from './ExclusiveBuildItem'

export interface ConditionLine {
  row: Node
  text: RichText
  done: Node
}

/**
 * A card without a table row sorts as if its index were 0.
 */
const sortIndex = (cardId: number) => CardDataMgr.GetBuildCardData(cardId)?.SortIndex ?? 0

/** The cards that belong to one god each, and the deeds that bring them. */
export class ExclusiveView extends TabPageView {
  ctrl!: ListViewCtrl
  ownText!: RichText
  /** Of the card's quality. */
  qualityIcon!: Sprite
  card!: BuildBigCardComp
  /** Whose the card is, and what brings it. */
  questNode!: Node
  cardType!: Label
  spellDesc!: RichText
  heroFigure!: Sprite
  heroLand!: Sprite
  heroName!: Label
  /** Further conditions have no room. */
  spellRich!: readonly ConditionLine[]
  staus!: Label
  commonBtn!: CommonBtn
  /**
   * Card id of the chosen tile, or 0 when the list is empty.
   */
  private selected = 0
  /** Cards that are got in another way have no task here. */
  private listed: readonly number[] = []

  override init(owner: Node): void {
    super.init(owner)
    this.updateView()
  }

  override updateView(): void {
    const all = CardDataMgr.getAllExclusiveHeros().flatMap(hero => CardDataMgr.getExclusiveBuildcard(hero) ?? [])
    // The higher `SortIndex` goes first, and cards for which `questOfCard` gives nothing drop out.
    // `byClaim` then starts from this order when it groups the cards by claim state.
    const cards = all.toSorted((a, b) => sortIndex(b) - sortIndex(a)).filter(questOfCard)
    const sorted = byClaim(cards, questOfCard)
    this.listed = sorted
    this.ctrl.removeAllItems()
    // Has to be set before the tiles are added, because `makeItem` compares each card with it to
    // mark the chosen one.
    this.selected = sorted[0] ?? 0
    this.ctrl.addTiles(sorted, cardId => this.makeItem(cardId))
    this.ctrl.appear()
    this.showCard()
    this.updateItem()
  }

  private makeItem(cardId: number): Node | null {
    const item = createPrefabNode('prefabs/win/quest/exclusiveBuildItem')
    if (!item) return null
    item.need(ExclusiveBuildItem).init(cardId).selected = cardId === this.selected
    item.name = `card${cardId}`
    item.on('click', () => this.onTabTouch(cardId))
    return item
  }

  private get items(): ExclusiveBuildItem[] {
    return this.ctrl.items.map(item => item.need(ExclusiveBuildItem))
  }

  onTabTouch(cardId: number): void {
    if (cardId === this.selected) return
    this.selected = cardId
    // The tiles stay where they are and just change their marks, so a tap doesn't rebuild the
    // list.
    for (const item of this.items) item.selected = item.cardId === cardId
    this.showCard()
    this.updateItem()
  }

  private showCard(): void {
    const row = CardDataMgr.GetBuildCardData(this.selected)
    // Without a row, as when nothing is listed, the task panel is hidden and the drawing below is
    // skipped.
    this.questNode.active = !!row
    if (!row) return
    this.card.cardId = row.Id
    this.qualityIcon.picture = `card/halo_${row.Quality}`
    const model = cardOfTemplate(row.TemplateId)
    this.cardType.text = word(`cardtypeName_${model?.type}`) ?? ''
    this.spellDesc.text = model?.descTmpl ?? ''
    const owner = HeroDataMgr.getHeroCard(row.ExclusiveHeroId ?? 0)
    this.heroName.text = owner?.Name ?? ''
    this.heroFigure.picture = `god/${owner?.Name}`
    this.heroLand.picture = `deck/land_${landOf(owner?.Force)}`
  }

  /** What the player has of the cards, and of what brings the chosen one. */
  updateItem(): void {
    const { buildCardData } = UserDataMgr
    for (const item of this.items) item.updateItem()
    // Counted within `listed`, so a card without a task here affects neither the owned number nor
    // the total.
    const owned = this.listed.filter(id => buildCardData.hasCard(id)).length
    this.ownText.text = StringUtils.Format(words_ch.exclusive_prompt, owned, this.listed.length)
    this.showQuest(questOfCard(this.selected))
  }

  private showQuest(questId: number): void {
    const conditions = QuestDataMgr.getQuestCondition(questId) ?? []
    // The rows are built beforehand, so the loop runs over rows and not over conditions: with two
    // conditions and four rows, the last two rows are switched off.
    this.spellRich.forEach(({ row, text, done }, i) => {
      const condition = conditions[i]
      row.active = !!condition
      if (!condition) return
      const { ConditionId, Desc = '', Count } = condition
      const progress = UserDataMgr.questData.getQuestConditonProgress(questId, ConditionId)
      text.text = StringUtils.Format(words_ch.exclusiveQuestConditionDesc_prompt, Desc, progress, Count)
      done.active = progress === Count
    })
    const state = claimStateOf(questId)
    this.commonBtn.node.active = state === 'claimable'
    // The status and the button stand in the same place, so the status is blank while the button
    // shows.
    this.staus.text = { claimable: '', waiting: words_ch.incomplete, claimed: words_ch.btn_buy2 }[state]
  }

  onClickBtn(): void {
    claimQuest(questOfCard(this.selected))
  }
}
