/*
 * Lists decks as rows and hands on the chosen one when the player confirms. For a battle, show is
 * given the decks, and the choice goes out as a notice on GameCore. For the profile the rows are
 * the player's own full decks, redrawn when decks change, and the choice goes to the server. In
 * that case a row can be marked without a tap, so the state of the confirm button tells whether
 * the player has chosen.
 */
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SelectBuildItemComp } from '#ui/tiles/cards/SelectBuildItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'

type Decks = readonly gamedef.Deck[] | null

/** The player picks one of his decks: for the coming battle, or the one that his profile shows. */
export class SelectBuildWin extends BaseWindow {
  override openingSound = ''
  ctrl!: ListViewCtrl
  cancel!: Node
  confirm!: CommonBtn
  btnClose!: Node
  title!: Label
  override hideBanner = true
  private isForProfile = false
  private selected: SelectBuildItemComp | null = null

  override show(_source: null = null, _onlyFull: null = null, decks: Decks = null, forProfile = false): void {
    super.show()
    this.isForProfile = forProfile
    this.title.text = forProfile ? words_ch.title_setshow : words_ch.selectBuild_title2
    this.confirm.labelstring = words_ch.confirm
    this.confirm.interactable = false
    this.cancel.active = !forProfile
    this.btnClose.active = forProfile
    if (!forProfile) {
      this.list(decks ?? [])
      return
    }
    // Only the profile's list follows these notices; the decks for a battle were handed in and
    // stay as they are.
    this.redrawOn(GameCore.NOTIFY_UPDATE_DECK, GameCore.REMOVE_DECK)
    this.redraw()
  }

  /** What was tapped stays chosen, as long as it can be shown. */
  protected override redraw(): void {
    // Read before the rows are removed. A row that was merely marked does not count as tapped and
    // gives 0.
    const tapped = this.confirm.interactable ? this.selected?.deck?.id : 0
    this.list(this.fullDecks)
    const again = this.rows.find(({ deck }) => deck?.id === tapped)
    this.confirm.interactable = !!again
    // Without a tapped row the profile's deck is marked, while confirm stays off until the player
    // taps.
    this.selected = again ?? this.shownRow
    if (this.selected) this.selected.selected = true
  }

  private get rows(): SelectBuildItemComp[] {
    return this.ctrl.items.map(node => node.need(SelectBuildItemComp))
  }

  /** The profile knows its deck by the god and his cards, which may have changed since. */
  private get shownRow(): SelectBuildItemComp | null {
    const { hero, build_cards } = GameCore.myUserData.baseInfo?.show_deck_data ?? {}
    const rows = this.rows.filter(({ deck }) => deck?.hero_id === hero)
    // The cards are compared as text, [3, 5] as "3,5", so their order counts. If no row matches,
    // the first one of the same hero is taken, and null if he has none.
    return rows.find(({ deck }) => String(deck?.cards) === String(build_cards)) ?? rows[0] ?? null
  }

  private list(decks: readonly gamedef.Deck[]): void {
    this.ctrl.removeAllItems(false)
    for (const deck of decks) this.addRow(deck)
    this.ctrl.resizeContent()
  }

  private get fullDecks(): gamedef.Deck[] {
    const full = GameCore.globalData.MaxCardCountInDeck
    // filter makes a new array, so sorting it leaves the list from deckData in its order.
    return UserDataMgr.deckData
      .getAllDeck()
      .filter(deck => !deck.is_common && deck.cards.length === full)
      .sort((a, b) => a.hero_id - b.hero_id)
  }

  private addRow(deck: gamedef.Deck): void {
    const row = createPrefabNode('prefabs/win/build/selectBuildItem')?.need(SelectBuildItemComp)
    if (!row) return
    row.deck = deck
    row.node.on('touch-end', () => this.select(row))
    this.ctrl.addItem(row.node)
  }

  private select(row: SelectBuildItemComp): void {
    AudioMgr.inst.playClick()
    // The old mark goes before the new one is set, so a second tap on the same row leaves it
    // marked.
    if (this.selected) this.selected.selected = false
    this.selected = row
    row.selected = true
    this.confirm.interactable = true
  }

  onSave(): void {
    const deck = this.selected?.deck
    if (!deck) return
    if (this.isForProfile) WebSocketMgr.instance.ReqSetShowDeck(Number(deck.id))
    else GameCore.emit(GameCore.NOTIFY_SELECT_BUILD, deck)
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/selectBuildWin': Parameters<SelectBuildWin['show']>
  }
}
