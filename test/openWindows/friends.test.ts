/*
 * Has keepUp compare the windows of friends, talks and letters with new ones.
 */
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { meetStrangers, ofFriends, ofLine, own, readLetters, useDesktop, withoutLetters } from './news'

keepUp('friends', [[WinMgr.SOCIAL]], own, meetStrangers)
keepUp('friends beside the lobby', [[WinMgr.FRIEND_WIN_PC]], ofFriends, useDesktop)
keepUp('talks', [[WinMgr.CHAT]], { ...ofFriends, ...ofLine })
// readLetters runs after each log-in, before the window opens.
keepUp('letters', [[WinMgr.MAIL]], withoutLetters, readLetters)
