import { BlockWin } from '#features/social/friends/BlockWin'
import { peopleWindow } from './people.pieces'

export default () => peopleWindow('blockWin', '黑名单', BlockWin)
