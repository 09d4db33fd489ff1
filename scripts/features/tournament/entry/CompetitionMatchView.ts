/*
 * Shows the tournament's page in the match window and opens the windows and web pages that belong
 * to it. Setting `modeId` draws everything: `showDecks` fills the deck strip and `updateView` the
 * times, the tickets or the final result. Both look up the row by `competitionId`, so that must be
 * set before `modeId`.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, RichText } from '#engine'
import { CompetitionPanel } from '#features/match/entry/modes/ModePanel'
import settings from '#settings'
import type { DeckStrip } from '#ui/tiles/decks/DeckStrip'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * With `noopener` the opened page gets no handle on the game's own window.
 */
const visit = (page: string) => window.open(page, '_blank', 'noopener')

/** The tournament in the match window: when it is played, with which decks, and how it ended for the player. */
export class CompetitionMatchView extends CompetitionPanel {
  durationLabel!: Label
  openTimeLabel!: Label
  resultNode!: Node
  resultText!: RichText
  /** Leads to the group of those who go on. */
  addNode!: Node
  ticketLabel!: Label
  decks!: DeckStrip
  competitionId = 0
  /**
   * The page's layout does not supply this node, so it can be null, and `updateView` checks before
   * it switches it.
   */
  startNode: Node | null = null
  private _modeId = 0

  override onLoad(): void {
    // `updateDeck` emits this event, so the strip follows a saved deck without `modeId` being set
    // again.
    GameCore.on(GameCore.COMPETITION_DATA, this.showDecks, this)
  }

  get modeId(): number {
    return this._modeId
  }
  set modeId(id: number) {
    this._modeId = id
    this.showDecks()
    this.updateView()
  }

  private showDecks(): void {
    // An unknown tournament needs 0 decks, so the strip can be drawn before the row is found.
    const needed = ModeDataMgr.competitionMap.get(this.competitionId)?.DeckCount ?? 0
    this.decks.showHeroes(UserDataMgr.competitionData.usedHeroIds, needed)
  }

  override updateView(): void {
    const row = ModeDataMgr.competitionMap.get(this.competitionId)
    if (!row) return
    if (row.TimeSectionDesc) this.openTimeLabel.text = row.TimeSectionDesc
    if (row.OpenTimeDesc) this.durationLabel.text = row.OpenTimeDesc
    // The result belongs to the time when play has finished but the tournament still counts as
    // open. Tickets are written only while it can be played; in any other state their label stays
    // as it was.
    const isOver = ModeDataMgr.competitionIsOpen(row.Id) && ModeDataMgr.competitionPlayFinish(row.Id)
    this.resultNode.active = isOver
    if (this.startNode) this.startNode.active = !isOver
    if (isOver) {
      this.ticketLabel.node.active = false
      this.showResult(row.PassedRank ?? 0)
    } else if (ModeDataMgr.competitionCanPlay(row.Id)) {
      this.ticketLabel.node.active = true
      const { ticketCount } = UserDataMgr.competitionData
      this.ticketLabel.text = StringUtils.Format(words_ch.competitionTicketLabel, ticketCount)
    }
  }

  /** Whoever is not ranked has rank 0. */
  private showResult(lowestRank: number): void {
    const rank = UserDataMgr.competitionData.myRankData?.rank ?? 0
    // With a lowest rank of 64, rank 64 passes, while 65 and the unranked 0 do not. A row without
    // `PassedRank` gives 0, and then nobody passes.
    const hasPassed = rank > 0 && rank <= lowestRank
    this.addNode.active = hasPassed
    this.resultText.text = hasPassed ? words_ch.competitionPassed : words_ch.competitionUnPassed
  }

  clickGameRecord(): void {
    visit(settings.tournamentGamesPage)
  }

  clickAddQ(): void {
    visit(settings.tournamentGroupPage)
  }

  showPubcardBook(): void {
    WinMgr.showWin(WinMgr.PUBCARD_WIN, WinMgr.Hide, this._modeId)
  }

  clickRankWin(): void {
    WinMgr.showWin(WinMgr.competitionRankWin)
  }

  clickPrize(): void {
    // `false` asks the window for its list of prizes instead of the announcement.
    WinMgr.showWin(WinMgr.competitionPromptWin, WinMgr.None, false)
  }

  clickDeckWin(): void {
    WinMgr.showWin(WinMgr.DeckWin, WinMgr.None, this._modeId, this.competitionId)
  }

  clickRule(): void {
    WinMgr.showWin(WinMgr.competitionRuleWin)
  }
}
