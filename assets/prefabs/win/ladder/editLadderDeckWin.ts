/*
 * Builds the ladder deck editor; editCompetitionDeckWin uses the same builder with another title
 * and component.
 */
import { EditLadderDeckWin } from '#features/match/ladder/decks/EditLadderDeckWin'
import { editDeckWindow } from './_editDeck'

export default () => editDeckWindow('editLadderDeckWin', '天梯卡组', EditLadderDeckWin)
