/*
 * Lists the recommended decks of a hero and announces the chosen one as NOTIFY_RECOMMEND_CARD. The
 * rows are built one by one in a generator and laid out together at the end, then again when a
 * reason opens or closes. A choice closes the window, unless a place for the deck must be unlocked
 * first or the player has none of its cards.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { canUnlockDeck, unLock } from '#features/collection/deck/deckPlaces'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { buildInSlices } from '#ui/lists/buildInSlices'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { keepPicture } from '#ui/windows/keepPicture'
import { WinMgr } from '#ui/windows/WinMgr'
import { BuildRecommendComp } from './BuildRecommendComp'

/** Ready-made decks for one hero. Whoever opened the window hears which one the player takes. */
export class BuildRecommendWin extends BaseWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  private isFromEditor = false

  override show(heroId: number, isFromEditor = false): void {
    super.show()
    this.isFromEditor = isFromEditor
    GameCore.on(GameCore.NOTIFY_RESIZE_LIST, this.layOut, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPCREATEDECK, this.onCreated, this)
    buildInSlices(this, this.showList(heroId))
  }

  private *showList(heroId: number): Generator {
    this.ctrl.removeAllItems()
    for (const deck of CardDataMgr.getHeroRecommendDecks(heroId) ?? []) {
      const row = createPrefabNode('prefabs/win/build/buildRecommonItem')
      // If no row can be made, the rest of the list is given up, and the final layout with it.
      if (!row) return
      row.need(BuildRecommendComp).setData(deck)
      row.on('confirm', this.onTouchItem, this)
      this.ctrl.addItem(row, null, true)
      // Ends a slice after each row, so that a long list is not built in one go.
      yield
    }
    this.layOut()
  }

  private layOut(): void {
    this.ctrl.relayoutItems()
    this.ctrl.resizeContent()
  }

  private onTouchItem({ deck }: BuildRecommendComp): void {
    if (!deck) return
    const { deckData, buildCardData } = UserDataMgr
    // The editor fills a deck that is already there. Only elsewhere is an empty place needed, and
    // unlocking one then comes before the choice, which the player has to make again.
    if (!this.isFromEditor && !deckData.hasEmptyDeck && canUnlockDeck()) {
      unLock()
      return
    }
    // Only owned cards are passed on, so the deck may arrive short: with 12 of 30 owned, 12 go
    // out. With none, a hint appears and the window stays.
    const cards = deck.CardIds.filter(id => buildCardData.hasCard(id))
    if (cards.length === 0) {
      GameCore.addActionInfo(words_ch.cardRecommend_prompt)
      return
    }
    // Listeners run within this call, so a request for a new deck that one of them sends is
    // already pending at the next test.
    GameCore.emit(GameCore.NOTIFY_RECOMMEND_CARD, { name: deck.Name, hero_id: deck.HeroId, cards })
    // A new deck is there with the answer.
    if (WebSocketMgr.instance.isAsking(ProtoBufId.CMSG_CREQCREATEDECK)) keepPicture()
    // A question may lie on top by now.
    WinMgr.closeWin(this.node)
  }

  private onCreated({ error_code }: cmsg.CRespCreateDeck): void {
    // After an error nothing is closed from here.
    if (!error_code) this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/buildRecommendWin': Parameters<BuildRecommendWin['show']>
  }
}
