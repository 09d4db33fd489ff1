/*
 * Registers the social feature with the core: its tables, its mail data, its notices, the
 * conditions of four warnings and its button in the lobby. The warnings hold no state; each one
 * asks the mail or social data afresh when it is evaluated.
 */
import { WarningEvent } from '#common/GameEnum'
import type { Feature } from '#core/Feature'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import { WinMgr } from '#ui/windows/WinMgr'
import { showPrivateChatWin } from './chat/showPrivateChatWin'
import { SocialDataMgr } from './data/SocialDataMgr'
import { UserMailData } from './data/UserMailData'
import { socialNotices } from './notices'

/**
 * Adds the type only. The object behind UserDataMgr.mailData is the one created under parts below,
 * so the two names must agree.
 */
declare module '#core/player/UserDataMgr' {
  interface UserParts {
    mailData: UserMailData
  }
}

declare module '#ui/viewUtil/ViewUtil' {
  interface FeatureHelpers {
    showPrivateChatWin: typeof showPrivateChatWin
  }
}

// Gives the helper declared above its value; this runs once, when the module is loaded.
Object.assign(ViewUtil, { showPrivateChatWin })

/**
 * A userId of 0, or none, asks about all senders of the group together; any other id asks about
 * that one person.
 */
function unread(userId: number, fromFriends: boolean): boolean {
  const social = SocialDataMgr.instance
  return userId ? social.getUnReadPrivateNum(userId, fromFriends) > 0 : social.hasNewMessage(fromFriends)
}

export default {
  tables: () => SocialDataMgr.Init(),
  parts: {
    mailData: new UserMailData(),
  },
  notices: socialNotices,
  warnings: {
    [WarningEvent.mail]: () => UserDataMgr.mailData.needWarning,
    [WarningEvent.friend]: () => SocialDataMgr.instance.isAcceptFriend,
    [WarningEvent.privatemessage]: userId => unread(userId, true),
    [WarningEvent.privateOthermessage]: userId => unread(userId, false),
  },
  lobby: {
    showSocial: {
      place: 'dock',
      order: 6,
      text: '好友',
      picture: 'kit/glyph_three-friends',
      warning: WarningEvent.friend,
      press() {
        if (GameCore.isNative) WinMgr.showWin(WinMgr.SOCIAL)
        else WinMgr.showFriendWinPC()
      },
    },
  },
} satisfies Feature
