/*
 * Makes the block list out of the shared people window, with BlockWin as its controller.
 */
import { BlockWin } from '#features/social/friends/BlockWin'
import { peopleWindow } from './_people'

export default () => peopleWindow('blockWin', '黑名单', BlockWin)
