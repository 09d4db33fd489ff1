/*
 * Builds the competition deck editor; editLadderDeckWin uses the same builder with another title
 * and component.
 */
import { EditCompetitionDeckWin } from '#features/tournament/decks/EditCompetitionDeckWin'
import { editDeckWindow } from './_editDeck'

export default () => editDeckWindow('editCompetitionDeckWin', '赛事卡组', EditCompetitionDeckWin)
