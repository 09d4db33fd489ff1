/*
 * Edits the cards of one deck and sends them to the server: a deck of the player's own, one for a
 * ladder, or one for a competition. What show is given decides which it is and fills the draft;
 * later changes go into the draft and end in checkSave, which settles whether saving is possible.
 * For an own deck the answer is awaited, and only then do the sent cards count as saved. Meanwhile
 * redraw brings in newer stored data, and onClose asks before a deck is left unsaved or
 * incomplete.
 */
import { FunctionId, GuideStepId } from '#common/GameEnum'
import { MathUtil } from '#common/MathUtil'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite, Touch } from '#engine'
import type { DeckHero } from '#features/collection/deck/DeckHero'
import type { Question } from '#network/PendingRequests'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { restUntilAnswered } from '#ui/controls/buttons/restUntilAnswered'
import { getDeckName } from '#ui/describe/values'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { DeckDraft } from './DeckDraft'
import { DeckEditor } from './DeckEditor'
import { pickCardsToAdd } from './fillDeck'

type Ladder = Pick<gamedef.LadderData, 'ladder_type' | 'season_id'>
type PlayedDeck = Pick<gamedef.LadderDeck, 'hero_id' | 'cards'>

/** Fills one deck with cards: one of the player's own, or one that he plays in a ladder or a tournament. */
export class EditBuildWin extends DeckEditor {
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  hero!: DeckHero
  heroImg!: RuntimeImg
  heroName!: Label
  buildname!: Label
  editAll!: Sprite
  editAllName!: Label
  btnRecommend!: Node
  protected draft = new DeckDraft({ id: 0, name: '', hero_id: 0, is_common: false, cards: [] })
  private ladder: Ladder | null = null
  /**
   * 0 means none. Any other value takes precedence over the ladder when the deck is looked up,
   * named and sent.
   */
  private competitionId = 0
  /** The last one that was sent. */
  private save: Question | null = null
  /**
   * The cards of that save; onClose compares them with the draft to see whether the player has
   * gone on since.
   */
  private sent: readonly number[] = []

  override show(
    deck: gamedef.Deck | null,
    ladder: Ladder | null = null,
    played: PlayedDeck | null = null,
    competitionId = 0,
  ): void {
    super.show()
    this.ladder = ladder
    this.competitionId = competitionId
    // The played deck is spread last, so its hero and cards overwrite the empty defaults. It
    // counts only when no deck is given.
    this.draft = new DeckDraft(deck ?? { id: 0, name: '', is_common: false, hero_id: 0, cards: [], ...played })
    const { heroId } = this.draft
    // Without a deck the list is empty, so the button hides and no card is marked as recommended.
    const recommended = (deck && CardDataMgr.getHeroRecommendDecks(heroId)) ?? []
    this.btnRecommend.active = heroId > 0 && recommended.length > 0
    this.listenToCards()
    if (this.isLesson) {
      this.firstCard = CardDataMgr.ENZE
      this.teach(this.saveBtn.node, GuideStepId.eb_6)
    }
    // Templates instead of ids, so that the plain and the animated variant are both marked.
    const templates = recommended.flatMap(({ CardIds }) => CardIds.map(id => CardDataMgr.getCardTmplIdBy(id)))
    this.recommended = new Set(templates)
    // The draft, the first card and the recommended templates must be set by now, because the
    // tiles are sorted and marked by them.
    this.openGrid()
    if (this.firstTile) this.teach(this.firstTile, GuideStepId.eb_4)
    this.showHero(heroId)
    this.buildname.text = this.deckName
    // The saved cards in the draft still include the strangers, so taking one out counts as a
    // change, and an own deck can be saved right away.
    this.takeOutStrangers()
    this.updateView()
    this.redrawOn(
      GameCore.NOTIFY_UPDATEBUILDCARD,
      GameCore.NOTIFY_UPDATE_DECK,
      GameCore.NOTIFY_UPDATE_LADDER_DECK,
      GameCore.COMPETITION_DATA,
    )
  }

  /** Cards that are gone leave every deck. */
  protected override redraw(): void {
    const { draft } = this
    const stored = this.storedCards
    // While an answer is on its way, the stored deck is out of date.
    if (stored && !this.save?.isOpen) draft.follow(stored)
    // Runs even if the stored deck was not followed, so a card that the player no longer has also
    // leaves his unsaved changes.
    draft.replace(draft.cards.filter(id => UserDataMgr.buildCardData.hasCard(id)))
    this.updateView()
  }

  /**
   * Played decks are found by their hero, own decks by their id. Undefined if there is no such
   * deck, and redraw then keeps the draft's cards.
   */
  private get storedCards(): readonly number[] | undefined {
    const { deck, heroId } = this.draft
    const { ladder, competitionId } = this
    const isPlayed = ({ hero_id }: PlayedDeck) => hero_id === heroId
    if (competitionId) return UserDataMgr.competitionData.competitionData?.used_decks.find(isPlayed)?.cards
    if (!ladder) return UserDataMgr.deckData.getDeck(deck.id)?.cards
    const { season_id, ladder_type } = ladder
    return UserDataMgr.ladderData.getLadderData(season_id, ladder_type)?.used_decks.find(isPlayed)?.cards
  }

  private showHero(heroId: number): void {
    this.hero.show(heroId)
    this.heroName.text = HeroDataMgr.getHeroCard(heroId)?.Name ?? words_ch.EditBuildWin4
    // Hero 0 is a deck without a hero of its own and gets the common picture.
    if (heroId) this.heroImg.loadHeroHead(heroId)
    else this.heroImg.load('popup/buildwin/common_hero')
  }

  private get deckName(): string {
    const { deck, heroId } = this.draft
    if (this.competitionId) return HeroDataMgr.getHeroCard(heroId)?.Name ?? ''
    return this.ladder ? words_ch.ladderDeck : getDeckName(deck)
  }

  // The lesson on decks

  private get isLesson(): boolean {
    return UserDataMgr.guideData.isTargetGuide(GuideStepId.eb_1)
  }

  private teach(node: Node, step: GuideStepId): void {
    // Callers need no test of their own: outside the lesson nothing happens.
    if (!this.isLesson) return
    UserDataMgr.guideData.checkAndAddGuide(node, step, false, true)
    // The guide's own tap lands on the node, not on what the card hears.
    node.on('guideClicked', () => node.emit('touch-end'), this)
  }

  // Cards

  private get isFull(): boolean {
    return this.draft.cards.length >= this.size
  }

  protected override updateView(): void {
    // The slots have to be drawn first, as the last card is looked up in them.
    super.updateView()
    if (this.slots.lastCard) this.teach(this.slots.lastCard, GuideStepId.eb_2)
  }

  protected override checkSave(): void {
    super.checkSave()
    const { isFull, draft } = this
    // A ladder deck must be full, others may be saved short. With room for 30, a changed deck of
    // 29 can be saved as an own deck but not for a ladder.
    this.saveBtn.interactable = draft.isChanged && (isFull || !this.ladder)
    // One button both fills and clears, so its look has to agree with the choice in addAllClick.
    this.editAll.picture = `popup/buildwin/${isFull ? 'clearall' : 'addall'}`
    this.editAllName.text = isFull ? words_ch.deck_clear : words_ch.deck_fill
  }

  addAllClick(): void {
    const { cards, heroId } = this.draft
    // 0 or less when the deck is full or over its limit; the button then clears it, after a
    // question.
    const free = this.size - cards.length
    if (free > 0) {
      // Fewer cards than there are free places may come back, and the deck then stays short. The
      // cards already in it keep their places in front.
      this.draft.replace([...cards, ...pickCardsToAdd(heroId, cards, free)])
      this.updateView()
      return
    }
    const clear = () => {
      this.draft.replace([])
      this.updateView()
    }
    WinMgr.ask(words_ch.deck_delete_confirm, clear)
  }

  clickRecommend(): void {
    // Taken off before it is put on, so that a second tap does not leave two listeners.
    GameCore.off(GameCore.NOTIFY_RECOMMEND_CARD, this.onRecommended, this)
    GameCore.on(GameCore.NOTIFY_RECOMMEND_CARD, this.onRecommended, this)
    WinMgr.showWin(WinMgr.BuildRecommend, WinMgr.Hide, this.draft.heroId, true)
  }

  private onRecommended({ cards }: { cards: readonly number[] }): void {
    // The whole deck is exchanged, not just its free places filled. Nothing is sent until the
    // player saves.
    this.draft.replace(cards)
    this.updateView()
  }

  // Saving and leaving

  clickSave(): void {
    this.onSave()
    // Goes straight to the base class, past the questions of onClose. No answer is handled here
    // for ladders and competitions, so the window closes at once; for an own deck it stays open
    // and the button rests.
    if (this.ladder || this.competitionId) super.onClose()
    else restUntilAnswered(this.saveBtn.node)
  }

  private onSave(): void {
    const { id, name, hero_id } = this.draft.deck
    // A copy, because the player may change the draft while the request is under way.
    const cards = [...this.draft.cards]
    const socket = WebSocketMgr.instance
    if (this.competitionId) socket.ReqCompetitionEditDeck(this.competitionId, hero_id, { hero_id, cards })
    else if (this.ladder) {
      const { ladder_type, season_id } = this.ladder
      socket.ReqLadderEditDeck(ladder_type, season_id, hero_id, { hero_id, cards })
    } else {
      socket.UpdateDeck({ id, name, hero_id, cards })
      // Taken right after the request, so that it belongs to this save. Whether it is still open
      // tells redraw and onClose that the answer is outstanding.
      this.save = socket.question
      this.sent = cards
      socket.hearAnswer(ProtoBufId.CMSG_CRESPUPDATEDECK, answer => this.onSaved(answer, cards), this)
    }
  }

  private onSaved({ error_code }: cmsg.CRespUpdateDeck, cards: readonly number[]): void {
    // After an error the saved cards stay as they were, so the draft still counts as changed and
    // can be sent again.
    if (error_code) {
      GameCore.addActionInfo(words_ch.EditBuildWin2)
      return
    }
    GameCore.addActionInfo(words_ch.EditBuildWin1)
    if (this.isFull && this.isOtherOnLadder(cards)) GameCore.addActionInfo(words_ch.deck_not_on_ladder)
    const stored = UserDataMgr.deckData.getDeck(this.draft.deck.id)
    if (stored) stored.cards = [...cards]
    // What was sent is now saved, not what lies in the draft. If 28 cards were sent and a 29th has
    // been added since, the draft stays changed and the button stays usable.
    this.draft.saveArrived(cards)
    this.checkSave()
  }

  /** Ladders have decks of their own. */
  private isOtherOnLadder(cards: readonly number[]): boolean {
    const { heroId } = this.draft
    if (!heroId || !UserDataMgr.instance.checkIsFunctionOpen(FunctionId.LADDER)) return false
    const ladder = UserDataMgr.ladderData.getLadderDataCurrentSeason(gameconf.LadderType.LT1V1)
    const played = ladder?.used_decks.find(({ hero_id }) => hero_id === heroId)
    // True also if the ladder has no deck for this hero yet; false if there is no ladder data for
    // the current season.
    return !!ladder && (!played || MathUtil.isDiffArray(played.cards, cards))
  }

  /** Cards that are not saved, and decks that cannot be played, are not left behind unnoticed. */
  override onClose(touch?: Touch): void {
    // In an arrow function super still means the base class, so leaving this way asks nothing
    // again.
    const leave = () => super.onClose(touch)
    const save = { btnName: words_ch.save, callback: () => this.saveAndLeave(leave) }
    // An unanswered save covers the draft only while both hold the same cards. One more change and
    // the deck is unsaved again.
    const isBeingSaved = this.save?.isOpen && !MathUtil.isDiffArray(this.draft.cards, this.sent)
    const isUnsaved = this.saveBtn.interactable && !isBeingSaved
    // While the guides are unfinished, no question is asked.
    if (!UserDataMgr.guideData.isFinishAll) WinMgr.clear()
    else if (this.isFull) {
      if (!isUnsaved) leave()
      else WinMgr.showConfirm(words_ch.quitEditBuild_confirm1, save, { btnName: words_ch.quit, callback: leave })
    } else if (this.ladder) leave()
    else if (isUnsaved) {
      // Saving is on offer although the deck is short, since an own deck may be stored incomplete.
      WinMgr.showConfirm(words_ch.quitEditBuild_confirm2, save, { btnName: words_ch.dontSave, callback: leave })
    } else {
      // Nothing is left to save, but the deck is short. The first button has no callback, so the
      // player stays in the editor.
      WinMgr.showConfirm(
        words_ch.quitEditBuild_confirm3,
        { btnName: words_ch.goon_edit },
        { btnName: words_ch.quit, callback: leave },
      )
    }
  }

  private saveAndLeave(leave: () => void): void {
    // The request goes out before the window closes, and its answer is not waited for.
    this.onSave()
    leave()
  }
}

/**
 * The argument types are taken from show, so they follow when its signature changes.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/build/editBuildWin': Parameters<EditBuildWin['show']>
  }
}
