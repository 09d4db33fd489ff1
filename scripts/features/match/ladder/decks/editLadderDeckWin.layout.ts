/*
 * Hands the ladder's window name, title and component class to the shared deck window builder.
 */
import { editDeckWindow } from '#features/match/entry/editDeck.pieces'
import { EditLadderDeckWin } from './EditLadderDeckWin'

export default () => editDeckWindow('editLadderDeckWin', '天梯卡组', EditLadderDeckWin)
