/*
 * Fills a tip with the name, kind and text of a card, a skill or a card's table row, and then fits
 * the tip to them. show is the way in: it clears the optional parts, picks a filler by the fields
 * the object has, and measures last, because the size depends on the text. What only a battle
 * knows, such as forbidden turns or a marked skill, is read from runningBattle and falls back to
 * none when no battle runs.
 */
import type { CardTemplateRow, SpellRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { runningBattle } from '#core/runningBattle'
import { Component, type Label, type Node, type RichText, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { getSpellTypeName } from '#ui/describe/values'
import { type CardModel, inkOf, requirementsOf } from '#ui/tiles/cards/cardModel'

/** A skill of a running battle. */
export interface SpellModel {
  id: number
  spellName: string
  desc?: string
  canPreFaceUp: boolean
  confData: SpellRow | null
}

const heading = (text: string) => `<color=#38ffef>${text}：</color>`

/** What a card or a skill asks for and does. */
export class CardTips extends Component {
  cardname!: Label
  typeicon!: Sprite
  suit!: Sprite
  num!: Sprite
  desc!: RichText
  cardType!: Label
  preFaceUpLabel!: Label
  buffNode!: Node
  lb_buffInfo!: Label

  show(shown: CardModel | SpellModel | CardTemplateRow): void {
    this.clear()
    // The kind is told by field names, so a new model with tmplId or spellName would land in that
    // branch; whatever has neither is read as a table row.
    if ('tmplId' in shown) this.showCard(shown)
    else if ('spellName' in shown) this.showSpell(shown)
    else this.showTemplate(shown)
    this.resizeContent()
  }

  /**
   * The same tip is filled again and again, and the fillers leave out what does not apply. Name
   * and description are not cleared, since each filler writes both.
   */
  private clear(): void {
    for (const icon of [this.typeicon, this.suit, this.num]) icon.node.active = false
    this.preFaceUpLabel.node.active = false
    this.buffNode.active = false
    this.cardType.text = ''
  }

  private showCard(card: CardModel): void {
    this.cardname.text = card.name
    this.cardType.text = word(`cardtypeName_${card.type}`) ?? ''
    if (card.category === gameconf.CardCategoryType.CCATTPublic) {
      if (card.suit) {
        this.setIcon(this.suit, `tips/cardtips/suit_${card.suit}`)
        this.setIcon(this.num, `tips/cardtips/${inkOf(card.suit)}${card.num}`)
      }
      // A missing number is worth a note only in a running battle of this kind; elsewhere the
      // plain text stands.
      const lacksNumber = !card.num && runningBattle.current?.isDuijue
      this.desc.text = card.descTmpl + (lacksNumber ? `<br/>${words_ch.card_without_number}` : '')
      return
    }
    this.setIcon(this.typeicon, `tips/cardtips/cardtype_${card.type}`)
    const needs = requirementsOf(card)
      .map(({ StatType, Value }) => `${word(`attribute_${StatType}`)}${Value} `)
      .join('')
    // Without requirements this stays empty, so their heading does not appear either.
    const condition = needs && `${heading(words_ch.CardTips)}${needs}<br/>`
    this.desc.text = `${condition}${heading(words_ch.CardTips2)}${card.descTmpl}`
    // Outside a battle the count is 0, which keeps the strip off.
    const turns = runningBattle.current?.getCardJinZhiBuffRemain(card.id) ?? 0
    this.buffNode.active = turns > 0
    this.lb_buffInfo.text = StringUtils.Format(words_ch.cardTips_jinzhi_info, turns)
  }

  private showSpell(spell: SpellModel): void {
    this.cardname.text = spell.spellName
    this.desc.text = spell.desc ?? ''
    this.cardType.text = spell.confData ? getSpellTypeName(spell.confData) : ''
    // The label was switched off by clear and stays so for such a skill.
    if (!spell.canPreFaceUp) return
    const isMarked = runningBattle.current?.selfRole?.isPreFaceUp(spell.id) ?? false
    this.preFaceUpLabel.node.active = true
    this.preFaceUpLabel.text = isMarked ? words_ch.cancel_prefaceUp_desc : words_ch.prefaceUp_desc
    this.preFaceUpLabel.color = isMarked ? 0xfe4350 : 0x43fe9b
  }

  private showTemplate(row: CardTemplateRow): void {
    this.cardname.text = row.Name
    this.desc.text = SpellDataMgr.getSpellPromptData(row.SpellId)?.Desc ?? ''
    if (row.ClientFilterType) this.cardType.text = word(`pub_card_type_${row.ClientFilterType}`) ?? ''
  }

  private setIcon(icon: Sprite, picture: string): void {
    icon.picture = picture
    icon.node.active = true
  }

  /**
   * Must run after the texts are set. A text 300 wide and 100 high at y -48 gives a width of 320
   * and a height of 148, with the kind label at x 310 and y -138. Text narrower than 260 still
   * gives 280.
   */
  resizeContent(): void {
    const { node: text, textWidth } = this.desc
    const width = Math.max(260, textWidth) + 20
    const height = text.height - text.y
    this.cardType.node.x = width - 10
    this.cardType.node.y = 10 - height
    this.preFaceUpLabel.node.x = width - 10
    this.node.width = width
    // Larger letters need a higher strip below the text.
    const { node: kind } = this.cardType
    // In that example the first value is 168. A kind label 22 high with anchor 1.2 needs 26.4 +
    // 138 + 3 = 167.4, so 168 stays; a higher label would win.
    this.node.height = Math.max(height + 20, kind.anchorY * kind.height - kind.y + 3)
    // The strip hangs from the lower edge, so it needs the final height.
    this.buffNode.y = -this.node.height
    this.buffNode.width = width
  }
}
