import { editDeckWindow } from '#features/match/entry/editDeck.pieces'
import { EditLadderDeckWin } from '#features/match/ladder/decks/EditLadderDeckWin'

export default () => editDeckWindow('editLadderDeckWin', '天梯卡组', EditLadderDeckWin)
