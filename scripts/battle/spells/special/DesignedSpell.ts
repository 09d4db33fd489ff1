/*
 * Lets a skill that is built from a player's design be used and answered. In ordinary use the
 * price from its config decides both whether the skill is refused and which hand cards may be
 * chosen. An ask goes through parseAskData first, which keeps the numbers and builds at most one
 * filter. While isAskOperate holds, the filter getters return what the ask set up, the prompt
 * words its question from the same numbers, and use sends the selection as the answer.
 */
import { CardFilter } from '#battle/spells/filters/CardFilter'
import { RoleFilter } from '#battle/spells/filters/RoleFilter'
import { Spell } from '#battle/spells/Spell'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import { canGive, canPay, SkillAsk } from '#common/designedSkills/designedSpell'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'

const { CZTHand } = gameconf.CardZoneType
const { CCATTPublic } = gameconf.CardCategoryType

/** The cards that can be chosen with the skill. */
class PriceFilter extends CardFilter {
  override isAllow(card: Card): boolean {
    const price = this.spell.confData?.Price
    if (!super.isAllow(card) || !price) return false
    // canGive gets the spells of the whole public hand, so the card is weighed together with what
    // else is held and not alone.
    const held = BattleMgr.getMyCards([CZTHand]).filter(({ category }) => category === CCATTPublic)
    return canGive(
      price,
      card.currentSpellId,
      held.map(({ currentSpellId }) => currentSpellId),
    )
  }
}

/** A skill that a player has designed. While it is at work it may ask anybody for roles, a card or a guess. */
export class DesignedSpell extends Spell {
  private askedRoles: RoleFilter | null = null
  private askedCard: CardFilter | null = null
  private asker = 0

  protected override init(): void {
    super.init()
    this._cardFilter = new PriceFilter(this)
  }

  override get refusal(): string {
    const self = BattleMgr.selfRole
    const price = this._data?.Price
    // An inherited refusal wins. Without a role or a price there is nothing to pay, so the
    // inherited result stands, empty or not.
    if (super.refusal || !self || !price) return super.refusal
    const attributes = { strength: self.strengthBase, intellect: self.intellectBase, speed: self.speedBase }
    return canPay(price, self.hp, attributes) ? '' : words_ch.refusal_price
  }

  override parseAskData(datas: readonly number[], _askType: number, casterId: number): void {
    super.parseAskData()
    // For [SkillAsk.targets, 2, 3, 4] at most 2 roles are chosen and targetIds becomes [3, 4]. If
    // the second number is missing, one role is the limit.
    const [about, most = 1, ...roles] = datas
    this._tempData = datas
    this.asker = casterId
    // Both filters go before a new one is built. A guess that follows a card ask builds none, and
    // an old askedCard would make use send cards.
    this.askedRoles = null
    this.askedCard = null
    if (about === SkillAsk.card) {
      this.askedCard = new CardFilter(this)
      this.askedCard.init({ targetCntMin: 1, targetCntMax: 1, categoryType: CCATTPublic, targetZones: [CZTHand] })
    } else if (about === SkillAsk.targets || about === SkillAsk.giver) {
      this.askedRoles = new RoleFilter(this)
      this.askedRoles.init({ targetCntMin: 1, targetCntMax: most })
      this.askedRoles.targetIds = roles
    }
  }

  override get roleFilter(): RoleFilter | null {
    // During an ask null means that no roles are wanted; the filter of ordinary use must not show
    // through.
    return this.isAskOperate ? this.askedRoles : super.roleFilter
  }

  override get cardFilter(): CardFilter | null {
    return this.isAskOperate ? this.askedCard : super.cardFilter
  }

  /** Whose skill it is may be somebody else: its name comes first. */
  override get promptAsking(): string {
    return `【${this.spellName}】${this.question}`
  }

  /** The second action of its sentence. */
  private get next(): string {
    // Index 0 holds what stands before the first label, so index 1 is the text between the first
    // and the second.
    return this.desc.split(words_ch.herodesign_parameter_action_label)[1] ?? ''
  }

  private get question(): string {
    // The second number depends on the ask: for targets it is the most roles, for a guess a kind
    // counted from 1, so 1 reads workshop_card_kinds[0].
    const [about, value = 0] = this._tempData ?? []
    switch (about) {
      case SkillAsk.targets:
        return StringUtils.Format(words_ch.workshop_choose_targets, value)
      case SkillAsk.goOn:
        return StringUtils.Format(words_ch.workshop_ask_go_on, this.next)
      case SkillAsk.giver:
        return words_ch.workshop_ask_giver
      case SkillAsk.card:
        return words_ch.workshop_ask_card
      case SkillAsk.guess: {
        const kind = words_ch.workshop_card_kinds[value - 1] ?? ''
        return StringUtils.Format(words_ch.workshop_ask_guess, BattleMgr.getRolesName([this.asker]), kind)
      }
      // It lets the player choose cards of somebody else.
      default:
        return super.promptAsking
    }
  }

  override use(choice?: unknown): void {
    // askedCard alone decides which selection is sent, so it has to match the latest ask.
    if (!this.isAskOperate) super.use(choice)
    else this.answer(this.askedCard ? BattleMgr.selectedCardIds : BattleMgr.selectedRoleIds)
  }
}
