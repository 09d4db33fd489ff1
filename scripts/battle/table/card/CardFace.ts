import type { Card } from '#battle/state/cards/Card'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { LivingArt } from '#ui/runtime/LivingArt'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardAttributeComp } from '#ui/tiles/cards/CardAttributeComp'
import { inkOf } from '#ui/tiles/cards/PubcardComp'
import { showRequirements } from '#ui/tiles/cards/requirementBadges'
import { MovingCard } from './MovingCard'

const { CCATTPublic, CCATTBuild } = gameconf.CardCategoryType

/** What a card shows of itself: its face, or its back while it is hidden. */
export abstract class CardFace extends MovingCard {
  /** All that burns away with the card. */
  face!: Node
  cardImg!: RuntimeImg
  cardSuit!: Sprite
  cardNum!: Sprite
  /** The name and the frame of build cards; public ones carry their number. */
  cardName!: Label
  frame!: Sprite
  /** The column of requirements. */
  buildComp!: Node
  /** Without a card: which of the two backs. */
  isBuild = false
  protected _card: Card | null = null
  private open = true
  private readonly living = new LivingArt(257, 350)

  get card(): Card | null {
    return this._card
  }

  get cardId(): number {
    return this._card?.id ?? 0
  }

  set isOpen(open: boolean) {
    if (open === this.open) return
    this.open = open
    this.updateUI(this.isBuild)
  }

  updateUI(isBuild = false): void {
    const card = this.open ? this._card : null
    const built = card?.category === CCATTBuild ? card : null
    this.showArt(card, isBuild)
    this.updateSuitAndNum(card?.suit ?? 0, card?.num ?? 0)
    this.cardName.text = built?.name ?? ''
    const quality = built && CardDataMgr.GetBuildCardByTmplId(built.tmplId)?.Quality
    this.frame.picture = quality ? CardDataMgr.getCardQualityRes(quality) : ''
    if (built) showRequirements(this.buildComp, built)
    else this.buildComp.destroyChildren()
  }

  updateSuitAndNum(suit: number, num: number): void {
    this.cardSuit.node.active = this.cardNum.node.active = suit > 0
    if (suit === 0) return
    this.cardSuit.picture = `card/suit_${suit}`
    this.cardNum.picture = `card/${inkOf(suit)}_${num}`
  }

  /** The requirements that the player fulfils are green. */
  updateAttriUI(): void {
    for (const badge of this.buildComp.children) badge.need(CardAttributeComp).updateNumLabel()
  }

  private showArt(card: Card | null, isBuild: boolean): void {
    if (card?.is_dynamic) {
      this.cardImg.load('')
      this.living.play(this.face, `card/${card.tmplId}/${card.tmplId}`)
      return
    }
    this.living.stop()
    if (card) this.cardImg.loadCard(card.tmplId, false)
    else this.cardImg.load(`card/card_0_${isBuild ? CCATTBuild : CCATTPublic}`)
  }
}
