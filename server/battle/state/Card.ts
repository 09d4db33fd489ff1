import type { CardTemplateRow } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Role } from './Role'

const { CCATTPublic } = gameconf.CardCategoryType
const { CTWeapon, CTArmor, CTTreasure } = gameconf.CardType
const { CSTHeart, CSTDiamond, CSTNone } = gameconf.CardSuitType
const { CCTNone, CCTRed, CCTBlack } = gameconf.CardColorType

export interface Zone {
  readonly id: number
  readonly type: gameconf.CardZoneType
  /** Nobody owns the shared zones. */
  readonly owner: Role | null
  readonly cards: Card[]
}

export class Card {
  zone!: Zone

  constructor(
    /** Changes when the card goes back into a pile, so that nobody can follow it. */
    public id: number,
    readonly template: CardTemplateRow,
    readonly suit = CSTNone,
    readonly num = 0,
    readonly is_dynamic = false,
  ) {}

  get spell(): number {
    return this.template.SpellId
  }

  get isPublic(): boolean {
    return this.template.Category === CCATTPublic
  }

  get isEquip(): boolean {
    const { Type } = this.template
    return Type === CTWeapon || Type === CTArmor || Type === CTTreasure
  }

  get color(): gameconf.CardColorType {
    if (this.suit === CSTNone) return CCTNone
    return this.suit === CSTHeart || this.suit === CSTDiamond ? CCTRed : CCTBlack
  }

  /** The card as messages show it to those who may see it. */
  get face() {
    const { id, template, suit, num, is_dynamic } = this
    return { id, template_id: template.Id, suit, num, is_dynamic }
  }
}
