/*
 * Hands groups of windows about modes, ladders and tournaments to keepUp, each with the happenings
 * from news.ts that it has to live through. Windows that depend on the season carry a function
 * instead of fixed arguments, and openAnew calls it at each opening. The last group also brings
 * fillTournament, which signs the player up and stores decks.
 */
import { ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import { answered } from '#test/players/liveGame'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { ofLine, ofMatches, ofTime, ofToken, own } from './news'
import type { Opened } from './opened'

const { LT1V1 } = gameconf.LadderType
/**
 * Asked at each opening rather than once at import, so a window opened after the clock has moved
 * looks its season up again; 0 if none is found.
 */
const season = () => ModeDataMgr.getCurrentLadderSeason(LT1V1)?.SeasonId ?? 0
const arena = 4
const [tournamentMode, tournament] = [12, 1]
/** The god who is to be replaced stays chosen, whoever comes or goes. */
const thors = { hero_id: 13, cards: [] }

const windows: Opened[] = [
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.LADDER],
  [WinMgr.LADDERWIN, 0, 0, ModeFilterType.COMMMON],
  [WinMgr.MODESELECTWIN, ModeFilterType.ACTIVITY],
  [WinMgr.LADDERTASKWIN, () => [LT1V1, season()]],
  [WinMgr.DeckWin, ModeDataMgr.LADDER_MODE_2V2],
  [WinMgr.LadderHeroWin, () => [LT1V1, season()]],
  [WinMgr.EditLadderDeckWin, () => [LT1V1, season(), thors]],
  [WinMgr.editCompetitionDeckWin, tournament, thors],
  [WinMgr.ChallengeWin],
  [WinMgr.LADDERWIN, ModeDataMgr.MODE_CAIQUAN],
  [WinMgr.LADDERWIN, arena],
  [WinMgr.LADDERWIN, tournamentMode, tournament],
  [WinMgr.competitionRankWin],
]

// No name occurs in two of these records, so spreading them together loses none.
keepUp('modes, ladders and tournaments', windows, { ...own, ...ofMatches, ...ofLine, ...ofTime })
/** While the window is open, nobody changes his place because he is free or busy now. */
keepUp('whom to invite', [[WinMgr.LADDERINVITEWIN, ModeDataMgr.LADDER_MODE_2V2]], { ...own, ...ofMatches, ...ofLine })

const ofDecks: Opened[] = [
  [WinMgr.BUILDWIN],
  [WinMgr.LadderHeroWin, () => [LT1V1, season()]],
  [WinMgr.EditLadderDeckWin, () => [LT1V1, season(), thors]],
  [WinMgr.editCompetitionDeckWin, tournament, thors],
]
keepUp('gods who are lent', ofDecks, ofToken)

/** Two of them belong to gods who will be gone. */
async function fillTournament(): Promise<void> {
  const { cards } = UserDataMgr.deckData.commonDeck!
  WebSocketMgr.instance.ReqCompetitionSignUp(tournament)
  // The sign-up goes out first, then one deck for each god, all with the cards of the common deck,
  // which therefore has to exist.
  for (const hero_id of [1, 2, 6]) WebSocketMgr.instance.ReqCompetitionEditDeck(tournament, 0, { hero_id, cards })
  await answered()
}
const withDecks: Opened[] = [
  [WinMgr.LADDERWIN, tournamentMode, tournament],
  [WinMgr.DeckWin, tournamentMode, tournament],
]
keepUp('the decks of a tournament', withDecks, { 'gods are gone': own['gods are gone']! }, fillTournament)
