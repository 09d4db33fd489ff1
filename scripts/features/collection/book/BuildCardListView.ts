/*
 * Lists the build cards that pass the filters for type, quality and ownership, as tiles that open
 * the detail window. The base class fills the controls and the list; here stand the choices, the
 * rule for what is listed and the making of a tile. The filter values set in init are the very
 * numbers that startFilter compares with the card tables, so the two must change together.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { BuildCardConfRow } from '#common/tables/rows'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node, Touch } from '#engine'
import { gameconf } from '#schema/messages'
import { isNotchScreen } from '#ui/motion/geometry'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { WinMgr } from '#ui/windows/WinMgr'
import { CollectionList, OwnFilterType } from './CollectionList'

const { CTWeapon, CTArmor, CTTreasure, CTSkill } = gameconf.CardType
const types = [CTWeapon, CTArmor, CTTreasure, CTSkill]

/** The build cards of the illustrated book. */
export class BuildCardListView extends CollectionList {
  override init(): void {
    this.ctrl.initListCtrl(154, 210, isNotchScreen() ? 40 : 18, 12)
    // The base class numbers the names from 1, so a choice's value equals its quality only while
    // this list runs from 1 without gaps.
    this.initBox(
      this.qualityBox,
      words_ch.build_qualityName,
      [1, 2, 3, 4].map(quality => word(`quality_${quality}`)),
    )
    // Each tab carries its card type as value; 0 stands for all.
    this.initTabs([[words_ch.all, 0], ...types.map(type => [word(`cardtypeName_${type}`), type] as [string, number])])
    this.updateView()
  }

  override updateView(): void {
    const { buildCardData } = UserDataMgr
    this.tagBox.node.active = false
    this.qualityBox.node.active = true
    // Gathers the types of the newly gained cards once for all tabs. A card without a template
    // adds undefined, which matches no tab.
    const fresh = new Set(buildCardData.newGet.map(id => CardDataMgr.getTmplDataBy(id)?.Type))
    this.mark(0, false, buildCardData.hasNewget)
    for (const type of types) this.mark(type, false, fresh.has(type))
  }

  override startFilter(own: OwnFilterType, keepPosition = false): void {
    const type = this.tabGroup.selectedValue
    const quality = this.qualityBox.selectedValue
    // A type or quality of 0 lets every card pass that test. Ownership is asked last, after the
    // tests on the tables.
    const isListed = (card: BuildCardConfRow) =>
      !card.HideInBook &&
      (!quality || card.Quality === quality) &&
      (!type || CardDataMgr.GetCardTmplData(card.TemplateId)?.Type === type) &&
      accepts(own, card)
    // Higher numbers come first, and a missing one counts as 0. Sorting works in place, but on the
    // new array from filter, so the common table keeps its order.
    const cards = CardDataMgr.BuildCards.filter(isListed).sort((a, b) => (b.SortIndex ?? 0) - (a.SortIndex ?? 0))
    this.list(cards, ({ Id }) => this.createTile(Id), BuildCardComp, keepPosition)
  }

  /**
   * Gives null if no node or view is to be had.
   */
  private createTile(cardId: number): Node | null {
    const node = GameCore.getBuildCardNode()
    const view = node?.need(BuildCardComp)
    if (!node || !view) return null
    const record = UserDataMgr.buildCardData.getCard(cardId)
    node.name = `card_${cardId}`
    view.isNew = UserDataMgr.buildCardData.isNewget(cardId)
    view.cardId = cardId
    view.isPlayAnimation = true
    // Three kept copies show 3. A single copy, a card with an expiry time and a card not owned
    // show no number.
    view.countLabel.text = record && !record.expire_time && record.count > 1 ? String(record.count) : ''
    node.on(
      'touch-end',
      (touch: Touch) => {
        // Keeps the touch from being handled further once the tile has taken it.
        touch.stop()
        WinMgr.showWin(WinMgr.BuildDetail, WinMgr.Hide, cardId)
      },
      this,
    )
    return node
  }
}

/** Animated cards are listed in place of their plain twins, but only once the player has them. */
function accepts(own: OwnFilterType, { Id, IsDynamic }: BuildCardConfRow): boolean {
  const { buildCardData } = UserDataMgr
  const isOwned = buildCardData.hasCard(Id)
  const isReplaced = !IsDynamic && buildCardData.hasDynamicCard(Id)
  // Stands before the rule on twins, so a newly gained plain card is listed here even if the
  // player has its animated form.
  if (own === OwnFilterType.New) return isOwned && buildCardData.isNewget(Id)
  if (isReplaced || (IsDynamic && !isOwned)) return false
  // Without a filter all that is left passes. Otherwise ownership must match the choice: for
  // notOwn the right side is false, so a card not owned gives false === false and is listed.
  return own === OwnFilterType.None || isOwned === (own === OwnFilterType.Own)
}
