import { AcceptWin } from '#features/social/friends/AcceptWin'
import { peopleWindow } from './people.pieces'

export default () => peopleWindow('acceptWin', '申请列表', AcceptWin)
