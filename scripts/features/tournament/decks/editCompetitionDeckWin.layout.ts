import { editDeckWindow } from '#features/match/entry/editDeck.pieces'
import { EditCompetitionDeckWin } from '#features/tournament/decks/EditCompetitionDeckWin'

export default () => editDeckWindow('editCompetitionDeckWin', '赛事卡组', EditCompetitionDeckWin)
