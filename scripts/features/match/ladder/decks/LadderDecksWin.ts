/*
 * Lists the decks of a ladder, or those of a tournament when a competition id is given, together
 * with the places still to be filled. `show` draws the list once with its slide-in. Later notices
 * only set a flag through `redraw`, and the next `update` rebuilds the list without the animation.
 * The rows are made anew each time from the player's current data, so nothing in them has to be
 * kept in step.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SideWindow } from '#ui/windows/SideWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { CompetitionBuildItem } from './CompetitionBuildItem'
import { LadderBuildItem } from './LadderBuildItem'

/** The decks with which a ladder or a tournament is played. */
export class LadderDecksWin extends SideWindow {
  override hideBanner = true
  protected override _showChat = true
  scrollCtrl!: ListViewCtrl
  sjslNode!: Node
  titleLabel!: Label
  private _modeId = 0
  private _competitionId = 0
  /** Redrawn as soon as the window is seen again. */
  private deckIsDirty = false

  override show(modeId: number, competitionId = 0): void {
    super.show()
    this._modeId = modeId
    this._competitionId = competitionId
    // A tournament has no ladder record, so this part shows for ladders only.
    this.sjslNode.active = !competitionId
    if (competitionId) this.titleLabel.text = words_ch.competitionDeck_title
    this.redrawOn(GameCore.NOTIFY_UPDATE_LADDER, GameCore.NOTIFY_UPDATE_LADDER_DECK, GameCore.COMPETITION_DATA)
    this.showDeck()
  }

  private showDeck(instant = false): void {
    this.slideIn(instant)
    this.scrollCtrl.removeAllItems()
    if (this._competitionId) this.listCompetitionDecks()
    else if (this.record) this.listLadderDecks(this.record)
    this.scrollCtrl.resizeContent()
  }

  /**
   * Looked up on each use, so that a rebuild sees the latest record. Null leaves the list empty.
   */
  private get record(): gamedef.LadderData | null {
    return UserDataMgr.ladderData.getLadderDataByModeId(this._modeId)
  }

  private listLadderDecks(record: gamedef.LadderData): void {
    const { ladder_type, rank, used_decks } = record
    const need = ModeDataMgr.getNeedDeckCountData(ladder_type)
    if (!need) return
    const add = (...told: Parameters<LadderBuildItem['init']>) => {
      const slot = createPrefabNode('prefabs/win/ladder/ladderBuildItem')
      slot?.need(LadderBuildItem).init(...told)
      if (slot) this.scrollCtrl.addItem(slot)
    }
    // Order of the rows is filled, open, locked. With one deck, four places open and eight at
    // most, this gives one filled row, three open ones and four locked ones, labelled with the
    // ranks needed for 5, 6, 7 and 8 decks.
    const open = ModeDataMgr.getUnlockDeckCount(ladder_type, rank)
    for (const deck of used_decks) add(deck, record)
    for (let i = used_decks.length; i < open; i++) add(null, record)
    // After a fall more decks are kept than the rank needs.
    const locked = need.maxDeckCount - Math.max(open, used_decks.length)
    for (let i = 1; i <= locked; i++) add(null, record, true, need.CountNeedRankMap.get(open + i))
  }

  private listCompetitionDecks(): void {
    const decks = UserDataMgr.competitionData.competitionData?.used_decks
    const count = ModeDataMgr.competitionMap.get(this._competitionId)?.DeckCount
    if (!decks || !count) return
    // Decks beyond the allowed count still get a row. With a count of 3 and one deck, two empty
    // rows follow; with four decks there are four rows.
    for (let i = 0; i < Math.max(count, decks.length); i++) {
      const row = createPrefabNode('prefabs/win/ladder/competitionBuildItem')
      if (!row) return
      row.need(CompetitionBuildItem).deck = decks[i] ?? null
      this.scrollCtrl.addItem(row)
    }
  }

  protected override redraw(): void {
    // Several notices before the next `update` cost only one rebuild, and none is lost while the
    // window is covered.
    this.deckIsDirty = true
  }

  override update(): void {
    if (!this.deckIsDirty) return
    this.deckIsDirty = false
    this.showDeck(true)
  }

  clickSeasonHero(): void {
    const { record } = this
    if (record) WinMgr.showWin(WinMgr.LadderHeroWin, WinMgr.None, record.ladder_type, record.season_id)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderDecksWin': Parameters<LadderDecksWin['show']>
  }
}
