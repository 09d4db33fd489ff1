/*
 * Keeps the player's tournament record, his place in the ranking and the day on which the
 * announcement was last seen. Server data comes in through `init`, `update`, `findMyRank` and the
 * smaller updaters; views read the getters and listen for `COMPETITION_DATA`. The prompt has two
 * memories: `promptDay` lasts for the session, and a day in local storage outlives it when the
 * player asks for that.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'

const dayMilliseconds = daySeconds * 1000

/**
 * Counts whole days since 1970 by the device's clock in UTC, so the number changes at midnight UTC
 * and not at local midnight.
 */
const today = () => Math.floor(Date.now() / dayMilliseconds)

/** The player's entry in the tournament. */
export class UserCompetitionData {
  competitionData: gamedef.CompetitionData | null = null
  myRankData: gamedef.UserRankData | null = null
  /** The day on which the player has seen it last, or did not want it. */
  private promptDay = 0

  /**
   * Carries the stored wish over into the session. When nothing is stored for today, `promptDay`
   * is left as it was.
   */
  init(data: gamedef.CompetitionData | null | undefined): void {
    this.competitionData = data ?? null
    if (this.promptShowedToday) this.promptShowed = true
  }

  /** A victory brings another place, and a new month takes it. */
  update(record: gamedef.CompetitionData): void {
    this.competitionData = record
    GameCore.emit(GameCore.COMPETITION_DATA)
    // The ranking's score is compared with the wins: a known score of 3 against 4 wins asks for
    // the rank again. Without a known rank the score counts as 0, so a record with no wins asks
    // for nothing.
    if ((this.myRankData?.score ?? 0) !== record.win_count) this.getMyRank()
  }

  /** The player's own entry in a ranking says where he stands. */
  findMyRank({ rank_datas }: cmsg.CRespRankList): void {
    const own = rank_datas.find(({ user_id }) => user_id === GameCore.myUserData.userId)
    // A list without the player leaves the place known before.
    if (own) this.myRankData = own
  }

  get ticketCount(): number {
    return this.competitionData?.battle_ticket ?? 0
  }

  updateTickets(count: number): void {
    if (!this.competitionData) return
    this.competitionData.battle_ticket = count
    GameCore.emit(GameCore.COMPETITION_DATA)
  }

  get compId(): number {
    return this.competitionData?.id ?? 0
  }

  getMyRank(): void {
    if (!this.competitionData) return
    const list = gameconf.RankingListType.RLTCompetition
    WebSocketMgr.instance.ReqUserRank(GameCore.myUserData.userId, list, 0, this.compId)
  }

  // Decks played in it

  private get decks(): gamedef.CompetitionDeck[] {
    // This is the record's own array and not a copy, so what `updateDeck` changes in it shows in
    // `competitionData`.
    return this.competitionData?.used_decks ?? []
  }

  get deckCount(): number {
    return this.decks.length
  }

  get usedHeroIds(): number[] {
    return this.decks.map(deck => deck.hero_id)
  }

  getDeckByHeroId(heroId: number): gamedef.CompetitionDeck | null {
    return this.decks.find(deck => deck.hero_id === heroId) ?? null
  }

  /**
   * With decks of heroes 5 and 8, a deck of hero 9 that replaces 8 takes index 1 and gives 5, 9.
   * With no replaced hero the deck's own hero is looked up, so a known one is overwritten in place
   * and a new one goes to the end.
   */
  updateDeck(deck: gamedef.CompetitionDeck, replacedHeroId = 0): void {
    const { decks } = this
    const index = this.usedHeroIds.indexOf(replacedHeroId || deck.hero_id)
    if (index < 0) decks.push(deck)
    else decks[index] = deck
    GameCore.emit(GameCore.COMPETITION_DATA)
  }

  // The daily prompt

  get promptShowed(): boolean {
    return this.promptDay === today()
  }
  /**
   * Storing the day instead of a flag lets the mark lapse by itself when the next day begins.
   */
  set promptShowed(shown: boolean) {
    this.promptDay = shown ? today() : 0
  }

  /**
   * A requirement missing from the row counts as 0 and is met. The token replaces the number of
   * heroes, but not the level.
   */
  get promptNeedShow(): boolean {
    const row = ModeDataMgr.competitionData
    if (this.promptShowed || !GameCore.isSteam || !row) return false
    const { itemData, heroData } = UserDataMgr
    return (
      (row.LevelReq ?? 0) <= GameCore.myUserData.level &&
      (itemData.hasGodsToken || heroData.heroCount >= (row.HeroCountReq ?? 0)) &&
      ModeDataMgr.competitionIsOpen(row.Id)
    )
  }

  get promptShowedToday(): boolean {
    return LocalDataMgr.getStorageValue(LocalDataMgr.competitionPromptDay, true) === today()
  }

  /**
   * Day 0 stands for no wish, as it cannot equal today's number.
   */
  savePromptShowedDay(notAgainToday = false): void {
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.competitionPromptDay, notAgainToday ? today() : 0, true)
  }

  /**
   * The prompt's day is left standing here; `forgetPlayer` resets it.
   */
  clear(): void {
    this.competitionData = null
    this.myRankData = null
  }

  /** A reconnection does not announce the tournament once more. */
  forgetPlayer(): void {
    this.promptShowed = false
  }
}
