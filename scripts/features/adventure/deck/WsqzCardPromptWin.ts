/*
 * Shows a card that was just found and works out which heroes could take it now. That list is
 * rebuilt with each redraw and steers both the label of the confirm button and what it does: with
 * takers it sends a deck request for each, without them it opens the deck window of the party.
 * Cancelling leaves a mark that a new card is waiting.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, RichText } from '#engine'
import { onPartyNews } from '#features/adventure/party/partyNews'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const { CARD_DECK_TYPE_WAR: warDeck } = gamedef.OGExpelCardDeckType
type Hero = gamedef.OGExpelMapHero

/** A card of the war was found: whoever has room for it can take it at once. */
export class WsqzCardPromptWin extends BaseWindow {
  override isFullScreen = true
  override isBlur = true
  override hideBanner = true
  card!: BuildCardComp
  descText!: RichText
  typeLabel!: Label
  checkBox!: CheckBox
  confirmBtn!: CommonBtn
  private mapId = 0
  private cardId = 0
  private targets: Hero[] = []

  override show(mapId: number, cardId: number): void {
    super.show()
    // Has to come before the redraw below, which reads both fields.
    Object.assign(this, { mapId, cardId })
    const template = CardDataMgr.getTmplDataBy(cardId)
    this.card.showOwnstatu = false
    this.card.cardId = cardId
    this.descText.text = SpellDataMgr.getSpellPromptData(template?.SpellId ?? 0)?.Desc ?? ''
    this.typeLabel.text = word(`cardtypeName_${template?.Type}`) ?? ''
    // A card that was found just before may still be on its way into the decks.
    onPartyNews(this.redrawSoon, this)
    this.redrawOn(GameCore.WSQZ_MAPHERO_BASEINFO)
    this.redraw()
  }

  /**
   * The store names living heroes with room who lack some found card, which need not be this one.
   * So the list is narrowed to those who may use this card and do not hold its kind.
   */
  protected override redraw(): void {
    const { mapId, cardId } = this
    const { wsqzData } = UserDataMgr
    const lacking = wsqzData.getHeroHasNewBattleCard(mapId).flatMap(id => wsqzData.getMapHeroData(mapId, id) ?? [])
    this.targets = lacking.filter(hero => CardDataMgr.isFor(cardId, hero.base_data?.hero_id ?? 0) && !this.holds(hero))
    this.confirmBtn.labelstring = this.targets.length ? words_ch.wsqz_buildcard_1 : words_ch.wsqz_buildcard_2
  }

  /** One card of a kind is enough for everybody. */
  private holds({ decks }: Hero): boolean {
    // Compares templates, not card ids, so another card of the same template counts as held.
    const kind = CardDataMgr.getCardTmplIdBy(this.cardId)
    return decks[warDeck]?.card_ids.some(id => CardDataMgr.getCardTmplIdBy(id) === kind) ?? false
  }

  clickConfirm(): void {
    const { mapId, cardId, targets } = this
    // Only the server's notice changes what the party has.
    for (const { base_data, decks } of targets) {
      // Builds a new list instead of adding to the stored one. The hero's other decks go along
      // unchanged in the request.
      const war = { card_ids: [...(decks[warDeck]?.card_ids ?? []), cardId] }
      WebSocketMgr.instance.ReqOGExpelSetDeck(mapId, base_data!.hero_id, { ...decks, [warDeck]: war })
    }
    this.handleClose()
    if (!targets.length) WinMgr.showWin(WinMgr.WsqzBuildCardWin, WinMgr.Hide, mapId)
  }

  clickCancel(): void {
    // The setter files the mark under the map on the screen. It is set before the warning so that
    // listeners can already read it.
    UserDataMgr.wsqzData.newBuildRed = true
    GameCore.emitWarning(WarningEvent.wsqz_new_get_card)
    this.handleClose()
  }

  clickBox(): void {
    const { checkBox } = this
    checkBox.selected = !checkBox.selected
    // Written at the click, whichever button closes the window later. Unticking removes the key
    // instead of storing another value.
    if (checkBox.selected) LocalDataMgr.setStrogeValueByKey(LocalDataMgr.WSQZ_NEWDESK_TIPS, '1')
    else LocalDataMgr.removeStrogeValueByKey(LocalDataMgr.WSQZ_NEWDESK_TIPS)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/wsqzCardPromptWin': Parameters<WsqzCardPromptWin['show']>
  }
}
