/*
 * Builds the tournament's deck window from the shared deck editor pieces.
 */
import { editDeckWindow } from '#features/match/entry/editDeck.pieces'
import { EditCompetitionDeckWin } from './EditCompetitionDeckWin'

export default () => editDeckWindow('editCompetitionDeckWin', '赛事卡组', EditCompetitionDeckWin)
