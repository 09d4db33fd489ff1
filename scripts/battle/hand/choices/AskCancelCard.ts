/*
 * Turns the server's question about a card into a spell that the player answers with exactly one
 * card. The filter is set up in init, parseAskData keeps the question, and the prompt is worked
 * out from it whenever it is read. The answer goes out through use.
 */
import { CardFilter } from '#battle/spells/filters/CardFilter'
import { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import type { CardTemplateRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import type { logicmsg } from '#schema/messages'

/** Asks whether the player cancels a card that is about to act. */
export class AskCancelCard extends Spell {
  private ask: logicmsg.CAskCancelCardEffect | null = null

  protected override init(): void {
    this._targetSpellIds = [SpellIds.JINZHI]
    this._cardFilter = new CardFilter(this)
    this._cardFilter.targetCntMin = 1
    this._cardFilter.targetCntMax = 1
  }

  override parseAskData(ask: logicmsg.CAskCancelCardEffect): void {
    super.parseAskData()
    this.ask = ask
  }

  override get isCancelCard(): boolean {
    return true
  }

  /** There are only seconds for it. */
  override get enableAutoSelectCard(): boolean {
    return true
  }

  private get template(): CardTemplateRow | undefined {
    // Before a question has come this looks up template 0.
    return CardDataMgr.GetCardTmplData(this.ask?.card_template_id ?? 0)
  }

  /** It hits several roles: the player can tick that he wants to be asked only about himself. */
  get srcCardIsAoe(): boolean {
    const { template } = this
    // False as well when the template or its prompt data is unknown.
    return !!template && !!SpellDataMgr.getSpellPromptData(template.SpellId)?.isAoe
  }

  override get promptAsking(): string {
    const caster = BattleMgr.getRoleById(this.ask?.caster_id ?? 0)
    const target = BattleMgr.getRoleById(this.ask?.target_id ?? 0)
    const { template } = this
    // Without a known caster or template there is nothing to name, so the prompt stays empty. An
    // unknown target only leads to the shorter text.
    if (!caster || !template) return ''
    if (this.srcCardIsAoe && target) {
      return StringUtils.Format(words_ch.askCancelAoe_prompt, caster.heroNameDesc, template.Name, target.heroNameDesc)
    }
    return StringUtils.Format(words_ch.askCancel_prompt, caster.heroNameDesc, template.Name)
  }

  override use(): void {
    // With nothing selected this looks up card 0; where no card is found, no answer is sent.
    const card = BattleMgr.getGamecardById(BattleMgr.selectedCardIds[0] ?? 0)
    if (card) BattleMgr.answers?.useCard(card.id, card.currentSpellId)
  }
}
