/*
 * Builds the dialog of blocked players from the shared people window.
 */
import { BlockWin } from './BlockWin'
import { peopleWindow } from './people.pieces'

export default () => peopleWindow('blockWin', '黑名单', BlockWin)
