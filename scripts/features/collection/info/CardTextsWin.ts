/*
 * Fills the text side of a card window from a template id. showTexts writes type, requirement and
 * rules text from the card model and its table row, then hands over to showBuildCard for what a
 * build card row adds: tag, quality, story and the way to get it. The nodes come from a layout and
 * a subclass calls showTexts. Nothing is remembered between calls, so hiding the parts a card
 * lacks matters as much as filling the others.
 */
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { StatReq } from '#common/tables/rows'
import { getStatReqDesc } from '#common/texts/requirementText'
import { word } from '#common/texts/words_ch'
import type { Label, Node, RichText, Sprite } from '#engine'
import { needsOf } from '#features/collection/needsOf'
import type { StoryViewComp } from '#features/collection/StoryViewComp'
import { cardOfTemplate } from '#ui/tiles/cards/cardModel'
import { BaseWindow } from '#ui/windows/BaseWindow'

/** Long rules are written smaller. */
const longText = 44

/** A window that tells of a card: what it does and asks for on one leaf, its story on the other. */
export abstract class CardTextsWin extends BaseWindow {
  typeIcon!: Sprite
  typeLabel!: Label
  tagNode!: Node
  tagLabel!: Label
  qualityLabel!: Label
  conditionNode!: Node
  conditionIcon!: Sprite
  conditionLabel!: Label
  /** Moves up where there is no condition. */
  effectNode!: Node
  descLabel!: RichText
  legend!: Node
  story!: StoryViewComp
  wayNode!: Node
  howToGet!: Label
  /** At the corner of whatever reaches furthest. */
  close!: Node

  protected showTexts(templateId: number): void {
    const card = cardOfTemplate(templateId)
    if (!card) return
    this.typeIcon.picture = `tips/cardtips/cardtype_${card.type}`
    this.typeLabel.text = word(`cardtypeName_${card.type}`) ?? ''
    const row = CardDataMgr.GetCardTmplData(templateId)
    this.showCondition(row ? needsOf(row) : [])
    // Counts the characters of the raw text: 44 still get size 26, 45 get size 22 with tighter
    // lines.
    const isLong = card.descTmpl.length > longText
    Object.assign(this.descLabel, isLong ? { size: 22, lineHeight: 36 } : { size: 26, lineHeight: 44 })
    this.descLabel.text = card.descTmpl
    this.showBuildCard(templateId)
  }

  private showCondition(needs: readonly StatReq[]): void {
    this.conditionNode.active = needs.length > 0
    // The row of needs lies at y 100, so the effect block sits below it at 46; without needs it
    // rises by 58 into the free place.
    this.effectNode.y = needs.length > 0 ? 46 : 104
    this.conditionLabel.text = getStatReqDesc(needs)
    // The label tells of all needs, but the icon follows the first alone.
    if (needs[0]) this.conditionIcon.picture = `base/card/attri_${needs[0].StatType}`
  }

  /** Cards of the shared pile have no quality and no story. */
  private showBuildCard(templateId: number): void {
    const row = CardDataMgr.GetBuildCardByTmplId(templateId) ?? CardDataMgr.GetBuildCardByTmplId(templateId, true)
    const tag = word(`build_tagtype_${row?.Tags?.[0]}`)
    this.tagNode.active = !!tag
    this.tagLabel.text = tag ?? ''
    this.qualityLabel.node.active = !!row
    this.legend.active = !!row?.Story
    this.close.x = row?.Story ? 530 : 160
    // The quality label and the whole story leaf are already hidden here, so their old texts can
    // stay unseen.
    if (!row) return
    this.qualityLabel.text = word(`quality_${row.Quality}`) ?? ''
    this.qualityLabel.color = GameStyles.colour('color_itemquality_', row.Quality) ?? GameStyles.color_itemquality_4
    this.story.show(row.StoryTitle, row.Story)
    this.wayNode.active = !!row.HowToGet
    this.howToGet.text = row.HowToGet ?? ''
  }
}
