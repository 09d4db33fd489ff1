/*
 * Builds the dialog of friend requests from the shared people window.
 */
import { AcceptWin } from './AcceptWin'
import { peopleWindow } from './people.pieces'

export default () => peopleWindow('acceptWin', '申请列表', AcceptWin)
