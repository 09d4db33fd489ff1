/*
 * Lists the public cards of one mode, narrowed by two rows of tabs. A change in either row runs
 * the same path: the mode's card ids are filtered by both choices and kept in _currentCardIds,
 * then the list is emptied and set up for the new number. The tiles are made page by page in
 * createCard, which reads that same array, so it must be filled before the list is started.
 */
import { PubcardFilterType } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { gameconf } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPubcard } from '#ui/prefabs/widgetFactories'
import { PubcardComp } from '#ui/tiles/cards/PubcardComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { CSTNone, CSTHeart, CSTDiamond, CSTSpade, CSTClub } = gameconf.CardSuitType

/** The public cards with which a mode is played, by kind and suit. */
export class PubcardWin extends BaseWindow {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  tabGroupSuit!: TabGroup
  tabGroupType!: TabGroup
  ctrl!: ListViewCtrl
  private _modeId = 0
  private _currentCardIds: number[] = []

  override show(modeId: number): void {
    super.show()
    this._modeId = modeId
    this.tabGroupType.init([
      { label: words_ch.all, value: 0 },
      { label: words_ch.pub_card_type_1, value: PubcardFilterType.BASE },
      { label: words_ch.pub_card_type_2, value: PubcardFilterType.ATTRI },
      { label: words_ch.pub_card_type_3, value: PubcardFilterType.EFFECT },
    ])
    // The list is built once both rows have a choice.
    for (const tabs of [this.tabGroupType, this.tabGroupSuit]) tabs.node.on('onTabChanged', this.onTabChanged, this)
    // Set up after the kinds, because onTabChanged reads both rows and would otherwise find no
    // kind chosen.
    this.tabGroupSuit.init([
      { label: words_ch.suit_desc_2, value: CSTDiamond },
      { label: words_ch.suit_desc_1, value: CSTHeart },
      { label: words_ch.suit_desc_3, value: CSTSpade },
      { label: words_ch.suit_desc_4, value: CSTClub },
      { label: words_ch.suit_desc_0, value: CSTNone },
    ])
  }

  private onTabChanged(): void {
    const book = ModeDataMgr.getModeCardData(this._modeId)?.data
    // Without card data for the mode the list is left untouched.
    if (!book) return
    const kind = this.tabGroupType.selectedValue
    const suit = this.tabGroupSuit.selectedValue
    // A kind of 0 lets all kinds through, but there is no such choice for suits: one suit is
    // always asked for. A card without a suit counts as CSTNone and is found under the last tab.
    // Ids without a card or a template drop out here, so they do not count towards the length of
    // the list.
    this._currentCardIds = book.filter(id => {
      const card = CardDataMgr.GetCardData(id)
      const template = card && CardDataMgr.GetCardTmplData(card.TemplateId)
      return !!template && (card.Suit ?? CSTNone) === suit && (!kind || template.ClientFilterType === kind)
    })
    // The old tiles go first, or they would stand among the new ones.
    this.ctrl.removeAllItems()
    this.ctrl.initPageList(this._currentCardIds.length, this.createCard, this)
    this.ctrl.resizeContent()
  }

  private createCard(): void {
    const { pageIndex, numPage, itemWidth } = this.ctrl
    // With 28 to a page, page 0 takes the ids 0 to 27 and page 1 those from 28 to 55. The last
    // page may be shorter, as slice stops at the end of the array.
    for (const id of this._currentCardIds.slice(pageIndex * numPage, (pageIndex + 1) * numPage)) {
      const card = CardDataMgr.GetCardData(id)
      const tile = createPubcard()
      if (!card || !tile) continue
      tile.need(PubcardComp).setData(card.TemplateId, card.Suit ?? CSTNone, card.Number ?? 0)
      // One factor for both directions keeps the shape: a tile 406 wide in an item of 203 is
      // halved, and its height with it.
      tile.scale = itemWidth / tile.width
      this.ctrl.addItem(tile)
    }
    this.ctrl.resizeContent()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/pubcardWin': Parameters<PubcardWin['show']>
  }
}
