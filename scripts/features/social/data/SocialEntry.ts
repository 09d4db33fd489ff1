import { gamedef } from '#schema/messages'

const { USER_GAME_STATUS_MATCH, USER_GAME_STATUS_IN_TABLE, USER_GAME_STATUS_IN_GAME, USER_GAME_STATUS_FREE } =
  gamedef.UserGameStatus

type Status = gamedef.UserGameStatus | undefined

/** Another player in one of the lists. */
export class SocialEntry {
  userInfo: gamedef.FriendUserInfo
  /** Server time until which the button that adds him waits. */
  nextAcceptTime = 0

  constructor(
    readonly userId: number,
    info: Partial<gamedef.FriendUserInfo> | null,
    private status: Status,
  ) {
    this.userInfo = new gamedef.FriendUserInfo(info)
  }

  /** At a table and in a match he is as busy as in a game. */
  get onlineInfo(): Status {
    const isBusy = this.status === USER_GAME_STATUS_MATCH || this.status === USER_GAME_STATUS_IN_TABLE
    return isBusy ? USER_GAME_STATUS_IN_GAME : this.status
  }
  set onlineInfo(status: Status) {
    this.status = status
  }

  updateInfo(info: Partial<gamedef.FriendUserInfo> | null): void {
    if (info) Object.assign(this.userInfo, info)
  }
}

const rank = ({ onlineInfo }: SocialEntry) => {
  if (onlineInfo === USER_GAME_STATUS_FREE) return 0
  return onlineInfo === USER_GAME_STATUS_IN_GAME ? 1 : 2
}

/** The free ones first, then those in a game, then who left last. */
export function sortOnline(entries: SocialEntry[]): SocialEntry[] {
  const left = ({ userInfo }: SocialEntry) => userInfo.last_offline_time
  return entries.sort((a, b) => rank(a) - rank(b) || (rank(a) === 2 ? left(b) - left(a) : 0))
}
