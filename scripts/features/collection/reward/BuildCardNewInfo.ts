/*
 * Fills the panel that reveals a newly received build card. init follows the item to its card and
 * the card to its template, writes the texts and requirements, starts the two light effects and
 * finally decides whether the beginner's hint is due. cardId and the focus pointer outlive a call,
 * so the panel can be given another item.
 */
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { CardTemplateRow, ItemPair } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, hex, type Label, type Node, type RichText } from '#engine'
import { needsOf } from '#features/collection/needsOf'
import { gameconf } from '#schema/messages'
import type { GuideOperateDialogView } from '#ui/guide/GuideOperateDialogView'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { BuildBigCardComp } from '#ui/tiles/cards/BuildBigCardComp'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/** The reveal's panel of a build card. */
export class BuildCardNewInfo extends Component {
  cardType!: Label
  card!: BuildBigCardComp
  quality!: Label
  richText!: RichText
  attributeStr!: Node
  attributeInt!: Node
  attributeSpeed!: Node
  attributeStrLb!: Label
  attributeIntLb!: Label
  attributeSpeedLb!: Label
  /** The glow behind the card, and the flash over it. */
  bgRuntime!: RuntimeSpine
  cardRuntime!: RuntimeSpine
  guideNode!: Node
  dialogView!: GuideOperateDialogView
  buildBtnNode!: Node
  cardId = 0
  private pointer: Node | null = null

  init(item: ItemPair): void {
    // For a build card item the effect id is the card's id.
    this.cardId = ItemDataMgr.getItemEffectId(item.Id)
    const card = CardDataMgr.GetBuildCardData(this.cardId)
    const template = CardDataMgr.GetCardTmplData(card?.TemplateId ?? 0)
    // Without a card or template the panel keeps its former contents, though cardId has already
    // changed.
    if (!card || !template) return
    this.cardType.text = word(`cardtypeName_${template.Type}`) ?? ''
    this.quality.text = word(`quality_${card.Quality}`) ?? ''
    // White is used where the quality has no colour of its own.
    this.quality.color = hex(`#${GameStyles.colourText('color_buildcard', card.Quality) || 'ffffff'}`)
    this.showRequirements(template)
    this.richText.text = SpellDataMgr.getSpellPromptData(template.SpellId)?.Desc ?? ''
    this.card.cardId = this.cardId
    // The tutorial goes on with its next chapter.
    this.buildBtnNode.active = UserDataMgr.guideData.isFinishAll
    // The effect's file name is built from the quality, so anything above legend is held at
    // legend.
    this.shine(Math.min(card.Quality, gameconf.BuildCardQualityType.BCQTLegend))
    this.hint()
  }

  private showRequirements(template: CardTemplateRow): void {
    const needed = needsOf(template)
    const places: [number, Node, Label][] = [
      [HSTStrength, this.attributeStr, this.attributeStrLb],
      [HSTIntellect, this.attributeInt, this.attributeIntLb],
      [HSTSpeed, this.attributeSpeed, this.attributeSpeedLb],
    ]
    // Each attribute has its own place, and those not asked for are hidden. A need with value 0
    // still shows, as only a missing one counts as undefined.
    for (const [stat, place, label] of places) {
      const value = needed.find(({ StatType }) => StatType === stat)?.Value
      place.active = value !== undefined
      label.text = String(value ?? '')
    }
    // Hides the parent as well when the card asks for nothing, so no empty row is left.
    if (this.attributeStr.parent) this.attributeStr.parent.active = needed.length > 0
  }

  private shine(quality: number): void {
    const path = `UI/newGet/shanguang${quality}`
    // The glow plays its opening once and then loops. For quality 3 its path is
    // UI/newGet/shanguang3_2, and the flash uses shanguang3_1.
    this.bgRuntime.loadAndPlay(`${path}_2`, 'animation', false, () =>
      this.bgRuntime.loadAndPlay(`${path}_2`, 'loop', true),
    )
    // The end of an earlier flash switched this node off, so it must be on again before playing.
    this.cardRuntime.node.active = true
    this.cardRuntime.loadAndPlay(`${path}_1`, 'animation', false, () => {
      this.cardRuntime.node.active = false
    })
  }

  /** Newcomers learn here that a card has to go into a deck. */
  private hint(): void {
    const { commonDeck } = UserDataMgr.deckData
    // All four must hold: it is this very card, a common deck exists, the deck lacks the card, and
    // the guide step is not yet finished.
    const useful =
      this.cardId === CardDataMgr.ENZE &&
      !!commonDeck &&
      !commonDeck.cards.includes(CardDataMgr.ENZE) &&
      !UserDataMgr.guideData.timingIsFinished(GuideConf.EditBuild_id)
    this.guideNode.active = useful
    if (!useful) return
    this.dialogView.setData('guide_enze2')
    // Converts the button's origin into the guide node's coordinates, since the two have different
    // parents.
    this.dialogView.pointTo(this.guideNode.pointFrom(this.buildBtnNode, 0, 0))
    // The pointer is made once and kept; otherwise every further init would add another to the
    // button.
    if (this.pointer) return
    const spine = ViewUtil.createFocusSpine()
    if (!spine) return
    // As a child of the button it moves and hides with it.
    this.pointer = this.buildBtnNode.addChild(spine.node)
    spine.loadAndPlay('UI/ydts/ydts', 'animation', true)
  }

  clickGoBuild(): void {
    // Must come before showWin, or the deck window would be cleared away too.
    WinMgr.clear()
    WinMgr.showWin(WinMgr.BUILDWIN)
  }
}
